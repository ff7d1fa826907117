import type { Page, Route } from '@playwright/test'
import { unpaidOrder } from '../demo/samples.ts'
import { serveBuilt, serveDemoFiles } from '../demo/site.ts'
import type { View } from '../src/phone/view.ts'
import { expect, test, type Client } from './client.ts'

/** Runs an operation of an open view, as its page would. */
function by<Value>(page: Page, id: string, operation: (view: View, value: Value) => unknown, value?: Value) {
  return page.evaluate(
    ([id, operation, value]) => {
      const view = (window as unknown as { views: Record<string, View> }).views[id]
      return (0, eval)(`(${operation})`)(view, value)
    },
    [id, operation.toString(), value] as const,
  )
}

async function start(client: Client) {
  await client.openApp('Client/views')
  await expect(client.view.getByRole('heading', { name: '第0页' })).toBeVisible()
}

const heading = (client: Client, name: string) => client.view.getByRole('heading', { name })

test('a view stays as it was under the one that was opened over it, and after a reload', async ({
  client,
  page,
}) => {
  await start(client)
  await client.view.getByLabel('typed').fill('half an address')
  await by(page, 'views.html', (view) => view.open('login'))
  await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
  await page.goBack()
  await expect(client.view.getByLabel('typed')).toHaveValue('half an address')

  await by(page, 'views.html', (view) => view.load('views', { n: 1 }))
  await by(page, 'views.html', (view) => view.open('login'))
  await page.reload()
  await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
  await page.goBack()
  await expect(heading(client, '第1页')).toBeVisible()
  // Back leads to the page that the view showed before, and only then closes the view.
  await page.goBack()
  await expect(heading(client, '第0页')).toBeVisible()
})

test('an id that is open comes to the front as it stands, or anew with other launch values', async ({
  client,
  page,
}) => {
  await start(client)
  const open = (n: number) => by(page, 'views.html', (view, n) => view.open('views', { n }), n)
  await open(1)
  await expect(heading(client, '第1页')).toBeVisible()
  await client.view.getByLabel('typed').fill('kept')
  await by(page, 'views.html', (view) => view.open('login'))
  await open(1)
  await expect(client.view.getByLabel('typed')).toHaveValue('kept')
  await open(2)
  await expect(heading(client, '第2页')).toBeVisible()
  await expect(client.view.getByLabel('typed')).toHaveValue('')
})

test('back closes a sheet, then does what the page put in its place, then closes the view', async ({
  client,
  page,
}) => {
  await start(client)
  await by(page, 'views.html', (view) => view.open('views', { n: 1 }, { id: 'views.html?t=1' as View['id'] }))
  await expect(heading(client, '第1页')).toBeVisible()
  await by(page, 'views.html?t=1', (view) => {
    const end = view.onBack(() => {
      end()
      document.title = 'asked'
    })
  })
  await client.view.getByRole('button', { name: 'open the sheet' }).click()
  await expect(client.view.getByText('inside')).toBeVisible()

  await page.goBack()
  await expect(client.view.getByText('inside')).toBeHidden()
  await expect(heading(client, '第1页')).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveTitle('asked')
  await expect(heading(client, '第1页')).toBeVisible()
  await page.goBack()
  await expect(heading(client, '第0页')).toBeVisible()

  // The last view is left by two presses.
  await page.goBack()
  await expect(page.getByText('再按一次退出应用')).toBeVisible()
  await expect(heading(client, '第0页')).toBeVisible()
})

test('who opens the app at a form stands on their home once it has closed', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openApp('Client/user_feedback')
  await client.view.getByRole('textbox', { name: '意见反馈' }).fill('色卡和实物差得有点多')
  await client.press('提交')
  const tab = page.locator('.tab-bar [aria-current]')
  await expect(tab).toHaveText('首页')

  // Back leads home as well when another page, here the address book, has only been preloaded.
  await client.openApp('Client/order_info', { orderid: unpaidOrder })
  await expect(page.locator('[data-view="rec_address.html"]')).toBeAttached()
  await client.press('返回')
  await expect(tab).toHaveText('首页')
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a double tap on the arrow leaves one page (${way})`, async ({ client, page }) => {
    await client[way]('Client/views')
    await expect(heading(client, '第0页')).toBeVisible()
    for (const n of [1, 2]) {
      await expect(heading(client, `第${n - 1}页`)).toBeVisible()
      const id = n === 2 && way === 'openApp' ? 'views.html?t=1' : 'views.html'
      await by(page, id, (view, n) => void view.open('views', { n }, { id: `views.html?t=${n}` as never }), n)
    }
    await expect(heading(client, '第2页')).toBeVisible()
    await client.view.getByRole('button', { name: '返回' }).dblclick()
    await expect(heading(client, '第1页')).toBeVisible()
    // Time for a second step, if there were one.
    await page.waitForTimeout(500)
    await expect(heading(client, '第1页')).toBeVisible()
  })
}

test('what closes while it opens, or opens another, leaves no errors', async ({ client, page }) => {
  const errors: string[] = []
  page.on('pageerror', ({ message }) => errors.push(message))
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
  await start(client)
  await by(page, 'views.html', async (view) => {
    const id = 'views.html?t=1' as View['id']
    await view.open('views', { n: 1, leaves: true }, { id })
    await view.open('views', { n: 2 }, { id })
  })
  await expect(heading(client, '第2页')).toBeVisible()
  await expect(page.locator('body')).toHaveAttribute('data-ended', 'views.html?t=1')
  await by(page, 'views.html?t=1', (view) => {
    const opening = view.open('login')
    view.close()
    return opening
  })
  await expect(client.view.getByRole('button', { name: '登录' })).toBeVisible()
  await page.goBack()
  await expect(heading(client, '第0页')).toBeVisible()
  await expect(page.locator('.view')).toHaveCount(1)
  expect(errors).toEqual([])
})

test('a closed page that finishes late leaves alone the one that stands in its place', async ({
  client,
  page,
}) => {
  await start(client)
  const open = () =>
    by(page, 'views.html', (view) => view.open('views', { n: 1 }, { id: 'views.html?t=1' as View['id'] }))
  await open()
  await page.evaluate(() => {
    const { views } = window as unknown as { views: Record<string, View> }
    const closed = views['views.html?t=1']!
    Object.assign(window, {
      finish() {
        closed.reload()
        closed.close()
      },
    })
  })
  await page.goBack()
  await expect(heading(client, '第0页')).toBeVisible()
  await open()
  await client.view.getByLabel('typed').fill('half an address')
  await page.evaluate(() => (window as unknown as { finish(): void }).finish())
  await page.waitForTimeout(400)
  await expect(client.view.getByLabel('typed')).toHaveValue('half an address')
})

test('an event waits for a page that is still starting, and is dropped for one that is not open', async ({
  client,
  page,
}) => {
  await start(client)
  await by(page, 'views.html', (view) => {
    const id = 'views.html?t=1' as View['id']
    view.fire(id, 'Nameproduct', { proname: 'too early' })
    void view.open('views', { n: 1 }, { id })
    view.fire(id, 'Nameproduct', { proname: 'first' })
    view.fire(id, 'Nameproduct')
  })
  await expect(client.view.getByTestId('received')).toHaveText('first,nothing')
})

test('a page that fails shows so, leaves the others alone and can be loaded again', async ({
  client,
  page,
}) => {
  await start(client)
  await by(page, 'views.html', (view) =>
    view.open('views', { fails: true }, { id: 'views.html?t=1' as View['id'] }),
  )
  await expect(client.view.getByText('页面没有打开')).toBeVisible()
  await client.view.getByRole('button', { name: '重新加载' }).click()
  await expect(client.view.getByText('页面没有打开')).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(heading(client, '第0页')).toBeVisible()
})

test('a page that breaks on what it is given later is never blank', async ({ client, page }) => {
  await start(client)
  const id = 'views.html?t=1' as View['id']
  await by(page, 'views.html', (view, id) => view.open('views', { n: 1 }, { id }), id)
  await expect(heading(client, '第1页')).toBeVisible()
  await by(page, id, (view) => {
    view.onBack(() => {})
    view.fire(view.id, 'Nameproduct', { proname: Object.create(null) })
  })
  await expect(client.view.getByText('页面没有打开')).toBeVisible()
  await client.view.getByRole('button', { name: '重新加载' }).click()
  await expect(heading(client, '第1页')).toBeVisible()
  await by(page, id, (view) => {
    view.onBack(() => {})
    view.fire(view.id, 'Nameproduct', { proname: Object.create(null) })
  })
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(heading(client, '第0页')).toBeVisible()
})

test('an address that is entered opens its page, whatever the tab showed before', async ({
  client,
  page,
  site,
}) => {
  await start(client)
  await by(page, 'views.html', (view) => view.open('device'))
  await expect(heading(client, '设备服务')).toBeVisible()
  const address = `${site}/#/Client/views.html?n=5`
  await page.evaluate((entered) => location.assign(entered), address)
  await expect(heading(client, '第5页')).toBeVisible()
  await by(page, 'views.html', (view) => view.open('device'))
  await page.reload()
  await expect(heading(client, '设备服务')).toBeVisible()
  await page.goto('about:blank')
  await page.goto(address)
  await expect(heading(client, '第5页')).toBeVisible()
})

test('a page whose script does not arrive offers to load it again', async ({ client, page }) => {
  await start(client)
  await page.route(/assets\/device-.*\.js/, (route) => route.abort())
  await by(page, 'views.html', (view) => view.open('device'))
  await expect(client.view.getByText('页面没有打开')).toBeVisible()
  await page.unroute(/assets\/device-.*\.js/)
  await client.view.getByRole('button', { name: '重新加载' }).click()
  await expect(client.view.getByText('页面没有打开')).toBeHidden()
})

test('a page whose script is slow can be left, and comes all the same', async ({ client, page }) => {
  await start(client)
  await page.clock.install()
  const script = /assets\/device-.*\.js/
  let held: Route | undefined
  await page.route(script, (route) => void (held = route), { times: 1 })
  await by(page, 'views.html', (view) => void view.open('device'))
  await expect.poll(() => held).toBeTruthy()
  await page.clock.fastForward(8000)
  await expect(client.view.getByRole('button', { name: '返回' })).toBeVisible()
  await held!.continue()
  await expect(heading(client, '设备服务')).toBeVisible()
})

test('a page opens though its phone changes the network meanwhile, and all requests fail', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/my_order')
  await client.rest()
  const held: Route[] = []
  let isGone = true
  await page.route('**/assets/*', (route) => (isGone ? void held.push(route) : route.continue()))
  await client.view.getByRole('article').first().click()
  // Its styles and scripts go side by side.
  await expect.poll(() => held.length).toBeGreaterThan(1)
  isGone = false
  for (const route of held) {
    await route.abort()
    await page.waitForTimeout(50)
  }
  await expect(client.view.getByText('订单编号：')).toBeVisible()
})

test('a page whose request gets no answer comes with the next try', async ({ client, page }) => {
  await start(client)
  await page.clock.install()
  const script = /assets\/device-.*\.js/
  let isHeld = false
  // Neither fails nor ends.
  await page.route(script, () => void (isHeld = true), { times: 1 })
  await by(page, 'views.html', (view) => void view.open('device'))
  await expect.poll(() => isHeld).toBe(true)
  await page.clock.fastForward(8000)
  await client.press('重新加载')
  await expect(heading(client, '设备服务')).toBeVisible()
})

/** The server holds the script's answers back: unlike a route, that leaves the browser its cache. */
const onSlowLine = test.extend<{ held: (() => void)[] }>({
  held: async ({}, use) => use([]),
  site: async ({ platform, held }, use) => {
    const site = await platform.listen(0, (request, response) => {
      if (serveDemoFiles(request, response)) return
      const answer = () => serveBuilt(request, response)
      if (/assets\/device-.*\.js/.test(request.url ?? '')) held.push(answer)
      else answer()
    })
    await use(site)
  },
})
onSlowLine('a page that was asked for again comes with the first answer', async ({ client, page, held }) => {
  await start(client)
  await page.clock.install()
  await by(page, 'views.html', (view) => void view.open('device'))
  await expect.poll(() => held.length).toBe(1)
  await page.clock.fastForward(8000)
  await client.press('重新加载')
  await expect.poll(() => held.length).toBe(2)
  held[0]!()
  await expect(heading(client, '设备服务')).toBeVisible()
})

test('a page whose script went with a former version comes with the new one', async ({ client, page }) => {
  await start(client)
  const script = /assets\/device-.*\.js/
  await page.route(script, (route) => route.fulfill({ status: 404 }))
  await by(page, 'views.html', (view) => view.open('device'))
  await expect(client.view.getByText('页面没有打开')).toBeVisible()
  // Without a connection the app doesn't reload, and all open views stay.
  await page.route(client.site + '/', (route) => route.abort())
  const refused = page.waitForEvent('requestfailed', (request) => request.url() === client.site + '/')
  await client.view.getByRole('button', { name: '重新加载' }).click()
  await refused
  await expect(client.view.getByText('页面没有打开')).toBeVisible()
  await page.unroute(client.site + '/')
  await page.route(client.site + '/', async (route) => {
    if (route.request().resourceType() === 'document') await page.unroute(script)
    await route.continue()
  })
  await client.view.getByRole('button', { name: '重新加载' }).click()
  await expect(heading(client, '设备服务')).toBeVisible()
})

test('child views share the shell, keep their state and go with it', async ({ client, page }) => {
  await start(client)
  const child = (n: number) =>
    by(
      page,
      'views.html',
      (view, n) =>
        view.open('views', { n }, { id: `views.html?t=${n}` as View['id'], child: { bottom: '50px' } }),
      n,
    )
  await child(1)
  await expect(heading(client, '第1页')).toBeVisible()
  await client.view.getByLabel('typed').fill('first tab')
  const box = await client.view.boundingBox()
  expect(box?.height).toBe(844 - 50)
  await child(2)
  await by(page, 'views.html', (view) => view.hide('views.html?t=1' as View['id']))
  await expect(heading(client, '第2页')).toBeVisible()
  await by(page, 'views.html', (view) => {
    view.show('views.html?t=1' as View['id'])
    view.hide('views.html?t=2' as View['id'])
  })
  await expect(client.view.getByLabel('typed')).toHaveValue('first tab')
  expect(await by(page, 'views.html', (view) => view.list().length)).toBe(3)
  await by(page, 'views.html', (view) => view.open('login'))

  // A reload keeps them, also when the shell has come to the front since.
  await by(page, 'views.html', (view) => view.show(view.id))
  await page.reload()
  await expect(heading(client, '第1页')).toBeVisible()
  await by(page, 'views.html', (view) => view.show('login.html' as View['id']))
  await by(page, 'views.html', (view) => view.close())
  expect(await by(page, 'views.html', (view) => view.list())).toEqual(['login.html'])
})

test('records are handed over without standing in the address, in the app and in a browser', async ({
  client,
  page,
}) => {
  await start(client)
  const open = () =>
    by(page, 'views.html', (view) => void view.open('views', { n: 3, record: { name: '<b>陈</b>' } }))
  await open()
  await expect(client.view.getByTestId('record')).toHaveText('<b>陈</b>')

  await client.openBrowser('Client/views')
  await expect(heading(client, '第0页')).toBeVisible()
  await open()
  await expect(client.view.getByTestId('record')).toHaveText('<b>陈</b>')
  expect(decodeURIComponent(page.url())).not.toContain('陈')
  await page.reload()
  await expect(client.view.getByTestId('record')).toHaveText('<b>陈</b>')
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(heading(client, '第0页')).toBeVisible()
})

test('what was handed over stays as long as a view can come back to it, and no longer', async ({
  client,
  page,
}) => {
  await start(client)
  const launch = { n: 1, record: { name: '陈' } }
  await by(page, 'views.html', (view, launch) => view.load('views', launch), launch)
  await expect(client.view.getByTestId('record')).toHaveText('陈')
  await by(page, 'views.html', (view) => view.load('views', { n: 2 }))
  await expect(heading(client, '第2页')).toBeVisible()
  const second = 'views.html?t=1' as View['id']
  await by(page, 'views.html', (view, [launch, id]) => view.open('views', launch, { id }), [
    launch,
    second,
  ] as const)
  await expect(client.view.getByTestId('record')).toHaveText('陈')
  await by(page, second, (view) => view.close())

  await page.goBack()
  await expect(client.view.getByTestId('record')).toHaveText('陈')
  await page.goBack()
  await expect(heading(client, '第0页')).toBeVisible()
  const kept = await page.evaluate(() => Object.keys(sessionStorage))
  expect(kept.filter((key) => key.startsWith('handover.'))).toEqual([])
})

test('a link to a page that doesn’t exist says so', async ({ client, page }) => {
  await start(client)
  await by(page, 'views.html', (view) => view.open<string>('Client/noSuchPage'))
  await expect(page.getByText('没有找到这个页面')).toBeVisible()
  await expect(heading(client, '第0页')).toBeVisible()
})

test('in a browser a page that is long in coming is waited for in sight, until it comes or is stopped', async ({
  client,
  page,
}) => {
  await client.openBrowser('Client/views')
  await expect(heading(client, '第0页')).toBeVisible()
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  await page.route(/n=1$/, async (route) => {
    await arrived
    await route.continue().catch(() => undefined)
  })
  // Playwright waits while the next page is loading, so this function notes what the present one shows.
  const marks = await by(page, 'views.html', async (view) => {
    const isMarkedAfter = async (time: number) => {
      await new Promise((resolve) => setTimeout(resolve, time))
      return document.querySelector('.phone-waiting') !== null
    }
    void view.load('views', { n: 1 })
    const atFirst = await isMarkedAfter(100)
    const later = await isMarkedAfter(500)
    stop()
    const stopped = await isMarkedAfter(100)
    void view.load('views', { n: 1 })
    await isMarkedAfter(500)
    // A page that changes its history entry meanwhile doesn't end the waiting.
    history.replaceState(history.state, '')
    return { atFirst, later, stopped, again: await isMarkedAfter(100) }
  })
  expect(marks).toEqual({ atFirst: false, later: true, stopped: false, again: true })

  arrive()
  await expect(heading(client, '第1页')).toBeVisible()
  await page.goBack()
  await expect(heading(client, '第0页')).toBeVisible()
  await expect(page.locator('.phone-waiting')).toHaveCount(0)
})

test('the arrow of the page that a link has opened leads home, also after a step within it', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  // A tab that a link has opened has nothing behind it.
  await page.evaluate((link) => location.replace(link), `${client.site}/Client/views.html`)
  await expect(heading(client, '第0页')).toBeVisible()
  await by(page, 'views.html', (view) => void view.open('views', { n: 1 }, { over: { over: 'true' } }))
  await expect(page.frameLocator('iframe').getByRole('heading', { name: '第1页' })).toBeVisible()
  await page.goBack()
  await expect(page.locator('iframe')).toHaveCount(0)
  expect(await page.evaluate(() => history.length)).toBe(2)
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/index/)
})

test('the second of two quick taps does nothing on the page that came in between', async ({
  client,
  page,
}) => {
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const tapArrow = () => page.touchscreen.tap(24, 24)
  let now = Date.now()
  for (const way of ['openApp', 'openBrowser'] as const) {
    await client[way]('Client/views')
    await expect(heading(client, '第0页')).toBeVisible()
    for (const n of [1, 2, 3]) {
      await by(page, 'views.html', (view, n) => void view.load('views', { n }), n)
      await expect(heading(client, `第${n}页`)).toBeVisible()
    }
    now += 10_000
    await page.clock.setFixedTime(now)
    await tapArrow()
    await expect(heading(client, '第2页')).toBeVisible()
    await tapArrow()
    await page.clock.setFixedTime(now + 600)
    await tapArrow()
    await expect(heading(client, '第1页')).toBeVisible()
  }
})

test('of a double tap on a button one counts, of two taps half a second apart both', async ({
  client,
  page,
}) => {
  let now = Date.now()
  for (const way of ['openApp', 'openBrowser'] as const) {
    await client[way]('Client/views')
    const { x, y } = (await client.view.getByRole('button', { name: 'press' }).boundingBox())!
    const pressed = client.view.getByTestId('presses')
    // The page has been there for a while.
    now += 10_000
    for (const [after, presses] of [
      [0, 1],
      [400, 1],
      [500, 2],
      [1000, 3],
    ] as const) {
      await page.clock.setFixedTime(now + after)
      await page.touchscreen.tap(x + 10, y + 10)
      await client.rest()
      await expect(pressed).toHaveText(String(presses))
    }
  }
})

test('what a former version has kept is completed; a page that cannot read it opens at the next try', async ({
  client,
  page,
}) => {
  const presses = client.view.getByTestId('presses')
  const reloadWith = async (kept: string) => {
    await client.press('press')
    await expect(presses).toHaveText('1')
    await page.evaluate((value) => {
      for (const key of Object.keys(sessionStorage).filter((name) => name.startsWith('view.views.html.')))
        sessionStorage.setItem(key, value)
    }, kept)
    await page.reload()
  }
  for (const way of ['openApp', 'openBrowser'] as const) {
    await client[way]('Client/views')
    await reloadWith('{}')
    await expect(presses).toHaveText('0')
    await reloadWith('{"times":null}')
    await client.press('重新加载')
    await expect(presses).toHaveText('0')
  }
})

test('no page takes a tap while it slides away, or the next one slides over it', async ({ client, page }) => {
  await start(client)
  const { x, y, width } = (await client.view.getByRole('button', { name: 'press' }).boundingBox())!
  const browser = await page.context().newCDPSession(page)
  await browser.send('Animation.enable')
  const slideAt = (playbackRate: number) => browser.send('Animation.setPlaybackRate', { playbackRate })
  const presses = page.getByTestId('presses')

  await slideAt(0.01)
  await by(page, 'views.html', (view) => view.open('views', { n: 1 }, { beside: true }))
  await page.touchscreen.tap(x + 10, y + 10)
  await client.rest()
  await expect(presses).toHaveText(['0', '0'])

  await slideAt(1)
  await client.press('press')
  await expect(presses).toHaveText(['0', '1'])
  await slideAt(0.01)
  await by(page, 'views.html', (view) => view.close(view.list().at(-1)))
  // Far enough from the first to be no double tap.
  await page.touchscreen.tap(x + width - 10, y + 10)
  await client.rest()
  await expect(presses).toHaveText(['0', '1'])
})

test('a tap does nothing on the page that comes while the finger is down', async ({ client, page }) => {
  await client.openApp('Client/views')
  await expect(heading(client, '第0页')).toBeVisible()
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x: 24, y: 24 })
  await by(page, 'views.html', (view) => void view.load('views', { n: 1 }))
  await expect(heading(client, '第1页')).toBeVisible()
  await touch('touchEnd')
  await client.rest()
  await expect(heading(client, '第1页')).toBeVisible()
})

test('the second of two quick taps does nothing on a sheet that came in between', async ({
  client,
  page,
}) => {
  await client.openApp('Client/views')
  const { x, y } = (await client.view.getByRole('button', { name: 'open the sheet' }).boundingBox())!
  const now = Date.now()
  await page.clock.setFixedTime(now)
  await page.touchscreen.tap(x + 10, y + 10)
  await expect(client.view.getByText('inside')).toBeVisible()
  // Beside a sheet, a tap closes it.
  await page.touchscreen.tap(x + 10, y + 10)
  await page.waitForTimeout(400)
  await expect(client.view.getByText('inside')).toBeVisible()
  await page.clock.setFixedTime(now + 600)
  await page.touchscreen.tap(x + 10, y + 10)
  await expect(client.view.getByText('inside')).toBeHidden()
})

test('what loads late leaves no preload behind, whose failure WebKit would never forget', async ({
  client,
  page,
}) => {
  await start(client)
  const preloads = () => page.locator('link[rel="modulepreload"]').count()
  const before = await preloads()
  await by(page, 'views.html', (view) => view.open('Client/look', { part: 'popups' }))
  await expect(client.view.getByRole('button').first()).toBeVisible()
  expect(await preloads()).toBe(before)
})

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15' })

  test('the keyboard covers neither the foot of a page nor a sheet, and fields are not zoomed into', async ({
    client,
    page,
  }) => {
    await page.addInitScript(() => {
      const seen = Object.assign(new EventTarget(), { height: innerHeight, pageTop: 0, scale: 1 })
      Object.defineProperty(window, 'visualViewport', { value: seen })
    })
    const keyboard = (height: number, pageTop: number) =>
      page.evaluate(
        (now) => {
          Object.assign(window.visualViewport!, now).dispatchEvent(new Event('resize'))
        },
        { height: screenHeight(page) - height, pageTop },
      )
    await client.openApp('Client/look', { part: 'forms' })
    await expect(page.locator('meta[name="viewport"]')).toHaveAttribute('content', /maximum-scale=1/)
    const foot = client.view.locator('.page-foot')
    const end = async () => {
      const { y, height } = (await foot.boundingBox())!
      return y + height
    }
    await expect(foot).toBeVisible()
    expect(await end()).toBe(screenHeight(page))
    await keyboard(330, 60)
    expect(await end()).toBe(screenHeight(page) - 330 + 60)
    await client.view.getByText('交货日期').click()
    const sheet = client.view.getByRole('dialog')
    await expect
      .poll(async () => {
        const { y, height } = (await sheet.boundingBox())!
        return y + height
      })
      .toBe(screenHeight(page) - 330 + 60)
    await page.goBack()
    await keyboard(0, 0)
    expect(await end()).toBe(screenHeight(page))
  })

  test('fields that it sets back on the way back show what they had, unless the page has emptied them', async ({
    client,
    page,
  }) => {
    await client.openBrowser('login')
    const password = client.view.getByLabel('密码', { exact: true })
    await password.fill('summer')
    await client.view.getByLabel('账号').fill('kehu')
    await page.evaluate(() => {
      const fields = [...document.querySelectorAll('input')]
      const name = fields.find(({ value }) => value === 'kehu')!
      addEventListener('pageshow', () => (name.value = ''), { once: true })
      dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }))
      dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }))
      const form = Object.assign(document.createElement('form'), { id: 'all' })
      document.body.append(form)
      for (const field of fields) field.setAttribute('form', 'all')
      form.reset()
    })
    await expect(password).toHaveValue('summer')
    await expect(client.view.getByLabel('账号')).toHaveValue('')
  })
})

const screenHeight = (page: Page) => page.viewportSize()!.height
