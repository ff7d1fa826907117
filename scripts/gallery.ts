/*
 * Photographs the app's pages on a phone-sized screen and gathers the pictures in an HTML gallery.
 * Page files and prepared shots are merged into one list of planned pictures, which the words on
 * the command line narrow down. Several workers then empty a shared queue, and each picture gets a
 * sample platform and a browser context of its own. Console errors, page errors and visible faults
 * travel with the picture into `pictures.json`, `index.html` and the printed summary. Pictures
 * outside the selection are carried over from the previous `pictures.json`, so a partial run still
 * gives a full gallery.
 */
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { chromium, type Browser, type Page } from '@playwright/test'
import { findPages } from '../build/pages.ts'
import { SamplePlatform } from '../demo/index.ts'
import { serveBuilt, serveDemoFiles } from '../demo/site.ts'
import { isForVisitors } from '../src/kit/session/visitorPages.ts'
import { Client, tellNothingNew } from '../tests/client.ts'
import { findShots, type Shot } from '../tests/shots.ts'
import { overview, type Picture } from './galleryOverview.ts'
import { lookFaults } from './lookFaults.ts'
import { browser as browserOptions, phone } from './phone.ts'

const accounts: Record<string, string> = {
  Client: 'kehu',
  Manage: 'changjia',
  Supplier: 'gongying',
  Shop: 'guest-1001',
  nologin: 'guest-1001',
}
/**
 * With `orders --narrow`, the pages that have "orders" in their page path or file name are taken,
 * 320 px wide. Several words widen the choice: one match is enough.
 */
const values = process.argv.slice(2)
const words = values.filter((value) => !value.startsWith('--'))
const isNarrow = values.includes('--narrow')
const isLong = values.includes('--long')
const width = isNarrow ? 320 : phone.viewport.width
/**
 * Narrow pictures have a folder and a list of their own. In a shared one, the two widths would
 * overwrite each other under the same file names.
 */
const folder = fileURLToPath(new URL(isNarrow ? '../gallery/narrow' : '../gallery', import.meta.url))
const list = join(folder, 'pictures.json')

const shots = await findShots()
/**
 * Holds the unwanted pictures too, because this list also decides which earlier ones survive and
 * in which order the gallery shows them.
 */
const all = findPages(fileURLToPath(new URL('../src', import.meta.url))).flatMap(({ page, file }) =>
  shotsOf(page, file).map((shot) => ({
    shot,
    group: dirname(file),
    picture: `${shot.page}${shot.name ? `-${shot.name}` : ''}.png`,
    isWanted: !words.length || words.some((word) => `${page} ${file}`.includes(word)),
  })),
)
const planned = all.filter(({ isWanted }) => isWanted)
if (!planned.length) throw new Error(`No page has "${words.join('" or "')}" in its path.`)

// Pictures of earlier runs stay, unless this run takes them anew or their page is gone.
const pictures = new Map<string, Picture>()
const before: Picture[] = existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')) : []
// This has to come before the photographing, or it would delete new files. Because the old file
// goes first, a shot that fails now leaves no outdated picture behind.
for (const picture of before) {
  if (all.some((one) => one.picture === picture.file && !one.isWanted)) pictures.set(picture.file, picture)
  else rmSync(join(folder, picture.file), { force: true })
}

// Calls that the demo platform refuses show in the page's own console.
console.warn = () => {}

const browser = await chromium.launch(browserOptions)
/**
 * A copy, since the workers empty it and `planned` is needed again for the summary.
 */
const waiting = [...planned]
await Promise.all(
  Array.from({ length: availableParallelism() }, async () => {
    // `shift` runs without a pause between looking and taking, so two workers can't get the same
    // shot. A worker ends when the queue is empty.
    for (let next = waiting.shift(); next; next = waiting.shift())
      pictures.set(next.picture, await photograph(browser, next.shot, next.group, next.picture))
  }),
)
await browser.close()

/**
 * The workers finish in any order; going through `all` brings back the order of the pages. A page
 * that was not chosen and has no earlier picture is left out.
 */
const kept = all.flatMap(({ picture }) => pictures.get(picture) ?? [])
mkdirSync(folder, { recursive: true })
writeFileSync(list, JSON.stringify(kept, null, 1))
writeFileSync(join(folder, 'index.html'), overview(kept, width))
const taken = planned.map(({ picture }) => pictures.get(picture)!)
for (const { file, errors, faults } of taken) {
  if (errors.length + faults.length) console.log([file, ...errors, ...faults].join('\n  '))
}
/**
 * Counts pictures, not messages: one with three errors adds 1.
 */
const count = (kind: 'errors' | 'faults') => taken.filter((picture) => picture[kind].length).length
console.log(
  `${taken.length} pictures, ${count('errors')} with errors, ${count('faults')} with faults to be seen: ${join(folder, 'index.html')}`,
)

async function photograph(browser: Browser, shot: Shot, group: string, file: string): Promise<Picture> {
  // Shots run side by side and may change the platform's data in `before` and `after`, so sharing
  // one would let them disturb each other.
  const platform = new SamplePlatform()
  tellNothingNew(platform)
  const context = await browser.newContext({
    ...phone,
    viewport: { ...phone.viewport, width },
    reducedMotion: 'reduce',
  })
  const picture: Picture = {
    file,
    group,
    title: '',
    address: `/${shot.page}.html`,
    state: shot.name,
    errors: [],
    faults: [],
  }
  try {
    // A request that `serveDemoFiles` doesn't take is handed to `serveBuilt`.
    const site = await platform.listen(0, (...exchange) => {
      if (!serveDemoFiles(...exchange)) serveBuilt(...exchange)
    })
    // The compiler adds calls of `__name` to functions, also to those that run in the page.
    await context.addInitScript('globalThis.__name = (value) => value')
    const page = await context.newPage()
    // Both listeners and `settling` have to be in place before the sign-in and the opening, or
    // early errors and requests would be missed.
    page.on('console', (message) => message.type() === 'error' && picture.errors.push(message.text()))
    page.on('pageerror', (error) => picture.errors.push(error.message))
    const settle = settling(page, picture.errors)
    const client = new Client(page, site, platform)
    // The shot's own account goes first, then that of the side: "Client/orders" gives
    // `accounts.Client`. Where neither exists, the page is opened without signing in.
    const account = shot.as ?? accounts[shot.page.split('/')[0]!]
    if (account) await client.signIn(account, shot.stored)
    shot.before?.(platform)
    await client.openApp(shot.page, shot.launch)
    await settle()
    if (shot.after) {
      await shot.after(client)
      await settle()
    }
    if (isLong) {
      // The longer screen brings more content into sight, which may have to load as well.
      await showAll(page)
      await settle()
    }
    picture.title = await page.title()
    await page.screenshot({ path: join(folder, file) })
    picture.faults = await page.evaluate(lookFaults)
  } catch (error) {
    // A failure becomes a finding of this picture and the other shots go on. The title, the faults
    // and the image file may then be missing.
    picture.errors.push(String(error))
  } finally {
    // The page goes before its platform, so that it doesn't report requests that fail just because
    // the platform has closed.
    await context.close()
    await platform.close()
  }
  return picture
}

/**
 * The pictures to take of a page. One that several sides share is taken as on the ordering side, and once more for
 * visitors where they may open it.
 */
function shotsOf(page: string, file: string): Shot[] {
  const own = shots.filter((shot) => shot.page === page)
  const [side, name] = page.split('/')
  // Prepared shots replace the plain one. Without them, a file whose path starts with the side's
  // name belongs to that side and needs no borrowed preparation.
  if (own.length || file.startsWith(side!)) return own.length ? own : [{ page }]
  const like = shots.find((shot) => shot.page === `Client/${name}`)
  const asVisitor = { ...like, page, name: 'visitor', as: accounts[side!] }
  // On these sides neither customers nor visitors use the page.
  if (side === 'Manage' || side === 'Supplier')
    return [{ ...like, page, name: undefined, as: accounts[side] }]
  const isOpen = isForVisitors(page) && !like?.after
  // `as` stands before the spread, so an account named by the borrowed shot wins, while `page` and
  // `name` stand after it and replace the borrowed ones. A shared "Shop/cart" gives
  // `Shop/cart.png` and, where visitors may open it, `Shop/cart-visitor.png`.
  return [{ as: accounts.Client, ...like, page, name: undefined }, ...(isOpen ? [asVisitor] : [])]
}

/** Waits until nothing is on its way any more: answers, skeletons, pictures, fonts. */
function settling(page: Page, errors: string[]): () => Promise<void> {
  // The key is the request itself, because two requests may go to the same address. The address is
  // kept for the message.
  const underWay = new Map<unknown, string>()
  page.on('request', (request) => underWay.set(request, request.url()))
  page.on('requestfinished', (request) => underWay.delete(request))
  page.on('requestfailed', (request) => underWay.delete(request))
  return async () => {
    const end = Date.now() + 60_000
    // Three quiet looks in a row, 80 ms apart, are needed: an answer may set off the next request
    // a moment later.
    for (let calm = 0; calm < 3;) {
      await page.waitForTimeout(80)
      // While a page leads on to another one, `evaluate` fails.
      const awaited = underWay.values().next().value ?? (await page.evaluate(findAwaited).catch(String))
      // The message of a failed `evaluate` counts as something awaited, so the count starts again.
      calm = awaited ? 0 : calm + 1
      // After a minute the finding is noted and the function returns without throwing, so the
      // picture is still taken.
      if (Date.now() < end) continue
      errors.push(`It never finished loading: ${awaited}`)
      return
    }
  }
}

/**
 * Runs inside the page, so it can use nothing from this module. It returns a hint of what is still
 * loading, which ends up in the message about the deadline.
 */
function findAwaited(): string | undefined {
  // Only what is in sight counts: the rest loads when someone scrolls or changes the tab.
  const isShown = (element: Element) => {
    const { left, top, right, bottom } = element.getBoundingClientRect()
    const isInSight = right > 0 && left < innerWidth && bottom > 0 && top < innerHeight
    return isInSight && element.checkVisibility({ visibilityProperty: true })
  }
  const waits = '[role="status"][aria-label="加载中"], .view-loading, .van-loading, .phone-waiting'
  const sign = [...document.querySelectorAll(waits)].find(isShown)
  if (sign) return sign.className
  const image = [...document.images].find((one) => !one.complete && one.loading !== 'lazy' && isShown(one))
  if (image) return image.src
  // An endless animation would hold up the picture until the deadline, so it doesn't count.
  const moving = document
    .getAnimations()
    .find((one) => one.playState === 'running' && one.effect?.getComputedTiming().iterations !== Infinity)
  if (moving) return `animation ${moving.id}`
  return document.fonts.status === 'loaded' ? undefined : 'fonts'
}

/** Makes the phone as long as its page. */
async function showAll(page: Page): Promise<void> {
  // The largest hidden height of a scrolling box, 0 when there is none. With a screen 800 high and
  // a box that shows 700 of 1500, 800 are missing and the screen becomes 1600 high.
  const missing = await page.evaluate(() =>
    Math.max(
      0,
      ...[...document.querySelectorAll('.view:not([data-hidden]) *')]
        .filter((box) => /auto|scroll/.test(getComputedStyle(box).overflowY))
        .map((box) => box.scrollHeight - box.clientHeight),
    ),
  )
  await page.setViewportSize({ width, height: Math.min(6000, phone.viewport.height + missing) })
}
