import type { Locator } from '@playwright/test'
import { GetStaffDataByPowerNew } from '../src/platform/people.ts'
import {
  GetMaterialLibraryList,
  GetProductPageSupplierList_Share,
  UpdateLevelWithShopPromotion,
} from '../src/platform/promotionTools.ts'
import { VerifyDistriMember } from '../src/platform/Distribution.ts'
import { createSmallQRCode } from '../src/platform/shareCodes.ts'
import { expect, test } from './client.ts'
import { readCodes } from './readCodes.ts'

/** What the code on a poster leads to. */
async function targetOf(poster: Locator): Promise<Record<string, string>> {
  await expect(poster).toBeVisible()
  const [, picture = ''] = (await poster.getAttribute('src'))!.split(',')
  const [code = ''] = await readCodes(Buffer.from(picture, 'base64'))
  return Object.fromEntries(new URL(code).searchParams)
}

test('eight goods are picked for a moment, whose picture leads to them', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/friendvertising')
  await client.press('选择商品')
  await expect(client.view.getByRole('heading', { name: '选择商品' })).toBeVisible()
  const { view } = client
  const goods = view.getByRole('checkbox')
  const confirm = view.getByRole('button', { name: '确定' })
  await expect(goods.first()).toBeVisible()
  await expect(confirm).toBeDisabled()
  for (let index = 0; index < 8; index++) await goods.nth(index).click()
  await expect(view.getByText('已选 8/8')).toBeVisible()
  await expect(goods.nth(8)).toBeDisabled()
  await view.getByRole('button', { name: /^已选/ }).click()
  await view.getByRole('button', { name: '移除第1件' }).click()
  await expect(goods.first()).not.toBeChecked()
  await expect(goods.nth(8)).toBeEnabled()

  // What was picked stays while others are looked for.
  await view.getByRole('button', { name: '搜索' }).click()
  await view.getByPlaceholder('搜索商品').fill('灯')
  await expect
    .poll(() => platform.sent(GetProductPageSupplierList_Share).at(-1))
    .toMatchObject({ paraJson: { content: '灯', isPack: true, pageIndex: '1', isPutaway: '1' } })
  await expect(view.getByText('已选 7/8')).toBeVisible()
  await view.getByPlaceholder('搜索商品').fill('')
  await view.getByRole('button', { name: '全部标签' }).click()
  await view.getByRole('button', { name: '热销' }).click()
  await expect
    .poll(() => platform.sent(GetProductPageSupplierList_Share).at(-1))
    .toMatchObject({ paraJson: { content: '', labelId: expect.stringMatching(/./) } })
  await view.getByText('取消').click()

  await confirm.click()
  const target = await targetOf(client.view.getByRole('img', { name: '朋友圈营销海报' }))
  const stored = JSON.parse((await page.evaluate(() => localStorage.getItem('selectShareList')))!) as {
    id: string
  }[]
  const pid = stored.map(({ id }) => id).join(',')
  expect(stored).toHaveLength(7)
  expect(target).toMatchObject({ pid, staffId: '3003' })
  expect(platform.sent(createSmallQRCode)).toMatchObject([{ pid, isNew: '1', accountId: '3003' }])

  await client.view.getByRole('button', { name: '继续选择商品' }).click()
  await expect(view.getByText('已选 7/8')).toBeVisible()
  await view.getByRole('button', { name: '多规格' }).click()
  await expect(view.getByText('已选 0/8')).toBeVisible()
  await expect(confirm).toBeDisabled()
})

test('goods whose picture can’t be had leave no hole in the moment', async ({ client, page }) => {
  const picked = ['/web/gone.png', '/web/Upload/product/bed/6-1.svg'].map((img, id) => ({
    img,
    id: String(id),
  }))
  await client.signIn('yuangong', { selectShareList: JSON.stringify(picked) })
  await page.route('**/gone.png', (route) => route.abort())
  await client.openApp('Manage/friendvertising')
  const poster = client.view.getByRole('img', { name: '朋友圈营销海报' })
  await expect(poster).toBeVisible()
  /** How many colours a square has. */
  const coloursOf = (square: number) =>
    poster.evaluate((picture: HTMLImageElement, place) => {
      const pen = document.createElement('canvas').getContext('2d')!
      pen.drawImage(picture, place * 750, 0, 740, 740, 0, 0, 50, 50)
      return new Set(new Uint32Array(pen.getImageData(0, 0, 50, 50).data.buffer)).size
    }, square)
  expect(await coloursOf(0)).toBeGreaterThan(3)
  expect(await coloursOf(1)).toBeGreaterThan(3)
})

test('in a browser, what was picked is still there on the way back from the poster', async ({
  client,
  page,
}) => {
  await client.signIn('changjia')
  await client.openBrowser('Manage/extensionGoods', { type: 'goods' })
  const { view } = client
  await view.getByRole('checkbox').nth(1).click()
  await view.getByRole('checkbox').first().click()
  await view.getByRole('checkbox', { name: '显示价格' }).click()
  await view.getByRole('button', { name: '确定' }).click()
  await expect(page).toHaveURL(/commodityPoster.*showPrice=false/)
  await page.goBack()
  await expect(view.getByText('已选 2/20')).toBeVisible()
  await expect(view.getByRole('checkbox', { name: '显示价格' })).not.toBeChecked()
})

test('the shop’s codes credit the salesman who was chosen, and those of staff themselves', async ({
  client,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/forShopQrcode')
  const { view } = client
  const sheet = view.getByRole('dialog', { name: '请选择关联业务员' })
  const wechat = view.getByRole('img', { name: '小程序二维码海报' })
  await sheet.getByRole('button', { name: '取消' }).click()
  expect(await targetOf(wechat)).not.toHaveProperty('staffId')
  await view.getByRole('button', { name: /关联业务员/ }).click()
  await sheet.getByRole('radio', { name: '吴敏' }).click()
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect.poll(() => platform.sent(createSmallQRCode).length).toBe(2)
  await expect.poll(() => targetOf(wechat)).toMatchObject({ mid: '1001', staffId: '5002' })
  await view.getByRole('tab', { name: 'H5商城二维码' }).click()
  expect(await targetOf(view.getByRole('img', { name: 'H5商城二维码海报' }))).toMatchObject({
    staffId: '5002',
  })
  platform.fail(GetStaffDataByPowerNew)
  await client.page.reload()
  await view.getByRole('button', { name: '重试' }).click()
  await expect(view.getByRole('tab', { name: 'H5商城二维码' })).toHaveAttribute('aria-selected', 'true')
  await expect(view.getByRole('button', { name: /关联业务员/ })).toContainText('吴敏')
  await expect(sheet).toHaveCount(0)
  const mall = view.getByRole('img', { name: 'H5商城二维码海报' })
  await expect.poll(() => targetOf(mall)).toMatchObject({ staffId: '5002' })
  expect(platform.sent(createSmallQRCode).at(-1)).toMatchObject({
    isSupply: '1',
    isNew: '1',
    accountId: '3001',
  })
})

test('new customers get another level, also when the answer is lost', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/forShopPromotionQrcode')
  const { view } = client
  await expect(view.getByRole('img', { name: '店铺推广码海报' })).toBeVisible()
  await view.getByRole('button', { name: /客户级别/ }).click()
  await view.getByRole('radio', { name: '银牌客户' }).click()
  platform.loseAnswer(UpdateLevelWithShopPromotion)
  await view.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('更新成功')).toBeVisible()
  await expect(view.getByRole('button', { name: /客户级别/ })).toContainText('银牌客户')
  expect(platform.state.shopPromotionLevel).toBe('7302')
  // The poster and its code hold for any level.
  expect(platform.sent(createSmallQRCode)).toMatchObject([{ category: '82', isNew: '1' }])
})

test('who may not change that level sees it', async ({ client, page }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/forShopPromotionQrcode')
  await client.view.getByRole('button', { name: /客户级别.*普通客户/ }).click()
  await expect(page.getByText('暂无权限')).toBeVisible()
  await expect(client.view.getByRole('dialog')).toHaveCount(0)
})

test('one of the ready pictures is shared', async ({ client, page, platform }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/forMaterialList')
  const { view } = client
  await view.getByRole('button', { name: '分享' }).click()
  await expect(page.getByText('请选择要分享的素材')).toBeVisible()
  await view.getByRole('radio').nth(1).click()
  await view.getByRole('radio').first().click()
  await page.reload()
  await expect(view.getByRole('radio').first()).toBeChecked()
  await expect(view.getByRole('radio', { checked: true })).toHaveCount(1)
  await view.getByRole('button', { name: '分享' }).click()
  await view.getByRole('button', { name: '微信朋友圈' }).click()
  await expect(page.getByRole('dialog', { name: '微信' })).toContainText('发到朋友圈：图片')
  expect(platform.sent(GetMaterialLibraryList)[0]).toMatchObject({
    cid: '1001',
    pageSize: '10',
    pageIndex: '1',
  })
})

test('staff recruit distributors, answer who applies, and can stop a member', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/DistributionTeamList')
  const list = client.view
  await expect(list.locator('.person')).toHaveCount(4)
  await list.getByRole('button', { name: '团队招募' }).click()
  const code = client.view.getByRole('img', { name: '招募海报' })
  expect(await targetOf(code)).toMatchObject({ systemUserId: '3003', flagType: '1' })
  await client.view.getByRole('button', { name: '返回' }).click()

  await list.getByRole('button', { name: '招募审核' }).click()
  const { view } = client
  // Both headings stand there once, although the older ones go on with the next page.
  await view.getByText('Cici的家').scrollIntoViewIfNeeded()
  await expect(view.getByText('晓风')).toBeAttached()
  await expect(view.getByRole('heading', { name: '近三天' })).toHaveCount(1)
  await expect(view.getByRole('heading', { name: '三天前' })).toHaveCount(1)
  const one = (name: string) => view.getByRole('article').filter({ hasText: name })
  await expect(one('落日飞车').getByRole('button', { name: '同意' })).toBeDisabled()
  platform.loseAnswer(VerifyDistriMember)
  await one('小满').getByRole('button', { name: '同意' }).click()
  await expect(page.getByText('已同意')).toBeVisible()
  await expect(one('小满')).toHaveCount(0)
  await one('阿川装修').getByRole('button', { name: '拒绝' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '拒绝' }).click()
  await expect(one('阿川装修')).toHaveCount(0)
  await view.getByRole('button', { name: '返回' }).click()

  await list.getByPlaceholder('搜索').fill('小满')
  await list.getByPlaceholder('搜索').press('Enter')
  await list.getByRole('button', { name: /小满/ }).click()
  await expect(client.view.getByText('可获佣金')).toBeVisible()
  await client.view.getByRole('button', { name: '禁用' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '禁用' }).click()
  await expect(client.view.getByText('已禁用')).toBeVisible()
  expect(platform.state.disTeam.filter(({ isBan }) => isBan)).toMatchObject([{ nick: '小满', state: 1 }])
})
