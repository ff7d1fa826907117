import { ownPage } from 'virtual:own-page'
import type { PageAddress } from './phone/address.ts'
import { startInBrowser } from './phone/browser.ts'
import { handOnToasts, prepareQuestions } from './phone/dialogs.ts'
import type { Prepare } from './phone/view.ts'
import { prepareSession } from './kit/session/usePage.ts'
import { tellOfPayments } from './tellOfPayments.ts'

export async function startAsPage(address: PageAddress): Promise<void> {
  handOnToasts()
  const prepare: Prepare = (app, view) => {
    prepareSession(app, view)
    tellOfPayments(view)
  }
  await startInBrowser(document.body, ownPage, prepare, address)
  prepareQuestions()
}
