import type { BrowserContextOptions, LaunchOptions } from '@playwright/test'
import { chromiumPath, keepingChromiumPath } from './chromium.mjs'

/** The browser and the phone of page tests, pictures and measurements. */
export const browser: LaunchOptions = {
  executablePath: chromiumPath(),
  args: [
    '--disable-quic',
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
    '--no-first-run',
  ],
}

/** The same browser with pages kept for the way back. */
export const keepingBrowser: LaunchOptions = {
  ...browser,
  executablePath: keepingChromiumPath(),
  ignoreDefaultArgs: ['--disable-back-forward-cache'],
}

export const phone = {
  viewport: { width: 390, height: 844 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'zh-CN',
  timezoneId: 'Asia/Shanghai',
} satisfies BrowserContextOptions

// The demo platform runs in the same process, and its clock is the phone's.
process.env.TZ = phone.timezoneId
