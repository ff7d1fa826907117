import { shallowRef } from 'vue'
import { GetManufacturersIsOpenpay } from '@/platform/QorvWebService.ts'
import { offeredWays, surroundings, type PayWay } from '@/shared/pay/payWays.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** What the seller offers this customer here. */
export function usePayWays() {
  const { view, session } = usePage()
  const ways = shallowRef<PayWay[]>([])
  const isPartPay = shallowRef(false)
  const state = shallowRef<'loading' | 'failed' | 'ready'>('loading')

  async function enablePayment(): Promise<void> {
    state.value = 'loading'
    const { data } = await GetManufacturersIsOpenpay({
      dbkey: session.dbkey,
      customerId: session.customerId,
      flagType: view.inApp ? 1 : 0,
      isSupplier: false,
    })
    if (data) {
      ways.value = offeredWays(data, surroundings(view.inApp))
      isPartPay.value = data.isPartPay === true
    }
    state.value = data ? 'ready' : 'failed'
  }
  void enablePayment()

  return { ways, isPartPay, state, enablePayment }
}
