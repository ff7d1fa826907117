import type { GoodsLogOperateName } from '../../src/platform/goodsLog.ts'

/** What a customer did: looked at goods, followed a shop … */
export interface GoodsLogEntry {
  id: string
  customer: string
  did: GoodsLogOperateName
  product: string
  bill: string
  at: number
}

const hour = 3_600_000

/** Which goods "kehu" looked at, by how many days ago. */
const visits: [days: number, products: string[]][] = [
  [0, ['1000101', '1000401', '1004701']],
  [1, ['1002101', '1001301', '1000601', '1000115']],
  [2, ['1007101', '1007301', '1007601', '1001101', '1002301']],
  [6, ['1003501', '1003901', '1005601']],
]

/** What a salesman's customers like to look at. */
const liked = ['1000101', '1004701', '1002101', '1000501', '1003501', '1006401', '1001301', '1007101']

/** Other customers, the last of them weeks ago. Some come back the day after, and look at the same once more. */
const visitors = Array.from({ length: 26 }, (_, index) => {
  const days = index < 14 ? index / 2.5 : 4 + (index - 12) ** 2 / 2
  const products = Array.from(
    { length: 1 + ((index * 5) % 7) },
    (_, place) => liked[(index + place * 3) % 8]!,
  )
  return { customer: `C2${200 + index}`, days, products: index % 4 ? products : [...products, ...products] }
})

/** Who looked at the goods of the shop "3101". */
const ofShops = [
  { customer: 'C2201M', days: 0.2, products: ['2000101', '2000201', '2000102', '2000301'] },
  { customer: 'C2202M', days: 1, products: ['2000301', '2000501'] },
  {
    customer: 'C2203M',
    days: 3,
    products: ['2000202', '2000401', '2000101', '2000502', '2000203', '2000103'],
  },
]
/** What customers of the shops did, as `GoodsLogOperateName` numbers it: most only looked. */
const done = [1, 1, 2, 1, 3, 4, 7] as const

/** The oldest first. */
export const sampleVisits = (now: number): GoodsLogEntry[] =>
  [...visits.map(([days, products]) => ({ customer: 'C2001', days, products })), ...visitors, ...ofShops]
    .flatMap(({ customer, days, products }) =>
      products.map((product, place) => ({
        customer,
        product,
        // Whoever looks at something twice does so on two days.
        days: days + Number(place > 0 && products.indexOf(product) < place),
      })),
    )
    .map(({ customer, product, days }, index) => ({
      id: String(8601 + index),
      customer,
      did: customer.endsWith('M') ? done[index % done.length]! : (1 as const),
      product,
      bill: '',
      at: Math.round(now - days * 24 * hour) - index,
    }))
    .sort((one, other) => one.at - other.at)
