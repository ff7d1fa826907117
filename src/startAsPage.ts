import { ownPage } from 'virtual:own-page'
import type { PageAddress } from './phone/address.ts'
import { startInBrowser } from './phone/browser.ts'
import { prepareQuestions } from './phone/dialogs.ts'
import { prepareSession } from './shared/session/usePage.ts'

export async function startAsPage(address: PageAddress): Promise<void> {
  await startInBrowser(document.body, ownPage, prepareSession, address)
  prepareQuestions()
}
