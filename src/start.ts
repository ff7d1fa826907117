import { parseAddress } from './phone/address.ts'
import { runsInApp } from './phone/runsInApp.ts'
import { storage } from './shared/session/storage.ts'
import { prepareSession } from './shared/session/usePage.ts'
import { showFailure } from './phone/viewFailure.ts'
import { settingsFaults } from './settings.ts'
import './styles/base.css'

for (const fault of settingsFaults) console.error(`Settings: ${fault}; the default is used.`)
if (!('ontouchstart' in window)) {
  void import('./phone/mouseAsFinger.ts').then(({ mouseAsFinger }) => mouseAsFinger())
}

// A phone browser's back brings a page to life as it was left. It belongs to whoever was logged in then.
const user = storage.get('accountInfo')?.Id
addEventListener('pageshow', ({ persisted }) => {
  if (persisted && storage.get('accountInfo')?.Id !== user) location.reload()
})

try {
  if (runsInApp()) {
    const [{ Host }, { pages }] = await Promise.all([import('./phone/host/host.ts'), import('virtual:pages')])
    const asked = location.hash ? parseAddress(location.hash.slice(1)) : undefined
    new Host(document.body, pages, prepareSession).start(asked ?? { page: 'login', query: location.search })
  } else {
    const [{ startInBrowser }, { pages }] = await Promise.all([
      import('./phone/browser.ts'),
      import('virtual:own-page'),
    ])
    const address = parseAddress(location.pathname + location.search) ?? { page: 'login', query: '' }
    await startInBrowser(document.body, pages, prepareSession, address)
  }
  document.getElementById('not-started')?.remove()
} catch (error) {
  console.error('The client did not start', error)
  showFailure(document.body, { reload: () => location.reload() })
}
