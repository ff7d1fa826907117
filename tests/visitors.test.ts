import { AddVisitReturnRecord } from '../src/platform/sharing.ts'
import {
  GetCustomerVisitOrBuyProductList,
  GetCustomerVisitProductDailyList,
} from '../src/platform/visitors.ts'
import { expect, test } from './client.ts'

test('what a visitor looked at goes back to them in a chat, once', async ({ client, page, platform }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/myWorkplace')
  await client.view.getByRole('button', { name: '访客营销' }).click()
  const visitor = client.view.locator('.visitor', { hasText: '晓芸家居生活馆' })
  await expect(visitor).toContainText('共浏览了15个商品')
  const goods = visitor.getByRole('listitem')
  await expect(goods).toHaveCount(4)

  const lamp = goods.filter({ hasText: '原木三脚落地灯' })
  const weixin = page.getByRole('dialog', { name: '微信' })
  await lamp.getByRole('button', { name: '微信分享' }).click()
  await expect(weixin).toContainText('小程序卡片')
  await weixin.getByRole('button', { name: '发送失败' }).click()
  await expect(page.getByText('分享失败!')).toBeVisible()
  expect(platform.sent(AddVisitReturnRecord)).toEqual([])
  await lamp.getByRole('button', { name: '微信分享' }).click()
  await weixin.getByRole('button', { name: '发送', exact: true }).click()
  await expect(lamp.getByRole('button', { name: '已回访' })).toBeDisabled()
  await expect
    .poll(() => platform.sent(AddVisitReturnRecord))
    .toMatchObject([{ customerId: 'C2001', pids: '1004701' }])

  await visitor.getByRole('heading').click()
  await expect(client.view.getByRole('heading', { name: '访客详情' })).toBeVisible()
  const seen = client.view.locator('.seen-product:visible', { hasText: '原木三脚落地灯' }).first()
  await expect(seen.getByRole('button', { name: '已回访' })).toBeVisible()
})

test('a customer leads to their visits; a day is chosen for one tab alone', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong', { permissionMap: 'set' })
  await client.openApp('Manage/customer')
  await client.view.getByPlaceholder(/搜索/).first().fill('晓芸')
  await client.view.getByRole('button', { name: '访问轨迹' }).first().click()
  const days = client.view.locator('.visited-day:visible')
  const long = days.filter({ hasText: '共浏览了5个商品' })
  await expect(long.locator('.seen-product')).toHaveCount(4)
  await long.getByRole('button', { name: '展开全部' }).click()
  await expect(long.locator('.seen-product')).toHaveCount(5)
  await expect(days.filter({ hasText: '共浏览了4个商品' }).getByText('展开全部')).toHaveCount(0)

  await client.view.getByRole('button', { name: '选择日期' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(days).toHaveCount(1)
  await expect(client.view.locator('.visitor-bar')).toContainText('共浏览了15个商品')
  await client.view.getByRole('tab', { name: '浏览统计' }).click()
  await expect(client.view.getByText('共浏览1次').first()).toBeVisible()
  expect(platform.sent(GetCustomerVisitProductDailyList).at(-1)?.seachDate).toMatch(/^\d{4}-\d\d-\d\d$/)
  expect(platform.sent(GetCustomerVisitOrBuyProductList)[0]).toMatchObject({ seachDate: '', type: '1' })
})
