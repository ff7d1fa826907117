import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import { inputLoseFocus } from '@/shared/form/inputLoseFocus.ts'
import { presellSubmission } from '../parts/submission.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { usePresellCart } from './usePresellCart.ts'

/** Makes an order of the ticked goods, and shows what came of it. */
export function usePresellSubmission(cart: ReturnType<typeof usePresellCart>, remark: () => string) {
  const { view, checkOwnAccount } = usePage()
  const send = presellSubmission()

  return async (): Promise<void> => {
    if (!checkOwnAccount()) return
    // Takes a quantity that is still being typed.
    inputLoseFocus()
    await cart.settled()
    const { Result, Message, BizData } = await send(cart.lines, remark())
    if (!Result || !BizData) {
      toast(Message || '提交没有成功，请稍后重试')
      // Prices may have changed, or the lines are gone.
      return void cart.reload()
    }
    void cart.reload()
    view.fire(viewId('preSaleOrderList'), 'updateOrderList')
    view.fire(viewId('preSaleGoodsList'), 'pulldownRefreshGoods')
    await view.open('preSaleSubmit', { orderNo: BizData.OrderNo, orderId: BizData.IdStr })
  }
}
