import { watch } from 'vue'
import { useView } from '@/phone/view.ts'
import { useEventListener } from './lasting.ts'

/**
 * Runs each time the page comes back into sight, not when it first shows: from a page that lay above it, or from
 * another app.
 */
export function useShownAgain(action: () => void): void {
  const { visible, inApp } = useView()
  // A browser's page that starts out of sight lies below another one, with which it was loaded anew.
  let wasShown = visible.value || !inApp
  watch(visible, (isShown) => {
    if (isShown && wasShown) action()
    wasShown = true
  })
  // There a page that is out of sight isn't visible either.
  if (!inApp) return
  useEventListener(document, 'visibilitychange', () => {
    if (document.visibilityState === 'visible' && visible.value) action()
  })
}
