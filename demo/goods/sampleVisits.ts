import type { GoodsLogOperateName } from '../../src/platform/customer.ts'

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

/** The oldest first. */
export const sampleVisits = (now: number): GoodsLogEntry[] =>
  visits
    .flatMap(([days, products]) => products.map((product) => ({ days, product })))
    .map(({ days, product }, index) => ({
      id: String(8601 + index),
      customer: 'C2001',
      did: 1 as const,
      product,
      bill: '',
      at: now - days * 24 * hour - index,
    }))
    .reverse()
