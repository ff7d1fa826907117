import { expect, test as base, type Locator, type Page } from '@playwright/test'
import { loginReply } from '../demo/login/account.ts'
import { SamplePlatform } from '../demo/index.ts'
import { demoSettings, serveBuilt, serveDemoFiles } from '../demo/site.ts'
import type { Settings } from '../src/settings.ts'

interface Fixtures {
  /** The demo platform of this test, with fresh data. */
  platform: SamplePlatform
  /** Its address. */
  site: string
  /** Settings that differ from the demo platform's. */
  settings: Partial<Settings>
  client: Client
}

/** The client as a person holds it. */
export class Client {
  constructor(
    readonly page: Page,
    readonly site: string,
    private readonly platform: SamplePlatform,
  ) {}

  /** Opens a page as a view of the app ("Client/my_order"), the start page when none is named. */
  async openApp(page = '', launch: Record<string, string> = {}): Promise<void> {
    await this.page.addInitScript(() => localStorage.setItem('privacyAccepted', 'true'))
    const query = new URLSearchParams(launch).toString()
    // A document that is still starting doesn't notice that the part behind the # has changed.
    if (this.page.url().split('#')[0] === `${this.site}/`) await this.page.goto('about:blank')
    await this.page.goto(`${this.site}/${page && `#/${page}.html${query && '?' + query}`}`)
  }

  /** Opens a page as a document of its own, as a phone browser does. */
  async openBrowser(page = 'login', launch: Record<string, string> = {}): Promise<void> {
    const query = new URLSearchParams(launch).toString()
    await this.page.goto(`${this.site}/${page}.html${query && '?' + query}`)
  }

  /** Closes the app: nothing of its run is left. */
  async close(): Promise<void> {
    // What is cleared under a running client, it may write again.
    await this.page.goto(`${this.site}/settings.js`)
    await this.page.evaluate(() => sessionStorage.clear())
    await this.page.goto('about:blank')
  }

  /** Logs in by hand, on the login page that is in sight. */
  async logIn(login = 'kehu'): Promise<void> {
    await this.view.getByLabel('账号').fill(login)
    await this.view.getByLabel('密码', { exact: true }).fill('123456')
    await this.view.getByRole('checkbox', { name: /同意/ }).check()
    await this.view.getByRole('button', { name: '登录', exact: true }).click()
  }

  /** Stores the session that a login of this account leaves, without the login. */
  async signIn(login: string, more: Record<string, string> = {}): Promise<void> {
    const account = this.platform.state.accounts.find((one) => one.Account === login)
    if (!account) throw new Error(`There is no sample account ${login}`)
    const reply = loginReply(account)
    const token = `${account.Id}.test`
    this.platform.tokens.add(token)
    this.platform.state.tokens.set(token, account)
    const cookie = { name: `login${new URL(this.site).port}`, value: token, url: this.site }
    await this.page.context().addCookies([cookie])
    const flags = this.platform.state.manufacturers.find((one) => one.Id === account.ManufacturersId)!.flags
    const stored: Record<string, string> = {
      token,
      accountInfo: JSON.stringify(reply.accountInfo),
      customerInfo: JSON.stringify(reply.customerInfo),
      dbName: reply.dbName,
      LoginEntry: account.Type === 2 ? 'Client' : 'Suplier',
      customWebUrl: this.site + '/web',
      isAppProductShowMulti: 'true',
      isDisUserType: String(reply.customerInfo.DicCustomerUser ?? ''),
      isNewCrm: String(flags.IsNewCrm === true),
      ...Object.fromEntries(Object.entries(flags).map(([name, value]) => [name, String(value)])),
      ...more,
    }
    await this.page.addInitScript((entries) => {
      // Only once: what the client stores later must survive a reload.
      if (localStorage.getItem('signedIn')) return
      // The newer lists of customers are for the app alone.
      const IsCustomerVisit = String(location.pathname === '/' && entries.isNewCrm === 'true')
      for (const [key, value] of Object.entries({ IsCustomerVisit, ...entries }))
        localStorage.setItem(key, value)
      localStorage.setItem('signedIn', 'true')
    }, stored)
  }

  /** The view in front. */
  get view() {
    return this.page.locator('.view:not([data-hidden])').last()
  }

  /** Taps the button of this name: in the view in front, or a part of it. */
  async press(name: string | RegExp, place: Locator = this.view): Promise<void> {
    await place.getByRole('button', { name, exact: true }).click()
  }

  /** A heading that only the supply side's home has. Its title is the company's name, and so no help. */
  get supplyHome() {
    return this.view.getByRole('heading', { name: '业绩环比' })
  }

  /** Goes back by the browser before the page has come that `tap` leads to. */
  async backBefore(next: string, tap: () => Promise<void>): Promise<void> {
    const address = new RegExp(`/${next}\\.html`)
    await this.page.route(address, () => {}, { times: 1 })
    const asked = this.page.waitForRequest(address)
    // The tap isn't over before the next page has come, or can't come any more.
    const tapped = tap()
    await asked
    // That counts as an error.
    await this.page.goBack().catch(() => {})
    await tapped
  }

  /** Somebody looks into another app, and comes back. */
  async switchApps(meanwhile = () => {}): Promise<void> {
    const turn = (state: string) =>
      this.page.evaluate((value) => {
        Object.defineProperty(document, 'visibilityState', { value, configurable: true })
        document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
      }, state)
    await turn('hidden')
    meanwhile()
    await turn('visible')
  }

  /** Pulls a page, or one of its lists, down: it loads anew. */
  async pullDown(list = this.view): Promise<void> {
    await list.locator('.van-pull-refresh__track').evaluate((track) => {
      const touch = (type: string, y: number) => {
        const touches = [new Touch({ identifier: 1, target: track, clientX: 50, clientY: y })]
        track.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
      }
      touch('touchstart', 100)
      touch('touchmove', 130)
      touch('touchmove', 220)
      touch('touchend', 220)
    })
  }

  /** Waits until the last step has done all it does, here and on the platform: then counts what did not happen. */
  async rest(): Promise<void> {
    await this.page.evaluate(async () => {
      // On a busy machine a page that moves may never be idle.
      const idle = () =>
        new Promise((resolve) => requestIdleCallback(() => setTimeout(resolve, 100), { timeout: 5000 }))
      await idle()
      const loaded = () => performance.getEntriesByType('resource').length
      // What comes may lead to more, on a busy machine a while later.
      for (let before = -1; loaded() > before + 1;) {
        before = loaded()
        await fetch('/settings.js', { cache: 'no-store' })
        await idle()
      }
    })
  }

  /** All toasts that this document has shown, in order. One may already have taken another's place. */
  told(): Promise<string[]> {
    return this.page.evaluate(() => (window as unknown as { told: string[] }).told)
  }

  async stored(key: string): Promise<string | null> {
    const read = () => this.page.evaluate((name) => localStorage.getItem(name), key)
    // A document that leads on to the next one takes the question with it.
    return read().catch(read)
  }
}

/** Makes the platform's notices too old to come up over the homes. Only tests about notices want them. */
export function tellNothingNew({ state }: SamplePlatform): void {
  for (const notice of state.notices) if (notice.kind === 'sys') notice.hoursAgo += 240
}

function rememberToasts() {
  const told: string[] = []
  Object.assign(window, { told })
  const notice = (changes: MutationRecord[]) => {
    for (const node of changes.flatMap(({ addedNodes }) => [...addedNodes]))
      if (node instanceof Element && node.matches('.phone-toast')) told.push(node.textContent)
  }
  addEventListener('DOMContentLoaded', () =>
    new MutationObserver(notice).observe(document.body, { childList: true }),
  )
}

/**
 * What an element says, once it says something that isn't about to change. `innerText` stays empty while a browser
 * puts off drawing it.
 */
export async function textOf(element: Locator): Promise<string> {
  await expect(element).toHaveText(/\S/)
  await expect(element.locator('xpath=ancestor-or-self::*[@aria-busy="true"]')).toHaveCount(0)
  return (await element.textContent())!.trim()
}

export const test = base.extend<Fixtures>({
  settings: [{}, { option: true }],
  platform: async ({}, use) => {
    const platform = new SamplePlatform()
    tellNothingNew(platform)
    await use(platform)
    await platform.close()
  },
  site: async ({ platform, settings }, use) => {
    await use(
      await platform.listen(0, (...exchange) => {
        if (!serveDemoFiles(...exchange, { ...demoSettings, ...settings })) serveBuilt(...exchange)
      }),
    )
  },
  client: async ({ page, site, platform }, use) => {
    await page.addInitScript(rememberToasts)
    await use(new Client(page, site, platform))
    // A request that a test has taken over may still be on its way.
    if (!page.isClosed()) await page.unrouteAll({ behavior: 'ignoreErrors' })
  },
})

export { expect }
