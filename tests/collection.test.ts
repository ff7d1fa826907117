import type { Locator, Page } from '@playwright/test'
import * as Cases from '../src/platform/LifeDecorate.ts'
import {
  CancelFacorites,
  GetFacoritesProductList,
  DeleteProductFootmark,
  GetProductFootmarks,
} from '../src/platform/keptGoods.ts'
import { expect, test } from './client.ts'

/** As a thumb does, to reach what lies behind a row. */
async function swipeLeft(page: Page, row: Locator) {
  const box = (await row.boundingBox())!
  const y = box.y + box.height / 2
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y }] })
  await touch('touchStart', 300)
  for (const x of [280, 250, 220, 190]) await touch('touchMove', x)
  await touch('touchEnd')
}

test('favourite goods show what they cost, open, and are given up with a swipe', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/my_brisko')
  await client.view.getByRole('button', { name: '我的收藏' }).click()
  const row = (name: string) => client.view.getByRole('article').filter({ hasText: name })
  await expect(row('羊羔绒沙发布')).toContainText('量大面议')
  await expect(row('羊羔绒沙发布')).not.toContainText('/')
  await expect(row('静音纳米窗帘轨道')).toContainText('(秒杀价)')
  await expect(row('格子水洗棉六件套')).toContainText('已售罄')
  await expect(row('藏青')).toContainText('已下架')
  expect(platform.sent(GetFacoritesProductList)).toMatchObject([{ pageIndex: '1', pageSize: '10' }])

  await row('釉下彩16头餐具套装').getByText('釉下彩16头餐具套装').click()
  await expect(client.view.getByRole('button', { name: '已收藏' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()

  platform.answer(CancelFacorites, { Result: false, Message: '请稍后再试' })
  const dishes = row('釉下彩16头餐具套装')
  for (const left of [1, 0]) {
    await swipeLeft(page, dishes)
    await client.view.getByRole('button', { name: '删除' }).first().click()
    if (left) await expect(page.getByText('请稍后再试')).toBeVisible()
    await expect(dishes).toHaveCount(left)
  }
  expect(platform.state.favourites.some(({ item }) => item === '1007101')).toBe(false)
  await expect(client.view.getByRole('tab', { name: '商品' })).toHaveAttribute('aria-selected', 'true')
})

test('favourite goods are shared with the price for others, and by a link with a title', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/myCollection')
  const share = (name: string) =>
    client.view.getByRole('article').filter({ hasText: name }).getByRole('button', { name: '分享' }).click()
  await share('藏青')
  await expect(page.getByText('商品已下架，不能分享')).toBeVisible()
  await share('釉下彩16头餐具套装')
  const sheet = client.view.getByRole('dialog', { name: '分享商品' })
  await sheet.getByRole('tab', { name: '链接分享' }).click()
  const title = sheet.getByRole('textbox', { name: '分享标题' })
  await expect(title).toHaveValue('釉下彩16头餐具套装')
  await title.fill('')
  await sheet.getByRole('button', { name: '复制链接' }).click()
  await expect(page.getByText('请输入分享标题', { exact: true })).toBeVisible()
})

test('favourite cases are shared and given up; a withdrawn one can only be given up', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/myCollection')
  await client.view.getByRole('tab', { name: '案例' }).click()
  const lamp = client.view.getByRole('article').filter({ hasText: '六人餐桌上的一盏黑吊灯' })
  await lamp.getByRole('button', { name: '分享' }).click()
  const sheet = client.view.getByRole('dialog', { name: '分享至' })
  await expect(sheet).toBeVisible()
  await expect.poll(() => platform.sent(Cases.Share)).toMatchObject([{ Id: '7103', Source: '1' }])
  await sheet.getByRole('button', { name: '关闭' }).click()
  const withdrawn = client.view.getByRole('article').filter({ hasText: '去年春天的样板间' })
  await expect(withdrawn.getByRole('button', { name: '分享' })).toHaveCount(0)

  // A lost answer: the mark is gone all the same, and a second request would bring it back.
  platform.loseAnswer(Cases.AddOrCancelFacorites)
  for (const count of [2, 1, 0]) {
    // A tap right after the last one is ignored, since it would hit the next row: taps until one counts.
    await expect(async () => {
      await client.view.getByRole('button', { name: '删除' }).first().click()
      await expect(client.view.getByRole('button', { name: '删除' })).toHaveCount(count, { timeout: 100 })
    }).toPass()
  }
  await expect(client.view.getByText('暂无收藏')).toBeVisible()
  expect(platform.sent(Cases.AddOrCancelFacorites)).toHaveLength(3)
})

test('without a life hall there are no cases, and shops share no goods', async ({ client, platform }) => {
  await client.signIn('liancai')
  await client.openApp('Client/myCollection')
  await expect(client.view.getByRole('article')).toHaveCount(1)
  await expect(client.view.getByRole('tab')).toHaveCount(0)
  await expect(client.view.getByRole('button', { name: '分享' })).toHaveCount(0)
  expect(platform.sent(Cases.GetLifeDecorateListSetting)).toHaveLength(0)
})

test('footprints stand below their days, across pages, and are forgotten one by one', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/myTracks')
  const days = client.view.getByRole('heading', { level: 2 })
  const rows = client.view.getByRole('article')
  await expect(rows).toHaveCount(10)
  // The third day goes over the end of the first page.
  await rows.last().scrollIntoViewIfNeeded()
  await expect(rows).toHaveCount(15)
  await expect(days).toHaveCount(4)
  await expect(client.view.getByText('没有更多数据了')).toBeVisible()
  await expect(rows.filter({ hasText: '幻影垂直柔纱帘' })).toContainText('按窗报价/')
  await expect(rows.filter({ hasText: '雪尼尔拼色窗帘' })).toContainText('(预售价)')

  platform.fail(DeleteProductFootmark)
  await rows.first().scrollIntoViewIfNeeded()
  const newest = rows.filter({ hasText: '云绒全遮光窗帘' }).first()
  for (const left of [15, 14]) {
    await swipeLeft(page, newest)
    await client.view.getByRole('button', { name: '删除' }).first().click()
    if (left === 15) await expect(page.getByText('请求失败!')).toBeVisible()
    await expect(rows).toHaveCount(left)
  }
  await expect(days).toHaveCount(4)
  expect(platform.sent(GetProductFootmarks).map(({ pageIndex }) => pageIndex)).toEqual(['1', '2'])
})
