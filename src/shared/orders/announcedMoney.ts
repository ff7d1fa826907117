import { GetCustomerProceedsList } from '@/platform/customer.ts'
import { GetOrderProceedsList } from '@/platform/staffOrder.ts'
import { ReceiptState } from '@/platform/payment.ts'
import { numSub, numSum } from '@/kit/format/decimal.ts'
import type { Session } from '@/kit/session/session.ts'

/**
 * Money that was announced for an order, by its customer or by staff. It counts only once the seller has confirmed it,
 * but nobody should pay it again. Undefined when nobody could say.
 */
export async function announcedMoney(
  { dbkey, isStaffOrder, SystemUserId: sysUserId }: Session,
  orderId: string,
): Promise<number | undefined> {
  if (isStaffOrder) {
    const { data, failed } = await GetOrderProceedsList({ orderId, dbkey, sysUserId })
    const open = (data ?? []).filter(({ State }) => State === ReceiptState.open)
    return failed ? undefined : numSum(open.map(({ Money }) => Money))
  }
  const toBeConfirmed = { State: ReceiptState.open, PaymentType: 0, StartTime: '', EndTime: '' } as const
  const { Result, BizData } = await GetCustomerProceedsList({
    ...toBeConfirmed,
    OrderId: orderId,
    PageIndex: 1,
    PageCount: 20,
  })
  return Result ? numSum((BizData ?? []).map(({ Money }) => Money)) : undefined
}

/** What is still to be paid when all that was announced arrives. */
export const restOf = (due: number, announced = 0): number => Math.max(0, numSub(due, announced))
