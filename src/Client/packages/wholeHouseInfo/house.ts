import type {
  WholeHouseArea,
  WholeHouseDetail,
  WholeHouseLine,
  WholeHouseOrderLine,
  WholeHouseScheme,
} from '@/platform/WholeHouse.ts'
import { numAdd, numFixed, numMulti, numSub, numSum } from '@/kit/format/decimal.ts'
import { ownKeys } from '@/kit/list/ownKeys.ts'

/** What the customer chose: the scheme of each area, by the area's id, and the extras, by their keys. */
export interface HouseChoice {
  schemes: Readonly<Record<string, string>>
  extras: readonly string[]
}

/** Identifies a scheme by its name and goods: it has no id, and its index changes when others are added or closed. */
export const schemeKey = ({ Name, ProductList = [] }: WholeHouseScheme): string =>
  [Name, ...ProductList.map(({ ProductIdStr, OrderCount }) => `${ProductIdStr}×${OrderCount}`)].join()

/** Index of the scheme chosen for an area, or else of the first available one. -1 when there is none. */
export function schemeIn({ IdStr, PackageList = [] }: WholeHouseArea, { schemes }: HouseChoice): number {
  const chosen = schemes[IdStr]
  return PackageList.findIndex(
    (scheme) => !scheme.IsUnEnable && (chosen === undefined || schemeKey(scheme) === chosen),
  )
}

/** The areas whose chosen scheme can't be had any more. */
export const goneIn = (house: WholeHouseDetail | undefined, choice: HouseChoice): string[] =>
  (house?.ProductAreaList ?? [])
    .filter((area) => area.IdStr in choice.schemes && schemeIn(area, choice) < 0)
    .map(({ Name }) => Name)

/** Why a scheme can't be chosen; "" when it can. */
export function closedText({ IsUnEnable, ProductList = [] }: WholeHouseScheme): string {
  const missing = ProductList.filter(({ IsCanBuy }) => !IsCanBuy).map(({ ProductName }) => ProductName)
  if (!IsUnEnable) return ''
  return missing.length ? `${missing.join('、')}不可订购，暂不能选` : '该方案已停用，请选其他方案'
}

/** The extras that can be added. Their keys come from the product ids, of which one may occur twice. */
export function extrasOf({ OtherProductList = [] }: WholeHouseDetail) {
  const keys = ownKeys(OtherProductList, ({ ProductIdStr }) => ProductIdStr)
  return OtherProductList.map((goods, index) => ({ key: keys[index]!, goods }))
}

/** What is ordered: a scheme for each area that has one, and the extras. */
export function orderedOf(house: WholeHouseDetail, choice: HouseChoice) {
  const areas = house.ProductAreaList ?? []
  return {
    schemes: areas.flatMap((area) => area.PackageList?.[schemeIn(area, choice)] ?? []),
    extras: extrasOf(house)
      .filter(({ key, goods }) => goods.IsCanBuy && choice.extras.includes(key))
      .map(({ goods }) => goods),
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
