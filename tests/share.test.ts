import { readFile } from 'node:fs/promises'
import type { Browser, Locator } from '@playwright/test'
import type { SamplePlatform } from '../demo/index.ts'
import { createQRCode, createSmallQRCode } from '../src/platform/shareCodes.ts'
import { GetShareSettingsClient, GetShareSettingsSu, AddShareRecord } from '../src/platform/sharing.ts'
import { Client, expect, test } from './client.ts'
import { readCodes } from './readCodes.ts'

const curtain = '1000101'

async function openSheet(client: Client, side = 'Client'): Promise<Locator> {
  await client.openApp(`${side}/ProductInfo_mobile`, { Pid: curtain })
  await client.view.getByRole('button', { name: '分享', exact: true }).click()
  return client.view.getByRole('dialog', { name: '分享商品' })
}

async function savedCodes(client: Client, sheet: Locator): Promise<string[]> {
  await expect(sheet.getByRole('img', { name: /海报$/ })).toBeVisible()
  const download = client.page.waitForEvent('download')
  await sheet.getByRole('button', { name: '保存图片' }).click()
  return readCodes(await readFile(await (await download).path()))
}

test('a saved poster holds a code that leads to the product and credits its salesman', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  const sheet = await openSheet(client)
  const [own = ''] = await savedCodes(client, sheet)
  expect(Object.fromEntries(new URL(own).searchParams)).toMatchObject({ mid: '1001', pid: curtain })
  expect(new URL(own).searchParams.get('staffId')).toBeTruthy()
  const [sent] = platform.sent(createSmallQRCode)
  expect(sent).toMatchObject({ pid: curtain, page: 'pages/share/share', isNew: '1', width: '' })
  expect(Object.keys(sent!)).not.toContain('secret')

  await sheet.getByRole('tab', { name: '二维码分享' }).click()
  const [mall = ''] = await savedCodes(client, sheet)
  expect(new URL(mall).searchParams.get('pid')).toBe(curtain)

  // Without prices it is drawn anew, with the code that is there.
  await sheet.getByRole('checkbox', { name: '分享不显示价格' }).click()
  expect(await savedCodes(client, sheet)).toEqual([mall])
  expect(platform.sent(createQRCode)).toHaveLength(1)
})

test('a poster goes to WeChat as a picture, a link with its own title', async ({ client, page }) => {
  await client.signIn('kehu')
  const sheet = await openSheet(client)
  await expect(sheet.getByRole('img', { name: /海报$/ })).toBeVisible()
  await sheet.getByRole('button', { name: '微信朋友圈' }).click()
  const weixin = page.getByRole('dialog', { name: '微信' })
  await expect(weixin).toContainText('发到朋友圈：图片')
  await weixin.getByRole('button', { name: '发送失败' }).click()
  await expect(page.locator('.phone-toast')).toHaveText('分享失败!')

  await sheet.getByRole('tab', { name: '链接分享' }).click()
  await sheet.getByRole('textbox', { name: '分享标题' }).fill('客厅就用它')
  await sheet.getByRole('button', { name: '微信好友' }).click()
  await expect(weixin).toContainText('客厅就用它')
  await weixin.getByRole('button', { name: '发送', exact: true }).click()
  await expect(page.locator('.phone-toast')).toHaveText('分享成功!')
  await expect(sheet).toBeHidden()
})

test('a code that fails is said and drawn again; the other poster does without it', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  platform.fail(createSmallQRCode)
  const sheet = await openSheet(client)
  await expect(sheet).toContainText('小程序码生成出错')
  await sheet.getByRole('button', { name: '保存图片' }).click()
  await expect(client.page.locator('.phone-toast')).toHaveText('生成失败，请重试')
  await sheet.getByRole('button', { name: '重试' }).click()
  expect(await savedCodes(client, sheet)).toHaveLength(1)
})

test('visitors share without prices, and who may not share has no button', async ({ client, platform }) => {
  await client.signIn('guest-1001')
  const sheet = await openSheet(client, 'nologin')
  await expect(sheet.getByRole('img', { name: /海报$/ })).toBeVisible()
  await expect(sheet.getByRole('checkbox')).toBeHidden()

  platform.answer(GetShareSettingsClient, { isAllowShare: 'false' }, Infinity)
  await client.page.reload()
  await expect(client.view.getByRole('button', { name: '收藏' })).toBeVisible()
  await expect(client.view.getByRole('button', { name: '分享', exact: true })).toBeHidden()
})

test('a phone browser offers what it can do itself', async ({ client }) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/ProductInfo_mobile', { Pid: curtain })
  await client.view.getByRole('button', { name: '分享', exact: true }).click()
  const sheet = client.view.getByRole('dialog', { name: '分享商品' })
  await expect(sheet).toContainText('长按保存图片至手机相册')
  await expect(sheet.getByRole('tab')).toHaveText(['小程序二维码', '二维码分享'])
  await expect(sheet.getByRole('button', { name: /微信|QQ/ })).toHaveCount(0)
  expect(await savedCodes(client, sheet)).toHaveLength(1)
})

/** What pages ask of WeChat's browser, by name. */
async function inWeixin(browser: Browser, site: string, platform: SamplePlatform, login = 'kehu') {
  const userAgent = 'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 Mobile MicroMessenger/8.0.50'
  const page = await browser.newPage({ userAgent, viewport: { width: 375, height: 740 } })
  const client = new Client(page, site, platform)
  await client.signIn(login)
  await page.addInitScript(() => {
    const asked: Record<string, unknown> = {}
    const invoke = (name: string, data: unknown, done?: (reply: object) => void) => {
      asked[name] = data ?? ''
      setTimeout(() => done?.({ err_msg: `${name}:ok`, errMsg: `${name}:ok` }))
    }
    const heard: Record<string, unknown> = {}
    const on = (name: string, hear: unknown) => (heard[name] = hear)
    Object.assign(window, { asked, heard, WeixinJSBridge: { invoke, on, call: invoke } })
  })
  const asked = () => page.evaluate(() => JSON.stringify((window as unknown as { asked: object }).asked))
  return { client, asked }
}

test("WeChat's browser shares the product by its own menu", async ({ browser, site, platform }) => {
  const { client, asked } = await inWeixin(browser, site, platform)
  await client.openBrowser('Client/ProductInfo_mobile', { Pid: curtain })
  await client.view.getByRole('button', { name: '分享', exact: true }).click()
  const sheet = client.view.getByRole('dialog', { name: '分享商品' })
  await expect(sheet).toContainText('点右上角的“···”，可以直接发给好友')
  await expect(sheet.getByRole('button', { name: '保存图片' })).toHaveCount(0)
  expect(await asked()).toContain(`pid=${curtain}`)

  for (const [name, launch] of [
    ['Client/linkagePackage', {}],
    ['Client/source_material', { Pid: '9301' }],
  ] as const) {
    await client.openBrowser(name, launch)
    await expect.poll(asked, name).toContain('showOptionMenu')
  }
  await client.page.close()
})

test('what sellers share by that menu is reported once it is sent', async ({ browser, site, platform }) => {
  const { client, asked } = await inWeixin(browser, site, platform, 'yuangong')
  // The page has to load the settings again by itself: WeChat's menu is opened without a tap on it.
  platform.fail(GetShareSettingsSu)
  await client.openBrowser('Manage/goodsInformation', { Pid: curtain })
  await expect.poll(asked).toContain(`pid=${curtain}`)
  expect(platform.sent(AddShareRecord)).toEqual([])
  await client.page.evaluate(() =>
    (window as unknown as { heard: Record<string, (by: object) => void> }).heard['menu:share:appmessage']!(
      {},
    ),
  )
  await expect
    .poll(() => platform.sent(AddShareRecord))
    .toMatchObject([{ pid: curtain, shareSource: '4', salesType: '0' }])

  platform.answer(GetShareSettingsSu, { isAllowShare: false }, Infinity)
  await client.page.reload()
  await expect.poll(asked).toContain('hideOptionMenu')
  await client.page.close()
})

test('every poster can be read by a phone', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/look', { part: 'posters' })
  const fileOf = async (poster: Locator) =>
    Buffer.from((await poster.getAttribute('src'))!.split(',')[1]!, 'base64')
  for (const name of ['shop', 'one', 'three', 'activity', 'supply', 'distribution']) {
    const poster = client.view.getByRole('img', { name, exact: true })
    expect(await readCodes(await fileOf(poster)), name).toEqual([expect.stringContaining('mid=1001')])
  }
  const targets = {
    lifeHall: 'lifedecorateid=7',
    lifeBanner: 'lifeslideshowid=7',
    linkedPackage: 'whPackageId=7',
    memberCard: 'memberCardRuleId=7_1',
  }
  const sheet = client.view.getByRole('dialog', { name: '分享至' })
  for (const [kind, target] of Object.entries(targets)) {
    await client.view.getByRole('button', { name: kind }).click()
    for (const name of ['海报分享', ...(kind === 'lifeHall' ? ['长图分享'] : [])]) {
      // What has one form only has no tabs.
      if (kind !== 'lifeBanner') await sheet.getByRole('tab', { name }).click()
      const poster = sheet.getByRole('img', { name: `${name}海报` })
      expect(await readCodes(await fileOf(poster)), kind).toEqual([expect.stringContaining(target)])
    }
    await sheet.getByRole('button', { name: '关闭' }).click()
    await expect(sheet).toBeHidden()
  }
})
