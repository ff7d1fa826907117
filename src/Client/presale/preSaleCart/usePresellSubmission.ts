import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import type { PresellCartLine } from '@/platform/PresellOrder.ts'
import { inputLoseFocus } from '@/shared/form/inputLoseFocus.ts'
import { lastingNote } from '@/shared/sending/lastingNote.ts'
import { presellSubmission } from '../parts/submission.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { usePresellCart } from './usePresellCart.ts'

/** Makes an order of the ticked goods, and shows what came of it. */
export function usePresellSubmission(
  cart: ReturnType<typeof usePresellCart>,
  remark: () => string,
  /** The remark was for this order alone. */
  forgetRemark: () => void,
) {
  const { view, session, checkOwnAccount } = usePage()
  const send = presellSubmission(lastingNote('sentPresells', session.customerId))

  return async (): Promise<void> => {
    if (!checkOwnAccount()) return
    // Takes a quantity that is still being typed.
    inputLoseFocus()
    const shown = tickedIn(cart.lines)
    // Another tab may have ordered them.
    await cart.reload()
    if (cart.record.failure) return
    if (tickedIn(cart.lines) !== shown) return toast('预售单有变化，请核对后重新提交')
    const { Result, Message, BizData } = await send(cart.lines, remark())
    if (!Result || !BizData) {
      toast(Message || '提交没有成功，请稍后重试')
      // Prices may have changed, or the lines are gone.
      return void cart.reload()
    }
    forgetRemark()
    void cart.reload()
    view.fire(viewId('preSaleOrderList'), 'updateOrderList')
    view.fire(viewId('preSaleGoodsList'), 'pulldownRefreshGoods')
    await view.open('preSaleSubmit', { orderNo: BizData.OrderNo, orderId: BizData.IdStr })
  }
}

const tickedIn = (lines: readonly PresellCartLine[]): string =>
  JSON.stringify(
    lines
      .filter(({ Release }) => Release)
      .map(({ IdStr, UnitIdStr, UnitCount, OrderPrice }) => [
        IdStr,
        UnitIdStr,
        String(UnitCount),
        OrderPrice,
      ]),
  )
