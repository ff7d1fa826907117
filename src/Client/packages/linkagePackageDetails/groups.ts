import type { LinkagePackageEntry } from '@/platform/cart.ts'
import type { LinkageGroupProduct, LinkagePackageGroup, PackageBuyEntry } from '@/platform/WHPackage.ts'
import { numFixed, numMulti, numSum } from '@/kit/format/decimal.ts'

/** A group of a package, with what the customer chose in it. */
export interface ChosenGroup extends LinkagePackageGroup {
  isSelected: boolean
  product: LinkageGroupProduct | undefined
  count: number
}

/** The least that a package takes of a product, and what it starts with. */
export const leastOf = (product: LinkageGroupProduct | undefined): number => Number(product?.Count) || 1

export const withProduct = (product: LinkageGroupProduct | undefined) => ({
  product,
  count: leastOf(product),
})

export const firstChoice = (group: LinkagePackageGroup): ChosenGroup => ({
  ...group,
  isSelected: true,
  ...withProduct(group.GroupDefaultProduct),
})

/** The price and the market price of all selected groups. */
export function packageTotals(groups: readonly ChosenGroup[]) {
  const sum = (field: 'UnitPrice' | 'UnitMarketPrice') =>
    numFixed(
      numSum(
        groups.map(({ isSelected, product, count }) => (isSelected ? numMulti(product?.[field], count) : 0)),
      ),
    )
  return { price: sum('UnitPrice'), marketPrice: sum('UnitMarketPrice') }
}

/** The chosen products, as the platform checks them before the order. */
export const buyListOf = (groups: readonly ChosenGroup[]): PackageBuyEntry[] =>
  groups.flatMap(({ isSelected, product, count, IdStr }) =>
    isSelected && product ? { ProductId: product.ProductIdStr, Count: count, GroupId: IdStr } : [],
  )

/** The chosen products, as the order confirmation takes them. */
export const handOverOf = (wid: string, list: readonly PackageBuyEntry[]): LinkagePackageEntry[] =>
  list.map(({ ProductId, Count, GroupId }) => ({
    wid,
    flag: 'WHPackageConfimorder',
    saleCount: Count,
    salePid: ProductId,
    GroupId,
  }))
