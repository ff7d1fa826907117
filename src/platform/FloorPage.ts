import { ajax } from './call.ts'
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
