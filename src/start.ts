import { pages } from 'virtual:pages'
import { parseAddress } from './phone/address.ts'
import { prepareSession } from './shared/session/usePage.ts'
import { settingsFaults } from './settings.ts'
import './styles/base.css'

for (const fault of settingsFaults) console.error(`Settings: ${fault}; the default is used.`)

const path = location.pathname
const inApp = path === '/' || path === '/index.html'

if (inApp) {
  const { Host } = await import('./phone/host/host.ts')
  const asked = location.hash ? parseAddress(location.hash.slice(1)) : undefined
  new Host(document.body, pages, prepareSession).start(asked ?? { page: 'login', query: location.search })
} else {
  const { startInBrowser } = await import('./phone/browser.ts')
  const address = parseAddress(path + location.search) ?? { page: 'login', query: '' }
  await startInBrowser(document.body, pages, prepareSession, address)
}
