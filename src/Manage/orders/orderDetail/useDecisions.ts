/*
 * Carries out the decisions about an order, each in the same order: note the terms the user sees,
 * ask, compare the terms again, and only then send the request. Approving at order review and
 * cancelling also ask about overpaid money before that comparison. Approving, revoking and
 * cancelling end by reloading the order, whether or not the request succeeded; a deletion that
 * succeeded closes the page instead.
 */
import { viewId } from '@/phone/address.ts'
import { confirm, toast, type Question } from '@/phone/dialogs.ts'
import { OrderStage, type OrderStateCode } from '@/platform/order.ts'
import {
  CancelSuOrder,
  DeleteSuOrder,
  GetSuOrderOneData,
  OrderCheck,
  OrderCheckCancel,
} from '@/platform/staffOrder.ts'
import type { Settled } from '@/platform/call.ts'
import { staleCheck } from '@/kit/page/staleCheck.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { failureText, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { askRefund } from './refund.ts'
import { revocableOf, reviewOf } from './offeredActions.ts'
import { termsOf } from './staffEdits.ts'
import type { EditedOrder } from './useEditedOrder.ts'

/** Reviews an order, takes a review back, cancels or deletes the order. */
export function useDecisions({ orderid: orderId, order, show }: EditedOrder) {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  const who = () => ({
    dbkey: session.dbkey,
    ManufacturersId: session.manufacturersId,
    orderId,
    sysUserId: session.SystemUserId,
    userType: session.LogingType,
  })

  /** The order's state now; 0 when it is gone, undefined when nobody could say. */
  async function stateNow(): Promise<number | undefined> {
    // A successful reply without an order becomes 0, which `remove` takes as proof of deletion. A
    // failed lookup has to stay undefined, or it would pass for that.
    const { dbkey, SystemUserId: sysUserId } = session
    const { data, Result } = await GetSuOrderOneData({ orderId, dbkey, sysUserId })
    return Result ? (data?.[0]?.OrderState ?? 0) : undefined
  }

  /** Sends a decision. One whose answer got lost is looked up, and the page shows the order as it is then. */
  async function send(
    request: Promise<Settled>,
    isDone: (state: number) => boolean,
    texts: { done: string; failed: string },
  ): Promise<boolean> {
    // Undefined must not become false here: not knowing the state is different from knowing that
    // the decision didn't take effect.
    const look = async () => {
      const state = await stateNow()
      return state === undefined ? undefined : isDone(state)
    }
    // `request` is already running when it arrives here, so callers may create it only after their
    // last check.
    const reply = await waitFor(verifyIfLost(request, look))
    toast(reply.Result ? texts.done : failureText(reply, texts.failed))
    return reply.Result
  }

  /** Returns a check to run once the user has confirmed: false if somebody has changed the order meanwhile. */
  function noteOrder(verb: string) {
    // Call this before the first question: the terms to compare with are those on the page when
    // the user starts to decide.
    const terms = () => order.value && termsOf(order.value)
    const isAsRead = staleCheck(order, terms, `订单已被修改，请核对后再${verb}`)
    return () => waitFor(isAsRead())
  }

  const ask = (what: string, options: Question = {}) =>
    confirm(`确定${what}?`, { title: '提示', confirm: '确定', ...options })

  async function check(checkState: OrderStateCode): Promise<void> {
    const name = reviewOf(checkState)
    const isAsRead = noteOrder('审核')
    if (!name || !(await ask(`${name}通过`))) return
    // "none" leaves both `isDeposit` and `isDecline` false below, so a refusal stays distinct from
    // there being nothing to ask.
    const refund = checkState === OrderStage.orderReview ? await askRefund(session, orderId, 2) : 'none'
    if (refund === 'failed') return toast('审核失败，请稍后重试')
    // Checked after the refund question too, since the order may change while either dialog is
    // open.
    if (refund === 'left' || !(await isAsRead())) return
    const request = OrderCheck({
      ...who(),
      checkState,
      isDeposit: refund === 'yes',
      isDecline: refund === 'no',
    })
    const texts = { done: '审核成功！', failed: '审核失败，请稍后重试' }
    // After approving at state 1, a state of 2 counts as done and 1 doesn't. The upper bound keeps
    // an order that was voided meanwhile from passing as approved.
    await send(request, (state) => state > checkState && state < OrderStage.void, texts)
    await show()
  }

  async function revoke(checkState: OrderStateCode): Promise<void> {
    const isAsRead = noteOrder('撤销')
    // The review named is the one before the current state: at state 2 that is the review of state
    // 1.
    if (!(await ask(`撤销${revocableOf(checkState)}`)) || !(await isAsRead())) return
    const request = OrderCheckCancel({ ...who(), checkState })
    const texts = { done: '撤销成功！', failed: '撤销失败' }
    // Going back means a lower state, but 0 is excluded because it stands for an order that is
    // gone.
    await send(request, (state) => state > 0 && state < checkState, texts)
    await show()
  }

  async function cancel(state: OrderStateCode): Promise<void> {
    const verb = state === OrderStage.completed ? '作废' : '取消'
    const isAsRead = noteOrder(verb)
    if (!(await ask(`${verb}订单`, { cancel: '再想想' }))) return
    const refund = await askRefund(session, orderId, 7)
    if (refund === 'failed') return toast('取消订单失败')
    if (refund === 'left' || !(await isAsRead())) return
    // Unlike in `check`, "no" and "none" send the same request here.
    const request = CancelSuOrder({ ...who(), isDeposit: refund === 'yes' })
    const texts = { done: `订单已${verb}`, failed: `${verb}订单失败` }
    await send(request, (now) => now === OrderStage.void, texts)
    await show()
  }

  async function remove(): Promise<void> {
    const isAsRead = noteOrder('删除')
    if (!(await ask('删除订单', { confirm: '删除' })) || !(await isAsRead())) return
    const texts = { done: '订单已删除', failed: '删除订单失败' }
    // The page closes only once the deletion is certain; otherwise it stays open with the order.
    if (!(await send(DeleteSuOrder(who()), (state) => state === 0, texts))) return
    view.close()
    if (view.inApp) view.show(viewId('orderList'))
  }

  return { check, revoke, cancel, remove }
}
