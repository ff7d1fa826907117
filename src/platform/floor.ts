import type { ProductListItem } from './goods.ts'

/** A tab of the decorated home. */
export interface FloorPage {
  IdStr: string
  Name: string
  IsJumpPage: boolean
  JumpType: number
  JumpItemId: string
  Value1: string
  IsShowProSell: boolean
  CategoryIdStr: string
  /** 0: the background is `PageBgColor`, otherwise the picture. */
  PageBgType: number
  PageBgColor: string
  PageBgImgUrl: string
  HeaderBgType: number
  HeaderBgColor: string
  HeaderBgImgUrl: string
}

/** A tile, banner slide, button or product of a floor, with where it leads. */
export interface FloorItem {
  /** Link type. */
  Type: number
  ItemIdStr: string
  LinkUrl: string
  ImgWebUrl: string
  ImgText: string
  /** The target is no longer available. */
  IsNoLinkProduct?: boolean
  IsNoLink?: boolean
  /** "info", "style" or "stylelist": a sub-kind of the target. */
  Value1?: string
  Value2?: string
  Value3?: string
  ButtonList?: FloorItem[]
  ProductCategory?: { Name: string; CategoryImgUrl: string }
  ProductModel?: ProductListItem
}

/** A floor before its items have arrived. */
export interface Floor {
  IdStr: string
  /** Who decorated it: the manufacturer or a dealer. */
  ManufacturersId: string
  /** How it is drawn. */
  TemplateId: number
  FloorName?: string
  /** "M": the name stands in the middle; otherwise at the left. */
  Alignment?: string
  /** The name shows only when this and `IsShowFloorName` are true; the floor itself always does. */
  IsShowFloor?: boolean
  IsShowFloorName?: boolean
  IsShowMemberPoint?: boolean
  /** The first floor's colour stands behind all floors of a shop. */
  FloorColor?: string
  /** The field is this project's choice. "manual": the banner doesn't turn by itself. */
  PlayMode?: string
}
