import type { View } from '@/phone/view.ts'
import { madeAt } from '@/shared/page/historyEntry.ts'
import { useEventListener } from '@/shared/page/lasting.ts'
import { runStorage } from '@/shared/session/storage.ts'

/** In a browser: who goes back from where a login in the mall has led isn't shown its steps again. */
export function skipWhenOver(view: View): void {
  if (view.inApp) return
  const skip = () => Number(runStorage.get('loginOverAt') ?? 0) > madeAt(view) && view.close()
  skip()
  // The browser may bring the page back as it was left.
  useEventListener(window, 'pageshow', ({ persisted }) => persisted && skip())
}
