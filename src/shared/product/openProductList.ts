import { viewId } from '@/phone/address.ts'
import type { ViewEvents } from '@/phone/events.ts'
import type { Launch } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'

const oneStep = { fromArticle: 'fromArticle' }
/** In a browser, back leads from the open mall's list to its categories, unless one of these pages opened it. */
const waysBack: Partial<Record<string, Launch>> = {
  'Shop/index': { respage: 'index' },
  'Shop/article_list_details': oneStep,
  'Shop/couponCenterList': oneStep,
  'Shop/couponList': oneStep,
}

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
  await view.open(page, { ...filter, isinitproductlistpage: false, ...waysBack[view.page] })
}
