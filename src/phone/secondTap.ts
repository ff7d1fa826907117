import { parseRecord } from './parseRecord.ts'
import { sessionStore } from './store.ts'

interface Tap {
  x: number
  y: number
  at: number
}

/** Nobody sees a new page and means something on it sooner after a tap, in ms. */
const glance = 500
/** Nor sooner after it came into sight, however long that took. */
const firstLook = 300
/** Two taps on one button within this time are a double tap, in ms. Who wants it twice takes half a second. */
const doubleTap = 450
/** How far apart the taps of one finger on one place are. */
const spread = 30

/** When views came into sight. */
const inSightSince = new WeakMap<Element, number>()

/** Tells that a view has just come into sight. */
export function noteInSight(view: Element): void {
  inSightSince.set(view, Date.now())
}

/** The page or popup that a place belongs to, or a later step of a popup. */
const pageOf = (place: EventTarget | null) =>
  place instanceof Element
    ? (place.closest('[data-step], .van-popup, .van-overlay') ??
      place.closest('.view')?.querySelector(':scope > .view-page'))
    : undefined

const closest = (place: EventTarget | null, selector: string) =>
  place instanceof Element ? place.closest(selector) : null

/** When the finger came down: a busy page hears of it later. */
const timeOf = ({ timeStamp }: Event) => Date.now() - Math.max(0, performance.now() - timeStamp)

/**
 * Of two quick taps in one place the second does nothing where it was aimed at something else: at the page or popup that
 * the first one left, also where the next one comes while the finger is down, or at a button that has already been
 * answered. The tap is kept in the session, since the next page may be a document of its own. (Only where somebody
 * listens to touches does Safari show what is held.)
 */
export function dropSecondTaps(): void {
  /** What the last tap was meant for. */
  let page: ReturnType<typeof pageOf>
  let button: Element | null = null
  let isSecond = false
  addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return
    page = undefined
    document.querySelectorAll('.view').forEach(noteInSight)
  })
  addEventListener(
    'touchstart',
    (event) => {
      const { target } = event
      const [touch] = event.touches
      if (!touch) return
      // The window hears nothing more of it where the page is gone by then.
      target?.addEventListener('touchend', endTap as EventListener, { once: true, passive: false })
      const tap: Tap = { x: touch.clientX, y: touch.clientY, at: timeOf(event) }
      const touched = pageOf(target)
      const touchedButton = closest(target, '.van-button')
      isSecond = isSameUser(tap, touched !== page, !!touchedButton && touchedButton === button, target)
      if (isSecond) return
      page = touched
      button = touchedButton
      sessionStore.set('tap', JSON.stringify(tap))
    },
    { capture: true, passive: true },
  )

  function endTap(event: TouchEvent) {
    const [touch] = event.changedTouches
    const below = touch && document.elementFromPoint(touch.clientX, touch.clientY)
    // Then no click follows.
    if ((isSecond || (below && pageOf(below) !== page)) && event.cancelable) event.preventDefault()
  }
}

function isSameUser(tap: Tap, isElsewhere: boolean, isSameButton: boolean, target: EventTarget | null) {
  const former = parseRecord<Tap>(sessionStore.get('tap'))
  if (!former || Math.hypot(tap.x - former.x, tap.y - former.y) >= spread) return false
  const view = closest(target, '.view')
  const since = Math.abs(tap.at - former.at)
  return (
    (isElsewhere && since < glance) ||
    (isSameButton && since < doubleTap) ||
    (!!view && tap.at - (inSightSince.get(view) ?? -Infinity) < firstLook)
  )
}
