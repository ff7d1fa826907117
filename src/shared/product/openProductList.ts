import { viewId } from '@/phone/address.ts'
import type { ViewEvents } from '@/phone/events.ts'
import type { View } from '@/phone/view.ts'

/**
 * Shows a list of goods with these filters alone. The app has one view of each list: when it is open, it is filtered
 * anew and comes to the front.
 */
export async function openProductList(
  view: View,
  filter: NonNullable<ViewEvents['Nameproduct']> = {},
  page = 'ProductList_mobile',
): Promise<void> {
  const list = viewId(page)
  if (view.inApp && view.list().includes(list)) {
    view.fire(list, 'Nameproduct', filter)
    return view.show(list)
  }
  // In the open mall back leads to the categories, unless the list was opened from the home.
  const respage = view.page === 'Shop/index' ? 'index' : undefined
  await view.open(page, { ...filter, isinitproductlistpage: false, respage })
}
