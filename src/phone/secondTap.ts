import { parseRecord } from './parseRecord.ts'
import { sessionStore } from './store.ts'

interface Tap {
  x: number
  y: number
  at: number
}

/** Nobody sees a new page and means something on it sooner, in ms. */
const glance = 500
/** How far apart the taps of one finger on one place are. */
const spread = 30

/**
 * The second of two quick taps was aimed at the page or popup that the first one left: it does nothing on what is there
 * now. The tap is kept in the session, since the next page may be a document of its own. (Only where somebody listens to touches does
 * Safari show what is held.)
 */
export function dropSecondTaps(): void {
  let page: Element | null | undefined
  let isLate = false
  addEventListener('pageshow', ({ persisted }) => persisted && (page = undefined))
  addEventListener(
    'touchstart',
    ({ target, touches: [touch] }) => {
      if (!(target instanceof Element) || !touch) return
      const tap: Tap = { x: touch.clientX, y: touch.clientY, at: Date.now() }
      const former = parseRecord<Tap>(sessionStore.get('tap'))
      const touched =
        target.closest('.van-popup, .van-overlay') ??
        target.closest('.view')?.querySelector(':scope > .view-page')
      isLate =
        !!former &&
        touched !== page &&
        Math.abs(tap.at - former.at) < glance &&
        Math.hypot(tap.x - former.x, tap.y - former.y) < spread
      if (isLate) return
      page = touched
      sessionStore.set('tap', JSON.stringify(tap))
    },
    { capture: true, passive: true },
  )
  addEventListener(
    'click',
    (event) => {
      if (!isLate || !event.isTrusted) return
      isLate = false
      event.preventDefault()
      event.stopImmediatePropagation()
    },
    { capture: true },
  )
}
