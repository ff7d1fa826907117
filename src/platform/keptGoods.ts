import { webService } from './call.ts'
import type { PresellTypeCode } from './goods.ts'

const { get } = webService('QorvLifehouseWebService')
const data = webService('QorvWebService')

/** 1 decoration case, 2 product. */
export type FavouriteKind = 1 | 2

/** `ReturnObj` is the favourite's id. */
export const AddFacorites = get<
  {
    manufacturersId: string | undefined
    affiDataid: string | undefined
    customerId: string
    itemId: string
    type: FavouriteKind
  },
  string
>('AddFacorites')

export const CancelFacorites = get<{ manufacturersId: string | undefined; facId: string }>('CancelFacorites')

export interface FavouriteProduct extends KeptProduct {
  /** By which the favourite is cancelled. */
  FacoritesIdStr: string
  PresellPrice?: number
  PresellUnitName?: string
}

export const GetFacoritesProductList = get<
  { manufacturersId: string | undefined; customerId: string; pageIndex: number; pageSize: 10 },
  FavouriteProduct[]
>('GetFacoritesProductList', { reply: 'record' })

/** One visit of the customer to a product's page. */
export interface ProductFootmark extends KeptProduct {
  ProductVisitRecordIdStr: string
  /** The day, as it is shown. */
  VisitDate: string
}

export const GetProductFootmarks = data.get<
  { manufacturersId: string | undefined; customerId: string; pageIndex: number; pageSize: 10 },
  ProductFootmark[]
>('GetProductFootmarks', { reply: 'record' })

/** The name is this project's choice. Forgets one visit. */
export const DeleteProductFootmark = data.post<{
  manufacturersId: string | undefined
  customerId: string
  productVisitRecordId: string
}>('DeleteProductFootmark')

/** One product as the customer's own lists have it: favourites, and what was looked at. */
export interface KeptProduct {
  IdStr: string
  Name: string
  ModelNum?: string
  SpecsName?: string
  PromotionName?: string
  ImgWebUrl?: string
  /** As in `ProductListItem`. */
  SceneImgUrl?: string
  /** False: it is off the shelf. */
  IsPutaway?: boolean
  /** 0 to 100; 100 is sold out. */
  SoldPercent?: number
  IsSalesPresell?: boolean
  PresellType?: PresellTypeCode
  OrderPrice: number
  UnitName?: string
  /** Price on request: `PriceName` is shown instead of a price. */
  IsAllowPriceName?: boolean
  PriceName?: string
}
