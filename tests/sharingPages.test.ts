import { readFile } from 'node:fs/promises'
import type { Locator } from '@playwright/test'
import { createQRCode, createSmallQRCode } from '../src/platform/shareCodes.ts'
import {
  GetShareSettingsClient,
  GetShareSettingsSu,
  GetActivityPromotionJsonList,
  GetMaterialPosterList,
} from '../src/platform/sharing.ts'
import { GetProductPageSupplierList } from '../src/platform/supplyGoods.ts'
import { expect, test, type Client } from './client.ts'
import { readCodes } from './readCodes.ts'

const curtain = '1000101'

async function codeOn(poster: Locator): Promise<URLSearchParams> {
  await expect(poster).toBeVisible()
  const picture = Buffer.from((await poster.getAttribute('src'))!.split(',')[1]!, 'base64')
  const [code = ''] = await readCodes(picture)
  return new URL(code).searchParams
}

test('a promotion is found among its parts, and its poster leads to it', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/activityPromotion')
  const card = (name: string) => client.view.locator('article').filter({ hasText: name })
  await expect(card('开春换新季')).toContainText('未开始')
  await expect(card('开春换新季').getByRole('button')).toHaveCount(0)
  // The second page holds the last of them.
  await card('金秋家装节').scrollIntoViewIfNeeded()
  await expect(card('夏凉清仓')).toBeVisible()

  await card('年终备货节').getByRole('button', { name: '分享子活动' }).click()
  await expect(card('满件打折')).toBeVisible()
  expect(platform.sent(GetActivityPromotionJsonList).at(-1)).toMatchObject({
    paramJson: { promotionMainId: '7000', pageIndex: 1 },
  })
  await card('满额立减').getByRole('button', { name: '分享', exact: true }).click()
  const code = await codeOn(client.view.getByRole('img', { name: '第1张海报' }))
  expect(code.get('activityId')).toBeTruthy()
  // Whoever shares it is credited.
  expect(code.get('staffId')).toBe(platform.sent(createSmallQRCode)[0]!.accountId)
  const poster = client.view.getByRole('img', { name: '第2张海报' })
  await expect(poster).toBeAttached()
  expect(platform.sent(createSmallQRCode)).toHaveLength(1)

  await client.view.getByRole('button', { name: '第2张' }).click()
  await expect(poster).toBeInViewport({ ratio: 0.9 })
  await page.reload()
  await expect(poster).toBeInViewport({ ratio: 0.9 })
  const download = page.waitForEvent('download')
  await client.view.getByRole('button', { name: '保存图片' }).click()
  const saved = await readFile(await (await download).path())
  expect(saved.toString('base64')).toBe((await poster.getAttribute('src'))!.split(',')[1])
  await expect(page.locator('.phone-toast')).toHaveText('已保存图片到相册')
})

test('picked goods stand on their poster as far as there is room; the code leads to all', async ({
  client,
  platform,
}) => {
  // As many as can be picked.
  const ids = [curtain, '1000201', ...Array.from({ length: 18 }, (_, index) => `10${index + 13}01`)]
  await client.signIn('changjia', { selectShareList: JSON.stringify(ids.map((id) => ({ id, img: '' }))) })
  platform.answer(createSmallQRCode, { Result: false, Message: '小程序未发布' })
  await client.openApp('Manage/commodityPoster', { showPrice: 'true' })
  await expect(client.view.getByRole('alert').first()).toContainText('小程序未发布')
  await client.view.getByRole('button', { name: '重试' }).first().click()
  const code = await codeOn(client.view.getByRole('img', { name: '第1张海报' }))
  expect(code.get('pid')).toBe(ids.join())
  expect(code.get('staffId')).toBeNull()
  expect(platform.sent(GetProductPageSupplierList)[0]).toMatchObject({
    paraJson: { productIdStr: ids.slice(0, 3).join(), pageSize: '3', isPutaway: '1', isPack: 'false' },
  })
  expect(platform.sent(GetMaterialPosterList)).toMatchObject([{ type: '1' }])
})

async function pick(client: Client, count: number): Promise<Locator> {
  for (let index = 0; index < count; index++)
    await client.view
      .locator('.goods-tick')
      .nth(count - 1 - index)
      .click()
  await client.view.getByRole('button', { name: '分享', exact: true }).click()
  return client.view.getByRole('dialog', { name: '分享商品' })
}

test('several goods are shared as a link, a poster and the code of the mall', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/shareProduct')
  await client.view.getByRole('button', { name: '分享', exact: true }).click()
  await expect(page.locator('.phone-toast')).toHaveText('请选择要分享的商品')

  const sheet = await pick(client, 4)
  await expect(sheet.getByRole('tab')).toHaveText(['链接分享', '小程序二维码', 'H5商城二维码'])
  await sheet.getByRole('button', { name: '微信好友' }).click()
  const weixin = page.getByRole('dialog', { name: '微信' })
  const name = await client.view.locator('.goods-tick b').first().innerText()
  await expect(weixin).toContainText(name)
  await weixin.getByRole('button', { name: '发送失败' }).click()

  await sheet.getByRole('tab', { name: '小程序二维码' }).click()
  const code = await codeOn(sheet.getByRole('img', { name: /海报$/ }))
  const onPoster = code.get('pid')!.split(',')
  expect(onPoster).toHaveLength(3)
  expect(platform.sent(GetProductPageSupplierList).at(-1)).toMatchObject({
    paraJson: { productIdStr: onPoster.join() },
  })
  expect(platform.sent(createSmallQRCode)).toMatchObject([{ category: '164', pid: onPoster.join() }])
  // Without prices it is another share, with a code of its own.
  await sheet.getByRole('checkbox', { name: '分享不显示价格' }).click()
  await expect.poll(() => platform.sent(createSmallQRCode).length).toBe(2)

  await sheet.getByRole('tab', { name: 'H5商城二维码' }).click()
  await expect(sheet.getByRole('checkbox')).toHaveCount(0)
  expect((await codeOn(sheet.getByRole('img', { name: /海报$/ }))).get('mid')).toBe('1001')
  expect(platform.sent(createQRCode)).toMatchObject([{ pid: '', salesType: '0' }])
})

test('customers share goods with the code of their shop', async ({ client, platform }) => {
  // Their salesman is credited, also when the network takes its time to name him.
  platform.delay(GetShareSettingsClient, 4000)
  await client.signIn('kehu')
  await client.openBrowser('Client/share_product')
  await client.view.locator('.goods-tick').first().click()
  // What is ticked outlives a search for more.
  await client.view.getByPlaceholder('搜索商品').fill('窗帘')
  await client.view.getByPlaceholder('搜索商品').press('Enter')
  await expect(client.view.locator('.goods-tick').first()).toContainText('窗帘')
  const sheet = await pick(client, 1)
  await expect(client.view.getByText('已选2种')).toBeVisible()
  await expect(sheet.getByRole('textbox', { name: '分享标题' })).toHaveValue(/、.*窗帘/)
  await sheet.getByRole('tab', { name: '店铺二维码' }).click()
  const code = await codeOn(sheet.getByRole('img', { name: /海报$/ }))
  expect(code.get('staffId')).toBeTruthy()
  expect(platform.sent(createQRCode)).toMatchObject([{ pid: '' }])
})

test('nothing is shared before it is known who is credited, and whether it may be', async ({
  client,
  page,
  platform,
}) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await client.signIn('kehu')
  const share = client.view.getByRole('button', { name: '分享', exact: true }).first()
  const sheet = client.view.getByRole('dialog', { name: '分享商品' })
  const begin = async (name: string) => {
    platform.fail(GetShareSettingsClient)
    const before = platform.sent(GetShareSettingsClient).length
    await client.openBrowser(`Client/${name}`, { Pid: curtain })
    if (name === 'share_product') await client.view.locator('.goods-tick').first().click()
    await expect(share).toBeVisible()
    await expect.poll(() => platform.sent(GetShareSettingsClient).length).toBe(before + 1)
  }
  for (const name of ['ProductInfo_mobile', 'myCollection', 'share_product']) {
    await begin(name)
    const answer = platform.hold(GetShareSettingsClient)
    await share.click()
    await client.rest()
    await expect(sheet, name).toBeHidden()
    answer()
    await sheet.getByRole('button', { name: '复制链接' }).click()
    const link = () => page.evaluate(() => navigator.clipboard.readText())
    await expect.poll(link, name).toMatch(/phone=1\d{10}&staffId=\d+&/)
    await page.evaluate(() => navigator.clipboard.writeText(''))
  }
  await begin('myCollection')
  platform.answer(GetShareSettingsClient, { isAllowShare: 'false' })
  await share.click()
  await expect(page.getByText('没有该操作权限')).toBeVisible()
  await expect(share).toBeHidden()
})

test('a seller shares a product from its page, unless that is forbidden', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/goodsInformation', { Pid: curtain })
  const more = client.view.getByRole('button', { name: '更多', exact: true })
  await more.click()
  await page.getByRole('button', { name: '分享' }).click()
  const sheet = client.view.getByRole('dialog', { name: '分享商品' })
  const code = await codeOn(sheet.getByRole('img', { name: /海报$/ }))
  expect(code.get('pid')).toBe(curtain)
  expect(code.get('staffId')).toBe(platform.sent(createSmallQRCode)[0]!.accountId)
  await sheet.getByRole('tab', { name: 'H5商城二维码' }).click()
  expect((await codeOn(sheet.getByRole('img', { name: /海报$/ }))).get('pid')).toBe(curtain)

  // What was allowed last time is offered at once, and asked for all the same.
  platform.answer(GetShareSettingsSu, { isAllowShare: 'false' }, Infinity)
  await page.route('**/GetShareSettingsSu**', async (route) => {
    await page.waitForTimeout(1500)
    await route.continue()
  })
  await page.reload()
  await more.click()
  await page.getByRole('button', { name: '分享' }).click()
  await expect(page.getByText('没有该操作权限')).toBeVisible()
  await more.click()
  await expect(page.getByRole('button', { name: '编辑' })).toBeVisible()
  await expect(page.getByRole('button', { name: '分享' })).toHaveCount(0)
})
