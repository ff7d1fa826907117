import type { CheckLine, SaleEntry } from '@/platform/cart.ts'
import type { ProductDetail } from '@/platform/goods.ts'
import type { Session } from '@/kit/session/session.ts'
import { refusalOf } from '@/shared/product/orderRules.ts'
import { withMaterial } from './choice.ts'
import type { ChosenGoods } from './chosenGoods.ts'

type Orderable = Parameters<typeof refusalOf>[0]

/** Why goods can't be put into the cart, whatever the quantity; undefined when they can. */
export function cartRefusal(
  product: Orderable & Pick<ProductDetail, 'CustomType'>,
  lacksMaterial: boolean,
): string | undefined {
  return (
    refusalOf(product) ?? (product.CustomType === 1 && lacksMaterial ? '定制商品请先选择定制类型' : undefined)
  )
}

/** Why goods can't be bought at once. An inquiry (`TarnelDeliver`) is the way to ask for a price. */
export function purchaseRefusal(
  product: Orderable,
  { TarnelDeliver }: Pick<Session, 'TarnelDeliver'>,
): string | undefined {
  const asked = TarnelDeliver ? { ...product, IsAllowPriceName: false } : product
  return refusalOf(asked, { onRequest: '价格面议商品请先联系客服询价' })
}

export function checkLine({ productId, unitId, count, customSpecs }: ChosenGoods): CheckLine {
  return { pid: productId, unitId, buycount: String(count), customSpecs: withMaterial(customSpecs) }
}

export function buyNowEntry(
  { productId, unitId, count, customSpecs }: ChosenGoods,
  activeId?: string,
): SaleEntry {
  return {
    unitId,
    saleCount: String(count),
    customSpecs: withMaterial(customSpecs),
    ...(activeId !== undefined && { activeId }),
    salePid: productId,
    flag: 'buynow',
  }
}

export function reserveEntry({ productId, saleId, count }: ChosenGoods): SaleEntry {
  return { salePressId: saleId, saleCount: String(count), salePid: productId, flag: 'productlist' }
}
