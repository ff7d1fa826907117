import { chromium, type Page } from '@playwright/test'
import { warehouseName } from '../demo/goods/samples/warehouse.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { Client } from '../tests/client.ts'
import { browser as browserOptions, phone } from './phone.ts'

/** The speed of a thumb in a hurry, in pixels a second. */
const speed = 5000

interface LongFrame {
  /** In ms. */
  duration: number
  /** The page itself was busy; otherwise the frame waited for the machine. */
  isBusy: boolean
}

/** The frames over 50 ms while the product list is scrolled from its first to its last goods. */
export async function longFrames(
  site: string,
  platform: SamplePlatform,
  slowdown: number,
): Promise<{ goods: number; frames: LongFrame[] }> {
  const browser = await chromium.launch(browserOptions)
  const page = await browser.newPage({ ...phone, reducedMotion: 'reduce' })
  const client = new Client(page, site, platform)
  await client.signIn('kehu')
  await client.openApp('Client/ProductList_mobile', {
    isinitproductlistpage: 'false',
    proname: warehouseName,
  })
  const goods = client.view.getByRole('article')
  await goods.first().waitFor()
  await loadAll(page)

  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await watchFrames(page)
  while (!(await isAtEnd(page))) {
    await session.send('Input.synthesizeScrollGesture', { x: 195, y: 600, yDistance: -20_000, speed })
  }
  const result = { goods: await goods.count(), frames: await page.evaluate<LongFrame[]>('longFrames') }
  await browser.close()
  return result
}

async function loadAll(page: Page) {
  await page.evaluate(async () => {
    const list = document.querySelector('.page-content')!
    while (!list.querySelector('.paged-foot')?.textContent?.includes('没有更多')) {
      list.scrollTop = list.scrollHeight
      await new Promise((resolve) => setTimeout(resolve, 20))
    }
    list.scrollTop = 0
  })
  await page.waitForTimeout(1000)
}

/** As a text: what the compiler adds to named functions isn't known in the page. */
async function watchFrames(page: Page) {
  await page.evaluate(`
    longFrames = []
    new PerformanceObserver((list) => {
      for (const { duration, blockingDuration } of list.getEntries()) {
        longFrames.push({ duration: Math.round(duration), isBusy: blockingDuration > 0 })
      }
    }).observe({ type: 'long-animation-frame' })
  `)
}

async function isAtEnd(page: Page): Promise<boolean> {
  return page.evaluate(() => {
    const { scrollTop, clientHeight, scrollHeight } = document.querySelector('.page-content')!
    return scrollTop + clientHeight > scrollHeight - 100
  })
}
