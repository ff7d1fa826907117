import { GetPageckPower } from '../src/platform/powData.ts'
import { expect, test } from './client.ts'

test('the warehouse finds its scanners on its own page', async ({ client, page }) => {
  await client.signIn('cangku', { permissionCamera: 'set' })
  await client.openApp('Manage/indexApp')
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '扫码出库' }).click()
  await expect(client.view.getByRole('heading', { name: '包裹扫码' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await client.view.getByRole('button', { name: '包裹查询' }).click()
  await expect(client.view.locator('.parcel').first()).toBeVisible()
})

test('entries stand where they stood last time, before the platform has said so again', async ({
  client,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/myWorkplace')
  const entries = client.view.locator('.work-card')
  await expect(client.view.getByText('访客营销')).toBeVisible()
  const texts = await entries.allInnerTexts()
  platform.delay(GetPageckPower, 4000, Infinity)
  await client.openApp('Manage/myWorkplace')
  await expect(entries.first()).toBeVisible()
  expect(await entries.allInnerTexts()).toEqual(texts)
})

test('what an account may not use is not there', async ({ client, page, platform }) => {
  platform.state.restrictions.set('3001', ['IsCrmReport', 'AccountList'])
  await client.signIn('changjia')
  await client.openApp('Manage/myWorkplace')
  await expect(client.view.getByRole('button', { name: '任务列表' })).toBeVisible()
  await expect(client.view.getByRole('button', { name: '收款确认' })).toBeVisible()
  for (const name of ['CRM看板', '收款账号', '切换到订货端']) {
    await expect(page.getByText(name)).toHaveCount(0)
  }
})

test('it says who is logged in, and staff answer what customers ask', async ({ client, page, platform }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/indexApp')
  await page.locator('.tab-bar').getByText('我的').click()
  await expect(client.view.getByRole('heading', { name: 'yuangong' })).toBeVisible()
  const service = client.view.getByRole('button', { name: '客服消息' })
  await expect(service.locator('.van-badge')).toHaveText('1')
  await service.click()
  await client.view.getByRole('button', { name: /米色的还有现货吗/ }).click()
  await client.view.getByPlaceholder('请输入回复').fill('有，今天就能发。')
  await client.view.getByRole('button', { name: '发送' }).click()
  await expect(client.view.getByText('有，今天就能发。')).toBeVisible()
  expect(platform.state.talks.get('2003')?.at(-1)).toMatchObject({ byCustomer: false, isRead: false })
  await client.view.getByRole('button', { name: '返回' }).click()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(service.locator('.van-badge')).toHaveCount(0)
})

test('a dealer finds their own shop', async ({ client }) => {
  await client.signIn('jingxiao')
  await client.openApp('Manage/myWorkplace')
  await client.view.getByRole('button', { name: '店铺信息' }).click()
  await expect(client.view.getByText('南城经销中心')).toBeVisible()
  await expect(client.view.getByText('浙江省 杭州市 上城区')).toBeVisible()
})

test('tools that need a right are there once the network is back', async ({ client, page, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/indexApp')
  await expect(client.supplyHome).toBeVisible()
  platform.fail(GetPageckPower, Infinity)
  const tabs = page.locator('.tab-bar')
  await tabs.getByText('我的').click()
  await expect(client.view.getByRole('button', { name: '我的日程' })).toBeVisible()
  await expect(client.view.getByRole('button', { name: '任务列表' })).toHaveCount(0)
  platform.calm()
  await tabs.getByText('首页').click()
  await tabs.getByText('我的').click()
  await expect(client.view.getByRole('button', { name: '任务列表' })).toBeVisible()
})
