import { GetOrderListByJson } from '../src/platform/order.ts'
import { expect, test } from './client.ts'

test('broken settings leave a usable client', async ({ client, page }) => {
  await page.route('**/settings.js', (route) => route.fulfill({ body: 'window.settings = {' }))
  await client.openApp()
  await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
})

test('the demo platform outlives requests that it cannot read', async ({ site, page }) => {
  for (const request of [
    page.request.get(site + '/%'),
    page.request.post(site + '/api/Account/Login', {
      data: Buffer.from('{'),
      headers: { 'content-type': 'application/json' },
    }),
  ]) {
    expect((await request).status()).toBe(400)
  }
  expect((await page.request.get(site)).ok()).toBe(true)
})

for (const [open, script] of [
  ['openApp', 'startInApp'],
  ['openBrowser', 'shared'],
  ['openBrowser', 'login'],
] as const) {
  // On iPhones a script that was named ahead stays lost until somebody does something about it.
  test(`${open}: a client whose script ${script} does not come says so, and opens at the next try`, async ({
    client,
    page,
  }) => {
    await page.route(`**/assets/${script}-*.js`, (route) => route.abort())
    await client[open]()
    await expect(page.getByRole('alert')).toContainText('页面没有打开')
    await page.unroute(`**/assets/${script}-*.js`)
    await page.getByRole('button', { name: '重新加载' }).click()
    await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
  })
}

test('a page without any script is not blank', async ({ client, page }) => {
  await page.route('**/assets/*.js', (route) => route.abort())
  await client.openBrowser('Client/index')
  await expect(page.getByText('页面没有打开')).toBeHidden()
  await page.evaluate(() => document.getAnimations().forEach((animation) => animation.finish()))
  await expect(page.getByText('页面没有打开')).toBeVisible()
})

test('an address that is no page, and views that cannot be restored, lead to the start page', async ({
  client,
  page,
}) => {
  for (const address of ['constructor', 'Client/notWrittenYet']) {
    await client.openApp(address)
    await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
    await page.evaluate(() =>
      sessionStorage.setItem('openViews', '[null,{"id":"login.html","page":"login"}]'),
    )
    await page.reload()
    await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
    await page.goto('about:blank')
  }
})

test.describe('in a WeChat mini program', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) MicroMessenger/8.0 miniProgram/wx1' })

  test('every page leads back to its shop', async ({ client, page }) => {
    await client.openBrowser()
    await client.view.getByRole('button', { name: '返回小程序' }).click()
    // The bridge may come after the page.
    const asked = await page.evaluate(
      () =>
        new Promise((resolve) => {
          Object.assign(window, {
            WeixinJSBridge: { invoke: (...asked: unknown[]) => resolve(asked.slice(0, 2)) },
          })
          document.dispatchEvent(new Event('WeixinJSBridgeReady'))
        }),
    )
    expect(asked).toEqual(['invokeMiniProgramAPI', { name: 'navigateBack', arg: { delta: 1 } }])
  })
})

test('what a page asked for first is sent again before its code has come, and a lost answer harms nothing', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/my_order')
  const orders = client.view.getByRole('article')
  await expect(orders.first()).toBeVisible()
  const before = platform.sent(GetOrderListByJson).length

  let arrive = () => {}
  const held = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/assets/startAsPage-*.js', async (route) => {
    await held
    await route.continue()
  })
  platform.fail(GetOrderListByJson)
  await page.reload({ waitUntil: 'commit' })
  await expect.poll(() => platform.sent(GetOrderListByJson).length).toBe(before + 1)
  arrive()
  await expect(orders.first()).toBeVisible()
})

test('a page waits for its styles, however long they take, but not for those that fail', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  let arrive = () => {}
  const held = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/assets/*.css', async (route) => {
    await held
    await route.continue()
  })
  const code = page.waitForResponse('**/assets/startAsPage-*.js')
  await page.goto(client.site + '/Client/my_order.html', { waitUntil: 'commit' })
  await code
  await page.waitForTimeout(500)
  expect(await page.locator('.view').count()).toBe(0)
  arrive()
  await expect(client.view.getByRole('article').first()).toBeVisible()

  await page.unroute('**/assets/*.css')
  await page.route('**/assets/*.css', (route) => route.abort())
  await page.reload()
  await expect(client.view.getByRole('article').first()).toBeVisible()
})

test('styles that were lost at the start come again, at once or when there is a network', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  const order = client.view.getByRole('article').first()
  const isStyled = () => order.evaluate((card) => getComputedStyle(card).borderRadius !== '0px')
  for (const losses of [1, 2]) {
    const lost = new Map<string, number>()
    await page.route('**/assets/*.css', (route) => {
      const before = lost.get(route.request().url()) ?? 0
      lost.set(route.request().url(), before + 1)
      return before < losses ? route.abort() : route.continue()
    })
    await client.openBrowser('Client/my_order')
    await expect(order).toBeVisible()
    if (losses === 1) expect(await isStyled()).toBe(true)
    else await expect.poll(isStyled).toBe(true)
    await page.unroute('**/assets/*.css')
  }
})

test('a page waits only a moment for lost styles whose second request gets no answer', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  await page.clock.install()
  const lost = new Set<string>()
  let isHeld = false
  await page.route('**/assets/*.css', (route) => {
    const file = route.request().url()
    isHeld = lost.has(file)
    lost.add(file)
    return isHeld ? undefined : route.abort()
  })
  await page.goto(`${client.site}/Client/my_order.html`, { waitUntil: 'commit' })
  await expect.poll(() => isHeld).toBe(true)
  await page.clock.fastForward(5000)
  await expect(client.view.getByRole('article').first()).toBeVisible()
})

test.describe('in the app', () => {
  for (const [first, file] of [
    ['Client/my_order', 'my_order'],
    ['Client/indexAppmain', 'home'],
  ] as const) {
    test(`${first}, opened first, comes with the next try after a request without an answer`, async ({
      client,
      page,
    }) => {
      await client.signIn('kehu')
      await page.clock.install()
      let isHeld = false
      await page.route(`**/assets/${file}-*.js`, () => void (isHeld = true), { times: 1 })
      await client.openApp(first)
      await expect.poll(() => isHeld).toBe(true)
      await page.clock.fastForward(8000)
      await client.press('重新加载')
      await expect(client.view.getByRole('article').first()).toBeVisible()
    })

    test(`the files of ${first} load while the app is still on its way`, async ({ client, page }) => {
      await client.signIn('kehu')
      let arrive = () => {}
      const held = new Promise<void>((resolve) => (arrive = resolve))
      await page.route('**/assets/startInApp-*.js', async (route) => {
        await held
        await route.continue()
      })
      const asked = page.waitForRequest(`**/assets/${file}-*.js`)
      await page.goto(`${client.site}/#/${first}.html`, { waitUntil: 'commit' })
      await asked
      arrive()
      await expect(client.view.getByRole('article').first()).toBeVisible()
    })
  }
})
