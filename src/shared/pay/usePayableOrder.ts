import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { computed, shallowRef } from 'vue'
import type { CustomerDeposit } from '@/platform/payment.ts'
import { SetOrderOnlinePay } from '@/platform/QorvWebService.ts'
import { GetOrder } from '@/platform/QorvwebCustomrOrderService.ts'
import { payDeadline } from '@/shared/orders/payCountdown.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { fateOf, findSentPayment, forgetSentPayment, type Fate } from './sentPayments.ts'

export interface PayableOrder {
  shares: readonly CustomerDeposit[]
  /** What is left to pay, in yuan. */
  due: number
  /** The customer's whole deposit, in yuan. */
  deposit: number
  deadline: number | undefined
}

/**
 * An order as the platform knows it now. The page that opened a payment may be old, and a payment sent before may have
 * gone through without an answer: nothing is paid before that is settled.
 */
export function usePayableOrder(orderId: string) {
  const { view, session } = usePage()
  const { customerId, dbkey } = session
  const order = shallowRef<PayableOrder>()
  const state = shallowRef<'loading' | 'failed' | 'ready'>('loading')
  /** A payment sent before, that had no answer. */
  const former = shallowRef<{ money: string; fate: Fate }>()
  const again = useTimeoutFn(() => ask(), 3000, { immediate: false })

  async function load(): Promise<void> {
    state.value = 'loading'
    await ask()
  }

  async function ask(): Promise<void> {
    const sent = findSentPayment(customerId, orderId)
    if (sent?.orderinfo) {
      const told = await SetOrderOnlinePay({ dbkey, customerId, orderinfo: sent.orderinfo })
      if (told.failed) {
        state.value = 'failed'
        return
      }
    }
    const { data } = await GetOrder({ orderId, dbkey })
    if (!data) {
      state.value = 'failed'
      return
    }
    if (sent) {
      former.value = { money: sent.money, fate: fateOf(sent, data.PaidMoney) }
      if (former.value.fate === 'open') again.start()
      else forgetSentPayment(customerId, orderId)
    }
    order.value = {
      shares: data.CustomerDepositList ?? [],
      due: data.PaidMoney,
      deposit: data.SurplusDeposit,
      deadline: payDeadline(data.OrderPayEndTime),
    }
    state.value = 'ready'
  }
  void load()

  // The browser's back may show the page as it was before the payment.
  useEventListener(window, 'pageshow', (event) => event.persisted && view.reload())

  const isPaid = computed(() => !!order.value && order.value.due <= 0)
  const isOpen = computed(() => former.value?.fate === 'open')
  return { order, state, former, isPaid, isOpen, load }
}
