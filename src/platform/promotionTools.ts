import { webService } from './call.ts'
import type { supplyOrder } from './supplyGoods.ts'

const { get } = webService('QorvWebService')

/** Goods on the shelf that a promotion picture can show. All values but `isPack` travel as texts. */
export interface PromotedGoodsQuery {
  startDate: ''
  endDate: ''
  content: string
  orderBy: typeof supplyOrder
  pageSize: '16'
  pageIndex: string
  categoryId: string
  labelId: string
  brandId: string
  dbkey: string
  manufacturersId: string | undefined
  isPutaway: '1'
  isCustomerProduct: '2'
  createTimeOrder: '0'
  /** The specifications of a product are one row. */
  isPack: boolean
}

export interface PromotedGoods {
  /** A product, or one of its specifications. */
  IdStr: string
  /** The specifications of one product share it. */
  AffiliationId?: string
  Name: string
  SpeValue?: string
  SpecCount?: number
  ImgWebUrl?: string
}

export const GetProductPageSupplierList_Share = get<{ paraJson: PromotedGoodsQuery }, PromotedGoods[]>(
  'GetProductPageSupplierList_Share',
  { reply: 'record', timeout: 30_000 },
)

/** A picture that the manufacturer has ready for sharing. */
export interface Material {
  IdStr: string
  Name: string
  ImgWebUrl: string
  RecordCount: number
}

export const GetMaterialLibraryList = get<
  { mid: string | undefined; cid: string | undefined; pageSize: 10; pageIndex: number },
  Material[]
>('GetMaterialLibraryList', { reply: 'record' })

/** What new customers find who open a shop by the account's code. */
export interface ShopPromotion {
  CompanyLogoImgUrl?: string
  CompanyName?: string
  /** The account may change their level. */
  UpdatePower?: boolean
  LevelList?: { IdStr: string; Name: string }[]
  /** The level that they get. */
  DefaultLevelId?: string
}

type Account = { mid: string | undefined; systemId: string | undefined }

export const GetShopPromotion = get<Account, ShopPromotion>('GetShopPromotion', { reply: 'record' })

export const UpdateLevelWithShopPromotion = get<Account & { levelId: string }>('UpdateLevelWithShopPromotion')
