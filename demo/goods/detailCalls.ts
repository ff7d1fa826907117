/*
 * Answers the calls of a product page: the product itself, its materials, description, similar
 * goods, income and sales texts, and favourites. The reading calls find the manufacturer first and
 * then look the product up through `productOf`, so that one manufacturer's page can't show
 * another's goods. Favourites are the only thing changed here; they live in the shared state, and
 * the id given when one is added is what cancels it.
 */
import { AddFacorites, CancelFacorites } from '../../src/platform/keptGoods.ts'
import {
  GetProductDetailNew,
  GetCustomProductData,
  GetProductDescription,
  GetProductRuleOrSale,
} from '../../src/platform/goods.ts'
import { GetGuessLikeProductList } from '../../src/platform/goodsLists.ts'
import type { Manufacturer } from '../company/manufacturers.ts'
import { termsOf } from '../customers/customer.ts'
import { Refusal, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import {
  chosenProduct,
  familiesOf,
  findProduct,
  isIn,
  isOffered,
  readChoice,
  type Product,
} from './catalogue.ts'
import { shelfFor } from './productCard.ts'
import { usualPrice } from './prices.ts'
import { detailOf } from './productDetail.ts'
import { pageOf } from './search.ts'

/** One product with all that its page shows and does. */
export function serveDetail(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer } = rights(state)

  // Another manufacturer's product counts as not found. Being off the shelf is not checked, so
  // such a product can still be opened.
  function productOf(id: string, owner: Manufacturer): Product | undefined {
    const product = findProduct(id)
    return product?.family.manufacturer === owner.Id ? product : undefined
  }

  platform.serve(
    GetProductDetailNew,
    ({ paramJson: { Pid, SpecData, mid, customerId, wid } }) => {
      const owner = manufacturer(mid)
      const opened = productOf(Pid, owner)
      // `readChoice` turns "5-51,6-62," into 5→51 and 6→62. While a group is open, or when no
      // product has these values, the page stays with the product it was opened by.
      const product = opened && (chosenProduct(opened.family, readChoice(SpecData)) ?? opened)
      if (!product) return ''
      const buyer = customerId ? customer(customerId, owner) : undefined
      return [detailOf(state, product, owner, buyer, Number(wid) || 0)]
    },
    ['paramJson'],
  )

  platform.serve(
    GetCustomProductData,
    ({ dbkey, pid, SpecData, specNameId, custmerId }) => {
      const opened = productOf(pid, tenant(dbkey))
      const group = opened?.family.specs.find(({ id }) => id === specNameId)
      // Only a group with materials has something to show here; otherwise the answer is an empty
      // string instead of an object.
      if (!opened || !group?.materials.length) return ''
      const product = chosenProduct(opened.family, readChoice(SpecData)) ?? opened
      const buyer = state.accounts.find(({ Id }) => Id === custmerId)?.customer
      return {
        ProductData: {
          OldOrderPrice: usualPrice(product, termsOf(state, buyer)),
          UnitName: product.family.units[0]?.name ?? '',
        },
        ProductSpecName: { Name: group.name },
        SpecDataList: group.materials.map(({ id, name, picture }) => ({
          IdStr: id,
          Value: name,
          SpecImgUrl: picture,
        })),
      }
    },
    ['dbkey', 'pid', 'specNameId'],
  )

  platform.serve(
    GetProductDescription,
    ({ mid, pid }) => productOf(pid, manufacturer(mid))?.family.description ?? '',
    ['mid', 'pid'],
  )

  platform.serve(
    GetGuessLikeProductList,
    ({ manufacturersId, customerId, productId, pageIndex, pageSize }) => {
      const owner = manufacturer(manufacturersId)
      const shelf = shelfFor(state, owner, customer(customerId, owner))
      const family = productOf(productId, owner)?.family
      // Compares the first two characters of the category, so 0102 and 0105 are of one kind. For
      // an unknown product the prefix is empty, `isIn` accepts everything, and the order stays as
      // it was.
      const isOfItsKind = (one: Product['family']) => isIn(one, family?.category.slice(0, 2) ?? '')
      // Goods of the same kind come first. The sort is stable, so within both groups the order of
      // `familiesOf` remains. The limit of 24 applies to all pages together.
      const others = familiesOf(owner.Id)
        .filter((one) => one !== family && one.products.some(isOffered))
        .sort((one, other) => Number(isOfItsKind(other)) - Number(isOfItsKind(one)))
        .slice(0, 24)
      // Cards are handed over as functions, so none is built before `pageOf` asks for it.
      return pageOf(
        others.map((one) => () => shelf.familyCard(one)),
        Number(pageIndex),
        Number(pageSize),
      )
    },
    ['manufacturersId', 'customerId', 'productId', 'pageSize', 'pageIndex'],
  )

  platform.serve(
    GetProductRuleOrSale,
    ({ mid, pid, price }) => {
      const product = productOf(pid, manufacturer(mid))
      if (!product) throw new Refusal('商品不存在')
      // The income is 5% of the price, rounded to cents: 199 gives 995 / 100, shown as "9.95元". A
      // missing, zero or unreadable price falls back to the product's own.
      return {
        Result: true,
        ReturnObj: {
          IncomeText: `${(Math.round((Number(price) || product.price) * 5) / 100).toFixed(2)}元`,
          SaleQtyText: `${product.soldThisMonth}${product.family.units[0]?.name ?? ''}`,
        },
      }
    },
    ['mid', 'customerId', 'pid'],
  )

  platform.serve(
    AddFacorites,
    ({ manufacturersId, customerId, itemId, type }) => {
      const owner = manufacturer(manufacturersId)
      const { Id } = customer(customerId, owner)
      // Every type other than 1 is stored as 2, the kind whose item must be a product of this
      // manufacturer.
      const kind = Number(type) === 1 ? 1 : 2
      if (kind === 2 && !productOf(itemId, owner)) throw new Refusal('商品已下架')
      // Adding the same item again returns the first id, so there is one entry per customer, item
      // and kind.
      const kept = state.favourites.find(
        (one) => one.customer === Id && one.item === itemId && one.kind === kind,
      )
      const id = kept?.id ?? freshId()
      if (!kept) state.favourites.push({ id, customer: Id, item: itemId, kind })
      return { Result: true, ReturnObj: id }
    },
    ['manufacturersId', 'customerId', 'itemId', 'type'],
  )

  platform.serve(
    CancelFacorites,
    ({ facId }) => {
      const index = state.favourites.findIndex(({ id }) => id === facId)
      // Must come before the splice, because an index of -1 would remove the last favourite
      // instead.
      if (index < 0) throw new Refusal('收藏已取消')
      state.favourites.splice(index, 1)
      return { Result: true }
    },
    ['manufacturersId', 'facId'],
  )
}
