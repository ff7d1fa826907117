import { ajax, type PagedList } from './call.ts'
import type { Floor, FloorItem, FloorPage } from './floor.ts'
import type { ProductListItem } from './goods.ts'

const { get, post } = ajax('FloorPage')

export const GetFloorPageList = get<Record<string, never>, FloorPage[]>('GetFloorPageList')

export const GetFloorDetailDataFillList = post<
  { pageId: string; floorAffidataId: string; floorid: string; flag: boolean; source: 2 },
  FloorItem[]
>('GetFloorDetailDataFillList')

/** The goods of a category under a page's floors. */
export const GetFloorPageSellProductList = post<
  { categoryId: string; PageIndex: number; PageCount: number },
  ProductListItem[]
>('GetFloorPageSellProductList')

/** The name and the fields are this project's choice. The floors of a page, from top to bottom. */
export const GetFloorListNew = get<{ pageId: string }, Floor[]>('GetFloorListNew')

/** An article that a floor leads to. Its fields are this project's choice. */
export interface FloorArticle {
  IdStr: string
  Title: string
  /** What it is about, in a sentence. */
  Summary?: string
  ImgWebUrl?: string
  /** "YYYY-MM-DD hh:mm:ss" */
  CreateTime?: string
  /** The brand that it is about. */
  BrandId?: string
  BrandName?: string
}

/** The name is this project's choice. The articles of a group, with the group's name. */
export const GetFloorArticleList = get<
  { groupId: string; PageIndex: number; PageCount: number },
  PagedList<FloorArticle> & { GroupName?: string }
>('GetFloorArticleList')

/** The name is this project's choice. `Content` is rich text. Nothing when there is no such article. */
export const GetFloorArticleInfo = get<{ articleId: string }, FloorArticle & { Content?: string }>(
  'GetFloorArticleInfo',
)

/** The name and the fields are this project's choice. Texts and pictures that a floor leads to, for customers to pass on. */
export const GetFloorMaterialInfo = get<{ materialId: string }, { Title: string; Content?: string }>(
  'GetFloorMaterialInfo',
)
