import { GetPageckPower } from '../src/platform/powData.ts'
import { dayPlan } from '../src/platform/visits.ts'
import { expect, test, textOf, type Client } from './client.ts'

async function swipe({ page, view }: Client, x: number, y: number) {
  const box = (await view.getByRole('region', { name: '日历' }).boundingBox())!
  const [left, top] = [box.x + box.width / 2, box.y + 100]
  await page.mouse.move(left, top)
  await page.mouse.down()
  await page.mouse.move(left + x, top + y, { steps: 4 })
  await page.mouse.up()
}

test('a day shows its visits and tasks; a new task joins them', async ({ client, page }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/myWorkplace')
  await client.view.getByRole('button', { name: '我的日程' }).click()
  const items = client.view.locator('.duty:visible')
  await expect(items.filter({ hasText: '嘉禾布艺坊' })).toContainText('未拜访')
  await expect(client.view.getByText('5项')).toBeVisible()
  // The calendar marks the days that hold something.
  const busy = client.view.getByRole('region', { name: '日历' }).getByRole('button', { name: /有安排$/ })
  await expect(busy.and(client.view.locator('[aria-current=date]'))).toHaveCount(1)

  await items.filter({ hasText: '嘉禾布艺坊' }).click()
  await expect(client.view.getByLabel('拜访客户')).toHaveValue('嘉禾布艺坊')
  await expect(client.view.getByRole('button', { name: '去拜访' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await items.filter({ hasText: '待签退' }).first().click()
  await client.view.getByRole('button', { name: '签退' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(client.view.getByRole('button', { name: '写记录' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await client.view.getByRole('button', { name: '添加任务' }).click()
  await client.view.getByLabel('任务名称').fill('带上新色卡')
  await client.view.getByLabel('处理人').click()
  await page.getByRole('checkbox', { name: '许佳' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await client.view.getByRole('button', { name: '创建' }).click()
  await items.filter({ hasText: '带上新色卡' }).click()
  await expect(client.view.getByLabel('任务状态')).toHaveValue('未开始')
})

test('a visit is planned on the day that one looks at', async ({ client, page }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/mySchedule')
  const calendar = client.view.getByRole('region', { name: '日历' })
  await calendar.getByRole('button', { name: '下个月' }).click()
  await calendar.getByText('15', { exact: true }).click()
  await client.view.getByRole('button', { name: '添加计划拜访' }).click()
  const time = client.view.getByPlaceholder('请选择拜访时间')
  await time.click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(time).toHaveValue(/-15 09:00$/)
})

test('a finger turns and folds the calendar', async ({ client, platform }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/mySchedule')
  const days = client.view.getByRole('region', { name: '日历' }).getByRole('button', { name: /^\d{4}-/ })
  const title = client.view.getByRole('heading', { name: /^\d{4}年/ })
  const month = await textOf(title)
  await swipe(client, -60, 5)
  await expect(title).not.toHaveText(month)
  await days.last().click()
  await expect(client.view.getByText('暂无安排，添加个计划吧')).toBeVisible()
  await expect(client.view.getByText('0项')).toBeVisible()
  await swipe(client, 5, -60)
  await expect.poll(() => days.count()).toBeLessThan(8)
  // Folded it turns by weeks: the chosen day's comes last.
  await swipe(client, -60, 5)
  await swipe(client, 5, 60)
  await expect(title).not.toHaveText(month)
  await expect.poll(() => days.count()).toBeGreaterThan(27)
  expect(platform.sent(dayPlan)).toHaveLength(2)
})

test('the lists go by days, and the history back from yesterday', async ({ client }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/mySchedule')
  await client.view.getByRole('button', { name: '列表' }).click()
  const headings = client.view.getByRole('heading', { level: 2 })
  await expect(headings).toHaveText([/^今天 星期/, /^明天 星期/, /^\d{4}年\d+月\d+日 星期/])
  await client.view.getByRole('tab', { name: '历史记录' }).click()
  await expect(client.view.locator('.duty:visible', { hasText: '任务' }).first()).toBeVisible()
  await expect(headings.filter({ hasText: /今天|明天/ })).toHaveCount(0)
})

test('who may make no visits opens nothing here, and is told why', async ({ client, page, platform }) => {
  platform.state.restrictions.set('3003', ['IsCustomerVisitPower'])
  await client.signIn('yuangong')
  await client.openApp('Manage/mySchedule')
  await expect(client.view.getByRole('button', { name: '添加任务' })).toBeVisible()
  await expect(client.view.getByRole('button', { name: '添加计划拜访' })).toHaveCount(0)
  await client.view.locator('.duty').first().click()
  await expect(page.getByText('没有该操作权限')).toBeVisible()
  await expect(client.view.getByRole('heading', { name: '我的日程', exact: true }).first()).toBeVisible()
})

test('a tap waits for rights that are on their way', async ({ client, platform }) => {
  await client.signIn('yuangong')
  platform.delay(GetPageckPower, 2000)
  await client.openApp('Manage/mySchedule')
  await client.view.locator('.duty', { hasText: '嘉禾布艺坊' }).click()
  await expect(client.view.getByRole('heading', { name: '添加拜访计划' })).toBeVisible()
})

for (const [name, search, rows, word] of [
  ['taskList', '任务名称/处理人', '.duty:visible', '色差'],
  ['PlanToVisit', '搜索客户名称/手机号', '.plan:visible', '嘉禾'],
  ['myCustomerVisit', '搜索客户名称/手机号', '.visit-row', '嘉禾'],
  ['selectCustomer', '搜索客户名称/手机号', '.find-row', '东方'],
] as const) {
  test(`in a browser ${name} is found again as it was searched`, async ({ client, page }) => {
    await client.signIn('yuangong', { tabIndex: '0' })
    await client.openBrowser(`Manage/${name}`)
    const row = client.view.locator(rows)
    await expect(row.first()).toBeVisible()
    const field = client.view.getByPlaceholder(search).first()
    await field.fill(word)
    await expect(row.filter({ hasNotText: word })).toHaveCount(0)
    await expect(row.first()).toBeVisible()
    const found = await row.count()
    await row.first().click()
    await expect(field).toHaveCount(0)
    await page.goBack()
    await expect(field).toHaveValue(word)
    await expect(row).toHaveCount(found)
  })
}
