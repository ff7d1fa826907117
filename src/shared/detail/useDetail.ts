import { proxyRefs, shallowRef, type Ref } from 'vue'
import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import { openConfirmation } from '@/shared/cart/openConfirmation.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { AddedLine } from '@/shared/cart/remark.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { useBuying } from '@/shared/goodsSpec/buy.ts'
import { usePresellAdding } from '@/shared/presale/usePresellAdding.ts'
import { useSpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'
import type { BuyButton } from './bar.ts'
import { detailSide, type DetailKind } from './side.ts'
import type { ChoiceInSight } from './useChoiceInSight.ts'

/** Lists of a distributor's own goods, from which the page is opened with what they earn. */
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
  const { view, launch, edition, checkLogin } = usePage()
  const side = detailSide(edition, kind)
  /** "0", as orders have it, is no package. */
  const wid = launch.text('wid').replace(/^0$/, '')
  const activeId = launch.text('activeId') || undefined
  const isSalePress = launch.text('isSalePress')
  /** The product that was asked for; its specifications are products of their own. */
  const pid = shallowRef(askedProduct(launch))

  const goods = useSpecProduct(
    { Pid: askedProduct(launch), wid, activeId },
    { place: 'detail', hasMatches: side.hasMatches && !wid },
  )
  const remarked = shallowRef<AddedLine>()
  const buying = useBuying(goods, {
    onAdded(_productId, line) {
      remarked.value = line
      toCart()
    },
    toConfirmation: () => ({
      // Who comes back from the goods that match buys it for itself.
      isSalePress:
        (goods.matches.wasOpened ? '' : isSalePress) || (goods.product?.IsSalesPresell ? 'productlist' : ''),
      promotionMainId: activeId,
    }),
  })

  const addToPresellList = usePresellAdding(goods, buying, () => {
    for (const event of ['changeCartNumber', 'reloadProductList'] as const) {
      view.fire(viewId('preSaleGoodsList'), event)
    }
    toCart()
  })

  view.on('kefu', ({ Pid }) => {
    if (!Pid) return
    pid.value = Pid
    void goods.open({ Pid, wid, activeId })
  })

  /** A package is ordered by itself, and has no limits of its goods. */
  async function buyPackage(): Promise<void> {
    if (!(await buying.isReady())) return
    if (!goods.quantity) {
      goods.quantity = 1
      return toast('数量不能为0')
    }
    const { hiddproductIdstr, buyNum } = goods.fields
    const entry = {
      wid: wid || String(goods.product?.PackageId ?? ''),
      pid: hiddproductIdstr,
      count: buyNum,
      IsFixed: true,
    }
    await openConfirmation(view, { from: 'fixPackage', fixPackageList: [entry] })
  }

  const actions: Record<BuyButton['does'], () => Promise<unknown>> = {
    add: side.isForPresellOrder ? addToPresellList : buying.manySpecAddCart,
    buyNow: buying.buyNow,
    reserve: buying.reserve,
    buyPackage,
  }

  /** Visitors who came by an outside link look freely, and log in to buy. */
  async function buy(does: BuyButton['does']): Promise<void> {
    if (!checkLogin()) return
    // All other ways show what is ordered before it is.
    const isUnseen = does === 'add' && choice.value?.isUnseen()
    if (isUnseen || goods.choice.isAllowCart()) choice.value?.show()
    if (isUnseen) toast('请确认规格和数量')
    else await actions[does]()
  }

  return proxyRefs({
    side,
    pid,
    /** A distributor looks at it, who earns on what a share of it sells. */
    isPromoted: distributorLists.includes(isSalePress),
    isPackage: wid !== '',
    goods,
    remarked,
    buy,
  })
}

export type Detail = ReturnType<typeof useDetail>
