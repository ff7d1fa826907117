import type { CombProduct } from '@/platform/FixPricePackage.ts'
import { numSub, numSum } from '@/kit/format/decimal.ts'

/** What was chosen of one of the goods. */
export interface Chosen {
  pid: string
  UnitMarketPrice: number
  text: string
}

/** Goods without specifications count as chosen from the start. */
export const firstChoice = (one: CombProduct): Chosen | undefined =>
  one.SpecNameCount
    ? undefined
    : { pid: one.ProductIdStr, UnitMarketPrice: one.UnitMaxMarketPrice, text: '已选择' }

/** The price of a package, and what it saves. `choices` are in the order of `goods`. */
export function matchPrices(goods: readonly CombProduct[], choices: readonly (Chosen | undefined)[]) {
  const price = goods.at(-1)?.FixPrice ?? 0
  const market = numSum(goods.map((one, index) => choices[index]?.UnitMarketPrice ?? one.UnitMaxMarketPrice))
  return { price, saving: numSub(market, price) }
}
