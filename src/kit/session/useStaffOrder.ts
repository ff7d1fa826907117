import { orderFor } from './session.ts'
import { usePage } from './usePage.ts'

/** Makes a page order for the customer whom its launch value `cid` names. Comes before anything that asks for goods. */
export function useStaffOrder() {
  const page = usePage()
  page.checkLogin()
  orderFor(page.session, page.launch.text('cid'))
  return page
}
