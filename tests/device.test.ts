import type { Page } from '@playwright/test'
import { GetAppVersion } from '../src/platform/app.ts'
import { GetAddressM } from '../src/platform/region.ts'
import { expect, test, type Client } from './client.ts'

const pixel = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)
const photo = { name: '收货.2026.03.png', mimeType: 'image/png', buffer: pixel }

/** The page with a button for each device service. */
async function open(client: Client, stored: Record<string, string> = {}) {
  await client.signIn('kehu', stored)
  await client.openApp('Client/device')
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

async function cancelChooser(page: Page) {
  await page.locator('input[type=file]').dispatchEvent('cancel')
}

test('a photo is asked for once, and comes with its bytes and ending', async ({ client, page }) => {
  await open(client)
  await press(page, '拍照')
  await expect(page.getByText('我们需要申请您设备的相机权限')).toBeVisible()
  await press(page, '不同意')
  await expect(page.getByRole('dialog')).toBeHidden()

  await press(page, '拍照')
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, '同意')])
  await chooser.setFiles(photo)
  await expect(client.view.getByRole('status')).toHaveText('.png')
  await expect(page.getByAltText('所选图片')).toHaveAttribute(
    'src',
    `data:image/png;base64,${pixel.toString('base64')}`,
  )
  await expect(page.getByRole('dialog')).toBeHidden()

  await Promise.all([page.waitForEvent('filechooser'), press(page, '拍照')])
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('without a photo a form keeps what was typed, and only a page for one photo goes back', async ({
  client,
  page,
}) => {
  await open(client, { permissionCamera: 'set', permissionAlbum: 'set' })
  await client.view.getByLabel('内容').fill('已经填好的资料')
  for (const [button, told] of [['拍照'], ['从相册选择', '取消选择图片']] as const) {
    await Promise.all([page.waitForEvent('filechooser'), press(page, button)])
    await cancelChooser(page)
    if (told) await expect(page.getByText(told)).toBeVisible()
    await expect(client.view.getByLabel('内容')).toHaveValue('已经填好的资料')
  }
  await Promise.all([page.waitForEvent('filechooser'), press(page, '拍照搜')])
  await cancelChooser(page)
  // The last view says how to leave the app.
  await expect(page.getByText('再按一次退出应用')).toBeVisible()
})

/** The client as a wrapped Android app finds it: plugins answer through the bridge. */
async function wrap(page: Page, answers: Record<string, object | string>) {
  await page.addInitScript((given) => {
    const calls: string[] = []
    const methods = Object.keys(given).map((call) => call.split('.') as [string, string])
    Object.assign(window, {
      calls,
      androidBridge: {},
      Capacitor: {
        PluginHeaders: [...new Set(methods.map(([plugin]) => plugin))].map((name) => ({
          name,
          methods: methods
            .filter(([plugin]) => plugin === name)
            .map(([, method]) => ({ name: method, rtype: 'promise' })),
        })),
        nativePromise: (plugin: string, method: string) => {
          const answer = given[`${plugin}.${method}`]
          calls.push(`${plugin}.${method}`)
          return typeof answer === 'string'
            ? Promise.reject({ code: answer, message: answer })
            : Promise.resolve(answer)
        },
      },
    })
  }, answers)
}

for (const [answer, text] of [
  ['denied', '权限未开启，'],
  ['prompt-with-rationale', '拒绝本次申请的权限，'],
] as const) {
  test(`a camera permission that Android answers with ${answer}`, async ({ client, page }) => {
    await wrap(page, { 'Camera.requestPermissions': { camera: answer, photos: answer } })
    await open(client)
    await press(page, '拍照')
    await press(page, '同意')
    await expect(page.getByText(text)).toBeVisible()
    await press(page, '去设置')
    await expect(page.getByText('请在手机的“设置”中找到')).toBeVisible()
    await press(page, '确认')
    expect(await client.stored('permissionCamera')).toBe('')
    await press(page, '拍照')
    await expect(page.getByText('我们需要申请您设备的相机权限')).toBeVisible()
  })
}

test('a wrapped app takes photos by its plugin and is left by two presses', async ({ client, page }) => {
  await wrap(page, {
    'Camera.requestPermissions': { camera: 'granted' },
    'Camera.takePhoto': { uri: 'file:///cache/a.b.svg', webPath: '/icon.svg', type: 0, saved: false },
    'App.exitApp': {},
  })
  await page.route('**/icon.svg', (route) => route.fulfill({ contentType: 'image/svg+xml', body: '<svg/>' }))
  await open(client)
  await press(page, '拍照')
  await press(page, '同意')
  await expect(client.view.getByRole('status')).toHaveText('.svg')
  await press(page, '返回')
  await press(page, '返回')
  await expect
    .poll(() => page.evaluate(() => (window as unknown as { calls: string[] }).calls))
    .toContain('App.exitApp')
})

test('a position comes with its address, or alone when there is none', async ({
  client,
  page,
  context,
  platform,
}) => {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ longitude: 116.403988, latitude: 39.914266 })
  await open(client)
  await press(page, '定位')
  await expect(page.getByText('是否同意我们获取位置信息')).toBeVisible()
  await press(page, '同意')
  await expect(client.view.getByRole('status')).toHaveText(/^北京市东城区/)
  await expect(page.getByLabel('正在定位')).toBeHidden()
  const sent = platform.sent(GetAddressM)[0]
  expect(sent).toMatchObject({ manuId: '1001', longitude: expect.stringMatching(/^116\.4102/) })

  platform.answer(GetAddressM, '')
  await press(page, '定位')
  await expect(client.view.getByRole('status')).toHaveText('116.410,39.916')
  platform.fail(GetAddressM, Infinity)
  await press(page, '定位')
  await expect(client.view.getByRole('status')).toHaveText('116.410,39.916')
})

test('a wrapped app starts with the offer of a newer version', async ({ client, platform, page }) => {
  await wrap(page, { 'App.getInfo': { version: '1.9.0' } })
  const newest = { Version: '1.9.0', DownloadUrl: 'weixin://dl/update' }
  platform.serve(GetAppVersion, () => newest)
  const answered = page.waitForResponse(/GetAppVersion/)
  await client.openApp()
  await answered
  await expect(client.view.getByLabel('账号')).toBeVisible()
  await expect(page.getByText('发现新版本')).toBeHidden()

  newest.Version = '1.10.0'
  await page.reload()
  await expect(page.getByText('发现新版本,请立即前往下载更新')).toBeVisible()
  await press(page, '更新')
  await expect(page.getByRole('dialog', { name: '微信' })).toContainText('weixin://dl/update')
})

test('a refused position is said, and asked for anew', async ({ client, page }) => {
  await open(client)
  await press(page, '定位')
  await press(page, '同意')
  await expect(page.getByText(/位置服务未开启|拒绝本次申请的权限，/)).toBeVisible()
  await press(page, '取消')
  await expect(client.view.getByRole('status')).toHaveText('没有位置')
  expect(await client.stored('permissionMap')).toBe('')
})

for (const [code, text] of [
  ['OS-PLUG-GLOC-0010', '获取位置信息失败错误码code:10'],
  ['OS-PLUG-GLOC-0003', undefined],
] as const) {
  test(`locating that fails with ${code}`, async ({ client, page }) => {
    await wrap(page, { 'Geolocation.getCurrentPosition': code })
    await open(client, { permissionMap: 'set' })
    await press(page, '定位')
    await expect(client.view.getByRole('status')).toHaveText('没有位置')
    if (text) await expect(page.getByText(text)).toBeVisible()
    else await expect(page.locator('.phone-toast')).toBeHidden()
    await expect(page.getByLabel('正在定位')).toBeHidden()
    expect(await client.stored('permissionMap')).toBe('')
  })
}

test('a browser that never answers for the position', async ({ client, page }) => {
  await page.addInitScript(() => (navigator.geolocation.getCurrentPosition = () => {}))
  await page.clock.install()
  await open(client, { permissionMap: 'set' })
  await press(page, '定位')
  await page.clock.runFor(1000)
  await expect(page.getByLabel('正在定位')).toBeVisible()
  await page.clock.runFor(20_000)
  await expect(client.view.getByRole('status')).toHaveText('没有位置')
  await page.clock.runFor(400)
  await expect(page.getByLabel('正在定位')).toBeHidden()
})

test('a password is kept sealed in the app, and not at all in a browser', async ({ client, page }) => {
  const result = client.view.getByRole('status')
  await open(client)
  await client.view.getByLabel('内容').fill('geheim-密码')
  await press(page, '记住密码')
  await press(page, '读取密码')
  await expect(result).toHaveText('geheim-密码')
  await page.reload()
  await press(page, '读取密码')
  await expect(result).toHaveText('geheim-密码')

  const kept = await page.evaluate(async () => {
    const opened = await new Promise<IDBDatabase>((resolve) => {
      const request = indexedDB.open('secrets')
      request.onsuccess = () => resolve(request.result)
    })
    const all = await new Promise<unknown[]>((resolve) => {
      const request = opened.transaction('entries').objectStore('entries').getAll()
      request.onsuccess = () => resolve(request.result)
    })
    opened.close()
    const key = all.find((one) => one instanceof CryptoKey)
    const bytes = all.flatMap((one) =>
      one instanceof CryptoKey ? [] : Object.values(one as Record<string, ArrayBuffer>),
    )
    return {
      canBeExported: key?.extractable,
      texts: [...bytes.map((one) => new TextDecoder().decode(one)), JSON.stringify(localStorage)].join('\n'),
    }
  })
  expect(kept.canBeExported).toBe(false)
  expect(kept.texts).not.toMatch(/geheim|密码/)

  await client.openBrowser('Client/device')
  await press(page, '读取密码')
  await expect(result).toHaveText('没有密码')
  await client.openApp('Client/device')
  await press(page, '忘记密码')
  await press(page, '读取密码')
  await expect(result).toHaveText('没有密码')
})

test('only web sites and known apps are opened from outside', async ({ client, page, context }) => {
  await context.route('https://other.example/**', (route) => route.fulfill({ body: 'elsewhere' }))
  await open(client)
  const openAddress = async (address: string) => {
    await client.view.getByLabel('内容').fill(address)
    await press(page, '打开地址')
  }
  await openAddress('javascript:document.title="ran"')
  await expect(page.getByText('不能打开这个地址')).toBeVisible()
  await expect(page).toHaveTitle('设备服务')

  const [site] = await Promise.all([context.waitForEvent('page'), openAddress('https://other.example/a')])
  await expect(site).toHaveURL('https://other.example/a')
  expect(await site.evaluate(() => window.opener)).toBeNull()

  await openAddress('weixin://dl/scan')
  await expect(page.getByRole('dialog', { name: '微信' })).toContainText('weixin://dl/scan')
  await press(page, '手机上没有安装')
  await expect(page.getByText('没有打开微信，请确认手机上已安装')).toBeVisible()
})

test('another app is played by a sheet, which back closes', async ({ client, page }) => {
  await open(client)
  await press(page, '微信支付')
  await expect(page.getByRole('dialog', { name: '微信' })).toContainText('支付 ¥1,280.00')
  await press(page, '支付成功')
  await expect(client.view.getByRole('status')).toHaveText('ok')
  await press(page, '微信支付')
  await expect(page.getByRole('dialog', { name: '微信' })).toBeVisible()
  await page.goBack()
  await expect(client.view.getByRole('status')).toHaveText('没有支付')
})

test.describe('away from the demo platform', () => {
  test.use({ settings: { isDemo: false } })
  test('another app that is out of reach is said plainly', async ({ client, page }) => {
    await open(client)
    await press(page, '微信支付')
    await expect(page.getByText('这里不能使用微信，没有完成：支付 ¥1,280.00')).toBeVisible()
    await press(page, '确认')
    await expect(client.view.getByRole('status')).toHaveText('没有支付')
  })
})

const arrive = (page: Page) =>
  page.evaluate(() => {
    const message = { payload: { path: 'orderInfo', side: 'client', data: '' } }
    window.dispatchEvent(new CustomEvent('pushMessage', { detail: { kind: 'click', message } }))
  })

for (const isUnipush of [true, false]) {
  test.describe(`push ${isUnipush ? 'on' : 'off'}`, () => {
    test.use({ settings: { isUnipush } })
    test(isUnipush ? 'a message opens its page' : 'nothing listens', async ({ client, page }) => {
      await open(client)
      await expect(client.view.getByRole('heading', { name: '设备服务' })).toBeVisible()
      await arrive(page)
      const opened = page.locator('[data-view="my_order.html"]').or(page.getByText('没有找到这个页面'))
      if (isUnipush) await expect(opened).toBeVisible()
      else {
        await page.waitForTimeout(800)
        await expect(opened).toBeHidden()
      }
    })
  })
}

test.describe('push before a login', () => {
  test.use({ settings: { isUnipush: true } })
  test('the start page keeps the message for later', async ({ client, page }) => {
    await client.openApp()
    await expect(client.view.getByRole('textbox').first()).toBeVisible()
    await arrive(page)
    expect(await client.stored('uni_push_data')).toContain('orderInfo')
    await expect(client.view.getByRole('textbox').first()).toBeVisible()
  })
})
