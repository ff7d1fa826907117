import type { CheckLine, SaleEntry } from '@/platform/cart.ts'
import type { ProductDetail } from '@/platform/goods.ts'
import { numCompare } from '@/kit/format/decimal.ts'
import type { Session } from '@/kit/session/session.ts'
import { withMaterial } from './choice.ts'
import type { ChosenGoods } from './chosenGoods.ts'
import { isOnRequest } from './offer.ts'

/** Why a quantity can't be ordered, and the nearest one that can. */
export interface QuantityRefusal {
  message: string
  quantity: number
}

type Limits = Pick<ChosenGoods, 'count' | 'least' | 'most'>

export function quantityRefusal({ count, least, most }: Limits): QuantityRefusal | undefined {
  // What is left of a sale may be less than the least that can be ordered: then exactly that is allowed.
  const allowed = Math.max(most, least)
  if (most > 0 && numCompare(count, allowed) > 0) {
    return { message: `数量不能超过限订量:${allowed}`, quantity: allowed }
  }
  if (least > 0 && numCompare(count, least) < 0) {
    return { message: `数量不能小于起订量:${least}`, quantity: least }
  }
  return undefined
}

type Orderable = Pick<ProductDetail, 'IsAllowPriceName' | 'IsOrder' | 'CustomType' | 'IsSalesPresell'>

const notOrderable = '该规格商品不允许订购'

/** Why goods can't be put into the cart, whatever the quantity; "" when they can. */
export function cartRefusal(product: Orderable, lacksMaterial: boolean): string {
  if (isOnRequest(product)) return '价格面议商品不能加入购物车'
  if (!product.IsOrder) return notOrderable
  if (product.CustomType === 1 && lacksMaterial) return '定制商品请先选择定制类型'
  return ''
}

/** Why goods can't be bought at once. An inquiry (`TarnelDeliver`) is the way to ask for a price. */
export function purchaseRefusal(
  product: Orderable,
  { TarnelDeliver }: Pick<Session, 'TarnelDeliver'>,
): string {
  if (isOnRequest(product) && !TarnelDeliver) return '价格面议商品请先联系客服询价'
  return product.IsOrder ? '' : notOrderable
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
