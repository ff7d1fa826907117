import { pages } from 'virtual:pages'
import type { PageAddress } from './phone/address.ts'
import { prepareQuestions } from './phone/dialogs.ts'
import { Host } from './phone/host/host.ts'
import type { Prepare } from './phone/view.ts'
import { currentHome } from '@/kit/session/home.ts'
import { isVisitor } from './kit/session/session.ts'
import { prepareSession } from './kit/session/usePage.ts'
import { tellOfPayments } from './tellOfPayments.ts'

/** `seen` are the pages that will be in sight: a shell's tab loads beside the shell, not after it. */
export function startInApp(first: PageAddress, seen: readonly PageAddress[]): void {
  // A failure is reported when the page is shown.
  for (const { page } of seen) if (Object.hasOwn(pages, page)) void pages[page]!().catch(() => {})
  // A visitor of the open mall stays there; whoever has an account has tabs of their own.
  const home = (closed: string) => currentHome({ page: isVisitor() ? closed : 'login' }) ?? 'login'
  const prepare: Prepare = (app, view) => {
    prepareSession(app, view)
    tellOfPayments(view)
  }
  new Host(document.body, pages, prepare, home).start(first)
  prepareQuestions()
}
