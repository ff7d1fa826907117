import { unlessNo, webService } from './call.ts'
import type { ConfirmType, PointDeduction, PointDeductionType } from './confirmation.ts'

const { get, post } = webService('QorvwebCartService')

/** What a list of lines holds: a cart, or the goods of an order that is being confirmed. */
export type CartListType = 'cart' | 'PromCart' | ConfirmType

export interface CartListQuery {
  customerId: string
  type: CartListType
  dbkey: string
  /** JSON text of the chosen gifts. */
  selectJsonData: string
  /** JSON text of the goods that a product or package page handed over. */
  bugNowJsonData: string
  isMancOrder: boolean
  IsSeachNoStartSalesPresell: true
  promotionMainId?: string
  deductionType?: PointDeductionType
}

/** The rule of a promotion with gifts. But for the id and `SpeciesCount` the fields' names are this project's choice. */
export interface GiftRule {
  PromotionIdStr: string
  RuleName: string
  /** How many kinds of gifts the customer chooses. */
  SpeciesCount: number
  RuleContentList: string[]
  GiftList: GiftOffer[]
}

/** A gift that can be chosen. The fields' names are this project's choice. */
export interface GiftOffer {
  ProductIdStr: string
  PName: string
  SpeName: string
  ModelNum: string
  ProductCode: string
  UnitName: string
  ImgWebUrl: string
  SaveImgName: string
  Count: number
  /** False: none are left. */
  IsCanSelect?: boolean
}

/** One line of the cart or of an order being confirmed. The order's own values are repeated on each line. */
export interface CartLine {
  IdStr: string
  ProductIdStr: string
  PName: string
  ModleNum: string
  SpeName: string
  UnitName: string
  UnitIdStr: string
  MinUnitConvertValue: string
  Count: number
  MarkPrice: number
  OldPrice: number
  /** 1 when the member price applies. */
  OrderPriceType: number
  ImgWebUrl: string
  SaveImgName: string
  Remark: string
  InlocationValue: string
  /** "【赠品】" marks a gift. */
  Description: string
  IsGift: boolean
  RuleName: string
  IsAcross: boolean
  IsParticipatePromotion: boolean
  ProductPromotionOrderPrice: number
  ProductCombinedPrice: number
  IsPromotionedChangePrice: boolean
  /** On cart lines "default" for an ordinary line. */
  IsSalesPresell: boolean | string
  CustomSpecs: string
  WIdStr: string
  PromotionMainId: string
  PromotionRuleData?: GiftRule
  IsOneMore: boolean
  IsSelectGift: boolean
  ProductPromotionflag: string
  DepositCategoryName: string
  ShopAffidataId: string
  ShopName: string
  IsAllowReceiveTime: boolean
  CustomerId: string

  // Only on lines of the cart.
  /** In base units; 0 when nobody says. */
  StockQty?: number
  IsAllowSurpass?: boolean

  // These names are this project's choice; the cart works without them.
  IsChecked?: boolean
  /** False: it can't be ordered any more. */
  IsCanSelect?: boolean
  /** Base units in one of the line's unit. */
  Conversion?: number
  // What the cart is sorted by, beside `ModleNum`.
  ProductCode?: string
  CategoryName?: string
  /** When the line came into the cart: "2026-01-31 09:30:00". */
  CreateTime?: string
  /** Limits of a line's quantity, 0 for none. */
  MinOrderCount?: number
  MaxOrderCount?: number
  /** The units that the line can be changed to. */
  UnitList?: { IdStr: string; Name: string; Conversion: number }[]

  // The order's own values.
  OldSumPrice: number
  NewSumPrice: number
  TotalDiscountPrice: number
  DistributionPrice: number
  TotalLoadingFee: number
  IsOrderParticipatePromotion: boolean
  PromotionOrderPrice: number
  CombinedPrice: number
  PointDeduction?: PointDeduction
  /** JSON text of a list of `GiftCheck`. */
  PromotionCheck: string
  OrderPromotionRuleData?: GiftRule
}

export interface GiftCheck {
  /** "订单" for the order's own promotion. */
  PName: string
  promotionId: string
  isSelect: boolean
}

/** Goods that a product page hands to order confirmation: bought at once ("buynow"), or reserved in a presale. */
export type SaleEntry =
  | {
      flag: 'buynow'
      salePid: string
      saleCount: string
      unitId: string
      /** Choices of material, joined by ",". */
      customSpecs: string
      /** The promotion of a product that takes part in several. */
      activeId?: string
    }
  | { flag: 'productlist'; salePid: string; saleCount: string; salePressId: string }

/** Goods of a fixed-price package. */
export interface FixPackageEntry {
  wid: string
  pid: string
  count: string | number
  IsFixed: boolean
}

/** What was chosen in one group of a linked package. */
export interface LinkagePackageEntry {
  wid: string
  flag: 'WHPackageConfimorder'
  saleCount: number
  salePid: string
  GroupId: string
}

/** A gift chosen for one promotion of an order. */
export interface GiftEntry {
  Id: string
  Count: string
  PromotionFlag: string
  Spec: string
  Unit: string
  ImgNameUrl: string
  ModelNum: string
  ProductCode: string
  Img: string
  Name: string
  PromotionId: string
}

/** A promotion that a cart takes part in, with the gifts that it brings. The names are this project's choice. */
export interface CartPromotion extends GiftRule {
  IsReached: boolean
  /** A promotion of the whole order, not of single products. */
  IsOrder: boolean
}

/** What the promotions of a cart do for its ticked lines. The fields' names are this project's choice. */
export interface CartPromotions {
  /** The whole discount on the ticked lines, by promotions of products and of the order. */
  TotalDiscountPrice: number
  /** The part of it that comes from products bought together. */
  CombinedPrice: number
  PromotionList: CartPromotion[]
  /** The unit prices of lines whose price follows a promotion. */
  LinePriceList: { IdStr: string; MarkPrice: number }[]
}

/** The order's sums, by which the platform finds the coupons for it. */
export interface CouponOrderHeader {
  CustomerId: string
  NewSumPrice: number
  PromotionOrderPrice: number
  OldSumPrice: number
  CombinedPrice: number
  IsParticipatePromotion: boolean
}

export interface CouponOrderLine {
  ProductId: string
  Price: number
  OrderCount: number
  IsGift: boolean
  IsAcross: boolean
  SalesPresellId: string | number
  IsParticipatePromotion: boolean
  PromotionOrderPrice: number
  CombinedPrice: number
  IsPromotionedChangePrice: boolean
}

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

/** The lines of a cart. The same method as above, but by GET. */
export const GetCartLines = get<{ paramJson: CartListQuery }, CartLine[]>('GetCartHtmlListByJson', {
  reply: 'record',
})

export interface CheckLine {
  pid: string
  unitId: string
  buycount: string
  customSpecs: string
}

/** Checks quantities against the limits of their products. An empty answer allows them all. */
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
  keepalive: true,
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

/** Adds goods to the cart; what it holds of them already stays. */
export const InsertCartContainsLiveProduct = post<
  NewCartLine & {
    /** The customer's id, not that of an account. */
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

/** The name is this project's choice. Stores which lines are ticked: only these are ordered. */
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
