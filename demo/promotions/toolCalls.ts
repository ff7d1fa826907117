import * as Tools from '../../src/platform/promotionTools.ts'
import { familiesOf, isIn, searchWords, specText } from '../goods/catalogue.ts'
import { Refusal, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

const rooms: [picture: string, name: string][] = [
  ['living-sage', '鼠尾草绿的客厅'],
  ['bed-mist', '雾蓝卧室，睡到自然醒'],
  ['dining-warm', '一家人的餐厅'],
  ['study-oak', '原木书房'],
  ['living-clay', '陶土色客厅'],
  ['bed-leaves', '枝叶卧室'],
  ['living-mist', '晨雾里的客厅'],
  ['bed-kids', '孩子的房间'],
  ['dining-green', '墨绿餐厅'],
  ['study-soft', '柔软的书房'],
]

/** Pictures that are ready for sharing: rooms, and goods by themselves. */
const materialsOf = (owner: string) => [
  ...(owner === '1001' ? rooms : []).map(([picture, name]) => [`/web/Upload/room/${picture}.svg`, name]),
  ...familiesOf(owner)
    .slice(0, 15)
    .map(({ name, products: [first] }) => [first?.pictures[0] ?? '', `新品推荐：${name}`]),
]

/** With what staff promote their goods. */
export function servePromotionTools(platform: Platform, state: State): void {
  const { tenant, manufacturer, user } = rights(state)

  platform.serve(
    Tools.GetProductPageSupplierList_Share,
    ({ paraJson: asked }) => {
      const word = asked.content.trim().toLowerCase()
      const rows = familiesOf(tenant(asked.dbkey).Id)
        .filter(
          (family) =>
            isIn(family, asked.categoryId) &&
            (!asked.brandId || family.brand.id === asked.brandId) &&
            (!asked.labelId || family.labels.some(({ id }) => id === asked.labelId)),
        )
        .flatMap((family) => {
          const products = family.products.filter(
            (one) => one.isPutaway && searchWords(one).toLowerCase().includes(word),
          )
          return products.slice(0, asked.isPack ? 1 : undefined).map((product) => ({
            IdStr: product.id,
            AffiliationId: family.id,
            Name: family.name,
            SpeValue: specText(product),
            SpecCount: family.products.length,
            ImgWebUrl: product.pictures[0],
          }))
        })
      return onePage(rows, asked.pageIndex, asked.pageSize)
    },
    ['paraJson'],
  )

  platform.serve(
    Tools.GetMaterialLibraryList,
    ({ mid = '', pageIndex, pageSize }) => {
      const all = materialsOf(manufacturer(mid).Id)
      const rows = all.map(([ImgWebUrl = '', Name = ''], index) => ({
        IdStr: String(9801 + index),
        Name,
        ImgWebUrl,
        RecordCount: all.length,
      }))
      return onePage(rows, pageIndex, pageSize)
    },
    ['mid', 'cid', 'pageSize', 'pageIndex'],
  )

  /** Whoever leads the business decides which prices new customers see. */
  const mayChangeLevel = (mid: string, systemId: string) => user(systemId, manufacturer(mid)).Type !== 3

  platform.serve(
    Tools.GetShopPromotion,
    ({ mid = '', systemId = '' }) => {
      const { Id, Name } = manufacturer(mid)
      return {
        CompanyLogoImgUrl: `/web/Upload/logo/${Id}.svg`,
        CompanyName: Name,
        UpdatePower: mayChangeLevel(mid, systemId),
        LevelList: state.levels.map(({ IdStr, Name }) => ({ IdStr, Name })),
        DefaultLevelId: state.shopPromotionLevel,
      }
    },
    ['mid', 'systemId'],
  )

  platform.serve(
    Tools.UpdateLevelWithShopPromotion,
    ({ mid = '', systemId = '', levelId }) => {
      if (!mayChangeLevel(mid, systemId)) throw new Refusal('暂无权限')
      if (!state.levels.some(({ IdStr }) => IdStr === levelId)) throw new Refusal('客户级别不存在')
      state.shopPromotionLevel = levelId
      return { Result: true }
    },
    ['mid', 'systemId', 'levelId'],
  )
}
