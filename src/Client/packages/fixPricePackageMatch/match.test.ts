/*
 * Checks the package arithmetic of match.ts on minimal goods, with and without choices.
 */
import { expect, test } from 'vitest'
import type { CombProduct } from '@/platform/FixPricePackage.ts'
import { firstChoice, matchPrices } from './match.ts'

const goods = (FixPrice: number, ...market: number[]) =>
  market.map((UnitMaxMarketPrice) => ({ FixPrice, UnitMaxMarketPrice, SpecNameCount: 1 }) as CombProduct)
const chosen = (UnitMarketPrice: number) => ({ pid: '1', UnitMarketPrice, text: '' })

// Without choices the first row adds 500 + 600 + 700 = 1800 and saves 801 on a price of 999. In
// the second row the chosen 550.5 stands in for 600, so the sum is 1750.5 and the saving 751.5.
test.each([
  ['the price is that of the whole', goods(999, 500, 600, 700), [], 999, 801],
  ['what is chosen counts as it is', goods(999, 500, 600, 700), [undefined, chosen(550.5)], 999, 751.5],
  ['a package may cost more than its goods', goods(100, 80), [], 100, -20],
  ['nothing', [], [], 0, 0],
])('%s', (_, list, choices, price, saving) => {
  expect(matchPrices(list, choices)).toEqual({ price, saving })
})

test('only goods with specifications are to be chosen', () => {
  const [one] = goods(100, 80)
  expect(firstChoice(one!)).toBeUndefined()
  expect(firstChoice({ ...one!, ProductIdStr: '7', SpecNameCount: 0 })).toEqual({
    pid: '7',
    UnitMarketPrice: 80,
    text: '已选择',
  })
})
