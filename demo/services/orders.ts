/*
 * Serves the life of an order as the customer sees it: submitting, listing, reading, changing and
 * cancelling, plus its log and the store chosen for it. Handlers that touch an order first resolve
 * a manufacturer or customer and then work on the stored order object, so changes show up in the
 * next read. `paymentState` and `shopOf` feed both the list rows of `summary` and the full page of
 * `detail`, which keeps the two in step. The order state, a number from 1 to 7, decides what may
 * still be changed.
 */
import Big from 'big.js'
import type { OrderDetail, OrderListQuery, OrderStateCode, OrderSummary } from '../../src/platform/order.ts'
import * as Orders from '../../src/platform/order.ts'
import * as Service from '../../src/platform/QorvwebCustomrOrderService.ts'
import { findProduct, specText } from '../data/catalogue.ts'
import { deliveryMethods } from '../data/customers.ts'
import type { Order, OrderedLine } from '../data/orders.ts'
import { findShop } from '../data/shops.ts'
import { Refusal, type Platform } from '../platform.ts'
import { materialNames } from '../shop/basket.ts'
import {
  customerOf,
  dueOf,
  findOrder,
  freshId,
  needOrder,
  paidOf,
  totalOf,
  voidOrder,
  voidWhenLate,
} from '../shop/books.ts'
import { depositNameOf } from '../shop/deposits.ts'
import { submitOrder } from '../shop/orders.ts'
import { moment, need, onePage, readList } from '../shop/reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { addressData } from './addresses.ts'
import { invoiceData } from './invoices.ts'

const states: Record<OrderStateCode, string> = {
  1: '待订单审核',
  2: '待财务审核',
  3: '待出库',
  4: '待发货',
  5: '待收货',
  6: '已完成',
  7: '已作废',
}

/** Seconds left to pay; 0 without a deadline. */
export const secondsLeft = ({ payBy }: Order): number =>
  payBy ? Math.max(1, Math.ceil((payBy - Date.now()) / 1000)) : 0

export function serveOrders(platform: Platform, state: State): void {
  const { tenant, customer, account, user } = rights(state)
  const owner = (dbkey: string, customerId: string) => customer(customerId, tenant(dbkey))

  platform.serve(Service.GetOrderId, () => freshId())

  platform.serve(
    Service.AddOrderByJson,
    ({ paramJson }) => {
      const top = tenant(paramJson.dbkey)
      const buyer = customer(paramJson.cid, user(paramJson.sysUserId, top))
      const order = submitOrder(state, buyer, top.Id, paramJson)
      const isSale = order.lines.some(({ isPresell }) => isPresell) ? 'True' : 'False'
      // The page gets one comma-joined string: number, id, amount due with two decimals, and
      // whether any line is a presale, as in 'no,id,120.00,False'.
      return {
        Result: true,
        Message: [order.no, order.id, dueOf(state, order).toFixed(2), isSale].join(','),
      }
    },
    ['paramJson'],
  )

  // Nothing paid is 1; something paid with a rest still due is 2; otherwise 3. On an order of 100,
  // paying 30 leaves 70 due and gives 2, and paying those 70 gives 3.
  const paymentState = (order: Order): [code: number, text: string] => {
    const paid = paidOf(state, order)
    if (!paid) return [1, '待付款']
    return dueOf(state, order) > 0 ? [2, '部分付款'] : [3, '已付款']
  }
  function shopOf({ lines }: Order) {
    // Products of one shop collapse to a single entry. The id is filled only when that leaves
    // exactly one shop; goods from two shops give an empty id and both names joined by '、'.
    const shops = [...new Set(lines.map(({ product }) => findShop(findProduct(product)?.family.shop ?? '')))]
    return {
      ShopAffidataId: (shops.length === 1 && shops[0]?.id) || '',
      ShopName: shops.flatMap((shop) => shop?.name ?? []).join('、'),
    }
  }

  function matches(order: Order, query: OrderListQuery): boolean {
    const words = query.search.trim()
    const day = moment(order.createdAt)
    const wanted = query.Payment === '全部' ? '' : query.Payment
    // Times compare correctly as strings because `moment` writes the year first. The order's time
    // is cut to the length of endDate, so with a ten-character date an order placed late on that
    // last day still matches. A voided order matches no payment filter, whatever was paid on it.
    return (
      (!Number(query.state) || order.state === Number(query.state)) &&
      (!wanted || (paymentState(order)[1] === wanted && order.state !== 7)) &&
      (!Number(query.ChangeOrderState) || order.isChanged === (Number(query.ChangeOrderState) === 1)) &&
      (!query.StartDate || day >= query.StartDate) &&
      (!query.endDate || day.slice(0, query.endDate.length) <= query.endDate) &&
      (!words ||
        order.no.includes(words) ||
        order.lines.some(({ product }) => {
          const found = findProduct(product)
          return found && [found.family.name, found.code, found.model].some((text) => text.includes(words))
        }))
    )
  }

  platform.serve(
    Service.GetOrderListByJson,
    ({ paramJson }) => {
      need(paramJson, ['state', 'pageIndex', 'search', 'Payment', 'ChangeOrderState', 'StartDate', 'endDate'])
      const { Id } = owner(paramJson.dbkey, paramJson.customerId)
      const own = state.orders.filter((order) => order.customer === Id)
      // This comes before the filter, since it may change an order's state and the filter goes by
      // the state.
      for (const order of own) voidWhenLate(state, order)
      // `filter` makes a new array, so sorting newest first leaves `state.orders` in its own
      // order.
      const found = own
        .filter((order) => matches(order, paramJson))
        .sort((one, other) => other.createdAt - one.createdAt)
      const rows = onePage(found, paramJson.pageIndex, paramJson.pagesize).map((order) =>
        summary(order, found.length),
      )
      return rows.length ? rows : ''
    },
    ['paramJson'],
  )

  // PaidMoney carries what is still due, from `dueOf`, not what has been paid. Pieces are summed
  // with Big so that fractional counts add up exactly: 0.1 and 0.2 make 0.3.
  const summary = (order: Order, ReCount: number): OrderSummary => ({
    OrderId: order.id,
    OrderNo: order.no,
    OrderState: order.state,
    OrderStateStr: states[order.state],
    PaymentStateStr: paymentState(order)[1],
    CreateTime: moment(order.createdAt),
    TotalPieces: order.lines.reduce((sum, { count }) => sum.plus(count), Big(0)).toNumber(),
    NewSumPrice: totalOf(order),
    PaidMoney: dueOf(state, order),
    OrderPayEndTime: secondsLeft(order),
    IsSpecial: order.specialPrice !== undefined,
    WType: 0,
    DistributionCommissionGrantId: 0,
    IsChangeOrder: order.isChanged,
    IsWholeHouseOrder: false,
    IsMultiActivity: false,
    ...shopOf(order),
    ReCount,
    ProductDetailList: order.lines.map(({ product }) => ({
      ImgWebUrl: findProduct(product)?.pictures[0] ?? '',
      PName: findProduct(product)?.family.name ?? '',
    })),
  })

  platform.serve(
    Service.GetOrderOneData,
    ({ customerId, orderId, dbkey }) => {
      const order = findOrder(state, orderId, owner(dbkey, customerId).Id)
      return order ? [detail(order)] : ''
    },
    ['customerId', 'orderId', 'dbkey'],
  )

  function detail(order: Order): OrderDetail {
    const [PaymentState, PaymentStateStr] = paymentState(order)
    const { sums } = order
    const customer = customerOf(state, order.customer)
    const invoice = customer.invoices.find(({ id }) => id === order.invoice)
    const method = deliveryMethods.find(({ id }) => id === order.deliveryMethod)
    // A special price replaces the computed sum, even when it is 0. Without one, an old sum of
    // 1000 with a discount of 80 and a loading fee of 20 gives a NewSumPrice of 940.
    // LogisticsState says 未发货 up to state 4, 已发货 at 5, and repeats the order state from 6 on, so a
    // voided order reads 已作废. The store and customer info of a changed order is null unless
    // `state.isVarlen` is set.
    return {
      OrderNo: order.no,
      OrderState: order.state,
      OrderStateStr: states[order.state],
      PaymentState,
      PaymentStateStr,
      LogisticsState: order.state >= 6 ? states[order.state] : order.state === 5 ? '已发货' : '未发货',
      CreateTime: moment(order.createdAt),
      OrderPayEndTime: secondsLeft(order),
      OrderSourceName: order.source === 10 ? '手机网页' : 'APP',
      IsSpecial: order.specialPrice !== undefined,
      IsChangeOrder: order.isChanged,
      WType: 0,
      IsAllowReceiveTime: order.lines.some(
        ({ product, isGift }) => !isGift && findProduct(product)?.family.cargoPeriod,
      ),
      ReceiveTime: order.receiveOn ? `${order.receiveOn} 00:00:00` : '0001-01-01 00:00:00',
      Remark: order.remark,
      OrderProjectName: order.project,
      CustomerInvoice: invoice ? invoiceData(state, invoice) : null,
      DeliveryMethodId: Number(order.deliveryMethod) || 0,
      DeliveryMethodIdStr: order.deliveryMethod,
      DeliveryMethodName: method?.name ?? '',
      IsCanUpdateDeliveryMethod: order.state <= 3,
      ReceiveAddressDataList: [addressData(order.address)],
      FileCount: 0,
      OldSumPrice: sums.oldSum,
      // Pages take coupon, relief and points off this sum, but add no loading fee.
      NewSumPrice:
        order.specialPrice ?? Big(sums.oldSum).minus(sums.discount).plus(sums.loadingFee).toNumber(),
      PrivilegePrice: sums.discount,
      CouponPrice: sums.coupon,
      DistributionPrice: sums.distribution,
      PointDeductionPrice: sums.points,
      IsShowPointDeduction: sums.points > 0,
      LoadingFeePrice: sums.loadingFee,
      IsZeroOrder: sums.isZero,
      ...shopOf(order),
      CreateParentOrderPowerVarlen: state.isVarlen,
      VarlenShopAddressInfo: state.isVarlen && order.isChanged ? (order.store ?? null) : null,
      VarlenCustomerInfo:
        state.isVarlen && order.isChanged
          ? {
              CustomerName: order.address.name,
              LinkmanPhone: order.address.phone,
              PacAddress: `${addressData(order.address).Pca}${order.address.street}`,
            }
          : null,
      OrderReceiveAddressIdStr: order.address.id,
      OrderCustomerId: order.customer,
      ProductDetailList: order.lines.map((line) => orderLine(order, line)),
    }
  }

  function orderLine({ customer, id }: Order, line: OrderedLine): Orders.OrderLine {
    const product = findProduct(line.product)
    const unit = product?.family.units.find((one) => one.id === line.unit)
    // A plain Error and not a Refusal: this means broken order data, not a request the customer
    // could correct.
    if (!product || !unit) throw new Error(`Order ${id} has goods that don't exist`)
    const materials = materialNames({ product, customSpecs: line.customSpecs })
    // OldPrice is brought down to one base unit: 120 for a unit with conversion 4 gives 30. Price
    // isn't divided. The conversion text is left out when the conversion is 1; otherwise it shows
    // baseCount with the name of the family's first unit.
    return {
      IdStr: line.id,
      ProductIdStr: line.product,
      WIdStr: line.package || '0',
      PName: product.family.name,
      ModelNum: product.model,
      SpeName: specText(product) + (materials && `（${materials}）`),
      ImgWebUrl: product.pictures[0] ?? '',
      UnitName: unit.name,
      MinUnitConversionText:
        unit.conversion === 1 ? '' : `(${line.baseCount}${product.family.units[0]?.name ?? ''})`,
      OrderCount: line.count,
      Price: line.price,
      OldPrice: Big(line.oldPrice).div(unit.conversion).toNumber(),
      Conversion: unit.conversion,
      IsGift: line.isGift,
      PoromtionRuleName: line.ruleName,
      ActivityTpye: 0,
      DepositCategoryName: line.isGift ? '' : depositNameOf(state, customer, product),
      Remark: line.remark,
      InlocationValue: line.inlocation,
      ArrivalTime: product.family.cargoPeriod,
    }
  }

  platform.serve(
    Service.UpdateOrderByJson,
    ({ paramJson: sent }) => {
      need(sent, ['addressId', 'remark', 'ReceiveTime', 'OrderProjectName', 'deliveryMethodId', 'InvoiceId'])
      const top = tenant(sent.dbkey)
      const order = findOrder(state, sent.orderId)
      // An unknown order has no manufacturer, so this comparison turns it away together with
      // orders of other manufacturers. The checks here all come before the first assignment, so a
      // request answered 'false' changes nothing.
      if (order?.manufacturer !== top.Id || order.state === 7) return 'false'
      const customer = customerOf(state, order.customer)
      const address = customer.addresses.find(({ id }) => id === sent.addressId)
      // Number only tests for an id, so 0, '0' and '' all mean no invoice; the id itself is kept
      // as a string.
      const invoice = Number(sent.InvoiceId) ? String(sent.InvoiceId) : ''
      if (sent.addressId && !address) return 'false'
      if (invoice && !customer.invoices.some(({ id }) => id === invoice)) return 'false'
      // The whole form arrives each time: what may no longer change stays as it is.
      if (address && order.state < 6) order.address = { ...address }
      // The limits tighten as the order moves on. At state 3 the address, delivery method and
      // receiving date can still change, while project, invoice and remarks are silently kept, and
      // the answer is 'true' all the same.
      if (order.state <= 2) {
        order.project = sent.OrderProjectName
        order.invoice = invoice
      }
      if (order.state <= 3 && deliveryMethods.some(({ id }) => id === sent.deliveryMethodId)) {
        order.deliveryMethod = sent.deliveryMethodId
      }
      // Only the date is kept; `detail` adds a time again, and shows a placeholder when the date
      // is empty.
      if (order.state < 6) order.receiveOn = sent.ReceiveTime.slice(0, 10)
      if (order.state === 1) {
        order.remark = sent.remark
        for (const { productId, remark } of readList<{ productId: string; remark: string }>(
          sent.remarkList,
        )) {
          // A product may stand on several lines, and they all get the remark.
          for (const line of order.lines) if (line.product === productId) line.remark = remark
        }
        for (const { productId, value } of readList<{ productId: string; value: string }>(
          sent.InlocationValueList,
        )) {
          for (const line of order.lines) if (line.product === productId) line.inlocation = value
        }
      }
      note(order, '修改订单', '客户修改了订单信息')
      return 'true'
    },
    ['paramJson'],
  )

  function note(order: Order, title: string, text: string) {
    const who = customerOf(state, order.customer).LinkmanName
    order.log.push({ at: Date.now(), title, text, who })
  }

  platform.serve(
    Service.CancelOrder,
    ({ orderId, customerId, dbkey }) => {
      const { Id, CustomerName } = owner(dbkey, customerId)
      const order = needOrder(state, orderId, Id)
      if (order.state === 7) return { Result: true, Message: '订单已取消' }
      if (order.state !== 1 || paidOf(state, order)) throw new Refusal('订单已付款或已审核，不能取消')
      voidOrder(state, order, '客户取消了订单', CustomerName)
      return { Result: true, Message: '订单已取消' }
    },
    ['orderId', 'customerId', 'dbkey'],
  )

  platform.serve(
    Service.GetOrderLogList,
    ({ orderId, dbkey }) => {
      const top = tenant(dbkey)
      const order = findOrder(state, orderId)
      if (order?.manufacturer !== top.Id) return ''
      // Ids take the position before the list is turned round, so an entry keeps its id when later
      // ones are added: three entries come out ending in 2, 1, 0. `reverse` works on the new array
      // and leaves the log alone.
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

  // All the stores fit on the first page, so every later page is empty. A missing PageIndex counts
  // as 1.
  platform.serve(
    Orders.GetVarlenShopList,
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
    Orders.SaveVarlenParentOrderInfo,
    ({ OrderId, OrderCustomerId, ShopId, GuideId }, asked) => {
      const order = needOrder(state, OrderId, customer(OrderCustomerId, account(asked)).Id)
      const store = varlenStores.find((one) => one.ShopId === ShopId)
      // An unknown ShopId leaves the order's store as it was and is still answered with true.
      if (store) {
        // A guide is looked for only within the chosen store, and no match gives an empty name.
        // The spread below makes a copy, so the name lands on the order and not in the shared
        // store table.
        const ShopGuideName = store.GuideList.find((one) => one.GuideId === GuideId)?.GuideName ?? ''
        order.store = { ...store, ShopGuideName }
      }
      return { Result: true }
    },
    ['OrderId', 'OrderCustomerId'],
  )
}

const varlenStores = [
  {
    ShopId: '5501',
    ShopName: '滨江旗舰店',
    ShopPrincipal: '周敏',
    PrincipalPhone: '13900000021',
    ShopAddress: '浙江省杭州市滨江区江南大道588号',
    GuideList: [
      { GuideId: '5511', GuideName: '许佳' },
      { GuideId: '5512', GuideName: '高远' },
    ],
  },
  {
    ShopId: '5502',
    ShopName: '城西体验店',
    ShopPrincipal: '何青',
    PrincipalPhone: '13900000031',
    ShopAddress: '浙江省杭州市西湖区文一西路88号',
    GuideList: [{ GuideId: '5513', GuideName: '沈依' }],
  },
]
