import { parseRecord } from './parseRecord.ts'
import { sessionStore } from './store.ts'

interface Tap {
  x: number
  y: number
  at: number
}

/** In ms after a tap: nobody can aim at something on a new page sooner. */
const glance = 500
/** In ms after a page came into sight: a tap before that was meant for the former page. */
const firstLook = 300
/** Two taps on one button within this time are a double tap, in ms. Who wants it twice takes half a second. */
const doubleTap = 450
/** In ms after something has scrolled: a touch without a click has only stopped it. */
const standstill = 100
/** In px: taps that are closer to each other count as on one place. */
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
  /** What this document has stored of it. If the session holds another tap by now, that one was on another page. */
  let stored: string | undefined
  let isSecond = false
  let touchedAt = Infinity
  let hasClicked = false
  let scrolledAt = -Infinity
  addEventListener('scroll', (event) => (scrolledAt = timeOf(event)), { capture: true, passive: true })
  addEventListener('click', () => (hasClicked = true), { capture: true })
  addEventListener('pageshow', ({ persisted }) => {
    if (persisted) document.querySelectorAll('.view').forEach(noteInSight)
  })
  addEventListener(
    'touchstart',
    (event) => {
      const { target } = event
      const [touch] = event.touches
      if (!touch) return
      // On the touched element: the window gets no "touchend" if the page is gone by then.
      target?.addEventListener('touchend', endTap as EventListener, { once: true, passive: false })
      const tap: Tap = { x: touch.clientX, y: touch.clientY, at: timeOf(event) }
      const touched = pageOf(target)
      const touchedButton = closest(target, '.van-button')
      const isElsewhere = touched !== page || sessionStore.get('tap') !== stored
      const isSameButton = !!touchedButton && touchedButton === button
      // Asked only now, since a busy page hears late that it has scrolled.
      const wasStop = !hasClicked && scrolledAt > touchedAt - standstill
      isSecond = !wasStop && isSecondTap(tap, isElsewhere, isSameButton, target)
      if (isSecond) return
      page = touched
      button = touchedButton
      touchedAt = tap.at
      hasClicked = false
      stored = JSON.stringify(tap)
      sessionStore.set('tap', stored)
    },
    { capture: true, passive: true },
  )

  function endTap(event: TouchEvent) {
    const [touch] = event.changedTouches
    const below = touch && document.elementFromPoint(touch.clientX, touch.clientY)
    // Without its default action the touch makes no click.
    if ((isSecond || (below && pageOf(below) !== page)) && event.cancelable) event.preventDefault()
  }
}

function isSecondTap(tap: Tap, isElsewhere: boolean, isSameButton: boolean, target: EventTarget | null) {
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
