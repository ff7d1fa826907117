import type { ProductDetail, ProductUnit } from '@/platform/goods.ts'
import { numFixed } from '@/kit/format/decimal.ts'
import type { Session } from '@/kit/session/session.ts'
import { orderLimits, type OrderLimits } from '@/shared/goodsSpec/offer.ts'
import { isOnRequest } from '@/shared/product/orderRules.ts'
import { basePrice } from '@/shared/goodsSpec/price.ts'

type FactsSession = Pick<Session, 'IsMemberCard' | 'IsDeliver' | 'IsOrderCount'>

function marketPrice(product: ProductDetail, unit: ProductUnit | undefined): string {
  if (isOnRequest(product)) return '市场价：0.00'
  const unitName = unit?.Name ?? product.UnitName
  return `市场价：${numFixed(unit?.Markprice ?? product.MarketPrice ?? 0)}${unitName ? '/' + unitName : ''}`
}

/** The line below the price. Where there are prices for members, the unit price takes the market price's place. */
export function detailFacts(
  product: ProductDetail,
  { IsMemberCard, IsDeliver, IsOrderCount }: FactsSession,
  unit?: ProductUnit,
  showsPrices = true,
): string[] {
  const { SaleQtyText, MonthSalesNumText } = product
  return [
    showsPrices && IsMemberCard && basePrice(product),
    showsPrices && !IsMemberCard && !product.IsShowMarkPrice && marketPrice(product, unit),
    product.StockContent,
    product.StockContentAcross,
    (IsDeliver || IsOrderCount) && SaleQtyText && `销量:${SaleQtyText}`,
    IsDeliver && MonthSalesNumText && `月销量:${MonthSalesNumText}`,
    product.CargoPeriodContent,
  ].filter((text): text is string => Boolean(text))
}

/** How much can be ordered, as the page shows it. A package shows only the limit of a sale. */
export function detailLimits(product: ProductDetail, unitName: string): OrderLimits {
  const limits = orderLimits(product, unitName)
  if (!product.PackageId) return limits
  return { ...limits, min: '', max: product.IsSalesPresell ? limits.max : '' }
}

/** What the line says while the choice is off the shelf. */
export const goneFacts = ['市场价:0.00', '库存：0', '起订量:0', '限订量:0']

export interface Parameter {
  name: string
  value: string
  /** An article that tells more. */
  articleId?: string
}

export function parametersOf(
  product: ProductDetail,
  { set_brandName }: Pick<Session, 'set_brandName'>,
): Parameter[] {
  const own = product.ProductCustomerItemDataList ?? []
  const all: (Omit<Parameter, 'value'> & { value?: string })[] = [
    { name: '商品编码', value: product.ProductCode },
    { name: '型号', value: product.ModelNum },
    { name: '条形码', value: product.Barcode },
    { name: '商品类别', value: product.CategoryName },
    { name: set_brandName || '品牌', value: product.BrandName, articleId: product.BrandItemId },
    { name: '标签', value: product.LabelName },
    ...own.map(({ Name, Value }) => ({ name: Name, value: Value })),
  ]
  return all.filter((one): one is Parameter => Boolean(one.value))
}
