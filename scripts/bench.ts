/*
 * Measures the built client in Chromium against a sample platform that it starts itself, and
 * prints five reports: first visits, opening a page, scrolling, memory and script sizes. The
 * reports run one after another, so that they don't take processor time from each other. Opening
 * is timed inside the page, by a click listener and a paint observer that are installed before the
 * page loads. CLIENT_BUILD must name the folder of the build.
 */
import { readFileSync } from 'node:fs'
import { chromium, type Browser, type Page } from '@playwright/test'
import { SamplePlatform } from '../demo/index.ts'
import { serveBuilt, serveDemoFiles } from '../demo/site.ts'
import { pageSizes } from '../build/pageSizes.ts'
import { firstPages } from './firstPage.ts'
import { browser as browserOptions, phone } from './phone.ts'
import { longFrames } from './scrolling.ts'

/**
 * How many times slower the processor runs. The first report doesn't use it: firstPage.ts has its
 * own value.
 */
const slowdown = 4
/**
 * Rounds that are opened but not counted, so that one-time work such as compiling scripts stays
 * out of the medians.
 */
const warmUps = 5
const rounds = 25
/** Nobody taps on a new page sooner, in ms; a quicker tap was meant for the page before, and does nothing. */
const glance = 600

const platform = new SamplePlatform()
/**
 * The demo's files are tried first; what `serveDemoFiles` declines by a falsy result goes to the
 * build.
 */
const site = await platform.listen(0, (...exchange) => {
  if (!serveDemoFiles(...exchange)) serveBuilt(...exchange)
})
const asView = `${site}/#/Client/bench.html`
const asRoute = `${site}/Client/benchRoutes.html`

// These calls run before the functions below are reached, which works since declarations are
// hoisted. Constants aren't, so one that a report reads must stand above.
await reportFirstPages()
await reportOpening()
await reportScrolling()
await reportMemory()
reportSizes()
await platform.close()

async function reportFirstPages() {
  console.log(`
The first page of a customer who was here before, with none of its files in the phone
(1.6 Mbit/s, 150 ms, processor slowed 4 times, medians of 5)
   until its goods stand there`)
  // The 5 is the number of timed loads; the heading repeats it by hand.
  for (const { page, way, time, rounds, files, requests } of await firstPages(site, platform, 5)) {
    console.log(
      `${time.toFixed(0).padStart(7)} ms, ${rounds} rounds, ${String(files).padStart(2)} of ${requests} requests ` +
        `for scripts and styles  ${page}, ${way}`,
    )
  }
}

/**
 * Both pages take turns in one browser, so a machine that slows down meanwhile affects both alike.
 */
async function reportOpening() {
  const browser = await chromium.launch(browserOptions)
  const view = await openSlowed(browser, asView)
  const route = await openSlowed(browser, asRoute)
  const times = { view: [] as number[], route: [] as number[] }
  for (let round = 1; round <= warmUps + rounds; round++) {
    // Each page starts as number 1, so round 1 opens page 2, and round 30 page 31.
    const number = round + 1
    const [viewTime, routeTime] = [await openNext(view, number), await openNext(route, number)]
    if (round <= warmUps) continue
    times.view.push(viewTime)
    times.route.push(routeTime)
  }
  await browser.close()
  const [viewTime, routeTime] = [median(times.view), median(times.route)]
  console.log(`
Opening a page of 20 product cards, from the tap to the painted page
(processor slowed ${slowdown} times, without animations, medians of ${rounds})
  as a view, earlier ones stay alive  ${viewTime.toFixed(0).padStart(5)} ms
  as a route of one application       ${routeTime.toFixed(0).padStart(5)} ms
  view / route                        ${(viewTime / routeTime).toFixed(2).padStart(5)}`)
}

async function reportScrolling() {
  const { goods, frames } = await longFrames(site, platform, slowdown)
  // The 0 keeps `-Infinity` out of the report when there were no long frames.
  const longest = Math.max(0, ...frames.map(({ duration }) => duration))
  console.log(`
Frames over 50 ms while scrolling ${goods.toLocaleString('en')} goods (processor slowed ${slowdown} times)
  all                      ${String(frames.length).padStart(5)}, the longest ${longest} ms
  by the page's own work   ${String(frames.filter(({ isBusy }) => isBusy).length).padStart(5)}`)
}

/**
 * The processor is slowed only once the button stands, so loading runs at full speed.
 */
async function openSlowed(browser: Browser, address: string): Promise<Page> {
  const page = await browser.newPage({ ...phone, reducedMotion: 'reduce' })
  await page.addInitScript(() => {
    const state = { tapped: 0, painted: {} as Record<string, number> }
    Object.assign(window, { bench: state })
    // `timeStamp` is the time of the event, not of its handler, so waiting for a busy page counts.
    // Capturing on the window comes before the page's own handlers.
    addEventListener('click', (event) => (state.tapped = event.timeStamp), { capture: true })
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries() as (PerformanceEntry & {
        identifier: string
        renderTime: number
      })[]) {
        // On the same clock as the tap's `timeStamp`, so the two can be subtracted.
        state.painted[entry.identifier] = entry.renderTime
      }
    }).observe({ type: 'element', buffered: true })
  })
  await page.goto(address)
  await button(page).waitFor()
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  return page
}

/**
 * Numbers must follow each other: the wait is for the paint named `page-<number>`, and a skipped
 * number would end in a timeout. A tap at 5000 ms painted at 5180 gives 180.
 */
async function openNext(page: Page, number: number): Promise<number> {
  // The other page was in front during the last turn, and a page in the background may not paint.
  await page.bringToFront()
  // By position, which is the same on each page: a search for the button would count as the page's time.
  await page.touchscreen.tap(phone.viewport.width / 2, phone.viewport.height - 30)
  const time = await page.waitForFunction((name) => {
    const { tapped, painted } = (
      window as unknown as { bench: { tapped: number; painted: Record<string, number> } }
    ).bench
    // Undefined until the paint is reported, which keeps the wait going.
    return painted[name] && painted[name] - tapped
  }, `page-${number}`)
  // Waits until the opened page has come to rest, which would slow the next one down.
  await page.waitForTimeout(glance)
  return (await time.jsonValue()) as number
}

/**
 * Earlier views stay in the document, each with its own button, so the last one that isn't hidden
 * is taken.
 */
function button(page: Page) {
  return page.locator('.view:not([data-hidden])').last().getByRole('button', { name: '下一页' })
}

async function reportMemory() {
  const browser = await chromium.launch(browserOptions)
  const page = await browser.newPage({ ...phone, reducedMotion: 'reduce' })
  await page.goto(asView)
  await button(page).waitFor()
  const first = await memory(browser, page)
  // The first view is already open, so 19 taps make 20.
  for (let number = 2; number <= 20; number++) {
    await button(page).tap()
    await page.getByRole('heading', { name: `第 ${number} 页` }).waitFor()
    await page.waitForTimeout(glance)
  }
  const all = await memory(browser, page)
  await browser.close()
  console.log(`
Memory after a garbage collection
   1 view   ${first}
  20 views  ${all}`)
}

async function memory(browser: Browser, page: Page): Promise<string> {
  const session = await page.context().newCDPSession(page)
  await session.send('HeapProfiler.collectGarbage')
  await session.send('HeapProfiler.collectGarbage')
  const { usedSize } = await session.send('Runtime.getHeapUsage')
  const { nodes } = await session.send('Memory.getDOMCounters')
  // Processes are known to the browser, not to a page, hence a session of its own.
  const { processInfo } = await (await browser.newBrowserCDPSession()).send('SystemInfo.getProcessInfo')
  const resident = processInfo.filter(({ type }) => type === 'renderer').map(({ id }) => privateMemory(id))
  // There may be several renderers; the largest is taken for the page's. At 0 the text leaves this
  // part out.
  const process = Math.max(...resident)
  return `${megabytes(usedSize)} of scripts, ${nodes} nodes${process ? `, ${megabytes(process)} in all` : ''}`
}

/** Of one process, in bytes; 0 where the system doesn't tell. */
function privateMemory(id: number): number {
  try {
    // Adds up the private lines, which leaves out memory shared with other processes. 120 kB and
    // 3000 kB give 3,194,880 bytes.
    const pages = readFileSync(`/proc/${id}/smaps_rollup`, 'utf8').matchAll(/^Private_\w+:\s+(\d+) kB/gm)
    return [...pages].reduce((sum, [, size]) => sum + Number(size) * 1024, 0)
  } catch {
    // Systems without `/proc` end here, as does a process that has gone.
    return 0
  }
}

/**
 * Prints in the order in which `pageSizes` gives the pages; nothing is sorted here.
 */
function reportSizes() {
  console.log('\nCompressed scripts of each page, largest first')
  for (const { page, bytes, files } of pageSizes(process.env.CLIENT_BUILD!)) {
    console.log(`${(bytes / 1000).toFixed(1).padStart(7)} kB in ${String(files).padStart(2)} files  ${page}`)
  }
}

/**
 * Sorts a copy. Of 25 values it takes index 12, the middle one; an even count would give the upper
 * of the two in the middle.
 */
function median(values: number[]): number {
  const sorted = values.toSorted((one, other) => one - other)
  return sorted[Math.floor(sorted.length / 2)]!
}

/**
 * Millions of bytes, not 1024 squared: 52,400,000 gives 52.4 MB.
 */
function megabytes(bytes: number): string {
  return `${(bytes / 1e6).toFixed(1)} MB`
}
