import { parseRecord } from '@/phone/parseRecord.ts'
import type { BareReply, Failure } from '@/platform/call.ts'
import type { CombPayRequest, PayListEntry } from '@/platform/payment.ts'
import { readableText } from '@/platform/readable.ts'
import { GetCombPay } from '@/platform/onlinePay.ts'
import type { Session } from '@/kit/session/session.ts'

export type CombPayOutcome =
  | { is: 'paid'; PaymentNo: string; Amount: string }
  | { is: 'refused'; Message: string }
  /** Nothing was paid, and the same payment may be sent again. */
  | { is: 'failed' }
  /** It may have been carried out. */
  | { is: 'unknown'; failed: Failure }

export async function sendCombPay(
  session: Session,
  OrderId: string,
  PayList: PayListEntry[],
): Promise<CombPayOutcome> {
  const paramJson: CombPayRequest = {
    Sence: '3',
    ManufacturersId: session.ParentmanufacturersId ?? '',
    AffidataId: session.manufacturersId ?? '',
    CustomerId: session.customerId,
    AuthorizerAppid: '',
    Code: '',
    OrderId,
    PayList,
    ...(session.isStaffOrder && { SysUserId: session.SystemUserId }),
  }
  return readCombPay(await GetCombPay({ paramJson }))
}

interface CombPayReply {
  Result?: boolean
  Message?: string
  ReturnObj?: { PaymentNo?: string; Amount?: string | number }
}

function readCombPay({ failed, data }: BareReply<string>): CombPayOutcome {
  // The session had expired: nothing was paid.
  if (failed === 'session') return { is: 'failed' }
  if (failed || !data) return { is: 'unknown', failed: failed ?? 'unreadable' }
  if (data.trim() === '支付失败') return { is: 'failed' }
  const { Result, Message, ReturnObj } = parseRecord<CombPayReply>(data) ?? {}
  if (Result === true) {
    return { is: 'paid', PaymentNo: ReturnObj?.PaymentNo ?? '', Amount: String(ReturnObj?.Amount ?? '') }
  }
  if (Result === false) return { is: 'refused', Message: readableText(Message ?? '') || '支付失败' }
  // No JSON, perhaps a proxy's error page: the payment may have gone through.
  return { is: 'unknown', failed: 'unreadable' }
}
