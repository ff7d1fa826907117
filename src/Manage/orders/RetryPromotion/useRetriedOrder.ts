import { computed, shallowRef } from 'vue'
import type { GiftEntry } from '@/platform/cart.ts'
import { GetRetriedOrder } from '@/platform/QorvwebCustomrOrderService.ts'
import type { StaffPrices } from '@/platform/staffOrder.ts'
import { ownPurchase, useOrdersPurchase } from '@/shared/confirm/purchase.ts'
import { orderTotals } from '@/shared/confirm/totals.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** What the promotions make of a changed order, with the gifts and the special price that staff choose for it. */
export function useRetriedOrder() {
  const { session, launch } = usePage()
  const { dbkey, SystemUserId: sysUserId } = session
  const orderId = launch.text('orderid')
  useOrdersPurchase(orderId)

  const gifts = shallowRef<readonly GiftEntry[]>([])
  const retried = useRecord(
    () => {
      gifts.value = ownPurchase.get('dataJson') ?? []
      const selectJsonData = gifts.value.length ? JSON.stringify(gifts.value) : ''
      return GetRetriedOrder({ dbkey, orderId, sysUserId, selectJsonData })
    },
    ({ data }) => data,
  )
  // Other gifts may have been chosen.
  useShownAgain(() => void retried.renew())

  const prices = useKeptValue<StaffPrices>('prices', () => ({
    specicalPrice: launch.text('specilaPrice'),
    specialCauseStr: launch.text('specCaluse'),
    loadingFee: '',
  }))
  const lines = computed(() => retried.value?.ProductList ?? [])
  const totals = computed(() =>
    orderTotals(lines.value, { ...prices.value, IsLoadingFeePower: true }, retried.value?.Totals),
  )
  return { retried, lines, gifts, prices, totals }
}
