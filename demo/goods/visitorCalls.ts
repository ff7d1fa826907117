/*
 * Reports which goods customers looked at or bought, and records which viewed goods a salesman has
 * followed up. Views come from the goods log and purchases from the orders, and both are grouped
 * by product before they are sent. Follow-ups are kept in a set shared by the calls: one call adds
 * to it, and the visitor lists and daily lists read it to mark their products. Nothing is cached,
 * so each answer reflects the state at that moment.
 */
import { AddVisitReturnRecord } from '../../src/platform/sharing.ts'
import {
  GetCustomerVisitOrBuyProductList,
  GetCustomerVisitProductDailyList,
  GetVisitorHistoryRecord,
  GetVisitorRecordSevenDays,
  type ProductStatistics,
  type VisitedProduct,
} from '../../src/platform/visitors.ts'
import { cardOf, levelName } from '../customers/crm.ts'
import { customerData, type Customer } from '../customers/customer.ts'
import type { Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import type { State } from '../state.ts'
import { findProduct, specText } from './catalogue.ts'
import type { GoodsLogEntry } from './sampleVisits.ts'

/**
 * In milliseconds, like the times in the log: 7 * 24 * 3,600,000 = 604,800,000.
 */
const week = 7 * 24 * 3_600_000

/** Who looked at which goods, for the salesmen who look after them. */
export function serveVisitors(platform: Platform, state: State): void {
  const { manufacturer, customer, user } = rights(state)

  /** What a customer looked at, the newest first. */
  const viewsOf = ({ Id }: Customer, day = ''): GoodsLogEntry[] =>
    state.goodsLog
      .filter((one) => one.did === 1 && one.customer === Id && findProduct(one.product))
      .filter(({ at }) => moment(at).startsWith(day))
      .sort((one, other) => other.at - one.at)

  // Expects an id that the catalogue still knows. Its callers hold to this because viewsOf and
  // bought both drop entries whose product can't be found; a new caller must do the same.
  const goodsOf = (id: string) => {
    const product = findProduct(id)!
    return {
      ProductIdStr: id,
      ProductName: product.family.name,
      ImgWebUrl: product.pictures[0],
      MarketPrice: product.marketPrice,
      Product: { SpeValue: specText(product) },
    }
  }
  // A Set keeps the order of first insertion, so with views sorted newest first each product
  // appears once, at the place of its latest view.
  const productsIn = (views: GoodsLogEntry[]) => [...new Set(views.map(({ product }) => product))]
  // The key is the customer id, a space and the product id. It must match the key written by
  // AddVisitReturnRecord, or goods would never show as followed up.
  const recordsOf = ({ Id }: Customer, products: string[]): VisitedProduct[] =>
    products.map((id) => ({ ...goodsOf(id), IsReturn: state.returnedGoods.has(`${Id} ${id}`) }))

  // Serves two calls with one handler that splits visitors by their latest view. A customer last
  // seen 3 days ago appears in the seven-day list, one last seen 10 days ago in the history, and
  // one without views in neither.
  for (const [call, isRecent] of [
    [GetVisitorRecordSevenDays, true],
    [GetVisitorHistoryRecord, false],
  ] as const) {
    platform.serve(
      call,
      ({ mid, affidataId, pageIndex, pageSize }) => {
        const asker = user(affidataId, manufacturer(mid))
        // Guests and customers the asker doesn't serve are dropped first. The comparison with the
        // week is evaluated before it is matched against isRecent, and the check for a last view
        // also makes the later views[0]! hold.
        const visitors = [...state.customers.values()]
          .filter((one) => !one.isGuest && serves(asker, one))
          .map((one) => ({ one, views: viewsOf(one) }))
          .filter(({ views: [last] }) => last && last.at > Date.now() - week === isRecent)
          .sort((one, other) => other.views[0]!.at - one.views[0]!.at)
        const ReturnObj = onePage(visitors, pageIndex, pageSize).map(({ one, views }) => {
          // Covers all logged views of the customer, not just those of the past week, even in the
          // seven-day list.
          const products = productsIn(views)
          const time = moment(views[0]!.at)
          return {
            CustomerId: one.Id,
            CustomerName: one.CustomerName,
            LinkmanPhone: one.LinkmanPhone,
            LevelName: levelName(state, cardOf(state, one.Id)),
            ImgWebUrl: customerData(state, one).HeadImgUrl,
            ...(isRecent ? { VisitTimeStr: time.slice(0, 16) } : { LastVisitTime: time }),
            ProductTotalCount: products.length,
            ProductRecordList: recordsOf(one, products),
          }
        })
        return { Result: true, ReturnObj }
      },
      ['mid', 'affidataId', 'pageIndex', 'pageSize'],
    )
  }

  platform.serve(
    GetCustomerVisitProductDailyList,
    ({ mid, customerId, seachDate, pageIndex, pageSize }) => {
      const one = customer(customerId, manufacturer(mid))
      const views = viewsOf(one, seachDate)
      const dayOf = ({ at }: GoodsLogEntry) => moment(at).slice(0, 10)
      const days = [...new Set(views.map(dayOf))]
      // Pages run over days, not views: a page size of 10 means ten days, each with all its
      // products. Days come newest first because the views do.
      const ReturnObj = onePage(days, pageIndex, pageSize).map((day) => {
        const products = productsIn(views.filter((view) => dayOf(view) === day))
        return {
          CustomerId: one.Id,
          VisitTimeStr: day,
          ProductTotalCount: products.length,
          ProductRecordList: recordsOf(one, products),
        }
      })
      const { HeadImgUrl: avatarUrl } = customerData(state, one)
      const { CustomerName, LinkmanPhone } = one
      // Reads the views again without the date, so the total stays the same whichever day is asked
      // for.
      const AllCounts = productsIn(viewsOf(one)).length
      return { Result: true, ReturnObj, ReturnObj3: { avatarUrl, CustomerName, LinkmanPhone, AllCounts } }
    },
    ['mid', 'affidataId', 'customerId', 'pageIndex', 'pageSize'],
  )

  // Sums up what a customer ordered, per product. An empty day matches every order, since any text
  // starts with the empty string. Gifts and products gone from the catalogue are left out.
  function bought({ Id }: Customer, day: string): ProductStatistics[] {
    const lines = state.orders
      .filter(({ customer, createdAt }) => customer === Id && moment(createdAt).startsWith(day))
      .flatMap((order) => order.lines.filter(({ isGift, product }) => !isGift && findProduct(product)))
    return [...new Set(lines.map(({ product }) => product))].map((id) => {
      // ProductBuyNum counts order lines, so a product on two lines of one order counts twice. The
      // amount is rounded to two decimals because sums of fractions drift: 0.1 + 0.2 gives
      // 0.30000000000000004, which becomes 0.3.
      const own = lines.filter(({ product }) => product === id)
      return {
        ...goodsOf(id),
        ProductBuyNum: own.length,
        ProductBuyAmount: Math.round(own.reduce((sum, { amount }) => sum + amount, 0) * 100) / 100,
        ProductBuyQuantity: own.reduce((sum, { baseCount }) => sum + baseCount, 0),
      }
    })
  }

  platform.serve(
    GetCustomerVisitOrBuyProductList,
    ({ mid, customerId, seachDate, type, pageIndex, pageSize }) => {
      const one = customer(customerId, manufacturer(mid))
      const views = viewsOf(one, seachDate)
      // Type "2" lists purchases, and other values list views with the number of times each
      // product was opened.
      const rows =
        type === '2'
          ? bought(one, seachDate)
          : productsIn(views).map((id) => ({
              ...goodsOf(id),
              ProductBrowseNum: views.filter(({ product }) => product === id).length,
            }))
      return { Result: true, ReturnObj: onePage(rows, pageIndex, pageSize) }
    },
    ['mid', 'affidataId', 'customerId', 'type', 'pageIndex', 'pageSize'],
  )

  platform.serve(
    AddVisitReturnRecord,
    ({ mid, customerId, pids }) => {
      const { Id } = customer(customerId, manufacturer(mid))
      // Several ids arrive separated by commas. Adding one that is already in the set changes
      // nothing, so a repeated request has no further effect.
      for (const pid of pids.split(',')) state.returnedGoods.add(`${Id} ${pid}`)
      return { Result: true }
    },
    ['mid', 'customerId', 'pids'],
  )
}
