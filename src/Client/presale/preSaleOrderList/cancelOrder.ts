import { toast } from '@/phone/dialogs.ts'
import { CancelOrder, GetOrderData, PresellOrderState } from '@/platform/PresellOrder.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'

/** Cancels a presale order. False after a failure, which the customer is told. */
export async function cancelOrder(orderId: string): Promise<boolean> {
  const { Result, Message } = await verifyIfLost(CancelOrder({ orderId }), async () => {
    const { BizData } = await GetOrderData({ orderId })
    return BizData && BizData.OrderState === PresellOrderState.void
  })
  if (!Result) toast(Message || '预售单没有作废，请稍后重试')
  return Result
}
