/*
 * Answers what a distributor asks about income, customers, commissions and posters. Handlers that
 * deal with earnings first turn the request into a customer through `distributor`, which refuses
 * whoever isn't one, then filter, sum or page that customer's commissions. These come from two
 * places: some are computed from the state's orders anew at each call, others are stored in
 * `state.commissions` and belong to customer C2005 alone. Only a change to a stored one outlasts
 * the call.
 */
import * as Distribution from '../../src/platform/Distribution.ts'
import type { Customer } from '../customers/customer.ts'
import { shareCodePath } from '../drawing/shareCode.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { broughtCustomers, joinedAt, nameOf } from '../points/broughtCustomers.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { mallLink } from '../sharing/mallLink.ts'
import type { State } from '../state.ts'
import { accountOfMember, commissionsFor, lockedCustomers } from './broughtBy.ts'
import { cents, linesOf, type Commission } from './sampleCommissions.ts'

/**
 * Rounds once, after adding, so that floating-point residue doesn't show in the total.
 */
const sumOf = (list: readonly Commission[], field: 'earned' | 'paid') =>
  cents(list.reduce((sum, one) => sum + one[field], 0))

/** What a distributor earns, with whom, and the posters that it shares. */
export function serveDistribution(platform: Platform, state: State): void {
  const { account, manufacturer, user } = rights(state)

  function distributor(asked: Asked): Customer {
    const { customer } = account(asked)
    if (customer?.DicCustomerUser !== 2) throw new Refusal('您还不是分销员')
    return customer
  }
  /** A distributor's commissions. Only "fenxiao" has some from before the start. */
  const commissionsOf = (own: Customer) => [
    ...commissionsFor(state, own),
    ...(own.Id === 'C2005' ? state.commissions : []),
  ]
  // Compares the date part, so this means the calendar day and not the last 24 hours.
  const isOfToday = ({ at }: Commission) => moment(at).slice(0, 10) === moment(Date.now()).slice(0, 10)

  platform.serve(Distribution.GetDisMember, (_, asked) => {
    const { customer } = account(asked)
    // Unlike `distributor`, this doesn't refuse other accounts: an answer without `BizData` tells
    // them that they aren't one.
    if (customer?.DicCustomerUser !== 2) return { Result: true }
    // Who sells for the mall was recruited by another distributor.
    const DistributionLevel = customer.CompanyId === '1001' ? 1 : 2
    // A 9 replaces the first letter of the customer's id: C2005 becomes 92005. `accountOfMember`
    // takes the 9 off again and looks for account 2005, so a distributor's account id has to equal
    // the digits of the customer id.
    return { Result: true, BizData: { IdStr: `9${customer.Id.slice(1)}`, DistributionLevel } }
  })

  platform.serve(Distribution.GetDistributionIncome, (_, asked) => {
    const own = commissionsOf(distributor(asked))
    // The sum for today takes in every settlement state and so overlaps with the other three,
    // which exclude each other.
    const earned = (test: (one: Commission) => boolean) => sumOf(own.filter(test), 'earned')
    return {
      Result: true,
      BizData: {
        ToDayAmount: earned(isOfToday),
        AccumulativeAmount: earned((one) => one.state === 1),
        WaitSettlementAmount: earned((one) => one.state === 2),
        WaitSureAmount: earned((one) => one.state === 3),
      },
    }
  })

  platform.serve(Distribution.GetDistributionRule, () => ({
    Result: true,
    BizData: {
      ImgName: 'rule.svg',
      Title: '分享好物，轻松赚佣金',
      Content: `<p><b>一、怎么获得佣金</b></p><p>把商品或店铺分享给好友。好友通过您的二维码、链接进店后，会锁定为您的客户；客户每完成一笔符合条件的订单，您就能获得佣金。</p>
<p><b>二、佣金比例</b></p><table><tbody><tr><td>自己分享成交</td><td>订单实付的5%</td></tr><tr><td>团队成员成交</td><td>订单实付的2%</td></tr></tbody></table>
<p><b>三、结算时间</b></p><p>客户确认收货满7天后结算。线下发放的佣金，收到后请在订单里点“确认收款”。</p>`,
    },
  }))

  platform.serve(
    Distribution.GetDistributionCustomerList,
    ({ Search, OrderBy, PageIndex, PageCount }, asked) => {
      const own = distributor(asked)
      // Passing `[one]` narrows `commissionsFor` to the orders of that single customer.
      const newcomers = lockedCustomers(state, own).map((one) => ({
        id: one.Id,
        name: one.CustomerName,
        linkman: one.LinkmanName,
        phone: one.LinkmanPhone,
        head: '',
        lockedAt: one.broughtBy!.at,
        isLocked: true,
        earned: sumOf(commissionsFor(state, own, [one]), 'earned'),
      }))
      // These are matched to stored commissions by name, the only trace of the customer that a
      // commission keeps. Indexes 5 and 12, among others, leave a remainder of 5 and show as
      // released.
      const others = (own.Id === 'C2005' ? broughtCustomers : []).map((one, index) => ({
        ...one,
        lockedAt: joinedAt(one),
        isLocked: index % 7 !== 5,
        earned: sumOf(
          state.commissions.filter(({ customer }) => customer === nameOf(one)),
          'earned',
        ),
      }))
      // The fields are joined with spaces so that a search term without one can't match across two
      // of them. An empty `Search` keeps everybody.
      const rows = [...newcomers, ...others]
        .filter(({ name, phone, linkman }) => [name, linkman, phone].join(' ').includes(Search))
        .map((one) => ({
          CustomerId: one.id,
          CustomerName: one.name || one.linkman,
          HeadImgUrl: one.head,
          Phone: one.phone,
          LockTimeStr: moment(one.lockedAt).slice(0, 16),
          StateName: one.isLocked ? '锁定中' : '已解除',
          Commission: one.earned,
        }))
      // Sorting by state turns locked into 1 and released into 0; any other order goes by
      // commission. The larger value comes first unless `OrderBy` ends in "Asc". Without `OrderBy`
      // the rows stay as built, newcomers ahead of the sample customers.
      const by = OrderBy.startsWith('state')
        ? (one: (typeof rows)[number]) => Number(one.StateName === '锁定中')
        : (one: (typeof rows)[number]) => one.Commission
      if (OrderBy) rows.sort((one, other) => (by(other) - by(one)) * (OrderBy.endsWith('Asc') ? -1 : 1))
      return {
        Result: true,
        BizData: { Items: onePage(rows, PageIndex, PageCount), RecordCount: rows.length },
      }
    },
    ['PageIndex', 'PageCount'],
  )

  platform.serve(
    Distribution.GetDistributionOrderList,
    ({ RewardSource, PayState, SettleState, BeginTime, EndTime, PageIndex, PageCount }, asked) => {
      // "0" switches off the two state filters, an empty value the source and the times. Times are
      // compared as text cut to the minute, which holds only while the bounds are written in the
      // same format. Both bounds are included.
      const found = commissionsOf(distributor(asked)).filter((one) => {
        const at = moment(one.at).slice(0, 16)
        return (
          (!RewardSource || String(one.source) === RewardSource) &&
          (PayState === '0' || String(one.payState) === PayState) &&
          (SettleState === '0' || String(one.state) === SettleState) &&
          (!BeginTime || at >= BeginTime) &&
          (!EndTime || at <= EndTime)
        )
      })
      // Count and sums cover all that was found, not just the page that is returned.
      return {
        Result: true,
        BizData: {
          Items: onePage(found, PageIndex, PageCount).map(listed),
          RecordCount: found.length,
          PaidAmountSum: sumOf(found, 'paid'),
          CommissionSum: sumOf(found, 'earned'),
        },
      }
    },
    ['PayState', 'SettleState', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    Distribution.GetDistributionOrderInfo,
    ({ orderId }, asked) => {
      const one = commissionsOf(distributor(asked)).find(({ id }) => id === orderId)
      // The search covers the asker's own commissions only, so somebody else's order gets the same
      // bare answer as an unknown id.
      if (!one) return { Result: true }
      // `OrderPayEndTime` is in seconds: a deadline 5 hours away gives 18000. It doesn't fall
      // below 1 once the deadline has passed, because 0 means that there is none.
      return {
        Result: true,
        BizData: {
          ...listed(one),
          OrderStateStr: one.orderState,
          OrderPayEndTime: one.payBy ? Math.max(1, Math.round((one.payBy - Date.now()) / 1000)) : 0,
          OrderAmount: one.total,
          IsOverPaid: one.id === '9607',
          GrantWay: one.state === 3 ? '线下发放' : '转入预存款',
          SettleRule: '客户确认收货满7天后结算',
          DistributorName: one.seller,
          ProductList: linesOf(one),
        },
      }
    },
    ['orderId'],
  )

  platform.serve(
    Distribution.SureDistributionCommission,
    ({ OrderId }, asked) => {
      const one = commissionsOf(distributor(asked)).find(({ id }) => id === OrderId)
      if (!one || one.state === 2) throw new Refusal('佣金还没有发放')
      // Only stored commissions get this far, as those computed from orders are in state 2 and
      // were refused above. `one` is the stored object itself, so the new state lasts. Confirming
      // a second time changes nothing.
      one.state = 1
      return { Result: true }
    },
    ['OrderId'],
  )

  platform.serve(
    Distribution.createDistributionQRCode,
    ({ mid = '', cid = '', disMemberId = '', systemUserId = '', flagType }, asked) => {
      const owner = manufacturer(mid)
      // Staff recruit in their own name.
      const staff = disMemberId ? undefined : user(systemUserId, owner)
      // The link names the recruiter by account. Given a member id, the account is derived from
      // it, 92005 giving 2005, and the `systemUserId` that was sent is ignored.
      const recruiter = { disMemberId, systemUserId: staff ? systemUserId : accountOfMember(disMemberId) }
      return {
        Result: true,
        DistributionLibraryId: flagType === '1' ? '9701' : '9702',
        PosterImgUrl: `Upload/poster/${flagType === '1' ? 'recruit' : 'visit'}.svg`,
        ifCreateWxQR: true,
        ReturnObj3: shareCodePath(mallLink(state, asked, { mid, cid, ...recruiter, flagType })),
        PosterModel: 1,
        nickname: staff?.Name ?? '苏禾',
        Wxheadimg: `/web/Upload/head/${staff ? 5 : 8}.svg`,
      }
    },
    ['mid', 'cid', 'flagType'],
  )
}

const payStates = { 1: '待付款', 2: '部分付款', 3: '已付款' }

/**
 * The detail answer spreads this row too, so a field changed here changes in both the list and the
 * detail.
 */
const listed = (one: Commission): Distribution.DistributionOrder => ({
  OrderId: one.id,
  OrderNo: one.no,
  CreateTime: moment(one.at).slice(0, 16),
  CustomerName: one.customer,
  PaidAmount: one.paid,
  Commission: one.earned,
  SettleState: one.state,
  RewardSource: one.source,
  PaymentStateStr: payStates[one.payState],
})
