import { ownPage } from 'virtual:own-page'
import type { PageAddress } from './phone/address.ts'
import { startInBrowser } from './phone/browser.ts'
import { handOnToasts, prepareQuestions } from './phone/dialogs.ts'
import { prepareSession } from './kit/session/usePage.ts'
import { tellOfPayments } from './tellOfPayments.ts'

export async function startAsPage(address: PageAddress): Promise<void> {
  handOnToasts()
  await startInBrowser(document.body, ownPage, prepareSession, address)
  prepareQuestions()
  tellOfPayments()
}
