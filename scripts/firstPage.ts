import { chromium, type Browser, type CDPSession, type Page } from '@playwright/test'
import type { SamplePlatform } from '../demo/index.ts'
import { Client } from '../tests/client.ts'
import { browser as browserOptions, phone } from './phone.ts'

interface Start {
  page: string
  launch?: Record<string, string>
  /** The selector of the goods: what is measured is the time until they show. */
  goods: string
}

const starts: Start[] = [
  { page: 'Client/index', goods: '.product' },
  { page: 'Client/ProductCategoryGoodsList', goods: '.product' },
  { page: 'Client/ProductInfo_mobile', launch: { Pid: '1000101' }, goods: '.detail-price b' },
  { page: 'Client/shoppingcartMain', goods: '.cart-item' },
  { page: 'Client/my_order', goods: '.order-card' },
]

/** In the app the home stands in its shell. */
const shells: Record<string, string> = { 'Client/index': 'Client/indexAppmain' }

export interface FirstPage {
  page: string
  way: 'app' | 'browser'
  /** Until its goods stand there, in ms. */
  time: number
  /** Requests that had to wait for each other until then. */
  rounds: number
  /** Scripts and styles until then. */
  files: number
  /** All requests until then. */
  requests: number
}

interface Network {
  /** In ms, of each answer. */
  latency: number
  /** In bytes a second; -1 for no limit. */
  throughput: number
  slowdown: number
}

/** A phone far from the mast: 1.6 Mbit/s. */
const phoneNetwork: Network = { latency: 150, throughput: 200_000, slowdown: 4 }
/** Only waiting takes time, so that one sees who waits for whom. */
const latencyOnly: Network = { latency: 300, throughput: -1, slowdown: 1 }

/** How a page comes up whose files the phone doesn't have: after a new release, or after a long time. */
export async function firstPages(
  site: string,
  platform: SamplePlatform,
  times: number,
): Promise<FirstPage[]> {
  const browser = await chromium.launch(browserOptions)
  const found: FirstPage[] = []
  for (const start of starts) {
    for (const way of ['browser', 'app'] as const) {
      const open = (network: Network) => openCold(browser, site, platform, start, way, network)
      const { rounds, files, requests } = await open(latencyOnly)
      const measured: number[] = []
      for (let turn = 0; turn < times; turn++) measured.push((await open(phoneNetwork)).time)
      const time = measured.toSorted((one, other) => one - other)[Math.floor(times / 2)]!
      found.push({ page: start.page, way, time, rounds, files, requests })
    }
  }
  await browser.close()
  return found
}

async function openCold(
  browser: Browser,
  site: string,
  platform: SamplePlatform,
  { page: name, launch, goods }: Start,
  way: 'app' | 'browser',
  network: Network,
) {
  const context = await browser.newContext({ ...phone, reducedMotion: 'reduce' })
  const page = await context.newPage()
  const client = new Client(page, site, platform)
  await client.signIn('kehu')
  const open = () =>
    way === 'app' ? client.openApp(shells[name] ?? name, launch) : client.openBrowser(name, launch)
  // A first visit fills the phone's storage, as for a returning user. Then the cache is emptied.
  await open()
  await page.locator(goods).first().waitFor()
  await page.waitForLoadState('networkidle')
  await page.goto('about:blank')
  await page.evaluate(() => sessionStorage.clear()).catch(() => undefined)

  const session = await context.newCDPSession(page)
  await session.send('Network.enable')
  await session.send('Network.clearBrowserCache')
  const { latency, throughput, slowdown } = network
  await session.send('Network.emulateNetworkConditions', {
    offline: false,
    latency,
    downloadThroughput: throughput,
    uploadThroughput: throughput,
  })
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await watchFor(page, goods)
  const requests = recordRequests(session)
  await open()
  const time = await goodsStand(page)
  await context.close()
  return { time, ...summary(requests, time) }
}

/** As a text: what the compiler adds to named functions isn't known in the page. */
async function watchFor(page: Page, goods: string) {
  await page.addInitScript(`
    requestAnimationFrame(function look() {
      const goods = [...document.querySelectorAll('${goods}')]
      if (goods.some((one) => one.getClientRects().length)) goodsStand = performance.now()
      else requestAnimationFrame(look)
    })
  `)
}

async function goodsStand(page: Page): Promise<number> {
  const time = await page.waitForFunction(
    () => (window as unknown as { goodsStand?: number }).goodsStand,
    undefined,
    { polling: 200, timeout: 60_000 },
  )
  return time.jsonValue() as Promise<number>
}

interface Sent {
  url: string
  type: string
  begun: number
  ended?: number
}

function recordRequests(session: CDPSession): Map<string, Sent> {
  const requests = new Map<string, Sent>()
  session.on('Network.requestWillBeSent', ({ requestId, request, type = '', timestamp }) => {
    if (request.url.startsWith('http')) requests.set(requestId, { url: request.url, type, begun: timestamp })
  })
  session.on('Network.loadingFinished', ({ requestId, timestamp }) => {
    const sent = requests.get(requestId)
    if (sent) sent.ended = timestamp
  })
  return requests
}

/** Counts what was loaded until the goods showed. Pictures count as requests, but not in the rounds. */
function summary(requests: Map<string, Sent>, time: number) {
  const all = [...requests.values()]
  const goodsAt = Math.min(...all.map(({ begun }) => begun)) + time / 1000
  const come = all.filter(({ ended, type }) => ended && ended <= goodsAt && type !== 'Image')
  const rounds = new Map<Sent, number>()
  for (const sent of come.toSorted((one, other) => one.begun - other.begun)) {
    const before = come.filter(({ ended }) => ended! <= sent.begun).map((one) => rounds.get(one) ?? 0)
    rounds.set(sent, 1 + Math.max(0, ...before))
  }
  return {
    rounds: Math.max(0, ...rounds.values()),
    files: come.filter(({ url }) => /\/assets\/.+\.(js|css)$/.test(url)).length,
    requests: all.filter(({ begun }) => begun <= goodsAt).length,
  }
}
