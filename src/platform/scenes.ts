import { webService } from './call.ts'
import type { CategoryNode } from './goodsLists.ts'

const { get } = webService('QorvWebService')

/** A picture of a room, into which customers place pictures of goods. */
export interface DefaultScene {
  /** The picture's address, in the size for phones. */
  ImgWebUrlM: string
}

/** The room that an account starts with; nothing when it has none. */
export const GetDefaultSceneNew = get<{ dbkey: string; systemUserId: string | undefined }, DefaultScene>(
  'GetDefaultSceneNew',
  { reply: 'record' },
)

/** The name is this project's choice. The kinds of rooms, as a tree like that of the goods. */
export const GetSceneCategoryList = get<{ dbkey: string }, { menus: CategoryNode[] }>(
  'GetSceneCategoryList',
  {
    reply: 'record',
  },
)

export interface ScenePicture extends DefaultScene {
  IdStr: string
  Name?: string
}

/** The name is this project's choice. The rooms of one kind; those of the account itself have the category "0". */
export const GetScenePictureList = get<
  {
    dbkey: string
    systemUserId: string | undefined
    categoryId: string
    pageIndex: number
    pageSize: number
  },
  ScenePicture[]
>('GetScenePictureList', { reply: 'record' })
