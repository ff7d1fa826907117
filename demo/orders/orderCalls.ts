/*
 * Answers the calls about orders from the sample state: placing, listing, reading, changing and
 * cancelling them, plus their log and their store. The handlers share one `state`, and those that
 * touch an order first work out for whom they act, then look the order up and change it in place,
 * so the next call sees the result. A handler has two ways to say no: it throws a `Refusal`, or it
 * answers with the text 'false' or an empty string. Which one applies is part of each call's
 * contract.
 */
import { GetApplicationId, AddOrderByJson } from '../../src/platform/confirmation.ts'
import {
  GetOrderListByJson,
  GetOrderOneData,
  UpdateOrderByJson,
  CancelOrder,
  GetOrderLogList,
  GetVarlenShopList,
  SaveVarlenParentOrderInfo,
  type OrderListQuery,
  OrderStage,
} from '../../src/platform/order.ts'
import { customerOf } from '../customers/customer.ts'
import { findProduct } from '../goods/catalogue.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, need, onePage, readList } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { signatureOf } from '../login/account.ts'
import { dueOf, findOrder, needOrder, paidOf, voidOrder, voidWhenLate } from './books.ts'
import { deliveryMethods } from './delivery.ts'
import { orderDetail, orderSummary, paymentState, type Order } from './order.ts'
import { storeWith, varlenStores } from './stores.ts'
import { submitOrder } from './submitting.ts'

export function serveOrders(platform: Platform, state: State): void {
  const { tenant, customer, account, user, mayKnow } = rights(state)
  // Resolves the shop before the customer, because the customer is looked up on behalf of that
  // shop. Placing an order passes the asking user there instead.
  const owner = (dbkey: string, customerId: string) => customer(customerId, tenant(dbkey))

  // `GetOrderId` asks at the same address.
  platform.serve(GetApplicationId, () => freshId())

  platform.serve(
    AddOrderByJson,
    ({ paramJson }) => {
      const top = tenant(paramJson.dbkey)
      const asker = user(paramJson.sysUserId, top)
      const buyer = customer(paramJson.cid, asker)
      // A special price or a loading fee counts as a grant, and nobody may grant one to
      // themselves. The check compares object identity, so both sides must be the same customer
      // object. A fee of 0 counts as not asked for.
      const isGranted = paramJson.specicalPrice || paramJson.loadingFee
      if (isGranted && buyer === asker.customer) throw new Refusal('没有该操作权限')
      const order = submitOrder(state, buyer, top.Id, paramJson, signatureOf(asker))
      // Links the order of a dealer's own customer to the order the dealer has just placed for it.
      // This runs after `submitOrder`, so a refused submission leaves the served order unlinked.
      // An order whose customer has another dealer is left alone without an error.
      const served = findOrder(state, paramJson.changeOrderId ?? '')
      if (served && customerOf(state, served.customer).dealer === buyer.Id)
        served.desk = { ...served.desk, passedOnAs: order.id }
      // The message packs four values by position: number, id, amount due with two decimals, and
      // 'True' or 'False' for presell. One presell line is enough for 'True'.
      const isSale = order.lines.some(({ isPresell }) => isPresell) ? 'True' : 'False'
      return {
        Result: true,
        Message: [order.no, order.id, dueOf(state, order).toFixed(2), isSale].join(','),
      }
    },
    ['paramJson'],
  )

  // All conditions must hold, and an empty or zero filter lets every order through. A payment
  // filter leaves out void orders, whatever their payment state. For `ChangeOrderState`, 1 asks
  // for changed orders and another number for unchanged ones.
  function matches(order: Order, query: OrderListQuery): boolean {
    const words = query.search.trim()
    // Times are compared as text. The order's time is cut to the length of `endDate`, so a
    // ten-character end date compares ten characters only and does not shut out orders placed
    // later on that day.
    const day = moment(order.createdAt)
    const wanted = query.Payment === '全部' ? '' : query.Payment
    return (
      (!Number(query.state) || order.state === Number(query.state)) &&
      (!wanted || (paymentState(state, order)[1] === wanted && order.state !== OrderStage.void)) &&
      (!Number(query.ChangeOrderState) || order.isChanged === (Number(query.ChangeOrderState) === 1)) &&
      (!query.StartDate || day >= query.StartDate) &&
      (!query.endDate || day.slice(0, query.endDate.length) <= query.endDate) &&
      (!words ||
        order.no.includes(words) ||
        order.lines.some(({ product }) => {
          // A product that is no longer found cannot match the words, but the order can still
          // match by its number or another line. The comparison is case-sensitive.
          const found = findProduct(product)
          return found && [found.family.name, found.code, found.model].some((text) => text.includes(words))
        }))
    )
  }

  platform.serve(
    GetOrderListByJson,
    ({ paramJson }) => {
      // `matches` trims `search` without a guard, so the fields are asked for before any order is
      // filtered.
      need(paramJson, ['state', 'pageIndex', 'search', 'Payment', 'ChangeOrderState', 'StartDate', 'endDate'])
      const { Id } = owner(paramJson.dbkey, paramJson.customerId)
      const own = state.orders.filter((order) => order.customer === Id)
      // Late orders must be voided before the filter runs. Otherwise a query by state would judge
      // them by the state they had before their time ran out.
      for (const order of own) voidWhenLate(state, order)
      // `filter` has made a new array, so sorting newest first does not reorder the orders in the
      // state.
      const found = own
        .filter((order) => matches(order, paramJson))
        .sort((one, other) => other.createdAt - one.createdAt)
      // `ReCount` is the number of all matches, not of the rows on this page, and is repeated on
      // each row. With 23 matches and a page of 10, each of the ten rows says 23.
      const rows = onePage(found, paramJson.pageIndex, paramJson.pagesize).map((order) => ({
        ...orderSummary(state, order),
        ReCount: found.length,
      }))
      // An empty page is answered with an empty string instead of an empty list.
      return rows.length ? rows : ''
    },
    ['paramJson'],
  )

  platform.serve(
    GetOrderOneData,
    ({ customerId, orderId, dbkey }) => {
      // The owner's id goes into the lookup, and the answer is a list of one order or an empty
      // string.
      const order = findOrder(state, orderId, owner(dbkey, customerId).Id)
      return order ? [orderDetail(state, order)] : ''
    },
    ['customerId', 'orderId', 'dbkey'],
  )

  platform.serve(
    UpdateOrderByJson,
    ({ paramJson: sent }, asked) => {
      need(sent, ['addressId', 'remark', 'ReceiveTime', 'OrderProjectName', 'deliveryMethodId', 'InvoiceId'])
      const top = tenant(sent.dbkey)
      const order = findOrder(state, sent.orderId)
      // An unknown order has no manufacturer and so fails the first comparison. Past this point
      // the order exists, belongs to this shop and is not void.
      if (
        order?.manufacturer !== top.Id ||
        order.state === OrderStage.void ||
        !mayKnow(asked, order.customer)
      )
        return 'false'
      // Hides the outer `customer` function for the rest of this handler.
      const customer = customerOf(state, order.customer)
      const address = customer.addresses.find(({ id }) => id === sent.addressId)
      // 0, an empty value or text that is no number all mean that no invoice is wanted. This and
      // the address are checked before the first write, so an answer of 'false' leaves the order
      // unchanged.
      const invoice = Number(sent.InvoiceId) ? String(sent.InvoiceId) : ''
      if (sent.addressId && !address) return 'false'
      if (invoice && !customer.invoices.some(({ id }) => id === invoice)) return 'false'
      // The whole form arrives each time: what may no longer change stays as it is.
      if (address && order.state < OrderStage.receipt) order.address = { ...address }
      // The comparisons rely on the stages being numbered in the order an order passes through
      // them. An empty invoice clears the earlier one here, whereas an empty address id keeps the
      // address.
      if (order.state <= OrderStage.financeReview) {
        order.project = sent.OrderProjectName
        order.invoice = invoice
      }
      // An unknown delivery method is passed over silently; the other fields are still saved.
      if (
        order.state <= OrderStage.outbound &&
        deliveryMethods.some(({ id }) => id === sent.deliveryMethodId)
      ) {
        order.deliveryMethod = sent.deliveryMethodId
      }
      // Keeps the first ten characters and drops whatever follows them.
      if (order.state < OrderStage.completed) order.receiveOn = sent.ReceiveTime.slice(0, 10)
      if (order.state === OrderStage.orderReview) {
        order.remark = sent.remark
        // Several lines of one product can only be told apart by their sequence.
        const left = { remark: [...order.lines], inlocation: [...order.lines] }
        // Writes to the first line of the product not yet used, then takes that line out of the
        // pool. With lines A, B, A and the entries A 'x', A 'y', the first A gets 'x' and the last
        // gets 'y'. Remarks and locations have a pool each, so one list does not use up lines for
        // the other. Gifts are skipped, and an entry without a line left is dropped.
        const write = (field: keyof typeof left, productId: string, text: string) => {
          const line = left[field].find(({ product, isGift }) => product === productId && !isGift)
          if (line) line[field] = text
          left[field] = left[field].filter((one) => one !== line)
        }
        for (const { productId, remark } of readList<{ productId: string; remark: string }>(sent.remarkList))
          write('remark', productId, remark)
        for (const { productId, value } of readList<{ productId: string; value: string }>(
          sent.InlocationValueList,
        ))
          write('inlocation', productId, value)
      }
      // Logged for every accepted form, even if no value differs from before.
      note(order, '修改订单', '客户修改了订单信息')
      return 'true'
    },
    ['paramJson'],
  )

  // The entry carries the name of the order's customer, whoever sent the call. Entries are
  // appended, so the log runs from oldest to newest.
  function note(order: Order, title: string, text: string) {
    const who = customerOf(state, order.customer).CustomerName
    order.log.push({ at: Date.now(), title, text, who })
  }

  platform.serve(
    CancelOrder,
    ({ orderId, customerId, dbkey }) => {
      const { Id, CustomerName } = owner(dbkey, customerId)
      const order = needOrder(state, orderId, Id)
      // Cancelling twice succeeds both times, and the second call does not void the order again.
      if (order.state === OrderStage.void) return { Result: true, Message: '订单已取消' }
      // Any amount already paid blocks the cancellation, even a part payment.
      if (order.state !== OrderStage.orderReview || paidOf(state, order))
        throw new Refusal('订单已付款或已审核，不能取消')
      voidOrder(state, order, '客户取消了订单', CustomerName)
      return { Result: true, Message: '订单已取消' }
    },
    ['orderId', 'customerId', 'dbkey'],
  )

  platform.serve(
    GetOrderLogList,
    ({ orderId, dbkey }, asked) => {
      const top = tenant(dbkey)
      const order = findOrder(state, orderId)
      if (order?.manufacturer !== top.Id || !mayKnow(asked, order.customer)) return ''
      // The ids are built from the stored positions before the list is reversed. An entry
      // therefore keeps its id when later ones are added, although it moves down in the answer: of
      // three entries, index 2 comes first.
      return order.log
        .map(({ at, title, text, who }, index) => ({
          IdStr: `${order.id}${index}`,
          Title: title,
          Content: text,
          UserName: who,
          CreateTime: moment(at),
        }))
        .reverse()
    },
    ['orderId', 'dbkey'],
  )

  // All matching stores are on the first page. Later pages are empty, and a missing page number
  // counts as the first.
  platform.serve(
    GetVarlenShopList,
    ({ Search = '', PageIndex }) => ({
      Result: true,
      BizData:
        Number(PageIndex || 1) > 1
          ? []
          : varlenStores.filter(({ ShopName }) => ShopName.includes(Search.trim())),
    }),
    ['OrderCustomerId'],
  )
  platform.serve(
    SaveVarlenParentOrderInfo,
    ({ OrderId, OrderCustomerId, ShopId, GuideId }, asked) => {
      const order = needOrder(state, OrderId, customer(OrderCustomerId, account(asked)).Id)
      // If `storeWith` finds nothing for the two ids, the order keeps the store it had, and the
      // call still reports success.
      order.store = storeWith(ShopId, GuideId) ?? order.store
      return { Result: true }
    },
    ['OrderId', 'OrderCustomerId'],
  )
}
