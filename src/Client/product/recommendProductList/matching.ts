import type { CheckLine, SaleEntry } from '@/platform/cart.ts'
import type { ProductUnit } from '@/platform/goods.ts'
import type {
  PartMatchCartLine,
  PartMatchInfo,
  PartMatchPopInfo,
  PartMatchProduct,
} from '@/platform/Product.ts'
import { numCompare, numFixed, numSum } from '@/kit/format/decimal.ts'

/** What the customer chose on the page. */
export interface MatchChoice {
  unitNumber: number
  /**
   * Changes of each row, by the id of the product that stood there at first. One with an id is another specification:
   * nothing of the former one holds for it.
   */
  changes: Record<string, Partial<PartMatchProduct>>
}

export const goodsAsChosen = (goods: readonly PartMatchProduct[], changes: MatchChoice['changes']) =>
  goods.map((one): PartMatchProduct => {
    const change = changes[one.IdStr]
    return change?.IdStr ? (change as PartMatchProduct) : { ...one, ...change }
  })

/** A main product with the accessories that are chosen for it. */
export interface MatchOrder {
  main: PartMatchInfo['MainProduct']
  unitNumber: number
  goods: readonly PartMatchProduct[]
  /** As many accessories as main products have to be ordered. */
  isRequired: boolean
}

type Line = PartMatchCartLine & { IsMainProduct: boolean }

export const ruleBroken = '配件的总数值要等于主商品数值'

/** What is ordered, the main product first, and whether there are as many accessories as have to be. */
export function checkedGoods({ main, unitNumber, goods, isRequired }: MatchOrder): {
  lines: Line[]
  ok: boolean
} {
  const accessories = goods
    .filter(({ CartCount }) => CartCount)
    .map(({ IdStr, UnitIdStr, CartCount = 0 }): Line => ({
      IsMainProduct: false,
      ProductId: IdStr,
      UnitCount: CartCount,
      UnitId: UnitIdStr,
    }))
  const sum = numSum(accessories.map(({ UnitCount }) => UnitCount))
  return {
    lines: [
      { IsMainProduct: true, ProductId: main.IdStr, UnitCount: unitNumber, UnitId: main.UnitIdStr },
      ...accessories,
    ],
    ok: !isRequired || numCompare(unitNumber, sum) === 0,
  }
}

export const checkLines = (lines: readonly Line[]): CheckLine[] =>
  lines.map(({ ProductId: pid, UnitCount, UnitId: unitId }) => ({
    customSpecs: '',
    pid,
    buycount: String(UnitCount),
    unitId,
  }))

export const saleLines = (lines: readonly Line[]): SaleEntry[] =>
  lines.map(({ ProductId: salePid, UnitCount, UnitId: unitId }) => ({
    unitId,
    customSpecs: '',
    saleCount: String(UnitCount),
    salePid,
    flag: 'buynow',
  }))

/** What another unit changes about goods in the list. The member price stays: it isn't known for other units. */
export const inUnit = ({ IdStr, Name, Price }: ProductUnit) => ({
  UnitIdStr: IdStr,
  UnitName: Name,
  OldOrderPrice: Price,
})

/** What another unit changes about goods in the popup for specifications. */
export const popupInUnit = (unit: ProductUnit): Partial<PartMatchPopInfo> => ({
  ...inUnit(unit),
  MarketPrice: unit.Markprice,
  PriceName: numFixed(unit.Price),
})
