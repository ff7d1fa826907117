import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import { OrderStage, type OrderStateCode } from '@/platform/order.ts'
import type { StaffOrderDetail, StaffOrderLine, StaffOrderUpdate, UnitChoice } from '@/platform/staffOrder.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import type { Shape } from '@/kit/form/merge.ts'
import { dayOf } from '@/kit/format/date.ts'
import { numAdd, numDiv, numFixed, numMulti, numRound, numSub, numSum } from '@/kit/format/decimal.ts'
import { atLeastACent, netGoods, orderTotal } from '@/shared/orders/orderTotal.ts'
import { discountBy, pricesFor, specialPrice, type GrantedPrices } from '@/shared/orders/specialPrice.ts'
import type { Session } from '@/kit/session/session.ts'

/** What staff may change about an order, as it stands on the page. */
export interface StaffEdits extends GrantedPrices {
  remark: string
  communication: string
  /** "2026-03-09" or "". */
  ReceiveTime: string
  OrderProjectName: string
  deliveryMethodId: string
  payMethodId: string
  deliveryPersonId: string
  CustomizeMethodId: 0 | 1 | 2
  invoice: CustomerInvoice | null
  address: OrderAddress | null
  lines: StaffOrderLine[]
}

/** The rows of the page, by which two people's changes of one order are told apart. */
export const staffRows: Shape<StaffEdits> = {
  rows: {
    priceWhenGranted: '特批价',
    specialCauseStr: '特批价',
    specialDiscount: '特批价',
    loadingFee: '装车费',
    remark: '订单备注',
    communication: '内部沟通',
    ReceiveTime: '交货日期',
    OrderProjectName: '项目名称',
    deliveryMethodId: '配送方式',
    payMethodId: '结算方式',
    deliveryPersonId: '配送员',
    CustomizeMethodId: '是否特定',
    invoice: '发票',
    address: '收货地址',
    lines: '商品',
  },
  tells: {
    // Not compared: this price also changes with the goods, without anybody granting one.
    priceWhenGranted: () => '',
    // Compared by id: the platform may write the same invoice in another way.
    invoice: (invoice) => invoice?.InvoiceIdStr,
  },
  hidden: { specialDiscount: true },
  lists: {
    lines: {
      key: ({ IdStr }) => IdStr,
      name: ({ PName }) => PName,
      rows: {
        OrderCount: '数量',
        UnitId: '数量',
        UnitName: '数量',
        Conversion: '数量',
        Price: '数量',
        MinUnitConversionText: '数量',
        Remark: '备注',
      },
      // Not compared: only number and unit tell whether somebody has changed the quantity.
      tells: { UnitName: () => '', Conversion: () => '', Price: () => '', MinUnitConversionText: () => '' },
    },
  },
}

/** The order that was asked for. The platform leaves out lists that have nothing in them. */
export function orderIn(data?: readonly StaffOrderDetail[]): StaffOrderDetail | undefined {
  const found = data?.[0]
  return (
    found && {
      ...found,
      ReceiveAddressDataList: found.ReceiveAddressDataList ?? [],
      ProductDetailList: (found.ProductDetailList ?? []).map((line) => ({
        ...line,
        UnitList: line.UnitList ?? [],
      })),
    }
  )
}

/** What staff can change about an order, as it is stored. `deliverer` is taken if the order has none. */
export function editsOf(order: Partial<StaffOrderDetail> = {}, deliverer = ''): StaffEdits {
  const [address] = order.ReceiveAddressDataList ?? []
  return {
    priceWhenGranted: order.IsSpecial ? numFixed(order.NewSumPrice ?? 0) : '',
    specialCauseStr: order.SpecialCause ?? '',
    specialDiscount: order.IsSpecial ? discountBy(order.NewSumPrice, netGoods(order)) : '',
    loadingFee: numFixed(order.LoadingFeePrice ?? 0),
    remark: order.Remark ?? '',
    communication: order.Communication ?? '',
    ReceiveTime: dayOf(order.ReceiveTime),
    OrderProjectName: order.OrderProjectName ?? '',
    deliveryMethodId: Number(order.DeliveryMethodId) > 0 ? (order.DeliveryMethodIdStr ?? '') : '',
    payMethodId: order.PayMethodId ?? '',
    deliveryPersonId: order.StaffDeliveryId || deliverer,
    CustomizeMethodId: order.CustomizeMethodId ?? 0,
    invoice: order.CustomerInvoice?.InvoiceIdStr ? order.CustomerInvoice : null,
    address: address ? orderAddressOf(address) : null,
    lines: order.ProductDetailList ?? [],
  }
}

type Asker = Pick<Session, 'dbkey' | 'manufacturersId' | 'SystemUserId' | 'LogingType'>

/**
 * The request that saves an order: the whole form, unchanged fields too. Only the address is left out unless it was
 * changed (`isMoved`). `netGoods` is the net price of the goods in the form.
 */
export function updateRequest(
  session: Asker,
  orderId: string,
  edits: StaffEdits,
  { isAppover, isMoved, netGoods }: { isAppover: boolean; isMoved: boolean; netGoods: number },
): StaffOrderUpdate {
  const { invoice, address, lines, ...rest } = pricesFor(edits, netGoods)
  return {
    dbkey: session.dbkey,
    ManufacturersId: session.manufacturersId,
    sysUserId: session.SystemUserId,
    userType: session.LogingType,
    orderId,
    isAppover,
    ...rest,
    addressId: (isMoved && address?.addssId) || '',
    InvoiceId: invoice?.InvoiceIdStr || 0,
    productList: lines
      .filter(({ IsGift }) => !IsGift)
      .map(({ IdStr, ProductIdStr: ProductId, UnitId, OrderCount, Remark = '', CustomSpecs = '' }) => ({
        IdStr,
        ProductId,
        UnitId,
        OrderCount,
        Remark,
        CustomSpecs,
      })),
  }
}

/** Products, units and quantities as one text, to see whether any has changed. */
export const goodsOf = (lines: readonly StaffOrderLine[]) =>
  JSON.stringify(lines.map(({ ProductIdStr, UnitId, OrderCount }) => [ProductIdStr, UnitId, OrderCount]))

/** Whether the goods of an order with promotions have changed, which may change the promotions. */
export const changesPromotions = (
  { ProductDetailList }: StaffOrderDetail,
  lines: readonly StaffOrderLine[],
): boolean =>
  ProductDetailList.some(({ PoromtionRuleName }) => PoromtionRuleName) &&
  goodsOf(ProductDetailList) !== goodsOf(lines)

/** What the order's progress still lets staff change. */
export function changeable(state: OrderStateCode, isApproving: boolean) {
  return {
    prices: state === OrderStage.orderReview,
    invoice: state === OrderStage.orderReview,
    project: state < OrderStage.outbound,
    goods: state === OrderStage.orderReview || (isApproving && state < OrderStage.shipment),
    delivery: state < OrderStage.shipment,
    address: state < OrderStage.receipt,
    texts: state < OrderStage.completed,
  }
}

export type Changeable = ReturnType<typeof changeable>

const needs: Partial<Record<keyof StaffEdits, keyof Changeable>> = {
  priceWhenGranted: 'prices',
  specialCauseStr: 'prices',
  specialDiscount: 'prices',
  loadingFee: 'prices',
  invoice: 'invoice',
  OrderProjectName: 'project',
  deliveryMethodId: 'delivery',
  address: 'address',
  lines: 'goods',
}

/** What was changed here, but can't be any more: the order has come further meanwhile. */
export function closedFields(
  order: StaffOrderDetail,
  changes: Partial<StaffEdits>,
  isApproving: boolean,
): (keyof StaffEdits)[] {
  const can = changeable(order.OrderState, isApproving)
  const saysOnly = changes.lines && goodsOf(changes.lines) === goodsOf(order.ProductDetailList)
  return (Object.keys(changes) as (keyof StaffEdits)[]).filter(
    (name) => !can[(name === 'lines' && saysOnly ? undefined : needs[name]) ?? 'texts'],
  )
}

/** The last one, when several have the id. */
const unitWithId = (unitList: readonly UnitChoice[], unitId: string): UnitChoice | undefined =>
  unitList.findLast(({ IdStr }) => IdStr === unitId)

/** The same goods in another unit, at the same price for each piece. */
export function inUnit(line: StaffOrderLine, UnitId: string): StaffOrderLine {
  const [from, to] = [line.UnitId, UnitId].map((id) => unitWithId(line.UnitList, id))
  if (!from || !to) return line
  const Price = numRound(numMulti(numDiv(line.Price, from.Conversion), to.Conversion))
  const { Name: UnitName, Conversion } = to
  return { ...line, UnitId, UnitName, Conversion, Price, MinUnitConversionText: '' }
}

const sumOf = (lines: readonly StaffOrderLine[]) =>
  numRound(numSum(lines.map(({ Price, OrderCount }) => numMulti(Price, OrderCount))))

/** What an order costs: the price that was approved for it, or what its goods come to. */
export const agreedTotal = (order: StaffOrderDetail): string =>
  order.IsSpecial ? numFixed(order.NewSumPrice) : orderTotal(order)

/** What a decision about an order is based on. If any of it changes meanwhile, staff have to check the order again. */
export function termsOf(order: StaffOrderDetail) {
  const { invoice, lines, ...edits } = editsOf(order)
  return {
    ...edits,
    invoice: invoice?.InvoiceIdStr,
    lines: lines.map(({ IdStr, ProductIdStr, UnitId, OrderCount, Price, Remark }) => [
      IdStr,
      ProductIdStr,
      UnitId,
      OrderCount,
      Price,
      Remark,
    ]),
    total: agreedTotal(order),
    progress: [order.OrderState, order.PaymentState, order.WaitPaymentAmount],
  }
}

/** How much more the goods in the form cost than the stored ones. */
const moreGoods = ({ ProductDetailList }: StaffOrderDetail, { lines }: Pick<StaffEdits, 'lines'>): number =>
  numSub(sumOf(lines), sumOf(ProductDetailList))

/** What the goods in the form come to after all discounts, without the loading fee. */
export const netGoodsIn = (order: StaffOrderDetail, edits: Pick<StaffEdits, 'lines'>): number =>
  numRound(numAdd(netGoods(order), moreGoods(order, edits)))

/** What the order will come to. The platform has the last word. */
export function expectedTotal(order: StaffOrderDetail, edits: StaffEdits): string {
  const moreFee = numSub(edits.loadingFee || 0, order.LoadingFeePrice)
  const usual = numSum([orderTotal(order), moreGoods(order, edits), moreFee])
  return specialPrice(edits, netGoodsIn(order, edits)) || atLeastACent(usual)
}
