import type { ConfirmType } from '@/platform/confirmation.ts'
import type { FixPackageEntry, LinkagePackageEntry, SaleEntry } from '@/platform/cart.ts'

/** What other pages left to be ordered. */
export interface LeftGoods {
  promotionMainId?: string
  saleData?: SaleEntry[]
  fixPackageList?: FixPackageEntry[]
  linkagePackageList?: LinkagePackageEntry[]
}

/** What an order is made of, and how the cart service is asked for it. */
export interface HandOver {
  getDataType: ConfirmType
  /** JSON text of the goods; "" when the server has them in a cart. */
  bugNowJsonData: string
  isSaleOrder: boolean
  /** "buynow", or another flag for a reservation. */
  isSalePress: string
  /** The promotion of goods bought at once. */
  activeId: string
  /** The product to go back to, and its presale. */
  salePid: string
  salePressId: string
  isFixPackage: boolean
  islinkagePackage: boolean
  /** "true" or "false" for a fixed package, else "". */
  IsFixed: string
}

/**
 * Decides what is ordered when several pages have left goods: a linked package first, then a fixed package, goods from
 * a product page, a shopping list, and the cart.
 */
export function chooseHandOver(left: LeftGoods): HandOver {
  const { promotionMainId = '', saleData = [], fixPackageList = [], linkagePackageList = [] } = left
  const handOver: HandOver = {
    getDataType: promotionMainId ? 'PromConfimorder' : 'Confimorder',
    bugNowJsonData: '',
    isSaleOrder: saleData.length > 0,
    isSalePress: '',
    activeId: '',
    salePid: '',
    salePressId: '',
    isFixPackage: fixPackageList.length > 0,
    islinkagePackage: linkagePackageList.length > 0,
    IsFixed: String(fixPackageList[0]?.IsFixed ?? ''),
  }
  for (const entry of saleData) {
    handOver.salePid = entry.salePid
    handOver.isSalePress = entry.flag
    if (entry.flag === 'buynow') {
      handOver.activeId = entry.activeId ?? ''
      handOver.getDataType = 'BuyNowConfimorder'
    } else {
      handOver.salePressId = entry.salePressId
      handOver.getDataType = 'SaleConfimorder'
    }
  }
  if (handOver.isSaleOrder) handOver.bugNowJsonData = JSON.stringify(saleData.map(saleLine))
  if (handOver.isFixPackage) {
    handOver.getDataType = 'PackageConfimorder'
    handOver.bugNowJsonData = JSON.stringify(
      fixPackageList.map(({ wid, pid, count, IsFixed }) => ({
        wid,
        saleCount: count,
        salePid: pid,
        IsFixed,
      })),
    )
  }
  if (handOver.islinkagePackage) {
    handOver.getDataType = 'WHPackageConfimorder'
    handOver.bugNowJsonData = JSON.stringify(linkagePackageList)
  }
  return handOver
}

function saleLine(entry: SaleEntry) {
  if (entry.flag !== 'buynow') return entry
  const { salePid, saleCount, unitId, customSpecs, activeId = '', flag } = entry
  return { pid: salePid, promotionId: activeId, buycount: saleCount, unitId, customSpecs, flag }
}

/** Whether the goods stand in a cart, which keeps their remarks on the server. */
export function isFromCart({ getDataType }: HandOver): boolean {
  return getDataType === 'Confimorder' || getDataType === 'PromConfimorder'
}

/** Whether a package is ordered, which takes no other discount. */
export function isPackage({ getDataType }: HandOver): boolean {
  return getDataType === 'PackageConfimorder' || getDataType === 'WHPackageConfimorder'
}
