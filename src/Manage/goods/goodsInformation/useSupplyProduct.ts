import { computed, proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { GetProductSuDetail, type SupplyProductDetail } from '@/platform/supplyGoods.ts'
import { loadSpecGroups } from '@/shared/goodsSpec/loadSpecGroups.ts'
import { useSpecChoice, type SpecLoader } from '@/shared/goodsSpec/useSpecChoice.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'

/**
 * A product as its seller keeps it, and the choice of its specifications, each of which is a product of its own. That which
 * was chosen last is there again after a reload, and on the way back in a browser.
 */
export function useSupplyProduct(Pid: string) {
  const { session } = usePage()
  const { waitFor } = useWaiting()
  const product = shallowRef<SupplyProductDetail>()
  const state = shallowRef<'starting' | 'ready' | 'missing' | 'failed'>('starting')
  /** Id of the product to ask for. After an answer it is that of the specification shown. */
  const asked = useKeptValue('chosen', () => ({ id: Pid }))
  let affid = ''
  const begin = useNewest()

  async function load(SpecData = ''): ReturnType<SpecLoader['load']> {
    const isNewest = begin()
    if (state.value === 'failed') state.value = 'starting'
    const { data, Result, Message } = await GetProductSuDetail({
      Pid: asked.value.id,
      ManufacturersId: session.manufacturersId,
      SpecData,
      affid,
      dbkey: session.dbkey,
      SystemUserId: session.SystemUserId,
      imgUrl: session.productImgUrl,
    })
    if (!isNewest()) return 'overtaken'
    if (!Result) {
      toast(Message || '网络加载失败，请稍后重试')
      if (!product.value) state.value = 'failed'
      return 'failed'
    }
    const found = data?.[0]
    if (!found) {
      product.value = undefined
      state.value = 'missing'
      return 'missing'
    }
    const former = product.value?.IdStr === found.IdStr ? product.value : undefined
    asked.value = { id: found.IdStr }
    affid = found.affiliationId ?? ''
    product.value = { ...found, AttachmentList: withAddress(found) }
    state.value = 'ready'
    if (found.IsPutaway === false && former?.IsPutaway !== false) toast('该商品已下架')
    return 'shown'
  }

  /** Adds missing addresses: the first file is the product's video, which may come without one. */
  const withAddress = ({ IdStr, CustomerId, AttachmentList }: SupplyProductDetail) =>
    AttachmentList?.map((file) => ({
      ...file,
      ImgWebUrl:
        file.ImgWebUrl ||
        [
          session.ImgurlIP,
          session.ParentmanufacturersId,
          CustomerId,
          'ProductVideo',
          IdStr,
          file.SaveName,
        ].join('/'),
    }))

  const loader: SpecLoader = {
    product,
    state,
    load,
    loadGroups: (SpecData) => loadSpecGroups(session, asked.value.id, SpecData),
  }
  const choice = useSpecChoice(loader)
  const chosen = computed(() => ({
    productId: product.value?.IdStr ?? '',
    ownerId: product.value?.affiliationId ?? '',
  }))

  return proxyRefs({
    product,
    state,
    choice,
    chosen,
    load,
    /** Loads a product anew after it was changed. */
    open(id: string): Promise<unknown> {
      asked.value = { id }
      return load()
    },
    /** Loads the chosen specification, to edit, share or delete it. False when that fails or one isn't chosen yet. */
    async isSettled(): Promise<boolean> {
      const missing = choice.missingSpecs()
      if (missing) toast(`请选择${missing}`)
      return !missing && (choice.isLoaded || (await waitFor(choice.load())) === 'shown')
    },
  })
}

export type SupplyProduct = ReturnType<typeof useSupplyProduct>
