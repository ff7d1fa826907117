import { pages } from 'virtual:pages'
import type { PageAddress } from './phone/address.ts'
import { Host } from './phone/host/host.ts'
import { prepareSession } from './shared/session/usePage.ts'

export function startInApp(first: PageAddress): void {
  new Host(document.body, pages, prepareSession).start(first)
}
