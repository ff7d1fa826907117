import { pages } from 'virtual:pages'
import type { PageAddress } from './phone/address.ts'
import { prepareQuestions } from './phone/dialogs.ts'
import { Host } from './phone/host/host.ts'
import type { Prepare } from './phone/view.ts'
import { currentHome } from '@/kit/session/home.ts'
import { isVisitor } from './kit/session/session.ts'
import { prepareSession } from './kit/session/usePage.ts'
import { tellOfPayments } from './tellOfPayments.ts'

/** Starts the app on its `first` page. All pages in sight (`seen`) load at once: a tab doesn't wait for its tab bar. */
export function startInApp(first: PageAddress, seen: readonly PageAddress[]): void {
  // A failure is reported when the page is shown.
  for (const { page } of seen) if (Object.hasOwn(pages, page)) void pages[page]!().catch(() => {})
  // The page to show when all others are closed: visitors stay in the open mall, all others get their own tabs.
  const home = (closed: string) => currentHome({ page: isVisitor() ? closed : 'login' }) ?? 'login'
  const prepare: Prepare = (app, view) => {
    prepareSession(app, view)
    tellOfPayments(view)
  }
  new Host(document.body, pages, prepare, home).start(first)
  prepareQuestions()
}
