import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import { openConfirmation } from '@/shared/cart/openConfirmation.ts'
import type { AddedLine } from '@/shared/cart/remark.ts'
import { useBuying } from '@/shared/goodsSpec/useBuying.ts'
import type { SpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'
import { openTab } from '@/kit/home/openTab.ts'
import { usePresellAdding } from '@/shared/goodsSpec/usePresellAdding.ts'
import { useKefuPopup } from '@/shared/service/useKefuPopup.ts'
import { useOnlineService } from '@/shared/service/useOnlineService.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { BuyButton } from './bar.ts'
import type { DetailSide } from './side.ts'

interface DetailOrigin {
  side: DetailSide
  /** The package that it was opened from, or "". */
  wid: string
  activeId?: string
  isSalePress: string
}

/** What the buttons at the foot of a detail page do. */
export function useDetailActions(
  goods: SpecProduct,
  { side, wid, activeId, isSalePress }: DetailOrigin,
  onAdded: (line?: AddedLine) => void,
) {
  const { view, session } = usePage()
  const kefu = useKefuPopup()
  const openService = useOnlineService()

  const buying = useBuying(goods, {
    onAdded: (_productId, line) => onAdded(line),
    toConfirmation: () => ({
      // Says where the product was opened from, unless the page of matching goods was opened since.
      isSalePress:
        (goods.matches.wasOpened ? '' : isSalePress) || (goods.product?.IsSalesPresell ? 'productlist' : ''),
      promotionMainId: activeId,
    }),
  })

  const addToPresellList = usePresellAdding(goods, buying, () => {
    for (const event of ['changeCartNumber', 'reloadProductList'] as const) {
      view.fire(viewId('preSaleGoodsList'), event)
    }
    onAdded()
  })

  /** A package is ordered by itself, and has no limits of its goods. */
  async function buyPackage(): Promise<void> {
    if (!(await buying.isReady())) return
    if (!goods.quantity) {
      goods.quantity = 1
      return toast('数量不能为0')
    }
    const { productId, count } = goods.chosen
    const entry = {
      wid: wid || String(goods.product?.PackageId ?? ''),
      pid: productId,
      count: String(count),
      IsFixed: true,
    }
    await openConfirmation(view, { from: 'fixPackage', fixPackageList: [entry] })
  }

  const ways: Record<BuyButton['does'], () => Promise<unknown>> = {
    add: side.isForPresellOrder ? addToPresellList : buying.addChosen,
    buyNow: buying.buyNow,
    reserve: buying.reserve,
    buyPackage,
  }

  return {
    buy: (does: BuyButton['does']) => ways[does](),
    openHome: () => openTab(view, 'defaultTab'),
    openCategories: () => openTab(view, 'Product'),
    kefu,
    /** Opens the room designer with this product. Each product has its own view, so other designs stay as they are. */
    async tryInRoom(): Promise<void> {
      const { IdStr: Pid, Name, SceneImgUrl, ProductImgList } = goods.product ?? {}
      if (!Pid) return
      const ImgWebUrl = SceneImgUrl || ProductImgList?.[0]?.ImgWebUrl
      await view.open('canvasMatch', { Pid, Name, ImgWebUrl }, { id: viewId('canvasMatch', `?Pid=${Pid}`) })
    },
    /** Opens the customer service for the product. */
    async contact(pid: string): Promise<void> {
      const { product } = goods
      if (session.TarnelDeliver) return kefu.showServiceCodes('store', product?.ShopAffidataId, pid)
      await openService(product?.ShopRealName)
    },
  }
}
