/*
 * Serves a fixed set of sample rooms: a default picture, the list of categories, and the pictures
 * of one category page by page. The rooms are constants; the state is needed only to check the
 * manufacturer and the account that a request names.
 */
import { GetDefaultSceneNew, GetSceneCategoryList, GetScenePictureList } from '../../src/platform/scenes.ts'
import type { Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

interface Scene {
  id: string
  name: string
  category: string
}

const categories = [
  { id: '71', name: '客厅' },
  { id: '72', name: '卧室' },
  { id: '73', name: '餐厅' },
  { id: '74', name: '书房和门店' },
]

/**
 * `category` must be an id from `categories`, or the room can't be reached through the menu.
 */
const scenes: Scene[] = [
  { id: 'living-sand', name: '沙色客厅', category: '71' },
  { id: 'living-sage', name: '鼠尾草绿客厅', category: '71' },
  { id: 'bed-mist', name: '雾蓝卧室', category: '72' },
  { id: 'bed-clay', name: '陶土色卧室', category: '72' },
  { id: 'dining-oat', name: '燕麦色餐厅', category: '73' },
  { id: 'study-blue', name: '静蓝书房', category: '74' },
  { id: 'shop-white', name: '白墙门店', category: '74' },
]

/**
 * The id of a scene is also the name of its picture file, so the two have to change together.
 */
const addressOf = (id: string) => `/web/Upload/scene/${id}.svg`

/** Rooms that goods are tried in. */
export function serveScenes(platform: Platform, state: State): void {
  const { tenant, user } = rights(state)

  platform.serve(
    GetDefaultSceneNew,
    ({ dbkey, systemUserId }) => {
      // Called only for its refusal: an unknown manufacturer or account ends the request here.
      user(systemUserId, tenant(dbkey))
      return { ImgWebUrlM: addressOf('living-sand') }
    },
    ['dbkey', 'systemUserId'],
  )

  platform.serve(
    GetSceneCategoryList,
    ({ dbkey }) => {
      tenant(dbkey)
      return { menus: categories.map((one) => ({ ...one, menus: '' as const })) }
    },
    ['dbkey'],
  )

  platform.serve(
    GetScenePictureList,
    ({ dbkey, systemUserId, categoryId, pageIndex, pageSize }) => {
      user(systemUserId, tenant(dbkey))
      // A category without scenes gives an empty list, not a refusal.
      const found = scenes.filter(({ category }) => category === categoryId)
      const rows = onePage(found, pageIndex, pageSize)
      return rows.map(({ id, name }) => ({ IdStr: id, Name: name, ImgWebUrlM: addressOf(id) }))
    },
    ['dbkey', 'systemUserId', 'categoryId', 'pageIndex', 'pageSize'],
  )
}
