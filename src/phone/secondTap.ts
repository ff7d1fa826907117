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

/** The page or popup that a place belongs to, or a later step of a popup. */
const pageOf = (place: EventTarget | null) =>
  place instanceof Element
    ? (place.closest('[data-step], .van-popup, .van-overlay') ??
      place.closest('.view')?.querySelector(':scope > .view-page'))
    : undefined

/**
 * The second of two quick taps was aimed at the page or popup that the first one left: it does nothing on what is there
 * now, also where that comes while the finger is down. The tap is kept in the session, since the next page may be a
 * document of its own. (Only where somebody listens to touches does Safari show what is held.)
 */
export function dropSecondTaps(): void {
  /** What the last tap was meant for. */
  let page: ReturnType<typeof pageOf>
  addEventListener('pageshow', ({ persisted }) => persisted && (page = undefined))
  addEventListener(
    'touchstart',
    ({ target, touches: [touch] }) => {
      if (!touch) return
      // The window hears nothing more of it where the page is gone by then.
      target?.addEventListener('touchend', endTap as EventListener, { once: true, passive: false })
      const tap: Tap = { x: touch.clientX, y: touch.clientY, at: Date.now() }
      const former = parseRecord<Tap>(sessionStore.get('tap'))
      const touched = pageOf(target)
      const isSecond =
        !!former &&
        touched !== page &&
        Math.abs(tap.at - former.at) < glance &&
        Math.hypot(tap.x - former.x, tap.y - former.y) < spread
      if (isSecond) return
      page = touched
      sessionStore.set('tap', JSON.stringify(tap))
    },
    { capture: true, passive: true },
  )

  function endTap(event: TouchEvent) {
    const [touch] = event.changedTouches
    const below = touch && document.elementFromPoint(touch.clientX, touch.clientY)
    // Then no click follows.
    if (below && pageOf(below) !== page && event.cancelable) event.preventDefault()
  }
}
