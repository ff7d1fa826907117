import { watch } from 'vue'
import { useView, type View } from '@/phone/view.ts'
import { useEventListener } from './listeners.ts'

/**
 * Runs each time the page comes back into sight, not when it first shows: from a page that lay above it, or from
 * another app.
 */
export function useShownAgain(action: () => void): void {
  const view = useView()
  const { visible, inApp } = view
  // In a browser a page that starts hidden was loaded again, below another one: it counts as shown before.
  let wasShown = visible.value || !inApp
  watch(visible, (isShown) => {
    if (isShown && wasShown) action()
    wasShown = true
  })
  view.on('lookAgain', () => visible.value && action())
  // In a browser `visible` already follows the document's visibility.
  if (!inApp) return
  useEventListener(document, 'visibilitychange', () => {
    if (document.visibilityState === 'visible' && visible.value) action()
  })
}

/**
 * Loads the page anew when the browser's back restores it: it would show money as it was before a payment, or a form that
 * is sent. `isOver`: only if that holds by then.
 */
export function useReloadWhenRestored(isOver = () => true): void {
  const view = useView()
  useEventListener(window, 'pageshow', ({ persisted }) => persisted && isOver() && view.reload())
}

/**
 * Lets the page in front update itself, if this one was left before the answer to a change came. Hidden pages do so
 * when they are shown again.
 */
export function tellPageInFront(view: View): void {
  if (view.visible.value) return
  for (const id of view.list()) view.fire(id, 'lookAgain')
}
