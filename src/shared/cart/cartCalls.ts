import {
  GetCartLines,
  InsertCart,
  InsertCartContainsLiveProduct,
  InsertPromotionCart,
  UpdateCartByJson,
  type CartLine,
  type CartListQuery,
} from '@/platform/cart.ts'
import { formatDecimal } from '@/kit/format/decimal.ts'

/** Whose cart it is. */
export interface CartOwner {
  dbkey: string
  customerId: string
  /** The promotion whose shopping list it is; "" for the cart itself. */
  promotionMainId: string
}

/** `isStaffs`: staff order for the customer. */
export const cartQuery = (
  { dbkey, customerId, promotionMainId }: CartOwner,
  isStaffs: boolean,
): { paramJson: CartListQuery } => ({
  paramJson: {
    customerId,
    type: promotionMainId ? 'PromCart' : 'cart',
    dbkey,
    selectJsonData: '',
    bugNowJsonData: '',
    isMancOrder: isStaffs,
    IsSeachNoStartSalesPresell: true,
    ...(promotionMainId && { promotionMainId }),
  },
})

/** The lines of a cart; undefined when nobody could tell. */
export async function loadCart(owner: CartOwner, isStaffs: boolean): Promise<CartLine[] | undefined> {
  const { failed, data } = await GetCartLines(cartQuery(owner, isStaffs))
  const lines: unknown = data ?? []
  // Some refusals come as a record where the lines should be.
  return !failed && Array.isArray(lines) ? (lines as CartLine[]) : undefined
}

export interface Goods {
  pid: string
  count: number | string
  /** "" or undefined is the product's own unit. */
  unitId?: string
  CustomSpecs?: string
}

function newLine({ dbkey, customerId }: CartOwner, { pid, count, unitId = '', CustomSpecs = '' }: Goods) {
  return { dbkey, customerId, pid, count: formatDecimal(count), unitId, CustomSpecs }
}

export function addToCart(owner: CartOwner, goods: Goods) {
  const line = newLine(owner, goods)
  const { promotionMainId, customerId: sysUserId } = owner
  return promotionMainId
    ? InsertPromotionCart({ ...line, promotionMainId })
    : InsertCartContainsLiveProduct({ ...line, sysUserId, isSupplier: false, liveId: '' })
}

/** Adds to the cart from the page `Shop/index2`, which has a call of its own. */
export const addFromSecondHome: typeof addToCart = (owner, goods) => InsertCart(newLine(owner, goods))

/** Sets the quantity of a line. */
export const saveCount = ({ dbkey, promotionMainId }: CartOwner, id: string, count: number | string) =>
  UpdateCartByJson({
    paramJson: {
      id,
      count: formatDecimal(count),
      dbkey,
      remark: 'undefined',
      inlocationValue: 'undefined',
      ...(promotionMainId && { promotionMainId, CartType: 1 }),
    },
  })
