import type {
  WholeHouseDetail,
  WholeHouseLine,
  WholeHouseOrderLine,
  WholeHouseScheme,
} from '@/platform/WholeHouse.ts'
import { numAdd, numFixed, numMulti, numSub, numSum } from '@/shared/format/decimal.ts'
import type { HouseSelectedItems } from '@/shared/session/storage.ts'

/** What the customer chose, by places: the scheme of an area, and the extras. */
export interface HouseChoice {
  schemes: Readonly<Record<number, number>>
  extras: readonly number[]
}

/** The place of the scheme that stands in an area: the first that can be had, until another one is chosen. */
export function schemeIn(
  { ProductAreaList }: WholeHouseDetail,
  area: number,
  { schemes }: HouseChoice,
): number {
  const list = ProductAreaList?.[area]?.PackageList ?? []
  const chosen = schemes[area] ?? -1
  const isOpen = list[chosen]?.IsUnEnable === false
  return isOpen ? chosen : list.findIndex(({ IsUnEnable }) => !IsUnEnable)
}

/** Why a scheme can't be chosen; "" when it can. */
export function closedText({ IsUnEnable, ProductList = [] }: WholeHouseScheme): string {
  const missing = ProductList.filter(({ IsCanBuy }) => !IsCanBuy).map(({ ProductName }) => ProductName)
  if (!IsUnEnable) return ''
  return missing.length ? `${missing.join('、')}不可订购，暂不能选` : '该方案已停用，请选其他方案'
}

/** What is ordered: a scheme for each area that has one, and the extras. */
export function orderedOf(house: WholeHouseDetail, choice: HouseChoice) {
  const areas = house.ProductAreaList ?? []
  return {
    schemes: areas.flatMap(({ PackageList }, area) => PackageList?.[schemeIn(house, area, choice)] ?? []),
    extras: (house.OtherProductList ?? []).filter(
      ({ IsCanBuy }, index) => IsCanBuy && choice.extras.includes(index),
    ),
  }
}

export type OrderedHouse = ReturnType<typeof orderedOf>

const goodsOf = ({ schemes, extras }: OrderedHouse): WholeHouseLine[] => [
  ...schemes.flatMap(({ ProductList = [] }) => ProductList),
  ...extras,
]

export function count(ordered: OrderedHouse) {
  const { schemes, extras } = ordered
  const added = numSum(extras.map(({ OldOrderPrice, OrderCount }) => numMulti(OldOrderPrice, OrderCount)))
  const paid = numFixed(numAdd(numSum(schemes.map((one) => one.PackagePrice)), added))
  const whole = numFixed(numAdd(numSum(schemes.map((one) => one.OldPackagePrice)), added))
  return {
    paid,
    whole,
    discount: numFixed(numSub(whole, paid)),
    /** How many different products there are. */
    products: new Set(goodsOf(ordered).map(({ ProductIdStr }) => ProductIdStr)).size,
  }
}

export const orderLines = (ordered: OrderedHouse): WholeHouseOrderLine[] =>
  goodsOf(ordered).map(({ ProductIdStr, OrderCount }) => ({ ProductId: ProductIdStr, OrderCount }))

/** A choice as it waits on the phone while an address is chosen in a browser. */
export function writeChoice(house: WholeHouseDetail, choice: HouseChoice): HouseSelectedItems {
  const areas = house.ProductAreaList ?? []
  return {
    houseId: house.IdStr,
    packageItems: areas
      .map((_, area) => ({
        productareaindex: String(area),
        packageindex: String(schemeIn(house, area, choice)),
      }))
      .filter(({ packageindex }) => packageindex !== '-1'),
    otherList: choice.extras.map((index) => ({ otherIndex: String(index) })),
  }
}

/** Places mean something only within the package that they were chosen in. */
export function readChoice(kept: HouseSelectedItems | undefined, houseId: string): HouseChoice | undefined {
  if (kept?.houseId !== houseId) return
  const { packageItems = [], otherList = [] } = kept
  return {
    schemes: Object.fromEntries(
      packageItems.map(({ productareaindex, packageindex }) => [productareaindex, Number(packageindex)]),
    ),
    extras: otherList.map(({ otherIndex }) => Number(otherIndex)),
  }
}
