import { proxyRefs, shallowRef, watch, type Ref } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { AddedLine } from '@/shared/cart/remark.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useLazyImport } from '@/kit/page/useLazyImport.ts'
import { usePricesShown } from '@/shared/product/pricesShown.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { priceChanged, priceOf } from '@/shared/goodsSpec/price.ts'
import { useSpecProduct, type OpenedGoods } from '@/shared/goodsSpec/useSpecProduct.ts'
import { keepVisitorsChoice, takeVisitorsChoice, type Choice } from '@/shared/goodsSpec/visitorsChoice.ts'
import type { BuyButton } from './bar.ts'
import { detailSide, type DetailKind } from './side.ts'
import type { ChoiceInSight } from './useChoiceInSight.ts'

/** Values of `isSalePress` for a page that was opened from a distributor's own lists. */
const distributorLists = ['disCenterList', 'disMoreProductList']

interface DetailParts {
  /** Goods went into the cart. */
  toCart: () => void
  /** Where unit, specification and quantity are chosen. */
  choice: Ref<ChoiceInSight | null>
}

/** The product that a detail page was opened for: links from the member mall name it `pids`. */
export const askedProduct = (launch: LaunchReader) => launch.text('Pid') || launch.text('pids')

/** The product of a detail page, by the page's launch values, and the ways to buy it there. */
export function useDetail(kind: DetailKind, { toCart, choice }: DetailParts) {
  const { view, launch, session, side: pageSide, checkLogin } = usePage<'ProductInfo_mobile'>()
  const side = detailSide(pageSide, kind)
  usePricesShown()
  /** The package that is bought. Orders write "0" for none. */
  const wid = launch.text('wid').replace(/^0$/, '')
  const activeId = launch.text('activeId') || undefined
  const isSalePress = launch.text('isSalePress')
  /** What is chosen of the product. Each specification is a product of its own. */
  const kept = useKeptValue<Choice>('chosen', () => ({
    of: askedProduct(launch),
    Pid: '',
    quantity: 1,
    unitId: '',
  }))
  const isNew = !kept.value.Pid
  const before = isNew && !session.isGuest ? takeVisitorsChoice(kept.value.of) : undefined
  if (before) kept.value = before
  const pid = shallowRef(kept.value.of)

  const goods = useSpecProduct(
    { Pid: kept.value.Pid || kept.value.of, wid, activeId },
    { place: 'detail', hasMatches: side.hasMatches && !wid },
  )
  // What was chosen is there again after a reload, and after a look at another page in a browser.
  goods.quantity = kept.value.quantity
  goods.unitId = kept.value.unitId || undefined
  watch([pid, () => goods.product, () => goods.quantity, () => goods.unitId], () => {
    const { product, quantity, unitId } = goods
    if (!product) return
    kept.value = { of: pid.value, Pid: product.IdStr, quantity, unitId: unitId ?? '' }
    if (session.isGuest) keepVisitorsChoice(kept.value)
  })
  watch(
    () => goods.state === 'missing' && !goods.product && kept.value.Pid,
    (isGone) => {
      if (!isGone) return
      kept.value = { of: pid.value, Pid: '', quantity: 1, unitId: '' }
      void goods.open({ Pid: pid.value, wid, activeId })
    },
  )
  const remarked = shallowRef<AddedLine>()
  /** The product whose spec popup is open, as in a list. */
  const chosen = shallowRef<OpenedGoods>()
  const acting = useLazyImport(
    () => import('./useDetailActions.ts'),
    ({ useDetailActions }) =>
      useDetailActions(goods, { side, wid, activeId, isSalePress }, (line) => {
        remarked.value = line
        toCart()
      }),
  )

  view.on('kefu', ({ Pid }) => {
    if (!Pid) return
    pid.value = Pid
    void goods.open({ Pid, wid, activeId })
  })

  /** Buys what is chosen, once the customer has seen it. Who came by an outside link has to log in first. */
  async function buy(does: BuyButton['does']): Promise<void> {
    if (!checkLogin()) return
    // Only adding to the cart is checked: other ways show the order before it is placed, and guests log in first.
    const isUnseen = does === 'add' && !session.isGuest && choice.value?.isUnseen()
    // The spec popup knows neither packages nor the promotion that the page was opened for.
    if (isUnseen && goods.product && !wid && !activeId) {
      const { Name, ModelNum, ProductImgList } = goods.product
      const IdStr = goods.chosen.productId || pid.value
      // Quantity and unit may have been chosen before a reload or a login.
      const begun = { quantity: goods.quantity, unitId: goods.unitId ?? '' }
      chosen.value = { IdStr, Name, ModelNum, ImgWebUrl: ProductImgList?.[0]?.ImgWebUrl, begun }
      return
    }
    if (isUnseen || goods.choice.missingSpecs()) choice.value?.show()
    if (isUnseen) toast('请确认规格和数量')
    else {
      const seen = priceOf(goods, session)
      await acting(async (actions) => {
        // The price may have changed while this code was loading.
        if (priceOf(goods, session) === seen) await actions.buy(does)
        else toast(priceChanged)
      })
    }
  }

  return proxyRefs({
    side,
    pid,
    /** Opened by a distributor, who earns by sharing the product. */
    isPromoted: distributorLists.includes(isSalePress),
    isPackage: wid !== '',
    goods,
    remarked,
    chosen,
    buy,
    acting,
  })
}

export type Detail = ReturnType<typeof useDetail>
