import { GetPullnewCustomerList, GetPullnewCustomerOrderList } from '../../src/platform/MemberPoint.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { atWork } from '../workingHours.ts'
import { broughtCustomers, type BroughtCustomer } from './broughtCustomers.ts'

const day = 24 * 60 * 60 * 1000

/** The customers that a customer has brought in, and the points for what they order. */
export function servePullnew(platform: Platform, state: State): void {
  const { account } = rights(state)
  const broughtBy = (id?: string) => (id === 'C2001' ? broughtCustomers : [])

  platform.serve(
    GetPullnewCustomerList,
    ({ Key, CustomerId, PageIndex, PageCount }, asked) => {
      if (account(asked).customer?.Id !== CustomerId) throw new Refusal('没有权限')
      const own = broughtBy(CustomerId)
      const found = own.filter(({ name, linkman, phone }) => [name, linkman, phone].join(' ').includes(Key))
      return {
        Result: true,
        BizData: {
          AllPoint: own.reduce((sum, one) => sum + pointsFor(one.ordered), 0),
          PullNewCustomerNum: own.length,
          PagedDta: {
            Items: onePage(found, PageIndex, PageCount).map((one) => ({
              CustomerId: one.id,
              HeadImgUrl: one.head,
              CustomerName: one.name,
              CreateTime: moment(joinedAt(one)).slice(0, 16),
              LinkmanPhone: one.phone,
              OrderAmount: one.ordered,
              Point: pointsFor(one.ordered),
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
      const one = broughtBy(account(asked).customer?.Id).find(({ id }) => id === CustomerId)
      const orders = one ? ordersOf(one) : []
      return {
        Result: true,
        BizData: { Items: onePage(orders, PageIndex, PageCount), RecordCount: orders.length },
      }
    },
    ['PageIndex', 'PageCount'],
  )
}

const pointsFor = (amount: number) => Math.floor(amount / 20)
const joinedAt = ({ id }: BroughtCustomer) => atWork(Date.now() - (Number(id) - 2590) * 6.3 * day)

/** Three orders, of which the first was the smallest. */
function ordersOf(one: BroughtCustomer) {
  if (!one.ordered) return []
  const amounts = [0.5, 0.3].map((part) => Math.round(one.ordered * part))
  const last = Math.round((one.ordered - amounts[0]! - amounts[1]!) * 100) / 100
  return [...amounts, last].map((amount, index) => {
    const at = joinedAt(one) + (3 - index) * 2 * day
    return {
      OrderNo: `DD${moment(at).slice(0, 10).replaceAll('-', '')}${one.id}${3 - index}`,
      OrderAmount: amount,
      CompleteTime: moment(at + 1.4 * day).slice(0, 16),
      PaymentState: '已付款',
      CreateTime: moment(at).slice(0, 16),
      OrderState: '已完成',
      Point: pointsFor(amount),
    }
  })
}
