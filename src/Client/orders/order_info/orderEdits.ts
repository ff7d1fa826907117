import type { Side } from '@/phone/address.ts'
import type { ViewEvents } from '@/phone/events.ts'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import type { OrderDetail, OrderLine, OrderUpdateRequest } from '@/platform/order.ts'
import { hasOrderExtras } from '@/shared/orders/orderExtras.ts'
import { dayOf } from '@/shared/format/date.ts'
import type { Session } from '@/shared/session/session.ts'

/** The store that receives an order, and the salesman who looks after it. */
export type OrderStore = ViewEvents['functionVarlenAddress']

/** What the customer may say about a placed order, as it stands on the page. */
export interface OrderEdits {
  remark: string
  /** "2026-03-09" or "". */
  ReceiveTime: string
  OrderProjectName: string
  deliveryMethodId: string
  invoice: CustomerInvoice | null
  /** With their remarks and lamp positions. */
  lines: OrderLine[]
  /** Only one that was chosen anew. */
  store?: OrderStore
}

export function editsOf(order: OrderDetail): OrderEdits {
  return {
    remark: order.Remark ?? '',
    ReceiveTime: dayOf(order.ReceiveTime),
    OrderProjectName: order.OrderProjectName ?? '',
    deliveryMethodId: order.DeliveryMethodId > 0 ? order.DeliveryMethodIdStr : '',
    invoice: order.CustomerInvoice?.InvoiceIdStr ? order.CustomerInvoice : null,
    lines: order.ProductDetailList.map((line) => ({ ...line })),
  }
}

/** What the customer has changed, on an order that may have moved on meanwhile: all the rest is as it is now. */
export function carryOver(edits: OrderEdits, before: OrderEdits, now: OrderEdits): OrderEdits {
  const pick = <Value>(typed: Value, former: Value, current: Value): Value =>
    JSON.stringify(typed) === JSON.stringify(former) ? current : typed
  const all = <Field extends keyof OrderEdits>(field: Field) => pick(edits[field], before[field], now[field])
  return {
    remark: all('remark'),
    ReceiveTime: all('ReceiveTime'),
    OrderProjectName: all('OrderProjectName'),
    deliveryMethodId: all('deliveryMethodId'),
    // Only another title is a change: the order's record of it needn't be word for word that of the customer's list.
    invoice: edits.invoice?.InvoiceIdStr === before.invoice?.InvoiceIdStr ? now.invoice : edits.invoice,
    store: all('store'),
    lines: now.lines.map((line) => {
      const typed = sameLine(edits.lines, line)
      const former = sameLine(before.lines, line)
      if (!typed || !former) return line
      return {
        ...line,
        Remark: pick(typed.Remark, former.Remark, line.Remark),
        InlocationValue: pick(typed.InlocationValue, former.InlocationValue, line.InlocationValue),
      }
    }),
  }
}

/** What the customer and the seller have both said anew, each something else. */
export function bothChanged(edits: OrderEdits, before: OrderEdits, now: OrderEdits): string[] {
  const [typed, former, current] = [saidIn(edits), saidIn(before), saidIn(now)]
  const names = [...current.keys()].filter((name) => {
    const [mine, old, theirs] = [typed, former, current].map((said) => said.get(name) ?? '')
    return mine !== old && theirs !== old && mine !== theirs
  })
  return [...new Set(names.map((name) => name.split(' ')[0]!))]
}

/** By its name, and for goods by their line. */
const saidIn = ({ invoice, lines, ...order }: OrderEdits): Map<string, string> =>
  new Map([
    ['订单备注', order.remark],
    ['交货日期', order.ReceiveTime],
    ['项目名称', order.OrderProjectName],
    ['配送方式', order.deliveryMethodId],
    ['发票', invoice?.InvoiceIdStr ?? ''],
    ...lines.flatMap(({ IdStr, Remark, InlocationValue }): [string, string][] => [
      [`商品备注 ${IdStr}`, Remark],
      [`灯位编号 ${IdStr}`, InlocationValue],
    ]),
  ])

export const sameLine = (lines: readonly OrderLine[], { IdStr }: OrderLine): OrderLine | undefined =>
  lines.find((line) => line.IdStr === IdStr)

const listText = (list: object[]): string => (list.length ? JSON.stringify(list) : '')

/** The whole form is sent each time: what wasn't changed goes as it came. */
export function updateRequest(
  orderId: string,
  addressId: string,
  edits: OrderEdits,
  { dbkey, IsKovo }: Pick<Session, 'dbkey' | 'IsKovo'>,
): OrderUpdateRequest {
  const goods = edits.lines.filter(({ IsGift }) => !IsGift)
  const lamps = IsKovo ? goods : []
  return {
    orderId,
    addressId,
    remark: edits.remark,
    ReceiveTime: edits.ReceiveTime,
    dbkey,
    remarkList: listText(
      goods.map(({ ProductIdStr, Remark }) => ({ productId: ProductIdStr, remark: Remark ?? '' })),
    ),
    OrderProjectName: edits.OrderProjectName,
    InlocationValueList: listText(
      lamps.map(({ ProductIdStr, InlocationValue }) => ({
        productId: ProductIdStr,
        value: InlocationValue ?? '',
      })),
    ),
    deliveryMethodId: edits.deliveryMethodId,
    InvoiceId: edits.invoice?.InvoiceIdStr || 0,
  }
}

/** Whether the order is as a request wanted it. One without an address left that alone. */
export function isSaved(
  request: OrderUpdateRequest,
  order: OrderDetail,
  session: Pick<Session, 'dbkey' | 'IsKovo'>,
): boolean {
  const addressId = request.addressId && order.ReceiveAddressDataList?.[0]?.IdStr
  const now = updateRequest(request.orderId, addressId ?? '', editsOf(order), session)
  return JSON.stringify(now) === JSON.stringify(request)
}

/** What the seller's progress still lets the customer change. */
export function changeable({ OrderState, PaymentState, IsCanUpdateDeliveryMethod }: OrderDetail) {
  return {
    remarks: OrderState === 1,
    project: OrderState < 3,
    invoice: OrderState < 3,
    date: OrderState < 6,
    address: OrderState < 6,
    delivery: IsCanUpdateDeliveryMethod,
    cancel: OrderState === 1 && PaymentState === 1,
  }
}

/** One firm records a store and a salesman with orders that were passed on to it, in place of an address. */
export function isVarlen(
  order: Pick<OrderDetail, 'CreateParentOrderPowerVarlen' | 'IsChangeOrder'>,
  { manufacturersId, ParentmanufacturersId }: Pick<Session, 'manufacturersId' | 'ParentmanufacturersId'>,
  side: Side | '',
): boolean {
  return (
    hasOrderExtras(side) &&
    order.CreateParentOrderPowerVarlen &&
    order.IsChangeOrder &&
    manufacturersId === ParentmanufacturersId
  )
}
