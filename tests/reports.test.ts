import Big from 'big.js'
import { totalOf } from '../demo/orders/books.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { moment } from '../demo/reading.ts'
import { customerSalesStatistics } from '../src/platform/customer.ts'
import { GetCustomerChartData, GetOrderChartData } from '../src/platform/salesFigures.ts'
import { OpenAPIQuery, type ErpStaffSales } from '../src/platform/erp.ts'
import { GetRebateDetailList, GetRebateList } from '../src/platform/Rebate.ts'
import { monthClockIn } from '../src/platform/visitReports.ts'
import { expect, test, textOf, type Client } from './client.ts'

const openPanel = ({ view }: Client) => view.getByRole('button', { name: '筛选' }).click()
const choose = async ({ view }: Client, question: string, person: string) => {
  await view.locator('.filter-group').filter({ hasText: question }).getByPlaceholder('请选择').click()
  await view.getByRole('radio', { name: person }).click()
}
const confirm = ({ view }: Client) => view.getByRole('button', { name: '确定', exact: true }).click()

/** Reports begin with this month: however young it is, all that was sold and visited is of it then. */
function fillThisMonth({ state }: SamplePlatform) {
  const start = new Date(new Date().setDate(1)).setHours(0, 0, 0, 0)
  for (const order of state.orders) order.createdAt = Math.max(order.createdAt, start)
  for (const visit of state.salesVisits)
    if (visit.made && visit.made < moment(start)) visit.made = moment(start).slice(0, 16)
}

/** What the customers of one salesman have ordered, all time. */
function soldBy(platform: SamplePlatform, staff: string): string {
  return platform.state.orders
    .filter(({ customer, state }) => state !== 7 && platform.customer(customer).salesman === staff)
    .reduce((sum, order) => sum.plus(totalOf(order)), Big(0))
    .toFixed(2)
}

test('commissions lead from the home over a salesman to the orders behind them', async ({
  client,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/index')
  await client.view.getByRole('button', { name: '待结算' }).click()
  await client.view.getByRole('tab', { name: '业务员' }).click()
  await client.view.getByPlaceholder('业务员名称/手机号').fill('许佳')
  const card = client.view.locator('.rebate-card')
  await expect(card).toHaveCount(1)
  await expect(card).toContainText(`￥${soldBy(platform, '3003')}`)

  const sums = client.view.locator('.rebate-sums')
  await expect(sums).toContainText(`￥${soldBy(platform, '3003')}`)

  await card.click()
  await expect(client.view.getByRole('heading', { name: '许佳' })).toBeVisible()
  await expect(client.view.locator('.rebate-person')).toContainText(`￥${soldBy(platform, '3003')}`)
  await client.view.getByRole('tab', { name: '已结算' }).click()
  const order = client.view.locator('.rebate-order').first()
  await expect(order).toContainText('结算状态：已结算')
  const no = (await textOf(order)).match(/DD\d+/)![0]
  expect(platform.state.orders.find((one) => one.no === no)?.state).toBe(6)
  expect(platform.sent(GetRebateDetailList).at(-1)).toMatchObject({
    AffiDataId: '3003',
    Type: '2',
    PageIndex: '1',
  })
})

test('another kind of earner begins without the former filters, and shows no late answer', async ({
  client,
  platform,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/earningReport')
  await openPanel(client)
  await client.view.getByRole('button', { name: '按商品固定佣金结算', exact: true }).click()
  await confirm(client)
  await expect(client.view.locator('.rebate-card').first()).toContainText('按商品固定佣金结算')
  expect(platform.sent(GetRebateList).at(-1)).toMatchObject({ Type: '0', RebateType: '2' })

  const answer = platform.hold(GetRebateList)
  await client.view.getByPlaceholder('客户名称/手机号').fill('嘉禾')
  await client.view.getByRole('tab', { name: '配送员' }).click()
  await expect(client.view.locator('.rebate-card')).toHaveCount(2)
  answer()
  await client.rest()
  await expect(client.view.locator('.rebate-card')).toHaveCount(2)
  await expect(client.view.getByPlaceholder('配送员名称/手机号')).toHaveValue('')
  expect(platform.sent(GetRebateList)).toContainEqual(
    expect.objectContaining({ Type: '2', Key: '', RebateType: '0' }),
  )
})

test('salesmen see no commissions of customers', async ({ client, platform }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/earningReport', { Type: '1' })
  await expect(client.view.getByRole('tab')).toHaveText(['业务员', '配送员'])
  await expect(client.view.locator('.rebate-card').first()).toBeVisible()
  expect(platform.sent(GetRebateList)).toMatchObject([{ Type: '1' }])
})

test.describe('the ERP', () => {
  const row = (index: number) =>
    ({
      saleName: `业务员${index}`,
      saleMoneysDay: index,
      totalSaleMoneysDay: 1000 + Math.ceil(index / 20),
    }) as ErpStaffSales
  const page = (first: number, length: number) => ({
    list: Array.from({ length }, (_, index) => row(first + index)),
    total: 45,
  })

  test.beforeEach(({ platform }) => fillThisMonth(platform))

  test('is read to its last row, and anew for another day', async ({ client, platform }) => {
    platform.answer(OpenAPIQuery, page(1, 20))
    platform.answer(OpenAPIQuery, page(21, 20))
    platform.answer(OpenAPIQuery, page(41, 5))
    await client.signIn('changjia')
    await client.openApp('Manage/myWorkplace')
    await client.view.getByRole('button', { name: 'ERP业务员销量' }).click()
    const table = client.view.locator('.erp-table')
    for (const last of ['业务员20', '业务员40', '业务员45'])
      await table.getByText(last, { exact: true }).scrollIntoViewIfNeeded()
    await expect(table.getByText('没有更多了')).toBeVisible()
    await expect(table.locator('.erp-totals')).toHaveText('合计￥1003￥--￥--￥--')
    expect(platform.sent(OpenAPIQuery).map(({ pagenum }) => pagenum)).toEqual(['1', '2', '3'])
    expect(platform.requests.find(({ name }) => name === 'OpenAPIQuery')).toMatchObject({
      token: '',
      fields: { method: 'RptSales', pagesize: '20', mid: '1001', ts: '1767225600' },
    })

    await client.view.locator('.erp-period').click()
    await client.view.getByRole('button', { name: '确认' }).click()
    await expect(table.getByText('许佳')).toBeVisible()
    await expect(table.getByText('业务员1', { exact: true })).toHaveCount(0)

    await client.view.locator('.erp-period').click()
    await client.page.locator('.van-picker-column__item', { hasText: '2025' }).click()
    await client.view.getByRole('button', { name: '确认' }).click()
    await expect(client.view.locator('.erp-period')).toContainText('2025')
    const asked = platform.sent(OpenAPIQuery)
    await client.page.reload()
    await expect(client.view.locator('.erp-period')).toContainText('2025')
    await expect.poll(() => platform.sent(OpenAPIQuery).slice(asked.length)).toEqual(asked.slice(-1))
  })

  test('says why there is no report, and can be asked again', async ({ client, platform }) => {
    platform.answer(OpenAPIQuery, { message: '账套未启用' })
    platform.fail(OpenAPIQuery)
    await client.signIn('changjia')
    await client.openApp('Manage/erpCustom')
    await expect(client.view.getByText('账套未启用', { exact: true })).toBeVisible()
    // Another try wouldn't help.
    await expect(client.view.getByRole('alert').getByRole('button')).toHaveText('返回')
    await client.openApp('Manage/erpCustom')
    await expect(client.view.getByText('刷新重试！', { exact: true })).toBeVisible()
    await client.view.getByRole('button', { name: '重试' }).click()
    await expect(client.view.getByText('晓芸家居生活馆')).toBeVisible()
  })
})

for (const [title, page, from = 'Manage/index'] of [
  ['本月订货金额统计', '销售订单'],
  ['本月客户订货排行', '客户订单'],
  ['本月地区订货排行', '地区订单'],
  ['本月商品订货排行', '商品订单'],
  ['本月商品类别排行', '类别订单'],
  ['本月业务员订单金额排行', '业务员订单'],
  ['本月业务员打卡排行', '业务员打卡排行'],
  ['本月业务员订单金额排行', '业务员订单', 'Manage/crmReport'],
  ['本月业务员打卡排行', '业务员打卡排行', 'Manage/crmReport'],
] as const) {
  test(`"${title}" of ${from} leads to the whole, with the same figures`, async ({ client, platform }) => {
    fillThisMonth(platform)
    await client.signIn('changjia')
    await client.openApp(from)
    const card = client.view.locator('.report-card').filter({ hasText: title })
    const first = card.locator('.rank, .days p').first()
    const text = await textOf(first)
    await card.getByRole('button', { name: title }).click()
    await expect(client.view.getByRole('heading', { name: page })).toBeVisible()
    await expect(client.view.locator('.rank, .days p').first()).toHaveText(text)
  })
}

test('a report is narrowed to a customer and a period, and says so', async ({ client, platform }) => {
  fillThisMonth(platform)
  await client.signIn('changjia')
  await client.openApp('Manage/orderChart')
  await expect(client.view.getByText(/^订单数：\d+$/)).toBeVisible()
  await openPanel(client)
  await choose(client, '选择客户', '启明软装批发部')
  await confirm(client)
  const own = platform.state.orders.filter(({ customer, state }) => customer === 'C2002' && state !== 7)
  await expect(client.view.getByText(`金额：¥${totalOf(own[0]!)}`)).toBeVisible()
  await expect(client.view.getByText('订单数：1', { exact: true })).toBeVisible()
  await client.view.getByRole('button', { name: /只看：启明软装批发部/ }).click()
  await expect(client.view.getByText('订单数：1', { exact: true })).toHaveCount(0)
  const sent = () => platform.sent(GetOrderChartData)
  await expect.poll(() => sent().map(({ customerId }) => customerId)).toEqual(['', 'C2002', ''])
  expect(new Set(sent().map(({ beginTime }) => beginTime)).size).toBe(1)
})

test('a ranking that fails is asked for again, and keeps its period after a reload', async ({
  client,
  platform,
  page,
}) => {
  fillThisMonth(platform)
  platform.fail(GetCustomerChartData)
  await client.signIn('changjia')
  await client.openApp('Manage/orderCustomerChart')
  await client.view.getByRole('button', { name: '重试' }).click()
  await expect(client.view.locator('.rank').first()).toBeVisible()
  await openPanel(client)
  await client.view.getByRole('button', { name: '金牌客户' }).click()
  await confirm(client)
  await expect(client.view.getByText('只看：金牌客户')).toBeVisible()
  await page.reload()
  await expect(client.view.getByText('只看：金牌客户')).toBeVisible()
  await expect
    .poll(() => platform.sent(GetCustomerChartData).at(-1))
    .toMatchObject({ leveId: '7301', pageIndex: '1', pageSize: '20' })
})

test('check-ins are ranked for one salesman in one area', async ({ client, platform }) => {
  fillThisMonth(platform)
  await client.signIn('changjia')
  await client.openApp('Manage/salesmanOpensList')
  await expect(client.view.locator('.rank')).toHaveCount(2)
  await openPanel(client)
  await choose(client, '所属业务员', '许佳')
  await client.view.getByRole('button', { name: '全部区域' }).click()
  await client.view.getByRole('radio', { name: '华东大区' }).click()
  await client.view.getByRole('button', { name: '确认' }).click()
  await confirm(client)
  await expect(client.view.locator('.rank')).toHaveCount(1)
  expect(platform.sent(monthClockIn).at(-1)).toMatchObject({ userId: '3003', area: '7101' })
})

/** Whoever has allowed it once isn't asked for the phone's place again. */
const allowed = { permissionMap: 'set' }

test('the goods sold to public customers, and to all in one category', async ({ client, platform, page }) => {
  fillThisMonth(platform)
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/customer')
  await client.view.getByRole('tab', { name: '公共客户' }).click()
  await client.view.getByRole('button', { name: '更多操作' }).click()
  await page.getByText('销量统计').click()
  await expect(client.view.getByText('商品总额')).toBeVisible()
  await expect
    .poll(() => platform.sent(customerSalesStatistics))
    .toMatchObject([{ Type: '2', pageIndex: '1' }])

  await client.openBrowser('Manage/salesStatistics')
  await openPanel(client)
  await client.view.getByRole('radio', { name: '餐厨' }).click()
  await confirm(client)
  await expect(client.view.getByText('只看：餐厨')).toBeVisible()
  await expect(client.view.locator('.sold-row h3')).toHaveText(['珐琅铸铁汤锅', /餐具/, /汤碗/])
  expect(platform.sent(customerSalesStatistics).at(-1)).toMatchObject({ Type: '0', categorys: '17' })
})

test('the visits of ticked customers are counted', async ({ client, platform, page }) => {
  await client.signIn('changjia', allowed)
  await client.openApp('Manage/customer')
  await client.view.getByPlaceholder('搜索客户名称').fill('13900010203')
  await expect(client.view.locator('.cust-row')).toHaveCount(1)
  await client.view.getByRole('button', { name: '更多操作' }).click()
  await page.getByText('拜访统计').click()
  await client.view.getByText('全选').click()
  await client.view.getByRole('button', { name: '查看统计' }).click()
  const visits = platform.state.salesVisits.filter(({ made, customer }) => made && customer === 'C2203')
  await expect(client.view.getByText(/本次统计/)).toHaveText(
    new RegExp(`客户\\s*1\\s*人，拜访总次数\\s*${visits.length}\\s*次`),
  )
})
