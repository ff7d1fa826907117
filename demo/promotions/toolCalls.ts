import { GetProductPageSupplierList_Share } from '../../src/platform/promotionTools.ts'
import { familiesOf, isIn, searchWords, specText } from '../goods/catalogue.ts'
import type { Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'

/** With what staff promote their goods. */
export function servePromotionTools(platform: Platform, state: State): void {
  const { tenant } = rights(state)

  platform.serve(
    GetProductPageSupplierList_Share,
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
}
