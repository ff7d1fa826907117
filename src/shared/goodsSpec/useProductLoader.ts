import { computed, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { BareReply } from '@/platform/call.ts'
import { GetProductDetailNew, type ProductDetail, type SpecGroups } from '@/platform/goods.ts'
import { useProductCoupons } from '@/shared/coupon/useProductCoupons.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { withPrefetch } from '@/kit/session/firstCalls.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { loadSpecGroups } from './loadSpecGroups.ts'
import { productQuery } from './productQuery.ts'

export interface ProductOpening {
  /** The product that is opened. */
  Pid: string
  /** The fixed-price package that it is opened from. */
  wid?: string
  /** The promotion that it is opened from. */
  activeId?: string
}

export type LoadOutcome =
  | 'shown'
  /** There is no such product, or it is off the shelf. */
  | 'missing'
  | 'failed'
  /** Something else was asked for in the meantime. */
  | 'overtaken'

const isOffShelf = ({ data }: BareReply<ProductDetail[]>) => data?.[0]?.IsPutaway === false

/**
 * Loads a product in the combination that is chosen, and what can still be chosen beside a partial choice. Whatever
 * was asked for last is shown; a failure leaves the former product.
 */
export function useProductLoader(opening: ProductOpening) {
  const { view, session } = usePage()
  const product = shallowRef<ProductDetail>()
  const state = shallowRef<'starting' | 'ready' | 'missing' | 'failed'>('starting')
  const loading = shallowRef(false)
  const coupons = useProductCoupons()
  let opened = opening
  /** The product's owner, whose prices count. Only an answer names it. */
  let affid = ''
  /** Whether the price on the screen is the owner's. Settles once that is known. */
  let owned = Promise.resolve(false)
  const begin = useNewest()

  /** The product that is shown, which the next request names. */
  const productId = computed(() => product.value?.IdStr ?? opened.Pid)

  const ask = (SpecData: string) =>
    withPrefetch(view, GetProductDetailNew, {
      paramJson: productQuery(session, view, {
        Pid: productId.value,
        wid: opened.wid ?? '',
        SpecData,
        affid,
        promotionMainId: opened.activeId,
      }),
    })

  /** Asks for the product as its owner sells it, once an answer has named the owner. */
  async function askOwner(first: ReturnType<typeof ask>, SpecData: string, isNewest: () => boolean) {
    const owner = (await first).data?.[0]?.AffiliationId
    if (!owner || !isNewest()) return undefined
    affid = owner
    return ask(SpecData)
  }

  async function load(SpecData = ''): Promise<LoadOutcome> {
    const isNewest = begin()
    loading.value = true
    if (state.value === 'failed') state.value = 'starting'
    const isFirst = !product.value
    const request = ask(SpecData)
    const second = affid ? undefined : askOwner(request, SpecData, isNewest)
    const first = await (isFirst ? coupons.loadWith(request, opened.Pid) : request)
    // The owner may still sell what the first answer calls off the shelf.
    const reply = (isOffShelf(first) && (await second)) || first
    if (!isNewest()) return 'overtaken'
    loading.value = false
    const outcome = show(reply)
    if (outcome !== 'failed') owned = Promise.resolve(outcome === 'shown')
    if (outcome === 'shown') {
      // The first answer shows until the owner's has come.
      if (second) owned = second.then((own) => !own || (isNewest() && showOwn(own)))
      // Each specification has its own coupons: they can be loaded now that its product id is known.
      if (!isFirst) void coupons.loadCoupons(productId.value)
    }
    return outcome
  }

  function show(reply: BareReply<ProductDetail[]>): Exclude<LoadOutcome, 'overtaken'> {
    if (reply.failed) {
      toast('网络加载失败，请稍后重试')
      if (!product.value) state.value = 'failed'
      return 'failed'
    }
    const shown = reply.data?.[0]
    if (!shown?.IsPutaway) {
      toast('该规格商品已下架！')
      state.value = 'missing'
      return 'missing'
    }
    product.value = shown
    state.value = 'ready'
    return 'shown'
  }

  /** Shows the owner's answer. Mostly it equals the first one, and nothing is drawn anew. */
  function showOwn(reply: BareReply<ProductDetail[]>): boolean {
    return JSON.stringify(reply.data?.[0]) === JSON.stringify(product.value) || show(reply) === 'shown'
  }

  /** What can still be chosen beside `SpecData`. Undefined: the groups stay as they are. */
  async function loadGroups(SpecData: string): Promise<SpecGroups | undefined> {
    const isNewest = begin()
    loading.value = true
    const groups = await loadSpecGroups(session, productId.value, SpecData)
    if (!isNewest()) return undefined
    loading.value = false
    return groups
  }

  /** Turns to another product, which `load` then loads. */
  function open(other: ProductOpening): void {
    begin()
    opened = other
    affid = ''
    owned = Promise.resolve(false)
    product.value = undefined
    state.value = 'starting'
  }

  return { product, productId, state, loading, coupons, load, isOwned: () => owned, loadGroups, open }
}

export type ProductLoader = ReturnType<typeof useProductLoader>
