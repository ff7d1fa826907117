import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { agreedTotal } from './staffEdits.ts'
import { useDecisions } from './useDecisions.ts'
import { useSaveStaffOrder } from './useSaveStaffOrder.ts'
import type { useStaffOrder } from './useStaffOrder.ts'
import { useStaffReorder } from './useStaffReorder.ts'

/** What the page's buttons do with its order. */
export function useStaffActions({ orderid, order, edits, showSaved }: ReturnType<typeof useStaffOrder>) {
  const { view } = usePage()
  const { saveData } = useSaveStaffOrder()

  async function save(isAppover: boolean): Promise<void> {
    if (!order.value) return
    const saved = await saveData(orderid.value, order.value, edits.value, isAppover)
    if (saved) await showSaved()
    if (saved?.next === 'retry') await retryPromotions(saved.OrderPriceOverSave)
  }

  /** The promotions of the changed order, as they were saved with it. */
  async function retryPromotions(OrderPriceOverSave: boolean): Promise<void> {
    if (!order.value) return
    storage.empty('datasuJson')
    await view.open('RetryPromotion', {
      orderid: orderid.value,
      cid: order.value.OrderCustomerId,
      specilaPrice: edits.value.specicalPrice,
      specCaluse: edits.value.specialCauseStr,
      orderprice: agreedTotal(order.value),
      OrderPriceOverSave,
    })
  }

  return { save, ...useDecisions(() => orderid.value, showSaved), reorder: useStaffReorder() }
}
