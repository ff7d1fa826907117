import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** Where a saved visit leads: back to the list that it came from, or to the customer it was made to. */
export async function leaveVisit(view: View, cid: string, lists: readonly string[]): Promise<void> {
  if (!view.inApp) return cid ? view.load('custorInfor', { cid }) : view.back()
  const isFromList = lists.some((page) => view.list().includes(viewId(page)))
  // Opens the customer's page, unless that page or a list led here, or the user has left meanwhile.
  if (!isFromList && cid && view.visible.value && view.openerId !== viewId('custorInfor')) {
    await view.open('custorInfor', { cid, isSelecyVisit: 'yes' })
  }
  view.close()
}
