import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import type { OrderStateCode } from '@/platform/order.ts'
import type {
  StaffOrderDetail,
  StaffOrderLine,
  StaffOrderUpdate,
  StaffPrices,
  UnitChoice,
} from '@/platform/staffOrder.ts'
import type { OrderAddress } from '@/shared/address/orderAddress.ts'
import { dayOf } from '@/shared/format/date.ts'
import { numAdd, numDiv, numFixed, numMulti, numRound, numSub, numSum } from '@/shared/format/decimal.ts'
import { orderTotal } from '@/shared/orders/orderTotal.ts'
import type { Session } from '@/shared/session/session.ts'

/** What staff may change about an order, as it stands on the page. */
export interface StaffEdits extends StaffPrices {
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
  /** Only one that was chosen anew. */
  address?: OrderAddress
  lines: StaffOrderLine[]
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

/** `deliverer` is who usually delivers to the customer. */
export function editsOf(order: StaffOrderDetail, deliverer = ''): StaffEdits {
  return {
    specicalPrice: order.IsSpecial ? numFixed(order.NewSumPrice) : '',
    specialCauseStr: order.SpecialCause ?? '',
    loadingFee: numFixed(order.LoadingFeePrice),
    remark: order.Remark ?? '',
    communication: order.Communication ?? '',
    ReceiveTime: dayOf(order.ReceiveTime),
    OrderProjectName: order.OrderProjectName ?? '',
    deliveryMethodId: order.DeliveryMethodId > 0 ? order.DeliveryMethodIdStr : '',
    payMethodId: order.PayMethodId ?? '',
    deliveryPersonId: order.StaffDeliveryId || deliverer,
    CustomizeMethodId: order.CustomizeMethodId ?? 0,
    invoice: order.CustomerInvoice?.InvoiceIdStr ? order.CustomerInvoice : null,
    address: undefined,
    lines: order.ProductDetailList,
  }
}

type Asker = Pick<Session, 'dbkey' | 'manufacturersId' | 'SystemUserId' | 'LogingType'>

/** The whole form is sent each time: what wasn't changed goes as it came. */
export function updateRequest(
  session: Asker,
  orderId: string,
  edits: StaffEdits,
  isAppover: boolean,
): StaffOrderUpdate {
  const { invoice, address, lines, ...rest } = edits
  return {
    dbkey: session.dbkey,
    ManufacturersId: session.manufacturersId,
    sysUserId: session.SystemUserId,
    userType: session.LogingType,
    orderId,
    isAppover,
    ...rest,
    addressId: address?.addssId ?? '',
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

/** Whether the order is as a request wanted it. */
export function isSaved(session: Asker, sent: StaffOrderUpdate, order: StaffOrderDetail): boolean {
  const now = updateRequest(session, sent.orderId, editsOf(order), sent.isAppover)
  const addressId = sent.addressId && (order.ReceiveAddressDataList[0]?.IdStr ?? '')
  return JSON.stringify({ ...now, addressId }) === JSON.stringify(sent)
}

/** Whether an order of promotions has other goods now, which those may treat otherwise. */
export function changesPromotions({ ProductDetailList }: StaffOrderDetail, lines: readonly StaffOrderLine[]) {
  const goodsOf = (list: readonly StaffOrderLine[]) =>
    JSON.stringify(list.map(({ ProductIdStr, UnitId, OrderCount }) => [ProductIdStr, UnitId, OrderCount]))
  return (
    ProductDetailList.some(({ PoromtionRuleName }) => PoromtionRuleName) &&
    goodsOf(ProductDetailList) !== goodsOf(lines)
  )
}

/** What the order's progress still lets staff change. */
export function changeable(state: OrderStateCode, isApproving: boolean) {
  return {
    prices: state === 1,
    invoice: state === 1,
    project: state <= 2,
    goods: state === 1 || (isApproving && state <= 3),
    delivery: state <= 3,
    address: state <= 4,
    texts: state < 6,
  }
}

/** The last one, when several have the id. */
export const getUnitItem = (unitList: readonly UnitChoice[], unitId: string): UnitChoice | undefined =>
  unitList.findLast(({ IdStr }) => IdStr === unitId)

/** The same goods in another unit, at the same price for each piece. */
export function inUnit(line: StaffOrderLine, UnitId: string): StaffOrderLine {
  const [from, to] = [line.UnitId, UnitId].map((id) => getUnitItem(line.UnitList, id))
  if (!from || !to) return line
  const Price = numRound(numMulti(numDiv(line.Price, from.Conversion), to.Conversion))
  const { Name: UnitName, Conversion } = to
  return { ...line, UnitId, UnitName, Conversion, Price, MinUnitConversionText: '' }
}

const sumOf = (lines: readonly StaffOrderLine[]) =>
  numSum(lines.map(({ Price, OrderCount }) => numMulti(Price, OrderCount)))

/** What an order costs: the price that was approved for it, or what its goods come to. */
export const agreedTotal = (order: StaffOrderDetail): string =>
  order.IsSpecial ? numFixed(order.NewSumPrice) : orderTotal(order)

/** What staff agree to when they review an order: goods, price, and where they go. */
export const termsOf = (order: StaffOrderDetail): string =>
  JSON.stringify([
    agreedTotal(order),
    order.ReceiveAddressDataList[0]?.IdStr,
    order.Remark,
    order.ProductDetailList.map(({ IdStr, ProductIdStr, UnitId, OrderCount }) => [
      IdStr,
      ProductIdStr,
      UnitId,
      OrderCount,
    ]),
  ])

/** What the order will come to: other quantities at the same prices. The platform has the last word. */
export function expectedTotal(order: StaffOrderDetail, edits: StaffEdits): string {
  if (edits.specicalPrice) return edits.specicalPrice
  const goods = numSub(sumOf(edits.lines), sumOf(order.ProductDetailList))
  const fee = numSub(edits.loadingFee || 0, order.LoadingFeePrice)
  return numFixed(numAdd(orderTotal(order), numAdd(goods, fee)))
}
