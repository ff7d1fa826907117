/*
 * Answers three calls about articles: a page of one group's list, a single article, and a shared
 * material. Each handler works out the asking account's manufacturer at the time of the call, so
 * one platform can give articles to one account and none to another. The list and the single
 * article go through the same mapping to the client's record.
 */
import {
  GetFloorArticleInfo,
  GetFloorArticleList,
  GetFloorMaterialInfo,
  type FloorArticle,
} from '../../src/platform/FloorPage.ts'
import { brands } from '../goods/samples/names.ts'
import type { Asked, Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { articleGroups, articles, materials, type Article } from './sampleArticles.ts'

const day = 24 * 3_600_000

/** The articles that floors of the home lead to. Only one manufacturer has some. */
export function serveArticles(platform: Platform, state: State): void {
  const { account } = rights(state)
  // The gate for all three calls: an account of another manufacturer gets an empty array, so its
  // list has no items and a count of 0.
  const articlesOf = (asked: Asked) => (account(asked).ManufacturersId === '1001' ? articles : [])

  // Ages become times relative to the state's start: `age` 2 gives `startedAt` minus 172,800,000
  // ms. Without a brand, both brand fields are "".
  const recordOf = ({ id, title, summary, picture, age, brand }: Article): FloorArticle => ({
    IdStr: id,
    Title: title,
    Summary: summary,
    ImgWebUrl: picture,
    CreateTime: moment(state.startedAt - age * day),
    BrandId: brand ?? '',
    BrandName: brands.find((one) => one.id === brand)?.name ?? '',
  })

  platform.serve(
    GetFloorArticleList,
    ({ groupId, PageIndex, PageCount }, asked) => {
      // Filtered before paging, so `RecordCount` is the size of the group: 5 for group 9101,
      // however short the page is.
      const found = articlesOf(asked).filter(({ group }) => group === groupId)
      return {
        Result: true,
        BizData: {
          GroupName: articleGroups[groupId] ?? '',
          Items: onePage(found, PageIndex, PageCount).map(recordOf),
          RecordCount: found.length,
        },
      }
    },
    ['groupId', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    GetFloorArticleInfo,
    ({ articleId }, asked) => {
      // An unknown id still answers with `Result: true`; only `BizData` is undefined. `Content` is
      // added here because the list sends none.
      const found = articlesOf(asked).find(({ id }) => id === articleId)
      return { Result: true, BizData: found && { ...recordOf(found), Content: found.content } }
    },
    ['articleId'],
  )

  // Materials carry no manufacturer, so having any articles at all decides whether the account may
  // see them.
  platform.serve(
    GetFloorMaterialInfo,
    ({ materialId }, asked) => ({
      Result: true,
      BizData: articlesOf(asked).length ? materials[materialId] : undefined,
    }),
    ['materialId'],
  )
}
