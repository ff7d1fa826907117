import { shallowRef } from 'vue'
import { confirm, toast } from '@/phone/dialogs.ts'
import { SaveRetriedOrder } from '@/platform/staffOrder.ts'
import { GetSuDepositCustomerDetail } from '@/platform/staffMoney.ts'
import { giftChecksOf } from '@/shared/confirm/gifts.ts'
import { missingGift } from '@/shared/confirm/order/orderRequest.ts'
import { centQuestion, pricesFor } from '@/shared/orders/specialPrice.ts'
import { completePurchase } from '@/shared/cart/purchase.ts'
import { staleCheck } from '@/kit/page/staleCheck.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { failureText } from '@/kit/sending/lostAnswer.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { askRefund, settleRefund, type RefundReply } from '../orderDetail/refund.ts'
import type { useRetriedOrder } from './useRetriedOrder.ts'

/** Saves an order with its new promotions, settles what was paid too much for it, and goes back to it. */
export function useRetrySave(
  { retried, placed, lines, gifts, totals, save: savePrices, forget }: ReturnType<typeof useRetriedOrder>,
  choosesCategory: boolean,
) {
  const { view, session, launch } = usePage<'RetryPromotion'>()
  const { dbkey, SystemUserId: sysUserId } = session
  const { waitFor } = useWaiting()
  const orderId = launch.text('orderid')
  /** The goods were changed after the order's review ("订单核准"). */
  const isAppver = storage.get('isAppver') ?? false

  /** The deposit that money goes to; "0" where it isn't split. */
  let defaultDepositCateogyId = '0'
  const categories = shallowRef<{ Id: string; Name: string }[]>([])
  /** Loads the deposit categories. False without an answer: the money would go to none of them. */
  async function getList(): Promise<boolean> {
    if (!choosesCategory && !session.IsOpenMultiDepositCategory) return true
    const reply = await GetSuDepositCustomerDetail({ customerId: launch.text('cid') })
    if (!reply.Result) return !reply.failed
    const list = reply.BizData?.DepositCustomerDetail ?? []
    defaultDepositCateogyId = list.findLast(({ IsDefault }) => IsDefault)?.DepositCategoryIdStr ?? '0'
    categories.value = list.map(({ DepositCategoryIdStr: Id, DepositCategoryName: Name }) => ({ Id, Name }))
    return true
  }
  const loading = getList()

  const isSaving = shallowRef(false)
  async function save(): Promise<void> {
    const missing = missingGift(giftChecksOf(lines.value))
    if (missing) return toast(missing)
    if (isSaving.value) return
    isSaving.value = true
    const message = await saveOrder().finally(() => (isSaving.value = false))
    if (message === undefined) return
    if (launch.flag('OrderPriceOverSave')) return settleOverpaid(message)
    toast(message)
    finish()
  }

  /** Saves the order. Returns the platform's message, or undefined when it wasn't saved. */
  async function saveOrder(): Promise<string | undefined> {
    const payment = () => [placed.value?.PaymentState, placed.value?.PaidAmount]
    const isPaidAsRead = staleCheck(placed, payment, '付款情况已有变化，请核对后再保存')
    const isAsRead = staleCheck(retried, () => totals.value, '订单已有变化，请核对后再保存')
    if (!(await waitFor(isPaidAsRead())) || !(await waitFor(isAsRead()))) return undefined
    if (totals.value.special === '0.01' && !(await confirm(centQuestion, { title: '提示' }))) return undefined
    const giftData = gifts.value.length ? JSON.stringify(gifts.value) : ''
    let message = ''
    const isSaved = await savePrices(
      async (granted) => {
        const { specicalPrice, specialCauseStr } = pricesFor(granted, totals.value.netGoods)
        const paramJson = { dbkey, orderId, sysUserId, giftData, specicalPrice, specialCauseStr }
        const reply = await waitFor(SaveRetriedOrder({ paramJson }))
        message = (reply.Result && reply.Message) || '保存成功'
        return reply
      },
      { success: false, failure: '网络加载失败，请稍后重试' },
    )
    return isSaved ? message : undefined
  }

  /** Asks what happens to overpaid money. If there is none, a toast shows `message`. */
  async function settleOverpaid(message: string): Promise<void> {
    const isKnown = (await loading) || (await waitFor(getList()))
    const ask = () => askRefund(session, orderId, 2, choosesCategory ? { answer: askCategory } : {})
    const answered = isKnown ? await ask() : 'failed'
    // The check for overpaid money failed. Saving again repeats it, and does no harm.
    if (answered === 'failed') {
      const isLeft = !message && (await confirm('多付的货款没有检测成功，仍要返回吗？'))
      return isLeft ? finish() : toast('多付的货款没有检测成功，请稍后重试')
    }
    // Closed without an answer: the page stays open, and the next try asks again.
    if (answered === 'left') return
    if (answered === 'yes' || answered === 'no') await moveOverpaid(answered === 'yes')
    else if (message) toast(message)
    finish()
  }

  async function moveOverpaid(isDeposit: boolean): Promise<void> {
    const decision = { isDeposit, depositCategoryId: defaultDepositCateogyId }
    const reply = await waitFor(settleRefund(session, orderId, decision))
    if (!reply.Result) toast(failureText(reply, '转存失败，请在收款记录中处理'))
    else toast(isDeposit ? '余额已转存到预存款' : '保存成功')
  }

  /** The question that lets staff choose the deposit; undefined while it isn't open. */
  const asked = shallowRef<{ balance: string; categories: { Id: string; Name: string }[] }>()
  let settle: (answer: boolean | undefined) => void
  function askCategory({ ReturnObj = '' }: RefundReply) {
    asked.value = { balance: String(ReturnObj), categories: categories.value }
    return new Promise<boolean | undefined>((resolve) => (settle = resolve))
  }
  function answer(categoryId: string | undefined): void {
    asked.value = undefined
    if (categoryId) defaultDepositCateogyId = categoryId
    settle(categoryId === undefined ? undefined : categoryId !== '')
  }

  const release = view.onBack(async () => {
    const question = isAppver
      ? '请仔细确认订单，返回时系统将会检测或调整预存金额,但订单不再重新计算促销，是否继续？'
      : '请仔细确认订单，返回后订单不重新计算促销，是否继续？'
    if (!(await confirm(question, { title: '提示', confirm: '是', cancel: '否' }))) return
    if (isAppver) await settleOverpaid('')
    else finish()
  })

  /** Ends the change of the order, which shows again as it is now. */
  function finish(): void {
    forget()
    completePurchase()
    storage.empty('addproductJson')
    release()
    view.close()
  }

  return { save, isSaving, asked, answer }
}
