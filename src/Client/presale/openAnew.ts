import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** Opens a page as it begins, also where it stands open with something searched or chosen. */
export async function openAnew(view: View, page: string): Promise<void> {
  view.closeWhere((id) => id.includes(viewId(page)))
  await view.open(page)
}
