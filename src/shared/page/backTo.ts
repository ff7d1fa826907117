import { sideOf } from '@/phone/address.ts'
import { pageBehind } from '@/phone/pageBehind.ts'
import type { View } from '@/phone/view.ts'

/** In a browser, back leads to the page that this one belongs to, also for who came by a link. The app has its views. */
export function backTo(view: View, page: string): void {
  if (view.inApp) return
  view.onBack(() => {
    // It is one step back, as it was left; otherwise it takes the place of this page.
    view.close()
    const isBehind = pageBehind().startsWith(`${location.origin}/${sideOf(view.page)}/${page}.html`)
    if (!isBehind || history.length < 2) void view.open(page)
  })
}
