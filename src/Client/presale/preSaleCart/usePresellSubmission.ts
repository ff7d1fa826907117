import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import type { PresellCartLine } from '@/platform/PresellOrder.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { pendingInStorage } from '@/kit/sending/pendingInStorage.ts'
import { formerPresell, presellSubmission, type PlacedPresell } from '../parts/submission.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { usePresellCart } from './usePresellCart.ts'

/** Makes an order of the ticked goods, and shows what came of it. */
export function usePresellSubmission(
  cart: ReturnType<typeof usePresellCart>,
  remark: () => string,
  /** Empties the remark once the order is made. */
  forgetRemark: () => void,
) {
  const { view, session, checkOwnAccount } = usePage()
  const note = pendingInStorage('sentPresells', session.customerId)
  const send = presellSubmission(note)
  let isSending = false

  async function showPlaced({ OrderNo: orderNo, IdStr: orderId }: PlacedPresell): Promise<void> {
    void cart.reload()
    view.fire(viewId('preSaleOrderList'), 'updateOrderList')
    view.fire(viewId('preSaleGoodsList'), 'pulldownRefreshGoods')
    await view.open('preSaleSubmit', { orderNo, orderId })
  }

  /** Shows the order that a former try has made after all: its goods have left the list. False when there is none. */
  async function showFormer(): Promise<boolean> {
    const sent = note.read()
    const placed = await formerPresell(note)
    if (!placed) return false
    if (remark() === sent?.Remark) forgetRemark()
    await showPlaced(placed)
    return true
  }
  void showFormer()
  useShownAgain(() => !isSending && void showFormer())

  async function submit(): Promise<void> {
    if (!checkOwnAccount()) return
    // Takes a quantity that is still being typed.
    closeKeyboard()
    const shown = tickedIn(cart.lines)
    // Another tab may have ordered the goods.
    await cart.reload()
    if (cart.record.failure) return
    if (tickedIn(cart.lines) !== shown) {
      if (!(await showFormer())) toast('预售单有变化，请核对后重新提交')
      return
    }
    const { Result, Message, BizData } = await send(cart.lines, remark())
    if (!Result || !BizData) {
      toast(Message || '提交没有成功，请稍后重试')
      // Prices may have changed, or the lines are gone.
      return void cart.reload()
    }
    forgetRemark()
    await showPlaced(BizData)
  }

  return async (): Promise<void> => {
    isSending = true
    await submit().finally(() => (isSending = false))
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
