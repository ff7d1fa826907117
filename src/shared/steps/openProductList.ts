import { viewId } from '@/phone/address.ts'
import type { ViewEvents } from '@/phone/events.ts'
import type { GoodsWayBack, PageName } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'

const oneStep = { fromArticle: 'fromArticle' }
const waysBack: Partial<Record<string, GoodsWayBack>> = {
  'Shop/index': { respage: 'index' },
  'Shop/article_list_details': oneStep,
  'Shop/couponCenterList': oneStep,
  'Shop/couponList': oneStep,
}

/**
 * Launch values that tell a list of goods where back leads in a browser; without them, to the categories. The list's
 * search and categories pass them on.
 */
export function cameFrom({ page, launch }: View): GoodsWayBack {
  const [respage, fromArticle] = (['respage', 'fromArticle'] as const).map(
    (name) => launch.text(name) || undefined,
  )
  return waysBack[page] ?? { respage, fromArticle }
}

/**
 * Shows a list of goods with these filters alone. The app has one view of each list: when it is open, it is filtered
 * anew and comes to the front.
 */
export async function openProductList(
  view: View,
  filter: NonNullable<ViewEvents['Nameproduct']> = {},
  page: PageName = 'ProductList_mobile',
): Promise<void> {
  const list = viewId(page)
  if (view.inApp && view.list().includes(list)) {
    view.fire(list, 'Nameproduct', filter)
    return view.show(list)
  }
  await view.open(page, { ...filter, isinitproductlistpage: false, ...cameFrom(view) })
}
