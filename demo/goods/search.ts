/*
 * Searches a manufacturer's goods and pages through the result. `findGoods` filters families, then
 * their products, and wraps what is left in rows that carry the figures for the stock filter and
 * the sorting. Cards stay functions until `pageOf` calls those of one page, so a long list doesn't
 * draw them all. `RecordCount` still counts the whole list.
 */
import type { ProductListItem } from '../../src/platform/goods.ts'
import type { ProductListQuery, ProductSortKey } from '../../src/platform/goodsLists.ts'
import { onePage } from '../reading.ts'
import { familiesOf, isIn, isOffered, searchWords, type Family, type Product } from './catalogue.ts'
import type { Shelf } from './productCard.ts'
import { warehouse, warehouseName } from './samples/warehouse.ts'

type Filters = Pick<
  ProductListQuery,
  | 'content'
  | 'categoryId'
  | 'brandId'
  | 'labelId'
  | 'isStock'
  | 'isPack'
  | 'orderBy'
  | 'productIdStr'
  | 'shopAffiDataId'
  | 'isPromotion'
>

/** The goods of a list, in its order, each ready to be drawn as a card. */
export function findGoods(
  manufacturer: string,
  shelf: Shelf,
  {
    content = '',
    categoryId = '',
    brandId = '',
    labelId = '',
    isStock = '0',
    isPack = 'true',
    orderBy = 'default',
    productIdStr = '',
    shopAffiDataId,
    isPromotion,
  }: Partial<Filters>,
): (() => ProductListItem)[] {
  // The warehouse name works as a switch, so it must not also be matched against the goods as
  // search words.
  const isWarehouse = content.trim() === warehouseName && manufacturer === '1001'
  const texts = isWarehouse ? [] : content.toLowerCase().split(/\s+/).filter(Boolean)
  // Splitting "" gives one empty entry, which the filter drops. An empty set then means no limit.
  const asked = new Set(productIdStr.split(',').filter(Boolean))

  const rows = (isWarehouse ? warehouse() : familiesOf(manufacturer, shopAffiDataId))
    .filter(
      (family) =>
        shelf.offers(family) &&
        isOneOf(categoryId, (id) => isIn(family, id)) &&
        (!isPromotion || family.promotion !== undefined) &&
        isOneOf(brandId, (id) => family.brand.id === id) &&
        isOneOf(labelId, (id) => family.labels.some((label) => label.id === id)),
    )
    .flatMap((family) => {
      const found = family.products.filter(
        (product) =>
          isOffered(product) &&
          (!asked.size || asked.has(product.id)) &&
          (!texts.length || hasAll(searchWords(product), texts)),
      )
      // Unpacked lists get a row for each found product, others one for each family. A family's
      // row sums all its offered products, even when the search found just one of them.
      if (isPack === 'false')
        return found.map((product) => rowOf(shelf, [product], () => shelf.productCard(product)))
      // A search for a colour shows the goods in that colour.
      return found[0]
        ? [rowOf(shelf, family.products.filter(isOffered), () => shelf.familyCard(family, found[0]))]
        : []
    })
    .filter(({ stock }) => isStock === '0' || stock > 0 === (isStock === '1'))

  // An `orderBy` without an entry, as "default", keeps the order of the families. Sorting in place
  // is fine here, since `rows` is a new array.
  const order = orders[orderBy]
  if (order) rows.sort((one, other) => order(one) - order(other))
  return rows.map(({ card }) => card)
}

/** Some lists are asked for several categories, brands or labels at once, joined by ",". "" is any. */
const isOneOf = (ids: string, fits: (id: string) => boolean) => !ids || ids.split(',').some(fits)

interface Row {
  price: number
  isPriced: boolean
  stock: number
  sold: number
  soldThisMonth: number
  card: () => ProductListItem
}

/**
 * `products` must not be empty, because the price comes from the first. Both callers see to that.
 * The summed stock also decides the stock filter, so a family counts as in stock when any of its
 * offered products is.
 */
function rowOf(shelf: Shelf, products: Product[], card: () => ProductListItem): Row {
  const sum = (of: (product: Product) => number) => products.reduce((total, one) => total + of(one), 0)
  const first = products[0] as Product
  return {
    price: shelf.priceOf(first),
    isPriced: isPriced(first.family) || shelf.presellOf(first.family) !== undefined,
    stock: sum(shelf.stockOf),
    sold: sum(shelf.soldOf),
    soldThisMonth: sum((one) => one.soldThisMonth),
    card,
  }
}

const isPriced = ({ priceName }: Family) => priceName === ''

/** Goods with a price on request stand at the end either way. */
const last = Number.MAX_SAFE_INTEGER
/**
 * Each function gives a key that is sorted upwards, so descending orders negate it: prices 30 and
 * 50 become -30 and -50, and 50 comes first.
 */
const orders: Partial<Record<ProductSortKey, (row: Row) => number>> = {
  priceAsc: ({ price, isPriced }) => (isPriced ? price : last),
  priceDesc: ({ price, isPriced }) => (isPriced ? -price : last),
  salesAsc: ({ sold }) => sold,
  salesDesc: ({ sold }) => -sold,
  monthSalesAsc: ({ soldThisMonth }) => soldThisMonth,
  monthSalesDesc: ({ soldThisMonth }) => -soldThisMonth,
  stockAsc: ({ stock }) => stock,
  stockDesc: ({ stock }) => -stock,
}

const hasAll = (text: string, words: string[]) => words.every((word) => text.includes(word))

/** One page of a list, its rows numbered from 1; "" is what an empty page answers. */
export function pageOf(rows: (() => ProductListItem)[], page: number, size: number): ProductListItem[] | '' {
  const shown = onePage(rows, page, size)
  return shown.length ? shown.map((card) => ({ ...card(), RecordCount: rows.length })) : ''
}
