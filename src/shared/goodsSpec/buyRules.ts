import type { CheckLine, SaleEntry } from '@/platform/cart.ts'
import type { ProductDetail } from '@/platform/goods.ts'
import { numCompare } from '@/kit/format/decimal.ts'
import type { Session } from '@/kit/session/session.ts'
import { withMaterial } from './choice.ts'
import type { SpecPopupFields } from './fields.ts'
import { isOnRequest } from './offer.ts'

/** Why a quantity can't be ordered, and the nearest one that can. */
export interface QuantityRefusal {
  message: string
  quantity: number
}

type Limits = Pick<SpecPopupFields, 'hidMin' | 'hiddMax' | 'buyNum'>

export function quantityRefusal({ hidMin, hiddMax, buyNum }: Limits): QuantityRefusal | undefined {
  const min = Number(hidMin) || 0
  // What is left of a sale may be less than the least that can be ordered: then exactly that is allowed.
  const max = Number(hiddMax) > 0 ? Math.max(Number(hiddMax), min) : Infinity
  if (max !== Infinity && numCompare(buyNum, max) > 0) {
    return { message: `数量不能超过限订量:${max}`, quantity: max }
  }
  if (min > 0 && numCompare(buyNum, min) < 0) {
    return { message: `数量不能小于起订量:${min}`, quantity: min }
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

export function checkLine(fields: SpecPopupFields): CheckLine {
  return {
    pid: fields.hiddproductIdstr,
    unitId: fields.hiddunitId,
    buycount: fields.buyNum,
    customSpecs: withMaterial(fields.hiddCustomSpecs),
  }
}

export function buyNowEntry(fields: SpecPopupFields, activeId?: string): SaleEntry {
  return {
    unitId: fields.hiddunitId,
    saleCount: fields.buyNum,
    customSpecs: withMaterial(fields.hiddCustomSpecs),
    ...(activeId !== undefined && { activeId }),
    salePid: fields.hiddproductIdstr,
    flag: 'buynow',
  }
}

export function reserveEntry(fields: SpecPopupFields): SaleEntry {
  return {
    salePressId: fields.hiddsalePressid,
    saleCount: fields.buyNum,
    salePid: fields.hiddproductIdstr,
    flag: 'productlist',
  }
}
