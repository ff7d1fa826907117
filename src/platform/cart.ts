import type { StaffPrices } from './staffOrder.ts'

/** What a list of lines holds: a cart, or the goods of an order that is being confirmed. */
export type CartListType = 'cart' | 'PromCart' | ConfirmType
export type ConfirmType =
  | 'Confimorder'
  | 'PromConfimorder'
  | 'BuyNowConfimorder'
  | 'SaleConfimorder'
  | 'PackageConfimorder'
  | 'WHPackageConfimorder'

/** The customer's use of points: 0 none, 1 as many as possible, 2 a number of their own. */
export type PointDeductionType = 0 | 1 | 2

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

/** The points that an order may spend. */
export interface PointDeduction {
  IsCanDeduction: boolean
  NoCanUseMsg: string
  SurplusPoint: number
  /** How many points are worth 0.01 yuan. */
  DeductionRatio: number
  DeductionLimitPrice: number
  MaxDeductionValue: number
  MaxDeductionPrice: number
  DeductionValue: number
  DeductionPrice: number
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

  // The cart's own.
  /** In base units; 0 when nobody says. */
  StockQty?: number
  IsAllowSurpass?: boolean

  // These names are this project's choice: a cart is complete without them.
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

  // The order's.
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

export interface ConfirmTotalsQuery {
  customerId: string
  type: ConfirmType
  dbkey: string
  promotionMainId?: string
  selectJsonData: string
  /** "" when none was ever ticked, "0" after unticking. */
  conPonid: string
  IsSeachNoStartSalesPresell: true
  deductionType: PointDeductionType
  deductionValue: string | number
}

/** The order's totals after another coupon or other points. */
export interface ConfirmTotals {
  PointDeduction?: PointDeduction
  TotalDiscountPrice: number
  CouponPrice: number
  DistributionPrice: number
}

/** An order whose promotions were worked out anew. The fields' names are this project's choice. */
export interface RetriedOrder {
  ProductList: CartLine[]
  /** With the coupon and the points that the order has. */
  Totals: ConfirmTotals
}

export interface RetriedOrderUpdate extends Omit<StaffPrices, 'loadingFee'> {
  dbkey: string
  orderId: string
  sysUserId: string | undefined
  /** JSON text of the chosen gifts. */
  giftData: string
}

/** What staff settle about an order that they place. The fields' names here are this project's choice. */
export interface StaffTerms extends StaffPrices {
  payMethodId: string
  /** The account that delivers it. */
  deliveryPersonId: string
  /** Never shown to the customer. */
  communication: string
}

/** An order as it is sent. */
export interface OrderSubmission extends Partial<StaffTerms> {
  cid: string
  remark: string
  recedate: string
  ManufacturersId: string
  addressid: string
  dbkey: string
  orderId: string
  buypid: string
  OrderProjectName: string
  /** 3 app, 10 phone browser. */
  orderSource: 3 | 10
  sysUserId: string
  userType: number
  giftData: string
  couPonid: string
  version: string
  IsSeachNoStartSalesPresell: true
  deliveryMethodId: string
  deductionValue: number
  InvoiceId: string | number
  /** The field is this project's choice. The customer's order for which its seller buys these goods. */
  changeOrderId?: string
}

export interface DeliveryMethod {
  AllowDeliveryMethod: boolean
  DeliveryMethodList: { IdStr: string; Name: string; IsDefault: boolean }[]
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
  /** It counts the whole order, whatever goods that holds. */
  IsOrder: boolean
}

/** What the promotions of a cart do for its ticked lines. The fields' names are this project's choice. */
export interface CartPromotions {
  /** Off the ticked lines together, by promotions of products and of the order. */
  TotalDiscountPrice: number
  /** The part of it that comes from products bought together. */
  CombinedPrice: number
  PromotionList: CartPromotion[]
  /** The unit prices of lines whose price follows a promotion. */
  LinePriceList: { IdStr: string; MarkPrice: number }[]
}

/** The order as the list of its coupons sees it. */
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
