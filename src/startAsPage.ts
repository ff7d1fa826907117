import { pages } from 'virtual:own-page'
import type { PageAddress } from './phone/address.ts'
import { startInBrowser } from './phone/browser.ts'
import { prepareQuestions } from './phone/dialogs.ts'
import { prepareSession } from './shared/session/usePage.ts'

export async function startAsPage(address: PageAddress): Promise<void> {
  await startInBrowser(document.body, pages, prepareSession, address)
  prepareQuestions()
}
