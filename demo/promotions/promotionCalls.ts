import {
  GetActivityInfo,
  GetActivityList,
  GetActivityProductList,
  GetActivityProductListPage,
  GetPromotionProductByJson,
  type ActivityInfo,
  type ActivitySummary,
} from '../../src/platform/promotion.ts'
import type { Manufacturer } from '../company/manufacturers.ts'
import { familiesOf, isOffered, type Promotion, type PromotionRule } from '../goods/catalogue.ts'
import { shelfFor } from '../goods/productCard.ts'
import { promotionTexts } from '../goods/samples/promotions.ts'
import { findGoods, pageOf } from '../goods/search.ts'
import type { Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { activities, timesOf, type Activity } from './sampleActivities.ts'

/** Promotions with their rules and goods. */
export function servePromotions(platform: Platform, state: State): void {
  const { tenant, customer } = rights(state)
  const visitor = (dbkey: string, customerId: string) => {
    const owner = tenant(dbkey)
    return { owner, shelf: shelfFor(state, owner, customer(customerId, owner)) }
  }
  const summary = (one: Activity): ActivitySummary => ({
    Id: one.id,
    Name: one.name,
    StateName: '进行中',
    BeginTime: timesOf(state, one).begin,
    EndTime: timesOf(state, one).end,
    ImgWebUrl: `/web/Upload/banner/${one.banner}_750x300.svg`,
  })
  const find = (id: string, owner: Manufacturer) => activitiesOf(owner).find((one) => one.id === id)

  platform.serve(
    GetActivityList,
    ({ dbkey }) => {
      const found = activitiesOf(tenant(dbkey)).map(summary)
      return found.length ? found : ''
    },
    ['dbkey', 'ManufacturersId'],
  )

  platform.serve(
    GetActivityInfo,
    ({ dbkey, customerId, ActivityId }): ActivityInfo | '' => {
      const { owner } = visitor(dbkey, customerId)
      const found = find(ActivityId, owner)
      if (!found) return ''
      const { promotion, parts, introduction } = found
      const { begin, end } = timesOf(state, found)
      return {
        ...summary(found),
        DescriptionWebUrl: introduction.replaceAll('<', '&lt;').replaceAll('>', '&gt;'),
        IsMultiActivity: promotion?.hasList ?? false,
        CartPromotionMainId: promotion?.hasList ? promotion.id : '',
        DepositCategoryName: '',
        OrderPromotionList: promotion
          ? [
              {
                RuleName: typeName(promotion),
                StateName: '进行中',
                BeignTime: begin,
                EndTime: end,
                RuleContent: ruleContent(promotion),
                IsMultiselect: true,
              },
            ]
          : undefined,
        SubActivityList: parts.flatMap((id) => {
          const part = find(id, owner)
          return part ? [summary(part)] : []
        }),
      }
    },
    ['dbkey', 'customerId', 'ActivityId', 'ManufacturersId'],
  )

  platform.serve(
    GetActivityProductListPage,
    ({ dbkey, customerId, ActivityId, pageIndex, pageSeize }) => {
      const { owner, shelf } = visitor(dbkey, customerId)
      const goods = goodsIn(owner, ActivityId).map((family) => () => shelf.familyCard(family))
      return pageOf(goods, Number(pageIndex), Number(pageSeize))
    },
    ['dbkey', 'customerId', 'ActivityId', 'ManufacturersId', 'pageIndex', 'pageSeize'],
  )

  platform.serve(
    GetActivityProductList,
    ({ dbkey, customerId, activityId }) => {
      const { owner, shelf } = visitor(dbkey, customerId)
      const found = find(activityId, owner)
      if (!found?.promotion) return ''
      const { promotion, name } = found
      const { begin, end } = timesOf(state, found)
      return {
        SalesTypeStr: typeName(promotion),
        Name: name,
        BeginTime: begin,
        EndTime: end,
        ActivityContent: ruleContent(promotion),
        Category: 1,
        IsMultiActivity: promotion.hasList ?? false,
        PromotionMainId: promotion.id,
        CartPromotionMainId: promotion.hasList ? promotion.id : '',
        ProductList: goodsIn(owner, activityId).map((family) => {
          const { IdStr, ...card } = shelf.familyCard(family)
          return { ...card, Id: IdStr }
        }),
      }
    },
    ['dbkey', 'mid', 'customerId', 'activityId'],
  )

  platform.serve(
    GetPromotionProductByJson,
    ({ paraJson }) => {
      const { owner, shelf } = visitor(paraJson.dbkey, paraJson.customerId)
      const families = new Set(goodsIn(owner, paraJson.ActivityId))
      const promoted = [...families].flatMap(({ products }) => products.map(({ id }) => id))
      const found = findGoods(owner.Id, shelf, {
        content: paraJson.content,
        categoryId: paraJson.CategoryId,
        brandId: paraJson.BrandId,
        labelId: paraJson.LabelId,
        isPack: paraJson.isPack === 'true' ? 'true' : 'false',
        productIdStr: promoted.join(),
      })
      return pageOf(promoted.length ? found : [], Number(paraJson.pageIndex), Number(paraJson.pageSize))
    },
    ['paraJson'],
  )
}

/** The goods of an activity and of its parts; of all of them where none is named. */
function goodsIn({ Id }: Manufacturer, activity: string) {
  const parts = activities.find(({ id }) => id === activity)?.parts ?? []
  return familiesOf(Id).filter(
    ({ promotion, products }) =>
      promotion &&
      products.some(isOffered) &&
      (!activity || promotion.id === activity || parts.includes(promotion.id)),
  )
}

const activitiesOf = (owner: Manufacturer) => activities.filter(({ id }) => goodsIn(owner, id).length)

const isGift = (rule: PromotionRule) => rule.kind === 'gift'

function typeName({ rules }: Promotion): string {
  if (rules.some(isGift)) return '满赠'
  return rules.some(({ kind }) => kind === 'rate') ? '满折' : '满减'
}

/** Gifts from the same number stand in one text, as a choice. */
function ruleContent(promotion: Promotion): string[] {
  const gifts = promotion.rules.filter(isGift)
  if (!gifts.length) return promotionTexts(promotion, '件')
  return [...new Set(gifts.map(({ from }) => from))].map((from) => {
    const texts = gifts.filter((rule) => rule.from === from).map(({ text }, index) => `${index + 1}、${text}`)
    return `满${from}件${texts.length > 1 ? '任选一种' : '送'}赠品：${texts.join('，')}`
  })
}
