import { computed, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { Getdeposit } from '@/platform/customer.ts'
import { checkOrderRepeat, GetOrder, GetOrderOneData, OrderStage, unpaid } from '@/platform/order.ts'
import { GetSuOrderOneData } from '@/platform/staffOrder.ts'
import type { CustomerDeposit } from '@/platform/payment.ts'
import { GetSuDepositCustomerDetail } from '@/platform/staffMoney.ts'
import { CheckPay } from '@/platform/WxBusinessPay.ts'
import { announcedMoney } from '@/shared/orders/announcedMoney.ts'
import { orderDue } from '@/shared/orders/orderDue.ts'
import { payDeadline } from '@/shared/orders/payCountdown.ts'
import { useTimeout } from '@/kit/page/listeners.ts'
import { useReloadWhenRestored, useShownAgain } from '@/kit/page/useShownAgain.ts'
import { blockBackWhile } from '@/kit/sending/blockBackWhile.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { paidOf } from './paidOf.ts'
import {
  findSentPayment,
  forgetSentPayment,
  outcomeOf,
  sentForOrder,
  tellOnce,
  type Fate,
} from './sentPayments.ts'
import { tellOfSent } from './tellOfPayment.ts'
import { spendPayId } from './usePayId.ts'

export interface PayableOrder {
  shares: readonly CustomerDeposit[]
  /** What is left to pay, in yuan; undefined when the platform didn't tell. */
  due: number | undefined
  /** How much is paid already; undefined when nobody can say. */
  paid: number | undefined
  isPartPaid: boolean
  /** The customer's whole deposit, in yuan. */
  deposit: number
  /** Announced, and not yet confirmed by the seller: see `announcedMoney`. */
  announced: number | undefined
}

/**
 * An order as the platform knows it now. The page that opened a payment may be old, and a payment sent before may have
 * gone through without an answer: nothing is paid before that is settled.
 */
export function usePayableOrder(orderId: string) {
  const { view, session } = usePage()
  const { customerId, dbkey, isStaffOrder, SystemUserId: sysUserId } = session
  /** Replaced only when something about the order has changed. */
  const order = shallowRef<PayableOrder>()
  const deadline = shallowRef<number>()
  const state = shallowRef<'loading' | 'failed' | 'ready'>('loading')
  /** A payment sent before, that had no answer. */
  const former = shallowRef<{ money: string; fate: Fate }>()
  const isPaid = computed(() => (order.value?.due ?? 1) <= 0)
  const isOpen = computed(() => former.value?.fate === 'open')
  const canPay = computed(() => state.value !== 'failed' && !isPaid.value && !isOpen.value)

  function tell(money: string, fate: Fate): void {
    if (former.value?.fate !== fate || former.value.money !== money) former.value = { money, fate }
  }

  /** Tells of a former part that isn't booked, as long as something is left to pay. False when there is none. */
  function tellOfPart(due: number | undefined): boolean {
    const [, part] = sentForOrder(customerId, orderId).find(([about]) => about !== orderId) ?? []
    if (!part || due === 0) return false
    tell(part.money, 'unbooked')
    return true
  }

  async function load(): Promise<void> {
    state.value = 'loading'
    state.value = (await ask()) ? 'ready' : 'failed'
  }

  /** False when the platform didn't answer; then all stays as it was. */
  async function ask(): Promise<boolean> {
    const told = await tellOfSent(session, orderId)
    if (!told) return false
    const { sent } = told
    const atProvider =
      sent?.by === 'provider' ? await CheckPay({ OrderId: orderId, PaymentId: sent.paymentId }) : undefined
    // An error of the server's holds nobody up: not every platform knows this call.
    if (atProvider?.failed && atProvider.failed !== 'server') return false
    const [spread, balance, detail, announced] = await Promise.all([
      GetOrder({ orderId, dbkey }),
      isStaffOrder ? GetSuDepositCustomerDetail({ customerId }) : Getdeposit({}),
      isStaffOrder
        ? GetSuOrderOneData({ orderId, dbkey, sysUserId })
        : GetOrderOneData({ customerId, orderId, dbkey }),
      announcedMoney(session, orderId),
    ])
    const found = detail.data?.[0]
    if (!spread.data || !found || balance.failed) return false
    let due = await orderDue(session, orderId, found)
    const booked = paidOf(found, due)
    const paid = told.isSure || !booked ? booked : undefined
    if (sent) {
      const isVoid = found.OrderState === OrderStage.void
      const { fate, isGivenUp, isSettled, ...left } = outcomeOf(
        sent,
        { due, paid, isVoid },
        atProvider?.Result,
      )
      due = left.due
      const { money } = sent
      // Where nobody knows how much had been paid, the figures don't show it.
      if (fate === 'unbooked' && told.isBooked) tell(money, 'paid')
      else if (!(isGivenUp && sent.isTold)) tell(money, fate)
      else tellOfPart(due)
      if (isGivenUp) tellOnce(customerId, orderId, sent)
      if (fate === 'open') again.start()
      if (isSettled) forgetSentPayment(customerId, orderId, sent)
      if (fate === 'paid' && sent.by === 'platform' && sent.payId) spendPayId(sent.payId)
    } else if (!tellOfPart(due) && (isOpen.value || former.value?.fate === 'unbooked')) {
      // Another view or tab got the answer.
      former.value = undefined
    }
    const now = {
      shares: spread.data.CustomerDepositList ?? [],
      due,
      paid,
      isPartPaid: found.PaymentState !== unpaid,
      deposit: Number(balance.BizData?.Deposit ?? 0),
      announced: announced ?? order.value?.announced,
    }
    // No page shows what is paid, and it isn't known each time.
    const shown = (one?: PayableOrder) => JSON.stringify({ ...one, paid: undefined })
    if (order.value && shown(now) === shown(order.value)) order.value.paid = paid
    else order.value = now
    deadline.value = payDeadline(found.OrderPayEndTime)
    return true
  }

  /**
   * Whether the order is still as shown, right before money moves: another view, tab or phone may have paid. When it is
   * false, the customer sees why.
   */
  async function isAsShown(): Promise<boolean> {
    const [shown, told] = [order.value, former.value]
    if (!(await ask())) toast('获取订单信息失败，请稍后重试')
    else if (!canPay.value) return false
    else if (former.value !== told && former.value?.fate === 'unbooked') toast('上次的付款没有到账，请先核对')
    else if (former.value !== told && former.value?.fate === 'unknown') toast('上次的付款结果未知，请先核对')
    else if (former.value !== told && former.value?.fate === 'paid') toast('上次的付款已经成功，请先核对')
    else if (order.value === shown) return true
    else toast('订单金额或余额有变化，请核对后再支付')
    return false
  }

  /** Like `isAsShown`, and the platform has nothing against a payment. */
  async function mayPay(): Promise<boolean> {
    const [isSame, allowed] = await Promise.all([isAsShown(), checkOrderRepeat({ orderId, dbkey })])
    if (!allowed.Result) toast(allowed.Message || '这笔订单暂时不能付款，请稍后重试')
    return allowed.Result && isSame
  }

  /** Runs a payment. Until that settles, the order isn't asked for: the payment's own answer counts. */
  async function whilePaying(pay: () => Promise<unknown>): Promise<void> {
    if (isPaying) return
    isPaying = true
    await blockBackWhile(view, '正在提交', pay).finally(() => (isPaying = false))
  }
  let isPaying = false

  const again = useTimeout(async () => isPaying || (await ask()) || again.start(), 3000)
  void load()
  useShownAgain(() => {
    if (state.value !== 'ready' || isPaying) return
    // After a return from WeChat or Alipay: asks a moment later, when the platform knows of the money.
    if (findSentPayment(customerId, orderId)?.by === 'app') again.start()
    else void ask()
  })
  useReloadWhenRestored()

  return { order, deadline, state, former, isPaid, isOpen, canPay, load, ask, isAsShown, mayPay, whilePaying }
}
