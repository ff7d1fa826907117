import { unlessNo, webService } from './call.ts'
import type { CartLine, CartListQuery, CartPromotions, ConfirmTotals, ConfirmTotalsQuery } from './cart.ts'

const { get, post } = webService('QorvwebCartService')

export const ReturnCartCount = get<{ mid: string; customerId: string }>('ReturnCartCount', { reply: 'text' })

export const ReturnCartPromotionCount = post<{ mid: string; customerId: string; promotionMainId: string }>(
  'ReturnCartPromotionCount',
  { reply: 'text' },
)

/** The lines of a cart, or of an order being confirmed. */
export const GetCartHtmlListByJson = post<{ paramJson: CartListQuery }, CartLine[]>('GetCartHtmlListByJson', {
  reply: 'record',
  timeout: 30_000,
})

/** The same method, as a cart asks it. */
export const GetCartLines = get<{ paramJson: CartListQuery }, CartLine[]>('GetCartHtmlListByJson', {
  reply: 'record',
})

/** Element 0 holds the totals. */
export const GetConfirmOrderListByJson = get<{ paramJson: ConfirmTotalsQuery }, ConfirmTotals[]>(
  'GetConfirmOrderListByJson',
  { reply: 'record' },
)

export interface CheckLine {
  pid: string
  unitId: string
  buycount: string
  customSpecs: string
}

/** The empty text allows it: every line keeps within its limits. */
export const CheckRobProductMaxOrMinCount = get<{
  dbkey: string
  customerId: string
  proinfojson: CheckLine[]
}>('CheckRobProductMaxOrMinCount', { reply: 'text', done: /^$/ })

export interface CartUpdate {
  id: string
  count: string | number
  dbkey: string
  /** The text "undefined" leaves it as it is. */
  remark: string
  inlocationValue: string
  promotionMainId?: string
  CartType?: 0 | 1
}

/** Saves a line's quantity. */
export const UpdateCartByJson = get<{ paramJson: CartUpdate }>('UpdateCartByJson', {
  reply: 'text',
  done: /^True$/,
})

/** Saves a line's remark or lamp position. The same method, but texts may be long. */
export const UpdateCartRemark = post<{ paramJson: CartUpdate }>('UpdateCartByJson', {
  reply: 'text',
  done: /^True$/,
})

export const DeleteCart = post<{
  paramJson: { dbkey: string; id: string; customerId: string; CartType: 0 | 1; promotionMainId: string }
}>('DeleteCart', { reply: 'text', done: unlessNo })

/** Empties the cart. "0", or nothing, when nothing was deleted. */
export const DeleteWhere = get<{ customerId: string; dbkey: string }>('DeleteWhere', {
  reply: 'text',
  done: /^(?!(0|false)$)\w+$/i,
})

/** Goods that go into a cart. */
interface NewCartLine {
  dbkey: string
  customerId: string
  pid: string
  count: string
  /** "" is the product's own unit. */
  unitId: string
  /** Choices of material, joined by ",". */
  CustomSpecs: string
}

/** Adds to the cart from the open mall's second home. */
export const InsertCart = post<NewCartLine>('InsertCart')

/** Adds to the cart, beside what is there of the same. */
export const InsertCartContainsLiveProduct = post<
  NewCartLine & {
    /** The customer here too, not the account. */
    sysUserId: string
    isSupplier: false
    /** The live broadcast that it was seen in. */
    liveId: string
  }
>('InsertCartContainsLiveProduct')

/** Adds the goods of a decoration case; the platform chooses which of them can be ordered. */
export const BatchAddCartLife = post<{
  manufacturersId: string | undefined
  customerId: string
  itemId: string
}>('BatchAddCartLife')

/** The name is this project's choice. Adds to a promotion's shopping list. */
export const InsertPromotionCart = post<NewCartLine & { promotionMainId: string }>('InsertPromotionCart')

/** The name is this project's choice. Changes a line's unit; its quantity stays. */
export const UpdateCartUnit = post<{ dbkey: string; customerId: string; id: string; unitId: string }>(
  'UpdateCartUnit',
)

/** The name is this project's choice. Keeps which lines are ticked: the server settles those. */
export const UpdateCartSelect = post<{
  dbkey: string
  customerId: string
  promotionMainId: string
  idsJson: string[]
}>('UpdateCartSelect')

/** The name is this project's choice. What promotions do for the lines with these ids. */
export const GetCartPromotions = post<
  { dbkey: string; customerId: string; promotionMainId: string; idsJson: string[] },
  CartPromotions
>('GetCartPromotions', { reply: 'record' })

/** Puts an order's goods into the cart again. `Message` "RepeatCustomSpec" asks whether to replace what is there. */
export const ProductReorderByJson = get<{
  paramJson: {
    dbkey: string
    orderId: string
    customerId: string
    sysUserId: string
    IsReplace: '' | 'True' | 'False'
    IsSeachNoStartSalesPresell: true
  }
}>('ProductReorderByJson')
