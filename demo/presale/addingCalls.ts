/*
 * Answers the calls with which a customer fills the presale list while browsing: putting goods on
 * it, showing goods with what is already held, and two counts. AddCart is the one that changes
 * state.presellCart; the others read it, narrowed to the asker's lines. Prices on the cards come
 * from pricesFor, the same source that the presale orders use.
 */
import { AddCart, GetCartCount, GetShopingAffiliationList } from '../../src/platform/PresellOrder.ts'
import { GetProductList_C } from '../../src/platform/Product.ts'
import { shelfFor } from '../goods/productCard.ts'
import { findGoods } from '../goods/search.ts'
import { onePage } from '../reading.ts'
import type { ProductListItem } from '../../src/platform/goods.ts'
import { findProduct, priceIn, specText } from '../goods/catalogue.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { pricesFor, unitsOf } from './presellOrder.ts'

/** A card counts, and names its prices, in the unit in which the list holds its goods. */
function inHeldUnit(row: ProductListItem, unitId: string | undefined): Partial<ProductListItem> {
  // Without a held line the unit is undefined and nothing matches; the empty object then leaves
  // the unit and prices of the card as they are.
  const unit = findProduct(row.IdStr)?.family.units.find(({ id }) => id === unitId)
  if (!unit) return {}
  return {
    UnitIdStr: unit.id,
    UnitName: unit.name,
    OldOrderPrice: priceIn(unit, row.OldOrderPrice),
    ...(row.PresellPrice !== undefined && {
      PresellPrice: priceIn(unit, row.PresellPrice),
      PresellUnitName: unit.name,
    }),
  }
}

/** How goods come onto the list of a presale order. */
export function servePresellAdding(platform: Platform, state: State): void {
  const { account } = rights(state)
  const buyer = (asked: Asked): string => account(asked).customer?.Id ?? ''

  platform.serve(
    AddCart,
    ({ ProductId, UnitId, UnitCount, OpType }, asked) => {
      const customer = buyer(asked)
      const product = findProduct(ProductId)
      if (!product?.isPutaway) throw new Refusal('商品已下架')
      // A call without a unit means the first unit of the goods, or an empty one where they have
      // none.
      const unit = UnitId || (product.family.units[0]?.id ?? '')
      const line = state.presellCart.find((one) => one.customer === customer && one.product === ProductId)
      // OpType 0 adds to what is held, but only in the same unit, since counts of different units
      // can't be summed. With 3 held, sending 2 gives 5; sending 2 in another unit, or with
      // another OpType, gives 2.
      const count = Number(UnitCount) + (Number(OpType) === 0 && line?.unit === unit ? line.count : 0)
      // Written as a negation so that NaN, from a count that is no number, is refused as well;
      // count < 0 would let it pass.
      if (!(count >= 0)) throw new Refusal('数量有误')
      // A count of 0 takes the line off the list, and does nothing if there was none.
      if (!count) state.presellCart = state.presellCart.filter((one) => one !== line)
      else if (line) Object.assign(line, { unit, count })
      else
        state.presellCart.push({
          id: freshId(),
          customer,
          product: ProductId,
          unit,
          count,
          remark: '',
          ticked: true,
        })
      return { Result: true }
    },
    ['ProductId'],
  )

  platform.serve(
    GetProductList_C,
    (
      { Search, CategoryIds, BrandIds, LabelIds, IsPCProductShowSKU, IsStock, PageIndex, PageCount },
      asked,
    ) => {
      const owner = account(asked)
      const manufacturer = state.manufacturers.find(({ Id }) => Id === owner.ManufacturersId)
      if (!manufacturer) throw new Refusal('登录已失效')
      // The two switches run opposite ways: showing single specifications means isPack 'false',
      // and anything but true, even a missing value, means 'true'.
      const rows = findGoods(manufacturer.Id, shelfFor(state, manufacturer, owner.customer), {
        content: Search,
        categoryId: CategoryIds,
        brandId: BrandIds,
        labelId: LabelIds,
        isPack: String(IsPCProductShowSKU) === 'true' ? 'false' : 'true',
        isStock: String(IsStock) as '0' | '1' | '2',
      })
      const own = state.presellCart.filter(({ customer }) => customer === owner.customer?.Id)
      const priceOf = pricesFor(state, owner.customer)
      // The rows found are functions, so a card is built only when it is on the page asked for.
      const Items = onePage(rows, PageIndex, PageCount).map((card) => {
        const row = card()
        // A card that stands for several specifications holds the lines of its whole family; any
        // other card holds just its own product.
        const held = own.filter(({ product }) =>
          Number(row.SpecCount) > 1
            ? findProduct(product)?.family.id === row.AffiliationId
            : product === row.IdStr,
        )
        const product = findProduct(row.IdStr)
        // CartCount has two meanings. With several specifications it is the number of lines, so 10
        // of one and 5 of another give 2; with one it is the quantity, here 10. The held unit is
        // spread last because it must override the unit and prices of the card.
        return {
          ...row,
          // The name is that of all specifications; which one it is stands beside it.
          ...(product && row.SpecCount === 1 && { Name: product.family.name, SpeValue: specText(product) }),
          UnitList: product && unitsOf(product, priceOf(product)),
          ...(Number(row.SpecCount) > 1
            ? { CartCount: held.length }
            : { CartCount: held[0]?.count ?? 0, ...inHeldUnit(row, held[0]?.unit) }),
        }
      })
      return { Result: true, BizData: { Items }, RecordCount: rows.length }
    },
  )

  // Counts lines, not pieces: one line of 40 is 1.
  platform.serve(GetCartCount, (_, asked) => ({
    Result: true,
    BizData: state.presellCart.filter(({ customer }) => customer === buyer(asked)).length,
  }))

  // Counts the asker's lines for any specification of the same goods, whichever of them was named
  // in the call.
  platform.serve(
    GetShopingAffiliationList,
    ({ ProductId }, asked) => {
      const family = findProduct(ProductId)?.family
      const held = state.presellCart.filter(
        ({ customer, product }) => customer === buyer(asked) && findProduct(product)?.family === family,
      )
      return { Result: true, BizData: { Count: held.length } }
    },
    ['ProductId'],
  )
}
