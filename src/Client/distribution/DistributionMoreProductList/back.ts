import type { Side } from '@/phone/address.ts'
import type { PlainPage } from '@/phone/pages.ts'
import { categoryPage } from '@/kit/home/tabs.ts'
import { backTo } from '@/kit/page/backTo.ts'
import type { Session } from '@/kit/session/session.ts'
import { usePage } from '@/kit/session/usePage.ts'

const pages: Partial<Record<string, PlainPage>> = {
  centerpage: 'DistributionCenter',
  orderpage: 'DistributionOrderList',
  cateorderpage: 'DistributionCategoryOrderList',
}

/** The page to go back to in a browser, by the name of the one that opened the list; undefined for unknown names. */
export function pageBehind(
  respage: string,
  session: Pick<Session, 'IsUseOldCategoryListStyle'>,
  side: Side | '' = 'Client',
): PlainPage | undefined {
  if (respage) return pages[respage]
  return side === 'Shop' ? 'ProductCategoryList' : categoryPage(session)
}

/** In a browser, back leads to the page that the list belongs to, also for who came by a link. */
export function useListBack(): void {
  const { view, session, launch, side } = usePage<'DistributionMoreProductList'>()
  const page = pageBehind(launch.text('respage'), session, side)
  if (page) backTo(view, page)
}
