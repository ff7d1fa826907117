import type { PageName } from '@/phone/pages.ts'
import { orderFor } from './session.ts'
import { usePage } from './usePage.ts'

/** Makes a page order for the customer whom its launch value `cid` names. Comes before anything that asks for goods. */
export function useStaffOrder<Page extends PageName = PageName>() {
  const page = usePage<Page>()
  page.checkLogin()
  orderFor(page.session, page.view.launch.text('cid'))
  return page
}
