import type { FavouriteKind } from '../../src/platform/keptGoods.ts'

export interface Favourite {
  id: string
  customer: string
  item: string
  kind: FavouriteKind
}

/** Among the goods: a flash sale, a presale that is sold out, a price on request, and one that is off the shelf. */
const goods = ['1000101', '1004601', '1001101', '1002301', '1008501', '1000115', '1001301', '1007101']
/** The last one was withdrawn. */
const cases = ['7103', '7105', '7113']

const keptBy = (customer: string, items: string[], kind: FavouriteKind, first: number): Favourite[] =>
  items.map((item, index) => ({ id: String(first + index), customer, item, kind }))

export const sampleFavourites = (): Favourite[] => [
  ...keptBy('C2001', goods, 2, 8501),
  ...keptBy('C2001', cases, 1, 8551),
  ...keptBy('C2004', ['2000101'], 2, 8571),
]
