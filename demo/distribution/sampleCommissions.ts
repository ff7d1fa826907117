/*
 * Makes 26 commissions by arithmetic on their index, so the mix of states, sources and customers
 * is the same at each start while the times move with the clock. A line keeps only product id,
 * count and price; `linesOf` looks up name, specification and picture when they are shown.
 */
import type { DistributionRewardSource, DistributionSettleState } from '../../src/platform/Distribution.ts'
import { findProduct, specText } from '../goods/catalogue.ts'
import { broughtCustomers, nameOf } from '../points/broughtCustomers.ts'
import { orderNo } from '../reading.ts'
import { atWork } from '../workingHours.ts'

/** A commission for an order of somebody whom a distributor has brought. */
export interface Commission {
  id: string
  no: string
  at: number
  customer: string
  lines: { product: string; count: number; price: number }[]
  total: number
  orderState: string
  /** Until when the order is to be paid; 0 without a deadline. */
  payBy: number
  /** What was paid of the order, and whether that is all. */
  paid: number
  /**
   * 1 is unpaid, 2 paid in part, 3 paid in full.
   */
  payState: 1 | 2 | 3
  earned: number
  /**
   * 1 is settled, 2 waits for settlement, 3 waits for the distributor to confirm receipt.
   */
  state: Exclude<DistributionSettleState, 0>
  source: DistributionRewardSource
  /** Who has sold it. */
  seller: string
}

const goods = ['1000101', '1000501', '1002101', '1004701', '1006401', '1008601']
const hour = 60 * 60 * 1000
export const cents = (sum: number) => Math.round(sum * 100) / 100

/** Newest first; each later one is further back. */
export function sampleCommissions(): Commission[] {
  return Array.from({ length: 26 }, (_, index) => {
    // The first two lie 0.02 and 0.04 hours back, so that there is something recent. From then on
    // the distance grows with the square: index 2 gives 27.6 hours, index 10 gives 210.
    const at = atWork(Date.now() - (index < 2 ? (index + 1) * 0.02 : index * index * 1.9 + 20) * hour)
    // Index 7 starts at place 1 and takes four products. The furthest slice ends at 6, which is
    // the length of `goods`.
    const lines = goods.slice(index % 3, (index % 3) + 1 + (index % 4)).map((product, place) => ({
      product,
      count: 2 + ((index * 3 + place) % 9),
      price: findProduct(product)?.price ?? 0,
    }))
    const total = cents(lines.reduce((sum, { price, count }) => sum + price * count, 0))
    const payState = index === 1 ? 2 : index === 4 ? 1 : 3
    const paid = payState === 3 ? total : payState === 2 ? cents(total / 2) : 0
    const source = index % 5 === 3 ? 6 : 5
    // Indexes 0 to 5 await settlement, 6 to 8 confirmation, and the rest are settled. The orders
    // not fully paid, 1 and 4, thus fall among those awaiting settlement.
    const state = index < 6 ? 2 : index < 9 ? 3 : 1
    return {
      id: String(9601 + index),
      no: orderNo(at, String(223900 - index * 137)),
      at,
      customer: nameOf(broughtCustomers[(index * 3) % 20]!),
      lines,
      total,
      orderState: state === 1 ? '已完成' : payState === 1 ? '待付款' : '待发货',
      payBy: payState === 1 ? Date.now() + 5 * hour : 0,
      paid,
      payState,
      earned: cents(total * (source === 6 ? 0.02 : 0.05)),
      state,
      source,
      seller: source === 6 ? '一米阳光' : '苏禾',
    }
  })
}

export const linesOf = ({ lines }: Commission) =>
  lines.map(({ product, count, price }) => {
    const found = findProduct(product)!
    return {
      Name: found.family.name,
      SpecName: specText(found),
      ImgWebUrl: found.pictures[0],
      Price: price,
      Count: count,
      UnitName: found.family.units[0]?.name ?? '件',
    }
  })
