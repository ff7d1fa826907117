/*
 * Answers two calls about brought-in customers: a searchable page of them with totals, and a page
 * of what one of them has ordered. Both find out who is asking through the account, and both take
 * their rows from the same lookup, which has customers for C2001 and an empty list for anybody
 * else. Nothing in the state is changed.
 */
import { GetPullnewCustomerList, GetPullnewCustomerOrderList } from '../../src/platform/MemberPoint.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { broughtCustomers, broughtPoints, joinedAt, ordersOf } from './broughtCustomers.ts'

/** The customers that a customer has brought in, and the points for what they order. */
export function servePullnew(platform: Platform, state: State): void {
  const { account } = rights(state)
  const broughtBy = (id?: string) => (id === 'C2001' ? broughtCustomers : [])

  platform.serve(
    GetPullnewCustomerList,
    ({ Key, CustomerId, PageIndex, PageCount }, asked) => {
      if (account(asked).customer?.Id !== CustomerId) throw new Refusal('没有权限')
      // The whole list stays apart from the searched one: the totals come from it, so typing a
      // search narrows the page but leaves the points and the head count as they were.
      const own = broughtBy(CustomerId)
      // An empty Key matches everybody. The three fields are joined with spaces, and upper and
      // lower case count as different.
      const found = own.filter(({ name, linkman, phone }) => [name, linkman, phone].join(' ').includes(Key))
      return {
        Result: true,
        BizData: {
          AllPoint: own.reduce((sum, one) => sum + broughtPoints(one), 0),
          PullNewCustomerNum: own.length,
          PagedDta: {
            Items: onePage(found, PageIndex, PageCount).map((one) => ({
              CustomerId: one.id,
              HeadImgUrl: one.head,
              CustomerName: one.name,
              CreateTime: moment(joinedAt(one)).slice(0, 16),
              LinkmanPhone: one.phone,
              OrderAmount: one.ordered,
              Point: broughtPoints(one),
            })),
          },
        },
      }
    },
    ['CustomerId', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    GetPullnewCustomerOrderList,
    ({ CustomerId, PageIndex, PageCount }, asked) => {
      // The id is looked up among the asker's own customers, so a foreign or unknown one gives an
      // empty page and a count of 0, not a refusal.
      const one = broughtBy(account(asked).customer?.Id).find(({ id }) => id === CustomerId)
      const orders = one ? ordersOf(one) : []
      return {
        Result: true,
        BizData: {
          Items: onePage(orders, PageIndex, PageCount).map(({ no, at, doneAt, amount, points }) => ({
            OrderNo: no,
            OrderAmount: amount,
            CompleteTime: moment(doneAt).slice(0, 16),
            PaymentState: '已付款',
            CreateTime: moment(at).slice(0, 16),
            OrderState: '已完成',
            Point: points,
          })),
          RecordCount: orders.length,
        },
      }
    },
    ['PageIndex', 'PageCount'],
  )
}
