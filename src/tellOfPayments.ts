import { atRest } from './phone/atRest.ts'
import { storage } from './kit/session/storage.ts'

/**
 * The connection may have broken when an order was paid by WeChat or Alipay, and the app been closed before the platform
 * heard of it. The next document tells it, as soon as there is a connection. `booked`: orders look otherwise now.
 */
export function tellOfPayments(booked = () => {}): void {
  const tell = () => {
    if (!Object.keys(storage.get('sentPayments') ?? {}).length) return
    atRest(async () => {
      // Without its code the next document does it.
      const code = await import('./shared/pay/tellOfPayment.ts').catch(() => undefined)
      if (await code?.tellOfAll()) booked()
    })
  }
  tell()
  addEventListener('online', tell)
}
