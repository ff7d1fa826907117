import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { chromium, type Browser } from '@playwright/test'
import { findPages } from '../build/pages.ts'
import { SamplePlatform } from '../demo/index.ts'
import { serveBuilt, serveStandInFiles } from '../demo/site.ts'
import { Client } from '../tests/client.ts'
import { shots, type Shot } from '../tests/gallery.ts'
import { overview, type Picture } from './galleryOverview.ts'
import { browser as browserOptions, phone } from './phone.ts'

const accounts: Record<string, string> = {
  Client: 'kehu',
  Manage: 'changjia',
  Supplier: 'gongying',
  Shop: 'guest-1001',
  nologin: 'guest-1001',
}
const folder = fileURLToPath(new URL('../gallery', import.meta.url))
const words = process.argv.slice(2)

const planned = findPages(fileURLToPath(new URL('../src', import.meta.url)))
  .filter(({ file }) => !words.length || words.some((word) => file.includes(word)))
  .flatMap(({ page, file }) => {
    const own = shots.filter((shot) => shot.page === page)
    return (own.length ? own : [{ page }]).map((shot: Shot) => ({ shot, group: dirname(file) }))
  })

if (!planned.length) throw new Error(`No page has "${words.join('" or "')}" in its path.`)

rmSync(folder, { recursive: true, force: true })
// What the stand-in refuses shows in the page's own console.
console.warn = () => {}

const browser = await chromium.launch(browserOptions)
const pictures: Picture[] = []
const waiting = [...planned.entries()]
await Promise.all(
  Array.from({ length: availableParallelism() }, async () => {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const [index, { shot, group }] = next
      pictures[index] = await photograph(browser, shot, group)
    }
  }),
)
await browser.close()

mkdirSync(folder, { recursive: true })
writeFileSync(join(folder, 'index.html'), overview(pictures))
for (const { address, errors } of pictures) {
  if (errors.length) console.log(`${address}\n  ${errors.join('\n  ')}`)
}
const faulty = pictures.filter(({ errors }) => errors.length).length
console.log(`${pictures.length} pictures, ${faulty} with errors: ${join(folder, 'index.html')}`)

async function photograph(browser: Browser, shot: Shot, group: string): Promise<Picture> {
  const platform = new SamplePlatform()
  const context = await browser.newContext({ ...phone, reducedMotion: 'reduce' })
  const file = `${shot.page}${shot.name ? `-${shot.name}` : ''}.png`
  const picture: Picture = {
    file,
    group,
    title: '',
    address: `/${shot.page}.html`,
    state: shot.name,
    errors: [],
  }
  try {
    const site = await platform.listen(0, (...exchange) => {
      if (!serveStandInFiles(...exchange)) serveBuilt(...exchange)
    })
    const page = await context.newPage()
    page.on('console', (message) => message.type() === 'error' && picture.errors.push(message.text()))
    page.on('pageerror', (error) => picture.errors.push(error.message))
    const client = new Client(page, site, platform)
    const account = shot.as ?? accounts[shot.page.split('/')[0]!]
    if (account) await client.signIn(account)
    shot.before?.(platform)
    await client.openApp(shot.page, shot.launch)
    await page.waitForLoadState('networkidle', { timeout: 10_000 }).catch(() => {})
    await shot.after?.(client)
    await page.waitForTimeout(300)
    picture.title = await page.title()
    await page.screenshot({ path: join(folder, file) })
  } catch (error) {
    picture.errors.push(String(error))
  } finally {
    await context.close()
    await platform.close()
  }
  return picture
}
