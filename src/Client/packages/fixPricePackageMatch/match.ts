import type { CombProduct } from '@/platform/FixPricePackage.ts'
import { numSub, numSum } from '@/kit/format/decimal.ts'

/** What was chosen of one of the goods. */
export interface Chosen {
  pid: string
  UnitMarketPrice: number
  text: string
}

/** Where there is nothing to choose, the choice is made. */
export const firstChoice = (one: CombProduct): Chosen | undefined =>
  one.SpecNameCount
    ? undefined
    : { pid: one.ProductIdStr, UnitMarketPrice: one.UnitMaxMarketPrice, text: '已选择' }

/** `choices` in the order of the goods. */
export function matchPrices(goods: readonly CombProduct[], choices: readonly (Chosen | undefined)[]) {
  const price = goods.at(-1)?.FixPrice ?? 0
  const market = numSum(goods.map((one, index) => choices[index]?.UnitMarketPrice ?? one.UnitMaxMarketPrice))
  return { price, saving: numSub(market, price) }
}
