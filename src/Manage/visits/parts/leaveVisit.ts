import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/**
 * Where a saved visit leads: back to the first of these lists that is open, which loads anew, or to the customer it was
 * made to.
 */
export async function leaveVisit(view: View, cid: string, lists: readonly string[]): Promise<void> {
  if (!view.inApp) return cid ? view.load('custorInfor', { cid }) : view.back()
  if (view.openerId) view.fire(view.openerId, 'refreshvisit')
  const isOpen = (page: string) => view.list().includes(viewId(page))
  const list = lists.find(isOpen)
  if (list) {
    view.reload(viewId(list))
    if (list === 'addVisitPlan' && isOpen('mySchedule')) view.reload(viewId('mySchedule'))
    return view.close()
  }
  // The customer's page that asked for the visit stands as it was left, with whatever was typed there. Who has gone
  // elsewhere meanwhile stays there.
  if (cid && view.visible.value && view.openerId !== viewId('custorInfor')) {
    await view.open('custorInfor', { cid, isSelecyVisit: 'yes' })
  }
  if (isOpen('customer')) view.fire(viewId('customer'), 'refreshCustomer')
  view.close()
}
