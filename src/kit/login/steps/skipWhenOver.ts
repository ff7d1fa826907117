import type { View } from '@/phone/view.ts'
import { madeAt } from '@/kit/session/historyEntry.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { runStorage } from '@/kit/session/storage.ts'

/** In a browser: closes a step of the login that somebody reaches by going back after the login is over. */
export function skipWhenOver(view: View): void {
  if (view.inApp) return
  const isOver = () => Number(runStorage.get('loginOverAt') ?? 0) > madeAt(view)
  // Without the phone number that the step before has handed over, a step leads nowhere.
  const skip = () => (view.launch.isForgotten || isOver()) && view.close()
  skip()
  // Also when the browser restores the page on the way back.
  useEventListener(window, 'pageshow', ({ persisted }) => persisted && skip())
}
