/*
 * Gathers what can be done with one order into a single object: saving the edits, the decisions
 * about it, and ordering the same again. A save that has an outcome loads the order anew, and if
 * that outcome asks for a retry, the page for its promotions opens.
 */
import { usePage } from '@/kit/session/usePage.ts'
import { agreedTotal } from './staffEdits.ts'
import { useDecisions } from './useDecisions.ts'
import { useSaveStaffOrder } from './useSaveStaffOrder.ts'
import type { EditedOrder } from './useEditedOrder.ts'
import { useStaffReorder } from './useStaffReorder.ts'

/** What the page's buttons do with its order. */
export function useStaffActions(edited: EditedOrder) {
  const { orderid, order, edits, show } = edited
  const { view } = usePage()
  const { saveData } = useSaveStaffOrder(edited)

  async function save(): Promise<void> {
    const outcome = await saveData()
    // This comes before the retry because retryPromotions reads the customer and the total from
    // the order, and does nothing when there is none.
    if (outcome) await show()
    if (outcome?.next === 'retry') await retryPromotions(outcome.OrderPriceOverSave)
  }

  /** Opens the page that calculates the changed order's promotions again. */
  async function retryPromotions(OrderPriceOverSave: boolean): Promise<void> {
    if (!order.value) return
    await view.open('RetryPromotion', {
      orderid,
      cid: order.value.OrderCustomerId,
      specilaPrice: edits.value.priceWhenGranted,
      specCaluse: edits.value.specialCauseStr,
      orderprice: agreedTotal(order.value),
      OrderPriceOverSave,
    })
  }

  return { save, ...useDecisions(edited), reorder: useStaffReorder() }
}
