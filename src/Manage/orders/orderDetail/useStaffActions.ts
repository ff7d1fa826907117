import { usePage } from '@/shared/session/usePage.ts'
import { agreedTotal, termsOf } from './staffEdits.ts'
import { useDecisions } from './useDecisions.ts'
import { useSaveStaffOrder } from './useSaveStaffOrder.ts'
import type { useStaffOrder } from './useStaffOrder.ts'
import { useStaffReorder } from './useStaffReorder.ts'

/** What the page's buttons do with its order. */
export function useStaffActions({
  orderid,
  order,
  saved,
  edits,
  showSaved,
}: ReturnType<typeof useStaffOrder>) {
  const { view } = usePage()
  const { saveData } = useSaveStaffOrder()

  async function save(isAppover: boolean): Promise<void> {
    if (!order.value) return
    const changes = { before: saved.value, edits: edits.value }
    const outcome = await saveData(orderid.value, order.value, changes, isAppover)
    if (outcome) await showSaved()
    if (outcome?.next === 'retry') await retryPromotions(outcome.OrderPriceOverSave)
  }

  /** The promotions of the changed order, as they were saved with it. */
  async function retryPromotions(OrderPriceOverSave: boolean): Promise<void> {
    if (!order.value) return
    await view.open('RetryPromotion', {
      orderid: orderid.value,
      cid: order.value.OrderCustomerId,
      specilaPrice: edits.value.specicalPrice,
      specCaluse: edits.value.specialCauseStr,
      orderprice: agreedTotal(order.value),
      OrderPriceOverSave,
    })
  }

  const decisions = useDecisions({
    id: () => orderid.value,
    terms: () => (order.value ? termsOf(order.value) : ''),
    renew: () => order.renew(),
    show: showSaved,
  })
  return { save, ...decisions, reorder: useStaffReorder() }
}
