/*
 * Turns a confirmed order into the flat request the platform takes, and its text answer back into
 * a placed order. The functions hold no state and ask for nothing themselves. Before sending, the
 * gift check names what still has to be chosen; the request is then built from the order, the
 * session and the app's details.
 */
import type { GiftCheck, GiftEntry } from '@/platform/cart.ts'
import type { OrderSubmission, PointDeduction, StaffTerms } from '@/platform/confirmation.ts'
import type { BuyCartEntry } from '@/shared/confirm/buyCart.ts'
import type { PlacedOrder } from '@/shared/confirm/sentOrders.ts'
import type { Session } from '@/kit/session/session.ts'
import type { OrderChoices } from './useOrderChoices.ts'

export interface OrderToSend extends OrderChoices {
  orderId: string
  addressId: string
  buyCart: readonly BuyCartEntry[]
  gifts: readonly GiftEntry[]
  pointDeduction: PointDeduction | null
  deliveryId: string
  /** Only in orders that staff place. */
  staffTerms?: StaffTerms
}

type Sender = Pick<
  Session,
  'customerId' | 'manufacturersId' | 'dbkey' | 'SystemUserId' | 'LogingType' | 'IsOrderCertification'
>

export function orderRequest(
  order: OrderToSend,
  sender: Sender,
  source: { inApp: boolean; version: string },
): OrderSubmission {
  // Both lists travel as JSON text, but no gifts become "" while an empty cart would become "[]";
  // the caller refuses an empty cart beforehand. Staff terms are spread last, so they would win
  // over a field of the same name, and undefined terms add nothing.
  return {
    cid: sender.customerId,
    remark: order.remark,
    recedate: order.date,
    ManufacturersId: sender.manufacturersId ?? '',
    addressid: order.addressId,
    dbkey: sender.dbkey,
    orderId: order.orderId,
    buypid: JSON.stringify(order.buyCart),
    OrderProjectName: sender.IsOrderCertification ? order.projectName : '',
    orderSource: source.inApp ? 3 : 10,
    sysUserId: sender.SystemUserId ?? '',
    userType: sender.LogingType ?? 0,
    giftData: order.gifts.length ? JSON.stringify(order.gifts) : '',
    couPonid: order.couponId,
    version: source.inApp ? source.version : '',
    IsSeachNoStartSalesPresell: true,
    deliveryMethodId: order.deliveryId,
    deductionValue: order.pointDeduction?.DeductionValue ?? 0,
    InvoiceId: order.invoice?.InvoiceIdStr || 0,
    ...order.staffTerms,
  }
}

/** The first promotion whose gifts aren't chosen yet. */
export function missingGift(checks: readonly GiftCheck[]): string | undefined {
  const missing = checks.find(({ isSelect }) => !isSelect)
  // Undefined when each check is selected or there are none, so callers can test the result
  // directly.
  return missing && `请选择  ${missing.PName} 赠品`
}

/** Reads "number,id,money,flag", the answer for an order that was taken. */
export function readPlaced({
  Result,
  Message,
}: {
  Result: boolean
  Message: string
}): PlacedOrder | undefined {
  // "A12,77,350.00,1" gives orderNo "A12", orderId "77" and money "350.00"; the flag is dropped.
  const [orderNo = '', orderId, money = ''] = Message.split(',')
  // Text without a comma has no id, so it doesn't count as placed even when Result is true.
  return Result && orderId !== undefined ? { orderNo, orderId, money } : undefined
}

/** The customer's distributor, or the account with it, is no longer valid. */
export const isDistributionClosed = (state: unknown): boolean =>
  ['10000', '10001', '10002', '10003'].includes(String(state))
