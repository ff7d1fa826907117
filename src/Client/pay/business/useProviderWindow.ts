import { SiteWindow } from '@/phone/device/siteWindow.ts'
import type { PayBridgeMessage } from '@/phone/events.ts'
import { useEventListener, useInterval } from '@/kit/page/listeners.ts'
import type { PayBridgeAnswer } from './bridge.ts'

/** The provider's payment page. `closed` hears when the customer has closed it. */
export function useProviderWindow(hear: (request: PayBridgeMessage) => void, closed: () => void) {
  let provider: SiteWindow | undefined
  const watching = useInterval(() => {
    if (!provider?.isClosed) return
    forget()
    closed()
  }, 500)

  function forget() {
    provider = undefined
    watching.stop()
  }

  useEventListener(window, 'message', (event) => {
    if (!provider?.hasSent(event)) return
    const { method, callback = '', data = {} } = (event.data ?? {}) as Partial<PayBridgeMessage>
    if (typeof method === 'string') hear({ method, callback: String(callback), data })
  })

  return {
    /** Opens the window. Browsers allow that only in the tap itself; false when they refuse. */
    open(): boolean {
      provider = SiteWindow.open('injectJavaScript')
      if (provider) watching.start()
      return provider !== undefined
    },
    load: (address: string) => provider?.load(address),
    answer: (callback: string, answer: PayBridgeAnswer) => provider?.tell({ callback, answer }),
    close(): void {
      const open = provider
      forget()
      open?.close()
    },
  }
}
