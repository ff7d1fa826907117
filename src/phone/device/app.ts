interface Bridges {
  androidBridge?: unknown
  webkit?: { messageHandlers?: { bridge?: unknown } }
}

/**
 * The system that the client is wrapped for, read from the same bridges as Capacitor does: its library would weigh on
 * every page in a browser.
 */
function wrappedFor(): 'ios' | 'android' | undefined {
  const { androidBridge, webkit } = window as Bridges
  if (androidBridge) return 'android'
  return webkit?.messageHandlers?.bridge ? 'ios' : undefined
}

/** True in an app from a store, where the client is wrapped; false in a browser, also from the home screen. */
export function isWrapped(): boolean {
  return wrappedFor() !== undefined
}

export function phoneSystem(): 'ios' | 'android' {
  return wrappedFor() ?? (isIOSBrowser() ? 'ios' : 'android')
}

/** Whether this is a browser on iOS, going by its user agent. */
export function isIOSBrowser(): boolean {
  return /\(i[^;]+;( U;)? CPU.+Mac OS X/.test(navigator.userAgent)
}

/** WeChat's built-in browser. */
export function isWeixinBrowser(): boolean {
  return /MicroMessenger/i.test(navigator.userAgent)
}

/** WeChat's browser can't download: there people save a picture by a long press. */
export const canSavePictures = (): boolean => !isWeixinBrowser()

/** The version that the store installed, "" in a browser: that always runs the newest. */
export async function installedVersion(): Promise<string> {
  if (!isWrapped()) return ''
  const { App } = await import('@capacitor/app')
  return (await App.getInfo()).version
}

/** False where the system lets no app quit: iOS and browsers. */
export async function quitApp(): Promise<boolean> {
  if (!isWrapped() || phoneSystem() === 'ios') return false
  const { App } = await import('@capacitor/app')
  await App.exitApp()
  return true
}
