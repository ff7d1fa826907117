/*
 * Defines how an order is stored and turns it into what the platform's pages get, as a row in a
 * list or with all its details. Both start from orderBasics(), so number, state and payment read
 * the same in either place. The stored order refers to customer, goods, invoice and delivery
 * method by id, and these are looked up each time. What has been paid and what is due isn't stored
 * either, but worked out from the payments in books.ts.
 */
import Big from 'big.js'
import {
  type OrderDetail,
  type OrderLine,
  OrderStage,
  type OrderStateCode,
  type OrderSummary,
} from '../../src/platform/order.ts'
import { baseText, goodsData } from '../cart/basket.ts'
import { addressData, type Address } from '../customers/address.ts'
import { customerOf } from '../customers/customer.ts'
import { attachmentsOf } from '../files/attachments.ts'
import { findProduct } from '../goods/catalogue.ts'
import { findShop } from '../goods/samples/shops.ts'
import { isWholeHouse } from '../packages/sampleHouses.ts'
import { isLinked } from '../packages/samplePackages.ts'
import { depositNameOf } from '../pay/deposits.ts'
import { moment } from '../reading.ts'
import type { State } from '../state.ts'
import { dueOf, paidOf, totalOf } from './books.ts'
import { deliveryMethods } from './delivery.ts'

export interface Order {
  id: string
  no: string
  customer: string
  manufacturer: string
  /**
   * Later stages have higher numbers, and the code compares them with "<=" and ">="; 7, void, is
   * the highest, so such comparisons include it too.
   */
  state: OrderStateCode
  createdAt: number
  /** Until when it is to be paid; 0 without a deadline. */
  payBy: number
  lines: OrderedLine[]
  /**
   * As worked out for the order; specialPrice, where set, takes the place of their total.
   */
  sums: OrderSums
  /** Approved by the seller, in place of the usual sum. */
  specialPrice?: number
  specialCause?: string
  /**
   * Together with state.isVarlen it decides whether the page shows the store and the customer
   * behind the order.
   */
  isChanged: boolean
  /** What the seller's own people have settled about it. */
  desk?: OrderDesk
  /** The coupon that the customer held, or "". */
  coupon: string
  /**
   * Given back when the order is voided.
   */
  pointsSpent: number
  address: Address
  remark: string
  /** "2026-01-31", or "". */
  receiveOn: string
  project: string
  /**
   * The id of one of the customer's invoice titles; when it isn't found, the page gets no invoice.
   */
  invoice: string
  deliveryMethod: string
  /**
   * 10 is shown as 手机网页, 3 as APP.
   */
  source: 3 | 10
  /** Where a transferred order goes. */
  store?: OrderDetail['VarlenShopAddressInfo']
  /**
   * Add new entries at the end, as message ids count on their places. The name in who decides
   * which side is told of an entry, so it has to be the customer's exact name, 系统, or somebody
   * else on the seller's side.
   */
  log: { at: number; title: string; text: string; who: string }[]
}

/**
 * Kept apart from the order's own fields and absent as a whole until there is something to note,
 * so readers have to allow for undefined.
 */
export interface OrderDesk {
  payMethod?: string
  /** The account that delivers it. */
  deliverer?: string
  customize?: 0 | 1 | 2
  communication?: string
  /** The order by which its seller has bought the goods from the own supplier. */
  passedOnAs?: string
}

/**
 * Sums of money. The discount is taken off before the page gets its sum, while coupon and points
 * are sent beside it for the page to take off.
 */
export interface OrderSums {
  oldSum: number
  discount: number
  coupon: number
  distribution: number
  points: number
  loadingFee: number
  total: number
  isZero: boolean
}

export interface OrderedLine {
  id: string
  /**
   * The id of the product; unit below is the id of one of the units of its family.
   */
  product: string
  unit: string
  /** In `unit`, and in base units. */
  count: number
  /**
   * What stock and reservations are counted in, so it has to change along with count.
   */
  baseCount: number
  /** Per `unit`. */
  price: number
  oldPrice: number
  isGift: boolean
  ruleName: string
  /**
   * Anything but "" marks goods made to measure, which are not taken from stock.
   */
  customSpecs: string
  remark: string
  inlocation: string
  /**
   * The id of the package the line belongs to, or "".
   */
  package: string
  /**
   * Such a line is booked as a reservation of its product family and leaves the stock alone.
   */
  isPresell: boolean
  /** What the line costs after its part of what came off the order. */
  amount: number
}

export const orderStates: Record<OrderStateCode, string> = {
  1: '待订单审核',
  2: '待财务审核',
  3: '待出库',
  4: '待发货',
  5: '待收货',
  6: '已完成',
  7: '已作废',
}

/** Seconds left to pay; 0 without a deadline. */
const secondsLeft = ({ payBy }: Order): number =>
  payBy ? Math.max(1, Math.ceil((payBy - Date.now()) / 1000)) : 0

/**
 * The first test settles the case that no money has been received. With a total of 100, 40
 * received leaves 60 due and gives code 2; the full 100 leaves nothing and gives code 3.
 */
export function paymentState(state: State, order: Order): [code: 1 | 2 | 3, text: string] {
  if (!paidOf(state, order)) return [1, '待付款']
  return dueOf(state, order) > 0 ? [2, '部分付款'] : [3, '已付款']
}

/**
 * Each shop appears once. Goods without a known shop add one undefined entry, which shopNames()
 * drops but which still counts in the length.
 */
const shopsOf = ({ lines }: Order) => [
  ...new Set(lines.map(({ product }) => findShop(findProduct(product)?.family.shop ?? ''))),
]
export const shopNames = (order: Order): string =>
  shopsOf(order)
    .flatMap((shop) => shop?.name ?? [])
    .join('、')

/** What every side is told of an order, in lists and on its page. */
function orderBasics(state: State, order: Order) {
  // A shop id is sent just when all lines come from that one shop; an order that mixes its goods
  // with others has two entries here and gets "".
  const shops = shopsOf(order)
  // OrderPayEndTime is at least 1 while there is a deadline, even one that has passed, because 0
  // would read as no deadline. Parts of a second round up: 7.2 seconds left are sent as 8.
  return {
    OrderNo: order.no,
    OrderState: order.state,
    OrderStateStr: orderStates[order.state],
    PaymentStateStr: paymentState(state, order)[1],
    CreateTime: moment(order.createdAt),
    OrderPayEndTime: secondsLeft(order),
    IsSpecial: order.specialPrice !== undefined,
    IsChangeOrder: order.isChanged,
    WType: order.lines.some((line) => isLinked(line.package)) ? 3 : 0,
    ShopAffidataId: (shops.length === 1 && shops[0]?.id) || '',
    ShopName: shopNames(order),
  }
}

/** An order in a list. */
export const orderSummary = (state: State, order: Order): Omit<OrderSummary, 'ReCount'> => ({
  ...orderBasics(state, order),
  OrderId: order.id,
  TotalPieces: order.lines.reduce((sum, { count }) => sum.plus(count), Big(0)).toNumber(),
  NewSumPrice: totalOf(order),
  PaidMoney: dueOf(state, order),
  DistributionCommissionGrantId: 0,
  IsWholeHouseOrder: order.lines.some((line) => isWholeHouse(line.package)),
  IsMultiActivity: false,
  ProductDetailList: order.lines.map(({ product }) => ({
    ImgWebUrl: findProduct(product)?.pictures[0] ?? '',
    PName: findProduct(product)?.family.name ?? '',
  })),
})

function logisticsText({ deliveries }: State, order: Order): string {
  // Completed and void orders show the name of their state, so this has to come before the look at
  // deliveries.
  if (order.state >= OrderStage.completed) return orderStates[order.state]
  if (order.state === OrderStage.receipt) return '已发货'
  // Before the receipt stage a single delivery that has been sent is enough for 部分发货.
  return deliveries.some((one) => one.order === order.id && one.sentAt) ? '部分发货' : '未发货'
}

/** An order with all that its page shows. */
export function orderDetail(state: State, order: Order): OrderDetail {
  const { sums } = order
  const customer = customerOf(state, order.customer)
  // Searched in the customer's present list, so the page shows the details that the title has now.
  const invoice = customer.invoices.find(({ id }) => id === order.invoice)
  const method = deliveryMethods.find(({ id }) => id === order.deliveryMethod)
  // An old sum of 100 with a discount of 10 and a loading fee of 5 gives a NewSumPrice of 95, and
  // a coupon of 8 doesn't change that. A special price replaces the whole calculation, fee
  // included. The delivery method can be changed up to the outbound stage.
  return {
    ...orderBasics(state, order),
    PaymentState: paymentState(state, order)[0],
    LogisticsState: logisticsText(state, order),
    OrderSourceName: order.source === 10 ? '手机网页' : 'APP',
    IsAllowReceiveTime: order.lines.some(
      ({ product, isGift }) => !isGift && findProduct(product)?.family.cargoPeriod,
    ),
    ReceiveTime: order.receiveOn ? `${order.receiveOn} 00:00:00` : '0001-01-01 00:00:00',
    Remark: order.remark,
    OrderProjectName: order.project,
    // Written down with the order: not letter for letter what the customer's list of titles says.
    CustomerInvoice: invoice
      ? {
          InvoiceIdStr: invoice.id,
          InvoiceName: '',
          CompanyName: invoice.company,
          TaxpayerCode: invoice.taxCode,
          BankName: invoice.bank,
          BankAccount: invoice.account,
          IsDefault: false,
          IsExistsOrder: true,
        }
      : undefined,
    DeliveryMethodId: Number(order.deliveryMethod) || 0,
    DeliveryMethodIdStr: order.deliveryMethod,
    DeliveryMethodName: method?.name ?? '',
    IsCanUpdateDeliveryMethod: order.state <= OrderStage.outbound,
    ReceiveAddressDataList: [addressData(order.address)],
    FileCount: attachmentsOf(state, '5', order.id).length,
    OldSumPrice: sums.oldSum,
    // Pages take coupon, relief and points off this sum, but add no loading fee.
    NewSumPrice: order.specialPrice ?? Big(sums.oldSum).minus(sums.discount).plus(sums.loadingFee).toNumber(),
    PrivilegePrice: sums.discount,
    CouponPrice: sums.coupon,
    DistributionPrice: sums.distribution,
    PointDeductionPrice: sums.points,
    IsShowPointDeduction: sums.points > 0,
    LoadingFeePrice: sums.loadingFee,
    IsZeroOrder: sums.isZero,
    CreateParentOrderPowerVarlen: state.isVarlen,
    VarlenShopAddressInfo: state.isVarlen && order.isChanged ? order.store : undefined,
    VarlenCustomerInfo:
      state.isVarlen && order.isChanged
        ? {
            CustomerName: order.address.name,
            LinkmanPhone: order.address.phone,
            PacAddress: `${addressData(order.address).Pca}${order.address.street}`,
          }
        : undefined,
    OrderReceiveAddressIdStr: order.address.id,
    OrderCustomerId: order.customer,
    ProductDetailList: order.lines.map((line) => orderLine(state, order, line)),
  }
}

function orderLine(state: State, { customer, id }: Order, line: OrderedLine): OrderLine {
  const product = findProduct(line.product)
  const unit = product?.family.units.find((one) => one.id === line.unit)
  // Lists get by with an empty name and picture for goods the catalogue lacks, but a page can't be
  // built without product and unit. Taking goods out of the catalogue therefore breaks the pages
  // of orders that hold them.
  if (!product || !unit) throw new Error(`Order ${id} has goods that don't exist`)
  // Product and unit come after the spread so that the found objects replace the ids of the line,
  // which goodsData() and baseText() are then given.
  const goods = { ...line, product, unit }
  // OldPrice is divided down to one base unit, while Price stays per ordered unit: an old price of
  // 120 for a unit of 12 pieces goes out as 10. A line outside any package has the WIdStr '0', and
  // gifts name no deposit category.
  return {
    ...goodsData(goods),
    IdStr: line.id,
    WIdStr: line.package || '0',
    ModelNum: product.model,
    MinUnitConversionText: baseText(goods),
    OrderCount: line.count,
    Price: line.price,
    OldPrice: Big(line.oldPrice).div(unit.conversion).toNumber(),
    Conversion: unit.conversion,
    PoromtionRuleName: line.ruleName,
    ActivityTpye: 0,
    DepositCategoryName: line.isGift ? '' : depositNameOf(state, customer, product),
    ArrivalTime: product.family.cargoPeriod,
  }
}
