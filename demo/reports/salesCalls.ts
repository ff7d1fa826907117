/*
 * Answers the calls for sales charts, product statistics and the figures of the home page. A
 * handler first settles who asks, has `salesOf` pick the sales that this account may see, then
 * groups and sums them and cuts out the page asked for. Totals and shares are worked out before
 * the cut, so they cover the pages that aren't shown as well. Figures are counted anew from the
 * state on every request.
 */
import { ReceiptState } from '../../src/platform/payment.ts'
import { cardOf } from '../customers/crm.ts'
import Big from 'big.js'
import {
  GetAreaChartData,
  GetCategoryChartData,
  GetCustomerChartData,
  GetHomeData,
  GetOrderChartData,
  GetProductChartData,
  GetStaffChartData,
  type RankQuery,
} from '../../src/platform/salesFigures.ts'
import { customerSalesStatistics } from '../../src/platform/customer.ts'
import type { Platform, Sent } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import {
  buyersOf,
  categoryOf,
  dayOf,
  grouped,
  ordersIn,
  ranked,
  salesOf,
  soldGoods,
  sumOf,
  type Sale,
} from './sales.ts'
import { checkInsOf } from './visits.ts'
import { staffName } from '../login/account.ts'

const day = 24 * 3_600_000

/** What a manufacturer, a dealer or their staff have sold, counted from the orders themselves. */
export function serveSales(platform: Platform, state: State): void {
  const { tenant, user, account } = rights(state)
  // A missing `userId` is looked up as "", and `user` refuses an id that has no account with this
  // manufacturer.
  const asker = ({ dbkey, userId }: { dbkey: string; userId?: string }) => user(userId ?? '', tenant(dbkey))
  const needs = ['dbkey', 'parentId', 'userId', 'userType'] as const

  platform.serve(
    GetStaffChartData,
    (query) => {
      // Sales to customers without a salesman are dropped before the ranking, so the shares are
      // parts of what the salesmen sold, not of all sales.
      const sales = salesOf(state, asker(query), query).filter(({ customer }) => customer.salesman)
      // Grouped by the id of the salesman and only labelled with the name, so two of the same name
      // keep separate rows.
      const rows = ranked(
        sales,
        ({ customer }) => staffName(state, customer.salesman),
        ({ customer }) => customer.salesman,
      )
      const List = onePage(rows, query.pageIndex, query.pageSize)
      return {
        List: List.map(({ Name, OrderPrice, ...row }) => ({
          Staff: Name,
          OrderPrice: OrderPrice.toFixed(2),
          ...row,
        })),
      }
    },
    needs,
  )

  const goods = (sales: Sale[], { categoryId }: Sent<RankQuery>) => soldGoods(sales, categoryId)
  // Customers whose area isn't found in the state share one row.
  const areaName = ({ customer }: Sale) =>
    state.areas.find(({ IdStr }) => IdStr === cardOf(state, customer.Id).area)?.Name ?? '未分区域'
  // Customers are told apart by id, while areas, products and categories are merged by name. An
  // order with goods of two categories counts in both rows, so the order counts can add up to more
  // than there are orders.
  const rankings = [
    [
      GetCustomerChartData,
      (sales) =>
        ranked(
          sales,
          ({ customer }) => customer.CustomerName,
          ({ customer }) => customer.Id,
        ),
    ],
    [GetAreaChartData, (sales) => ranked(sales, areaName)],
    [GetProductChartData, (sales, query) => ranked(goods(sales, query), (one) => one.product.family.name)],
    [GetCategoryChartData, (sales, query) => ranked(goods(sales, query), categoryOf)],
  ] as const satisfies [unknown, (sales: Sale[], query: Sent<RankQuery>) => ReturnType<typeof ranked>][]
  // The query serves twice: `salesOf` narrows the orders by it, and the rankings of goods take the
  // category from it.
  for (const [call, rank] of rankings) {
    platform.serve(
      call,
      (query) => ({
        List: onePage(rank(salesOf(state, asker(query), query), query), query.pageIndex, query.pageSize),
      }),
      needs,
    )
  }

  platform.serve(
    GetOrderChartData,
    (query) => {
      const sales = salesOf(state, asker(query), query)
      const buyers = (some: Sale[]) => new Set(some.map(({ customer }) => customer)).size
      // The latest day comes first.
      const days = grouped(sales, (sale) => sale.day)
        .toSorted(([one], [other]) => other.localeCompare(one))
        .map(([Day, under]) => ({
          Day,
          OrderCustomer: buyers(under),
          OrderCount: ordersIn(under),
          OrderPrice: sumOf(under),
        }))
      // The sums are taken from the sales, not from the rows: a customer who ordered on two days
      // is in both rows but only once in the sum.
      return {
        List: onePage(days, query.pageIndex, query.pageSize),
        OrderCountSum: ordersIn(sales),
        OrderCustomerSum: buyers(sales),
        OrderPriceSum: sumOf(sales),
      }
    },
    needs,
  )

  // Here the token tells who asks, not a user named in the query. Type "0" takes every customer,
  // "1" those with a salesman or a dealer, and another value those with neither.
  platform.serve(customerSalesStatistics, (query, asked) => {
    const sales = salesOf(state, account(asked), {
      customerId: query.CustomerId,
      areaId: query.AttributionAreaId,
      beginTime: query.startTime,
      endTime: query.endTime,
    }).filter(
      ({ customer }) =>
        query.Type === '0' || (query.Type === '1') === !!(customer.salesman || customer.dealer),
    )
    const sold = soldGoods(sales, query.categorys)
    const countOf = (some: typeof sold) => some.reduce((sum, { count }) => sum.plus(count), Big(0)).toNumber()
    // Grouped by product id, so goods of one family are listed apart, unlike in the product
    // ranking above.
    const rows = grouped(sold, ({ product }) => product.id)
      .map(([, some]) => ({
        ImgWebUrl: some[0]?.product.pictures[0] ?? '',
        code: some[0]?.product.model ?? '',
        name: some[0]?.product.family.name ?? '',
        count: countOf(some),
        amount: sumOf(some),
      }))
      .toSorted((one, other) => other.amount - one.amount)
    return {
      Result: true,
      BizData: {
        items: onePage(rows, query.pageIndex, query.pageSize),
        totalAmount: `￥${sumOf(sold).toFixed(2)}`,
        totalCount: countOf(sold),
      },
    }
  })

  platform.serve(
    GetHomeData,
    (query) => {
      const seller = asker(query)
      // Without a filter these are the orders of all times except void ones. For ordinary staff,
      // `serves` also lets in customers who have neither salesman nor dealer.
      const sales = salesOf(state, seller)
      const inState = (code: number) => sales.filter(({ order }) => order.state === code).length
      const today = dayOf(Date.now())
      const month = today.slice(0, 7)
      // Day 0 of a month is the last day of the month before: in March 2026 this gives 2026-02-28,
      // and in January the year goes back as well.
      const lastMonth = dayOf(new Date(Number(today.slice(0, 4)), Number(today.slice(5, 7)) - 1, 0).getTime())
      // The start of a day's text picks a day or a month: "2026-03-15" or "2026-03".
      const on = (start: string) => sales.filter((sale) => sale.day.startsWith(start))
      const money = { today: on(today), yesterday: on(dayOf(Date.now() - day)) }
      const months = { current: on(month), last: on(lastMonth.slice(0, 7)) }
      // Salesmen are listed the receipts of their own customers alone.
      const payers = new Set(
        buyersOf(state, seller)
          .filter(({ salesman }) => !seller.IsOrdinaryStaff || salesman === seller.Id)
          .map(({ Id }) => Id),
      )
      // `businessTimes` counts these check-ins, `businessCount` the different people who made
      // them. Ordinary staff find only their own here.
      const checkIns = checkInsOf(state, seller).filter((visit) => visit.day === today)
      return {
        OrderCheck: inState(1),
        FinanceCheck: inState(2),
        NotOutPut: inState(3),
        NotShipments: inState(4),
        ReceiveCheck: state.payments.filter(
          (one) => one.state === ReceiptState.open && one.kind <= 3 && payers.has(one.customer),
        ).length,
        TodayMoney: sumOf(money.today),
        TodayCount: money.today.length,
        YesterdayMoney: sumOf(money.yesterday),
        YesterdayCount: money.yesterday.length,
        ThisMonthMoney: sumOf(months.current),
        ThisMonthCount: months.current.length,
        LastMonthMoney: sumOf(months.last),
        LastMonthCount: months.last.length,
        businessTimes: checkIns.length,
        businessCount: new Set(checkIns.map(({ staff }) => staff)).size,
      }
    },
    needs,
  )
}
