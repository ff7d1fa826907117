import { sideOf } from '@/phone/address.ts'
import { pageBehind } from '@/phone/pageBehind.ts'
import type { PlainPage } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'

/** In a browser: whether this page of the same side is one step back. */
export const isBehind = (view: View, page: string): boolean =>
  history.length > 1 && pageBehind().startsWith(`${location.origin}/${sideOf(view.page)}/${page}.html`)

/**
 * In a browser: makes back lead to `page`, to which this one belongs, even if the user came by a link. The app needs no
 * help.
 */
export function backTo(view: View, page: PlainPage): void {
  if (view.inApp) return
  view.onBack(() => {
    // If that page is one step back, it is shown as it was left; otherwise it takes the place of this one.
    view.close()
    if (!isBehind(view, page)) void view.open(page)
  })
}
