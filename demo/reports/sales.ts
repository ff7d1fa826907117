/*
 * Turns the orders in the state into sales and sums them up for the reports. The customers of a
 * seller are picked first; those of their orders that pass the filter become sales, which can then
 * be split into goods, grouped, counted and ranked. The later steps ask only for an amount or an
 * order, so whole orders and single goods pass through the same functions. Nothing is kept between
 * calls.
 */
import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import type { RankQuery } from '../../src/platform/salesFigures.ts'
import { cardOf } from '../customers/crm.ts'
import type { Customer } from '../customers/customer.ts'
import { categoryName, findProduct, isIn } from '../goods/catalogue.ts'
import type { Account } from '../login/account.ts'
import { totalOf } from '../orders/books.ts'
import type { Order } from '../orders/order.ts'
import { moment } from '../reading.ts'
import { serves } from '../rights.ts'
import { isInArea } from '../staff/organisation.ts'
import type { State } from '../state.ts'

/** An order, or the part of it that a report is about. */
export interface Sale {
  order: Order
  customer: Customer
  /** "2026-01-31" */
  day: string
  /**
   * The total of the order, or the share of a single line once `soldGoods` has split it.
   */
  amount: number
}

export const dayOf = (at: number): string => moment(at).slice(0, 10)

/** The customers to whom an account sells; a dealer's own purchases are no sales. */
export const buyersOf = (state: State, seller: Account): Customer[] =>
  [...state.customers.values()].filter(
    (one) => !one.isGuest && one !== seller.customer && serves(seller, one),
  )

type Narrowed = Partial<Record<keyof RankQuery, unknown>>

/** The sales that match a report's filter, without void orders. */
export function salesOf(state: State, seller: Account, asked: Narrowed = {}): Sale[] {
  // A field that is missing becomes "", which the conditions below take as no limit.
  const text = (name: keyof RankQuery) => String(asked[name] ?? '')
  const [begin, end, staff, area] = [text('beginTime'), text('endTime'), text('staffId'), text('areaId')]
  const [buyer, dealer, level] = [text('customerId'), text('agencyId'), text('leveId')]
  const buyers = new Map(
    buyersOf(state, seller)
      .filter(
        (one) =>
          (!staff || one.salesman === staff) &&
          (!buyer || one.Id === buyer) &&
          (!dealer || one.Id === dealer || one.dealer === dealer) &&
          (!level || cardOf(state, one.Id).level === level) &&
          (!area || isInArea(state.areas, cardOf(state, one.Id).area, area)),
      )
      .map((one) => [one.Id, one]),
  )
  return state.orders.flatMap((order) => {
    const customer = buyers.get(order.customer)
    const day = dayOf(order.createdAt)
    // Days are compared as text, which works because year, month and day stand in that order. Both
    // ends count: an end of "2026-01-31" still takes in the orders of that day.
    if (!customer || order.state === OrderStage.void || (begin && day < begin) || (end && day > end))
      return []
    return [{ order, customer, day, amount: totalOf(order) }]
  })
}

/** The goods of these orders, each with its part of the sum, a special price included. */
export const soldGoods = (sales: readonly Sale[], category = '') =>
  sales.flatMap((sale) => {
    const { lines, specialPrice } = sale.order
    const usual = sumOf(lines)
    return lines.flatMap((line) => {
      const product = findProduct(line.product)
      if (!product || line.isGift || (category && !isIn(product.family, category))) return []
      // Lines of 300 and 100 at a special price of 360 get 300 × 360 / 400 = 270 and 90. Each part
      // is rounded by itself, so together they can differ from the special price by a cent.
      const amount = Big(line.amount).times(specialPrice ?? usual)
      return [
        {
          ...sale,
          amount: usual ? amount.div(usual).round(2).toNumber() : 0,
          count: line.baseCount,
          product,
        },
      ]
    })
  })

export const categoryOf = ({ product }: ReturnType<typeof soldGoods>[number]): string =>
  categoryName(product.family.category)

/**
 * Added up in decimals, so that 0.1 and 0.2 make 0.3; an empty list gives 0.
 */
export const sumOf = (sales: readonly { amount: number }[]): number =>
  sales.reduce((sum, { amount }) => sum.plus(amount), Big(0)).toNumber()

/**
 * Counts order objects, which `soldGoods` hands on uncopied, so three lines of one order still
 * count as one.
 */
export const ordersIn = (sales: readonly Sale[]): number => new Set(sales.map(({ order }) => order)).size

/**
 * Groups come in the order in which their first members appear, and none is empty.
 */
export function grouped<One>(list: readonly One[], nameOf: (one: One) => string): [string, One[]][] {
  const groups = new Map<string, One[]>()
  for (const one of list) groups.set(nameOf(one), [...(groups.get(nameOf(one)) ?? []), one])
  return [...groups]
}

/** The sales of each, the greatest sum first. Where several share a name, `idOf` tells them apart. */
export function ranked<One extends Sale>(
  sales: readonly One[],
  nameOf: (sale: One) => string,
  idOf = nameOf,
) {
  const all = sumOf(sales)
  return grouped(sales, idOf)
    .map(([, under]) => {
      const Name = nameOf(under[0]!)
      const OrderPrice = sumOf(under)
      // A fraction of the whole list, not a percentage: 250 of 1000 gives 0.25. A sum of 0 would
      // otherwise be divided by.
      const PricePercent = all ? Big(OrderPrice).div(all).round(4).toNumber() : 0
      return { Name, OrderCount: ordersIn(under), OrderPrice, PricePercent }
    })
    .toSorted((one, other) => other.OrderPrice - one.OrderPrice)
}
