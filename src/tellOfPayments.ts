import { whenIdle } from './phone/whenIdle.ts'
import type { View } from './phone/view.ts'
import { storage } from './kit/session/storage.ts'

/**
 * For each page that starts. The connection may have broken when an order was paid by WeChat or Alipay, and the app been
 * closed before the platform heard of it: the next page tells it, whichever that is.
 */
export function tellOfPayments(view: View): void {
  if (!Object.keys(storage.get('sentPayments') ?? {}).length) return
  whenIdle(async () => {
    // If its code doesn't load, a later page does it.
    const code = await import('./shared/pay/tellOfPayment.ts').catch(() => undefined)
    if (await code?.tellOfAll()) for (const id of view.list()) view.fire(id, 'lookAgain')
  })
}
