import type { Side } from '@/phone/address.ts'
import type { ViewEvents } from '@/phone/events.ts'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import {
  type OrderDetail,
  type OrderLine,
  OrderStage,
  type OrderUpdateRequest,
  unpaid,
} from '@/platform/order.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import { changedNames, type Shape } from '@/kit/form/merge.ts'
import { hasOrderExtras } from '@/shared/orders/orderExtras.ts'
import { dayOf } from '@/kit/format/date.ts'
import type { Session } from '@/kit/session/session.ts'

/** The store that receives an order, and the salesman who looks after it. */
export type OrderStore = ViewEvents['functionVarlenAddress']

/** What the customer may say about a placed order, as it stands on the page. */
export interface OrderEdits {
  address: OrderAddress | undefined
  remark: string
  /** "2026-03-09" or "". */
  ReceiveTime: string
  OrderProjectName: string
  delivery: { IdStr: string; Name: string } | undefined
  invoice: CustomerInvoice | null
  /** With their remarks and lamp positions. */
  lines: OrderLine[]
  /** Only set when another store was chosen. */
  store: OrderStore | undefined
}

export function editsOf(order?: OrderDetail): OrderEdits {
  const [address] = order?.ReceiveAddressDataList ?? []
  return {
    address: address && orderAddressOf(address),
    remark: order?.Remark ?? '',
    ReceiveTime: dayOf(order?.ReceiveTime),
    OrderProjectName: order?.OrderProjectName ?? '',
    delivery:
      order && order.DeliveryMethodId > 0
        ? { IdStr: order.DeliveryMethodIdStr, Name: order.DeliveryMethodName }
        : undefined,
    invoice: order?.CustomerInvoice?.InvoiceIdStr ? order.CustomerInvoice : null,
    lines: (order?.ProductDetailList ?? []).map((line) => ({ ...line })),
    store: undefined,
  }
}

/** Labels of the fields that can be changed, and how two values of one are compared. */
export const orderShape: Shape<OrderEdits> = {
  rows: {
    address: '收货地址',
    remark: '订单备注',
    ReceiveTime: '交货日期',
    OrderProjectName: '项目名称',
    delivery: '配送方式',
    invoice: '开具发票',
    lines: '商品',
    store: '门店',
  },
  tells: {
    delivery: (method) => method?.IdStr,
    // Invoice titles are compared by id: the order's copy needn't be word for word that of the customer's list.
    invoice: (title) => title?.InvoiceIdStr,
  },
  lists: {
    lines: {
      key: ({ IdStr }) => IdStr,
      name: ({ PName }) => PName,
      rows: { Remark: '商品备注', InlocationValue: '灯位编号' },
    },
  },
}

type LineText = 'Remark' | 'InlocationValue'

const sameLine = (lines: readonly OrderLine[], { IdStr }: OrderLine): OrderLine | undefined =>
  lines.find((line) => line.IdStr === IdStr)

const listText = (list: object[]): string => (list.length ? JSON.stringify(list) : '')

/** The request travels in an address, and servers refuse those of more than some 8 kB. */
const longest = 7500

/**
 * Makes the request that saves an order's changes: the whole form, with the texts of every line. Where that would be
 * too long, only the lines with changed texts go.
 */
export function updateRequest(
  orderId: string,
  edits: OrderEdits,
  order: OrderDetail,
  { dbkey, IsKovo }: Pick<Session, 'dbkey' | 'IsKovo'>,
): OrderUpdateRequest {
  const saved = editsOf(order)
  const isMoved = changedNames(orderShape, saved, edits).includes('address')
  const ordered = edits.lines.filter(({ IsGift }) => !IsGift)
  /** Lines with changed texts, and all others of their products: the platform knows lines by product. */
  function changed(field: LineText): OrderLine[] {
    const isChanged = (line: OrderLine) =>
      (line[field] ?? '') !== (sameLine(saved.lines, line)?.[field] ?? '')
    const products = new Set(ordered.filter(isChanged).map(({ ProductIdStr }) => ProductIdStr))
    return ordered.filter(({ ProductIdStr }) => products.has(ProductIdStr))
  }
  const requestWith = (linesOf: (field: LineText) => OrderLine[]): OrderUpdateRequest => ({
    orderId,
    addressId: (isMoved && edits.address?.addssId) || '',
    remark: edits.remark,
    ReceiveTime: edits.ReceiveTime,
    dbkey,
    remarkList: listText(
      linesOf('Remark').map(({ ProductIdStr, Remark }) => ({
        productId: ProductIdStr,
        remark: Remark ?? '',
      })),
    ),
    OrderProjectName: edits.OrderProjectName,
    InlocationValueList: listText(
      (IsKovo ? linesOf('InlocationValue') : []).map(({ ProductIdStr, InlocationValue }) => ({
        productId: ProductIdStr,
        value: InlocationValue ?? '',
      })),
    ),
    deliveryMethodId: edits.delivery?.IdStr ?? '',
    InvoiceId: edits.invoice?.InvoiceIdStr || 0,
  })
  const whole = requestWith(() => ordered)
  const isShort = encodeURIComponent(JSON.stringify(whole)).length <= longest
  return isShort ? whole : requestWith(changed)
}

/** What the seller's progress still lets the customer change. */
export function changeable({ OrderState, PaymentState, IsCanUpdateDeliveryMethod }: OrderDetail) {
  return {
    remarks: OrderState === OrderStage.orderReview,
    project: OrderState < OrderStage.outbound,
    invoice: OrderState < OrderStage.outbound,
    date: OrderState < OrderStage.completed,
    // Goods that are on their way can't be sent elsewhere.
    address: OrderState < OrderStage.receipt,
    delivery: IsCanUpdateDeliveryMethod,
    cancel: OrderState === OrderStage.orderReview && PaymentState === unpaid,
  }
}

/** What `changeable` has to allow for each field. The store can be changed at any time. */
const needs: Record<Exclude<keyof OrderEdits, 'store'>, keyof ReturnType<typeof changeable>> = {
  address: 'address',
  remark: 'remarks',
  ReceiveTime: 'date',
  OrderProjectName: 'project',
  delivery: 'delivery',
  invoice: 'invoice',
  lines: 'remarks',
}

/** Changed fields that can't be saved any more, since the seller has moved the order on. */
export function closedFields(order: OrderDetail, changes: Partial<OrderEdits>): (keyof OrderEdits)[] {
  const can = changeable(order)
  return (Object.keys(changes) as (keyof OrderEdits)[]).filter(
    (name) => name !== 'store' && !can[needs[name]],
  )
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
