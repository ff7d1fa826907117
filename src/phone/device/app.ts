import { App } from '@capacitor/app'
import { Capacitor } from '@capacitor/core'

/** True in an app from a store, where the client is wrapped; false in a browser, also from the home screen. */
export function isWrapped(): boolean {
  return Capacitor.isNativePlatform()
}

export function phoneSystem(): 'ios' | 'android' {
  const isApple = isWrapped() ? Capacitor.getPlatform() === 'ios' : checkIsIOS()
  return isApple ? 'ios' : 'android'
}

/** By what the browser says of itself. */
export function checkIsIOS(): boolean {
  return /\(i[^;]+;( U;)? CPU.+Mac OS X/.test(navigator.userAgent)
}

/** WeChat's built-in browser. */
export function isWxBrower(): boolean {
  return /MicroMessenger/i.test(navigator.userAgent)
}

/** The version that the store installed, "" in a browser: that always runs the newest. */
export async function installedVersion(): Promise<string> {
  return isWrapped() ? (await App.getInfo()).version : ''
}

/** False where the system lets no app quit: iOS and browsers. */
export async function quitApp(): Promise<boolean> {
  if (!isWrapped() || phoneSystem() === 'ios') return false
  await App.exitApp()
  return true
}
