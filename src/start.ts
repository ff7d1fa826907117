import { parseAddress } from './phone/address.ts'
import { firstViews } from './phone/host/keptViews.ts'
import { loadChunk } from './phone/loadChunk.ts'
import { startAddress } from './phone/pageFrame.ts'
import { runsInApp } from './phone/runsInApp.ts'
import { dropSecondTaps } from './phone/secondTap.ts'
import { stylesStand } from './phone/stylesStand.ts'
import { sessionOwner, showsCurrentSession } from './platform/sessionOwner.ts'
import { dropPrefetched, prefetchFirstCalls } from './kit/session/firstCalls.ts'
import { forgetOthers } from './kit/session/storage.ts'
import { showFailure } from './phone/viewFailure.ts'
import { settingsFaults } from './settings.ts'
import './styles/base.css'

for (const fault of settingsFaults) console.error(`Settings: ${fault}; the default is used.`)
dropSecondTaps()
if (!('ontouchstart' in window)) {
  void import('./phone/mouseAsFinger.ts').then(({ mouseAsFinger }) => mouseAsFinger())
} else if (/iPhone|iPad|Macintosh/.test(navigator.userAgent)) {
  void import('./phone/iPhone.ts').then(({ suitIPhone }) => suitIPhone())
}

// On the way back a phone browser restores a page as it was left, with the data of whoever was logged in then.
addEventListener('pageshow', ({ persisted }) => {
  if (persisted && !showsCurrentSession()) location.reload()
})

for (const input of ['pointerdown', 'keydown']) {
  addEventListener(input, dropPrefetched, { capture: true, once: true })
}
setTimeout(dropPrefetched, 20_000)

/** Starts the client. The first requests go while the code that draws pages, and the styles, are still loading. */
async function start() {
  try {
    forgetOthers(sessionOwner())
    if (runsInApp()) {
      const asked = location.hash ? parseAddress(location.hash.slice(1)) : undefined
      const first = firstViews(asked)
      first.forEach(prefetchFirstCalls)
      const { startInApp } = await loadChunk(() => import('./startInApp.ts'))
      await stylesStand()
      startInApp(asked ?? { page: 'login', query: location.search }, first)
    } else {
      const address = parseAddress(startAddress()) ?? { page: 'login', query: '' }
      prefetchFirstCalls(address)
      const { startAsPage } = await loadChunk(() => import('./startAsPage.ts'))
      await stylesStand()
      await startAsPage(address)
    }
    document.getElementById('not-started')?.remove()
  } catch (error) {
    console.error('The client did not start', error)
    showFailure(document.body, { reload: () => location.reload() })
  }
}
void start()
