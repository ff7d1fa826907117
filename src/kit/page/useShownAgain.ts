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
  // A browser's page that starts out of sight lies below another one, with which it was loaded anew.
  let wasShown = visible.value || !inApp
  watch(visible, (isShown) => {
    if (isShown && wasShown) action()
    wasShown = true
  })
  view.on('lookAgain', () => visible.value && action())
  // There a page that is out of sight isn't visible either.
  if (!inApp) return
  useEventListener(document, 'visibilitychange', () => {
    if (document.visibilityState === 'visible' && visible.value) action()
  })
}

/**
 * For a change that others show. Those out of sight ask for it when they come back; the one in front, if this page was
 * left before the answer came, learns of it here.
 */
export function tellPageInFront(view: View): void {
  if (view.visible.value) return
  for (const id of view.list()) view.fire(id, 'lookAgain')
}
