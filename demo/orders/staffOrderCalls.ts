/*
 * Registers the calls with which sellers list, change, review, cancel and delete orders, and
 * settle the payments for them. Calls on a single order mostly pass through orderFor, which limits
 * an account to orders it sells; those that change an order use decide, which also checks the
 * account's restrictions. Handlers work directly on the shared state and report a refusal by
 * throwing, so they check first and write afterwards. Changes worth tracing are noted in the
 * order's log once they have succeeded.
 */
import Big from 'big.js'
import { ReceiptState } from '../../src/platform/payment.ts'
import { exportFile } from '../../src/platform/exportFile.ts'
import { GetOrderStaffDelivery, OrderStage } from '../../src/platform/order.ts'
import {
  GetSuOrderListByJson,
  GetSuOrderOneData,
  UpdateSuOrderByJson,
  GetRetriedOrder,
  SaveRetriedOrder,
  IsUnloadingCharge,
  OrderCheck,
  OrderCheckCancel,
  CancelSuOrder,
  DeleteSuOrder,
  UpdateProceedJson,
  GetOrderExportTemplate,
  GetOrderProceedsList,
  CancelLogNew,
  CancelFuncNew,
  type StaffOrderQuery,
} from '../../src/platform/staffOrder.ts'
import { GetPayMethodList } from '../../src/platform/confirmation.ts'
import { customerOf } from '../customers/customer.ts'
import { hasLeft } from '../deliveries/delivery.ts'
import { spreadsheet } from '../files/spreadsheet.ts'
import type { Account } from '../login/account.ts'
import { partsOf } from '../pay/payment.ts'
import { packOrder } from '../parcels/parcel.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, need, onePage } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import type { State } from '../state.ts'
import { findOrder, needOrder, paidOf, settlePoints, totalOf, voidOrder, voidWhenLate } from './books.ts'
import { paymentState, type Order } from './order.ts'
import { retriedOrder, retryOrder } from './retrying.ts'
import { changeOrder } from './staffChange.ts'
import { isOfType, payMethods, receiptData, staffDetail, staffSummary } from './staffOrder.ts'
import { moveToDeposit, openPayments, surplusOf } from './surplus.ts'

/**
 * Keyed by the stage in which an order waits for that review. OrderCheck and OrderCheckCancel also
 * use a missing entry as the sign that there is nothing to approve or take back.
 */
const reviews: Partial<Record<number, string>> = { 1: '订单审核', 2: '财务审核' }

/** Orders as those see and settle them who sell. The customers see the same books. */
export function serveStaffOrders(platform: Platform, state: State): void {
  const { tenant, user, account } = rights(state)

  /** What customers have ordered from this account's company, or from the customer that it is. */
  const isSeller = (asker: Account, order: Order) =>
    order.customer !== asker.customer?.Id && serves(asker, customerOf(state, order.customer))

  // An order that exists but is sold by somebody else gets a plain "doesn't exist", so the answer
  // doesn't reveal it.
  function orderFor(asker: Account, id: string): Order {
    const order = needOrder(state, id)
    if (!isSeller(asker, order)) throw new Refusal('订单不存在')
    return order
  }

  interface Decision {
    dbkey: string
    orderId: string
    sysUserId: string
  }
  /** Finds the order for a decision. Refuses accounts that aren't allowed to use this button of the client. */
  function decide({ dbkey, orderId, sysUserId }: Decision, control: string) {
    const asker = user(sysUserId, tenant(dbkey))
    // Restrictions list what an account may not use. An account without an entry can use every
    // button.
    if (state.restrictions.get(asker.Id)?.includes(control)) throw new Refusal('没有该操作权限')
    return { order: orderFor(asker, orderId), who: asker.Name ?? asker.Account }
  }
  const note = (order: Order, title: string, text: string, who: string) =>
    order.log.push({ at: Date.now(), title, text, who })

  function matches(order: Order, query: StaffOrderQuery): boolean {
    const customer = customerOf(state, order.customer)
    // Days are compared as text, both ends included, so the query's dates must have the form of
    // the first ten characters that moment returns.
    const day = moment(order.createdAt).slice(0, 10)
    // Zero means no filter, 1 means changed orders only, and any other number means unchanged ones
    // only.
    const wantsChanged = Number(query.ChangeOrderState)
    // Zero is a real value for this filter and also matches orders without a desk record. Only a
    // negative number switches it off.
    const customize = Number(query.CustomizeMethod)
    // An empty or zero filter lets every order through. Void orders are left out as soon as a
    // payment status is asked for.
    return (
      (!Number(query.state) || order.state === Number(query.state)) &&
      order.no.includes(query.orderno.trim()) &&
      (!query.customerId || order.customer === query.customerId) &&
      (!query.staffId || customer.salesman === query.staffId) &&
      (!query.staffDeliveryId || order.desk?.deliverer === query.staffDeliveryId) &&
      (!query.StartDate || day >= query.StartDate) &&
      (!query.endDate || day <= query.endDate) &&
      (!query.Payment ||
        (paymentState(state, order)[1] === query.Payment && order.state !== OrderStage.void)) &&
      (!query.OrderType || isOfType(order, query.OrderType)) &&
      (!wantsChanged || order.isChanged === (wantsChanged === 1)) &&
      (customize < 0 || (order.desk?.customize ?? 0) === customize) &&
      (!query.areaId || isInArea(state.cards.get(order.customer)?.area ?? '', query.areaId))
    )
  }

  function isInArea(area: string, wanted: string): boolean {
    // Climbs from the customer's area to its parents, so asking for a region also finds its
    // sub-areas. The walk ends at an empty parent or an unknown area, which requires that parents
    // never form a loop.
    for (let at = area; at; at = state.areas.find(({ IdStr }) => IdStr === at)?.parent ?? '')
      if (at === wanted) return true
    return false
  }

  platform.serve(
    GetSuOrderListByJson,
    ({ paramJson }) => {
      need(paramJson, ['state', 'pageIndex', 'orderno', 'Payment', 'OrderType', 'sysUserId'])
      const asker = user(paramJson.sysUserId ?? '', tenant(paramJson.dbkey))
      const own = state.orders.filter((order) => isSeller(asker, order))
      // Runs on all of the seller's orders before filtering. Otherwise an order whose time to pay
      // has run out would still be found under its old state.
      for (const order of own) voidWhenLate(state, order)
      const found = own
        .filter((order) => matches(order, paramJson))
        .sort((one, other) => other.createdAt - one.createdAt)
      const rows = onePage(found, paramJson.pageIndex, paramJson.pagesize)
      // Each row carries the number of all matches, not of the page: 10 rows out of 23 each say
      // 23. An empty page is answered with an empty string instead of an empty list.
      return rows.length
        ? rows.map((order) => ({ ...staffSummary(state, order), ReCount: found.length }))
        : ''
    },
    ['paramJson'],
  )

  platform.serve(
    GetSuOrderOneData,
    ({ orderId, dbkey, sysUserId }) => {
      const asker = user(sysUserId, tenant(dbkey))
      const order = state.orders.find(({ id }) => id === orderId)
      // Looks the order up without orderFor because an unknown or foreign order is answered with
      // an empty string here, not with a refusal.
      return order && isSeller(asker, order) ? [staffDetail(state, needOrder(state, orderId))] : ''
    },
    ['orderId', 'dbkey', 'sysUserId'],
  )

  platform.serve(
    UpdateSuOrderByJson,
    ({ paramJson: sent }) => {
      need(sent, ['orderId', 'sysUserId', 'specicalPrice', 'loadingFee', 'remark', 'productList'])
      const { order, who } = decide({ ...sent, sysUserId: sent.sysUserId ?? '' }, 'btnsaveCu')
      // If the change is refused, the exception skips the note below, so the log shows only
      // changes that took effect.
      const isPromotion = changeOrder(state, order, sent)
      note(order, sent.isAppover ? '订单核准' : '修改订单', '商家修改了订单', who)
      return { Result: true, Message: '保存成功', State: 1, ReturnObj: isPromotion }
    },
    ['paramJson'],
  )

  // Reading the recalculation requires only being the order's seller. Saving it, in the next call,
  // goes through decide as well.
  platform.serve(
    GetRetriedOrder,
    ({ dbkey, orderId, sysUserId, selectJsonData }) =>
      retriedOrder(state, orderFor(user(sysUserId, tenant(dbkey)), orderId), selectJsonData),
    ['dbkey', 'orderId', 'sysUserId'],
  )

  platform.serve(
    SaveRetriedOrder,
    ({ paramJson: sent }) => {
      const { order, who } = decide({ ...sent, sysUserId: sent.sysUserId ?? '' }, 'btnsaveCu')
      retryOrder(state, order, sent)
      note(order, '重新计算促销', '商家按修改后的商品重新计算了促销', who)
      return { Result: true, Message: '保存成功' }
    },
    ['paramJson'],
  )

  platform.serve(
    IsUnloadingCharge,
    ({ dbkey, orderId, operation }) => {
      tenant(dbkey)
      const order = needOrder(state, orderId)
      const open = openPayments(state, order)
      // With operation 7 the surplus is measured against 0, the same basis on which CancelSuOrder
      // moves money to the deposit. Otherwise it is measured against the order's total, as in
      // OrderCheck.
      const balance = surplusOf(state, order, Number(operation) === 7 ? 0 : totalOf(order))
      return {
        Result: open.length > 0,
        State: open.length,
        ReturnObj: balance.toFixed(2),
        ReturnObj2: true,
        ReturnObj3: customerOf(state, order.customer).hasDepositCategories
          ? [`通用预存款：￥${balance.toFixed(2)}`]
          : [],
      }
    },
    ['dbkey', 'orderId', 'operation'],
  )

  platform.serve(
    OrderCheck,
    (sent) => {
      const { order, who } = decide(sent, 'btnverfy')
      const title = reviews[order.state]
      // checkState is the stage the client saw. If somebody else has reviewed the order meanwhile,
      // the two differ and the order isn't moved on a second time.
      if (!title || order.state !== Number(sent.checkState)) throw new Refusal('订单状态已变化，请核对后重试')
      if (sent.isDeposit === 'true') moveToDeposit(state, order, totalOf(order))
      // One approval moves the order one stage: from order review to finance review, and from
      // there to outbound.
      order.state = order.state === OrderStage.orderReview ? OrderStage.financeReview : OrderStage.outbound
      // Drops the payment deadline that submitOrder set. OrderCheckCancel doesn't bring it back.
      order.payBy = 0
      // Packing waits for the second approval, so an order in finance review gets no parcels here.
      if (order.state === OrderStage.outbound) packOrder(state, order)
      note(order, `${title}通过`, `${title}通过`, who)
      return { Result: true, Message: '审核成功' }
    },
    ['dbkey', 'orderId', 'checkState', 'sysUserId'],
  )

  platform.serve(
    OrderCheckCancel,
    (sent) => {
      const { order, who } = decide(sent, 'deleChanceCustor')
      // Names the review that brought the order to its present stage: in stage 2 that is entry 1.
      // In stage 1 there is no entry, so the call is refused.
      const title = reviews[order.state - 1]
      if (!title || order.state !== Number(sent.checkState)) throw new Refusal('订单状态已变化，请核对后重试')
      if (hasLeft(state, order)) throw new Refusal('已有商品出库，不能撤销审核')
      order.state = order.state === OrderStage.outbound ? OrderStage.financeReview : OrderStage.orderReview
      // Removes the order's packages: after the next review it is packed anew.
      state.parcels = state.parcels.filter((one) => one.order !== order.id)
      note(order, `撤销${title}`, `撤销了${title}`, who)
      return { Result: true, Message: '' }
    },
    ['dbkey', 'orderId', 'checkState', 'sysUserId'],
  )

  platform.serve(
    CancelSuOrder,
    (sent) => {
      const { order, who } = decide(sent, 'deleCustor')
      // Cancelling a void order again succeeds without doing anything, so voidOrder and the
      // payments aren't run through twice.
      if (order.state === OrderStage.void) return { Result: true, Message: '' }
      const isDone = order.state === OrderStage.completed
      // Goods that have left block the cancelling of a running order. A completed order is exempt
      // and can still be voided.
      if (!isDone && hasLeft(state, order)) throw new Refusal('订单已出库，不能取消')
      // Measured against 0, everything counts as surplus and goes to the deposit. Without that
      // wish, the open payments are marked as cancelled instead.
      if (sent.isDeposit === 'true') moveToDeposit(state, order, 0)
      else for (const payment of openPayments(state, order)) payment.state = ReceiptState.cancelled
      voidOrder(state, order, isDone ? '商家作废了订单' : '商家取消了订单', who)
      return { Result: true, Message: isDone ? '订单已作废' : '订单已取消' }
    },
    ['dbkey', 'orderId', 'sysUserId'],
  )

  platform.serve(
    DeleteSuOrder,
    (sent) => {
      const { order } = decide(sent, 'deleteOrder')
      if (order.state !== OrderStage.void) throw new Refusal('只能删除已作废的订单')
      // Deleting only removes the order from the list and settles nothing, which is why it must be
      // void beforehand. Its payments stay in state.payments.
      state.orders = state.orders.filter((one) => one !== order)
      return { Result: true, Message: '' }
    },
    ['dbkey', 'orderId', 'sysUserId'],
  )

  platform.serve(
    UpdateProceedJson,
    (sent) => {
      const { order } = decide(sent, 'btnsaveCu')
      // Only what exceeds the order's current total is moved, into the deposit category that was
      // sent.
      if (sent.isDeposit === 'true') moveToDeposit(state, order, totalOf(order), sent.depositCategoryId)
      return { Result: true, Message: '' }
    },
    ['dbkey', 'orderId', 'sysUserId'],
  )

  platform.serve(GetPayMethodList, () => ({ PayMethodList: payMethods }), ['mid'])

  platform.serve(
    GetOrderStaffDelivery,
    ({ OrderId }, asked) => {
      // This call carries no sysUserId, so the account comes from the request itself.
      const order = orderFor(account(asked), OrderId)
      return { Result: true, BizData: { IsExistsShipments: hasLeft(state, order) } }
    },
    ['OrderId'],
  )

  platform.serve(
    GetOrderExportTemplate,
    () => ({
      Result: true,
      ReturnObj: [
        { IdStr: '5701', TemplateName: '销售出库单' },
        { IdStr: '5702', TemplateName: '对账明细表' },
      ],
      ReturnObj2: '5701',
    }),
    ['mid', 'orderId'],
  )

  platform.serve(
    exportFile,
    ({ dbkey, orderId, sysUserId }, asked) => {
      const order = orderFor(user(sysUserId, tenant(dbkey)), orderId)
      const { CustomerName, ProductDetailList } = staffDetail(state, order)
      // The name depends only on the order number, so another export of the same order replaces
      // the earlier file. The returned address puts /web in front of the path under which the file
      // is stored.
      const path = `/Upload/order/${order.no}.xlsx`
      platform.files.set(
        path,
        spreadsheet([
          ['订单编号', order.no, '客户', CustomerName],
          ['商品', '型号', '规格', '数量', '单位', '单价', '备注'],
          ...ProductDetailList.map((line) => [
            line.PName,
            line.ModelNum,
            line.SpeName,
            line.OrderCount,
            line.UnitName,
            line.Price,
            line.Remark,
          ]),
          ['合计', totalOf(order)],
        ]),
      )
      return `http://${asked.headers.host}/web${path}`
    },
    ['dbkey', 'orderId', 'templateId'],
  )

  platform.serve(
    GetOrderProceedsList,
    ({ orderId, dbkey, sysUserId }) => {
      const order = orderFor(user(sysUserId, tenant(dbkey)), orderId)
      // filter returns a new array, so sorting it newest first leaves the sequence of
      // state.payments alone.
      const found = state.payments.filter((one) => one.order === order.id)
      return found.length
        ? found.sort((one, other) => other.at - one.at).map((payment) => receiptData(state, payment))
        : ''
    },
    ['orderId', 'dbkey', 'sysUserId'],
  )

  function receipt({
    dbkey,
    proceedsId,
    sysUserId,
  }: {
    dbkey: string
    proceedsId: string
    sysUserId: string
  }) {
    const asker = user(sysUserId, tenant(dbkey))
    const payment = state.payments.find(({ id }) => id === proceedsId)
    // The right to a payment hangs on the customer who made it, not on an order, because a top-up
    // has no order.
    if (!payment || !serves(asker, customerOf(state, payment.customer))) throw new Refusal('收款记录不存在')
    return payment
  }

  platform.serve(
    CancelLogNew,
    (sent) => {
      const payment = receipt(sent)
      // Only an open payment can be cancelled here. A received one has to be voided through
      // CancelFuncNew, which also corrects balances.
      if (payment.state !== ReceiptState.open) throw new Refusal('收款已确认，不能取消')
      payment.state = ReceiptState.cancelled
      if (sent.remark) payment.remark = sent.remark
      return { Result: true, Message: '' }
    },
    ['dbkey', 'proceedsId', 'sysUserId'],
  )

  platform.serve(
    CancelFuncNew,
    (sent) => {
      const payment = receipt(sent)
      if (payment.state !== ReceiptState.received) throw new Refusal('收款未确认，不能作废')
      const order = findOrder(state, payment.order)
      // If 100 was received and 60 of it has moved to the deposit, the order holds only 40.
      // Voiding the 100 would then take back money that the order no longer has.
      if (order && paidOf(state, order) < payment.money) throw new Refusal('订单的货款已转存预存款，不能作废')
      const { deposits } = customerOf(state, payment.customer)
      // A payment that names no known deposit falls back to the customer's first one. A customer
      // without deposits leaves this undefined, and no balance is touched.
      const deposit = deposits.find(({ id }) => id === payment.deposit) ?? deposits[0]
      if (deposit && !payment.order) {
        // Voiding a top-up takes its money off the deposit again.
        const rest = Big(deposit.balance).minus(payment.money)
        // With 100 topped up and 30 left, rest would be -70. The check precedes the assignment, so
        // a refusal leaves the balance as it was.
        if (rest.lt(0)) throw new Refusal('预存款余额不足，不能作废')
        deposit.balance = rest.toNumber()
      }
      // What was taken from the deposit goes back there in any case.
      else if (deposit && (sent.isDeposit === 'true' || payment.type === 2)) {
        // A payment can be made up of several deposits' money, and each part returns to its own. A
        // part whose deposit can't be found goes to the one chosen above.
        for (const part of partsOf(payment)) {
          const from = deposits.find(({ id }) => id === part.deposit) ?? deposit
          from.balance = Big(from.balance).plus(part.money).toNumber()
        }
      }
      payment.state = ReceiptState.void
      // Comes after the state is set, so that the points are settled with this payment already
      // void.
      if (order) settlePoints(state, order)
      if (sent.remark) payment.remark = sent.remark
      return { Result: true, Message: '' }
    },
    ['dbkey', 'proceedsId', 'sysUserId'],
  )
}
