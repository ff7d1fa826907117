import { ajax } from './call.ts'

const { get, post } = ajax('LifeDecorate')

/** Where a view, a favourite or a share came from: 1 app, 2 mini program. */
type Source = 1

/** How the manufacturer shows its cases. */
export interface LifeDecorateListSetting {
  /** 1 two in a row, 2 one in a row. */
  LifeDecorateListStyle: 1 | 2
  IsShowSpaceSelect: boolean
  IsShowStyleSelect: boolean
  SpaceName?: string
  StyleName?: string
}

export const GetLifeDecorateListSetting = get<Record<string, never>, LifeDecorateListSetting>(
  'GetLifeDecorateListSetting',
)

/** A space or a style that cases are filtered by. */
export interface CaseOption {
  IdStr: string
  Name: string
}

export const GetSpaceList = post<Record<string, never>, CaseOption[]>('GetSpaceList')
export const GetStyleList = post<Record<string, never>, CaseOption[]>('GetStyleList')

/** A decoration case: a furnished room with the goods in it. */
export interface DecorateCase {
  IdStr: string
  Title: string
  SubTitle?: string
  /** How often it was looked at, as "1.2万". */
  ShowQtyText?: string
  IsFacorites: boolean
  /** For lists with one in a row. */
  CoverImgURL?: string
  /** For lists with two in a row. */
  CoverImg2URL?: string
  CoverImgShareURL?: string
  /** False: it was withdrawn; favourites still hold it. */
  IsPutaway?: boolean
  LifeDecorateImgList?: { SpaceImageURL: string }[]
  ProductTotalPrice?: number
  ProductCount?: number
}

export const GetLifeDecorateList = post<
  {
    /** "-1" all, 0 no favourites, 1 only favourites. */
    IsFacorites: '-1' | 0 | 1
    /** "-1" for all, here too. */
    StyleId: string
    SpaceId: string
    PageIndex: number
    PageCount: number
  },
  DecorateCase[]
>('GetLifeDecorateList')

/** `State`: 1 it is a favourite now, 2 it no longer is. */
export const AddOrCancelFacorites = post<{ Id: string; Source: Source }>('AddOrCancelFacorites')

/** Goods named in a picture. */
export interface SpaceImageLabel {
  /** In pixels from the left and top edge of the picture. */
  LabelX: number
  LabelY: number
  /** The text stands 1 left, 2 right of the dot. */
  TextPosition: 1 | 2
  LabelText: string
  ProductIdStr?: string
}

export interface CaseSpaceImage {
  SpaceImageURL?: string
  LabelList?: SpaceImageLabel[]
}

export interface CaseProduct {
  ProductIdStr: string
  /** The unit that goes into the cart. */
  UnitIdStr: string
  ProductName: string
  SpecName?: string
  PromotionName?: string
  OrderPrice: number
  /** The price is given on request: `PriceName` stands in its place. */
  IsAllowPriceName: boolean
  PriceName?: string
  UnitName?: string
  ImgWebUrl?: string
  IsOrder: boolean
  /** 1 made to order. */
  CustomType?: number
  IsSalesPresell?: boolean
  /** 1 presale, 3 flash sale. */
  PresellType?: number
  /** 0 not started, 1 started. */
  PresellState?: number
  SoldPercent?: number
}

export interface DecorateCaseDetail {
  Title: string
  SubTitle?: string
  ImgList?: CaseSpaceImage[]
  ProductList?: CaseProduct[]
  ProductTotalPrice: number
  /** Rich text, not an address. */
  DescriptionWebUrl?: string
  IsFacorites: boolean
  VRUrl?: string
  CoverImgURL?: string
  CoverImg2URL?: string
  CoverImgShareURL?: string
}

/** Nothing when the case was withdrawn. */
export const GetLifeDecorateInfo = post<{ Id: string; Source: Source }, DecorateCaseDetail>(
  'GetLifeDecorateInfo',
)

/** Counts that a case was shared. */
export const Share = post<{ Id: string; Source: Source }>('Share')

export const GetLifeDecorateSpaceImageList = post<
  { DecorateId: string; PageIndex: number; PageCount: number },
  CaseSpaceImage[]
>('GetLifeDecorateSpaceImageList')
