import { GetReportCustomerDataByWhere, GetReportVisitStaffData } from '../src/platform/visitReports.ts'
import { expect, test } from './client.ts'

test('the board is narrowed by time, and its lists take the filter over', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/crmReport')
  await expect(client.view.getByRole('button', { name: /^合作客户/ })).toBeVisible()
  await client.view.getByRole('button', { name: '筛选' }).click()
  await client.view.getByRole('button', { name: '自定义' }).click()
  await client.view.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('请选择开始时间').last()).toBeVisible()
  await client.press('请选择开始时间')
  await client.press('确认')
  await client.press('请选择结束时间')
  const lastYear = String(new Date().getFullYear() - 1)
  await page.locator('.van-picker-column__item', { hasText: lastYear }).click()
  await client.press('确认')
  await client.press('确定')
  await expect(page.getByText('开始时间不能大于结束时间')).toBeVisible()
  // The refused dates stay in the filter as they were chosen.
  await expect(client.view.locator('.date-range button').last()).toContainText(lastYear)
  await client.view.getByRole('button', { name: '本月', exact: true }).click()
  await client.view.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => platform.sent(GetReportCustomerDataByWhere).at(-1)).toMatchObject({ TimeType: '3' })

  await client.view.getByRole('button', { name: '拜访统计' }).click()
  await expect(client.view.getByRole('heading', { name: '拜访统计', level: 1 })).toBeVisible()
  await expect(client.view.getByRole('main').getByText('销售中心').first()).toBeVisible()
  expect(platform.sent(GetReportVisitStaffData).at(-1)).toMatchObject({ TimeType: '3', PageCount: '20' })
})

test('figures that an account may not see are neither shown nor asked for', async ({ client, platform }) => {
  platform.state.restrictions.set('3001', ['IsCrmReport_overview'])
  await client.signIn('changjia')
  await client.openApp('Manage/crmReport')
  await expect(client.view.getByRole('heading', { name: '销售漏斗' })).toBeVisible()
  await expect(client.view.getByText('概况')).toHaveCount(0)
  expect(platform.sent(GetReportCustomerDataByWhere)).toEqual([])
})

test('a chosen department counts again when one comes back from the salesmen', async ({
  client,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/detailsReportVisitStatistics')
  await client.view.getByRole('button', { name: '筛选' }).click()
  const panel = client.view.locator('.filter')
  await panel.getByRole('radio', { name: '销售中心' }).click()
  await panel.getByText('指定业务员').click()
  await panel.getByRole('radio', { name: '许佳' }).click()
  await panel.getByText('指定部门').click()
  await expect(panel.getByRole('radio', { name: '销售中心' })).toBeChecked()
  await panel.getByRole('button', { name: '确定' }).click()
  await expect
    .poll(() => platform.sent(GetReportVisitStaffData).at(-1))
    .toMatchObject({ SearchDepartmentId: '7201', SearchStaffId: '' })
})

test('behind a department’s figure leading staff find all of its customers', async ({ client }) => {
  await client.signIn('tangyue')
  await client.openApp('Manage/detailsReportCustomerStatistics')
  const line = client.view.locator('.report-line', { hasText: '销售中心' })
  const figure = line.getByRole('button').first()
  const count = (await figure.textContent())!.trim()
  await figure.click()
  await expect(client.view.getByRole('heading', { name: `客户列表(${count})` })).toBeVisible()
  expect(Number(count)).toBeGreaterThan(1)
})
