/*
 * Turns the parameters of the goods list's page into its first filter, and that filter into the
 * entries of the filter bar. A choice in the bar comes back through `changesOf` as a partial
 * filter to merge into the current one. Price and sales are two entries over the single field
 * `orderby`.
 */
import type { LaunchReader } from '@/phone/launch.ts'
import type { ProductSortKey } from '@/platform/goodsLists.ts'
import { noFilter, showsSpecs, type GoodsFilter } from '@/shared/product/goodsQuery.ts'
import { stockOptions } from '@/shared/goodsList/listFilter.ts'
import type { Option } from '@/shared/goodsList/useFilterOptions.ts'
import type { Session } from '@/kit/session/session.ts'

/** The filter that the list starts with, from the parameters of its page. */
export function startFilter(
  session: Pick<Session, 'isAppProductShowMulti'>,
  launch: Pick<LaunchReader, 'text'>,
): GoodsFilter {
  // Spread in only when the parameter is given, so that the session's default from `noFilter`
  // holds otherwise.
  const specshow = launch.text('specshow')
  return {
    ...noFilter(session),
    // The search page passes the text as `proname`.
    searchName: launch.text('searchName') || launch.text('proname'),
    categoryId: launch.text('CategoryId'),
    BrandId: launch.text('BrandId'),
    LabelId: launch.text('LabelId'),
    ...(specshow && { specshow: showsSpecs(specshow) }),
  }
}

/**
 * Only this list offers 'default', which takes away an order by sales as well.
 */
const prices: { value: ProductSortKey; text: string }[] = [
  { value: 'default', text: '默认' },
  { value: 'priceAsc', text: '价格从低到高' },
  { value: 'priceDesc', text: '价格从高到低' },
]
const sales: { value: ProductSortKey; text: string }[] = [
  { value: 'salesAsc', text: '销量从低到高' },
  { value: 'salesDesc', text: '销量从高到低' },
]
/**
 * An order that belongs to the other entry shows as 'default': with 'salesDesc' the price entry
 * has nothing chosen.
 */
const among = (options: typeof prices, { orderby }: GoodsFilter) =>
  options.some(({ value }) => value === orderby) ? orderby : 'default'

interface Choices {
  brands: Option[]
  labels: Option[]
  brandName: string
  labelName: string
}

/** The entries of the filter bar. A list has one order: by price, or by sales. */
export function promotedFilters(filter: GoodsFilter, { brands, labels, brandName, labelName }: Choices) {
  // `none` is the value that means no choice, and differs by field: '' for ids, 0 for stock,
  // 'default' for orders.
  const { BrandId, LabelId, stockstate } = filter
  return [
    { name: 'BrandId', title: brandName, options: brands, chosen: BrandId, none: '', confirmed: true },
    { name: 'LabelId', title: labelName, options: labels, chosen: LabelId, none: '', confirmed: true },
    { name: 'stockstate', title: '库存', options: stockOptions, chosen: stockstate, none: 0 },
    { name: 'price', title: '预收', options: prices, chosen: among(prices, filter), none: 'default' },
    { name: 'sales', title: '销量', options: sales, chosen: among(sales, filter), none: 'default' },
  ] as const
}

/**
 * Drawn from the entries themselves, which `as const` keeps as literal names, so a new entry is
 * accepted by `changesOf` at once.
 */
type FilterName = ReturnType<typeof promotedFilters>[number]['name']

/**
 * `changesOf('sales', 'salesDesc')` gives { orderby: 'salesDesc' } and so replaces an order by
 * price; other names are fields of the filter already.
 */
export const changesOf = (name: FilterName, value: string | number): Partial<GoodsFilter> => ({
  [name === 'price' || name === 'sales' ? 'orderby' : name]: value,
})
