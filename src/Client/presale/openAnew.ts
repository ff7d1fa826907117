import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** Opens a page in its initial state. If it is open already, with a search or a choice, that one is closed. */
export async function openAnew(view: View, page: 'preSaleCart' | 'preSaleGoodsList'): Promise<void> {
  view.closeWhere((id) => id.includes(viewId(page)))
  await view.open(page)
}
