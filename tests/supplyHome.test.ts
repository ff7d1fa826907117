import { GetHomeData, GetOrderChartData } from '../src/platform/salesFigures.ts'
import { GetMessageList, GetNoticeData, SaveNotice } from '../src/platform/messages.ts'
import { GetPageckPower } from '../src/platform/powData.ts'
import { GetAccountType, GetOrderRebateData } from '../src/platform/Rebate.ts'
import { uploadAvatar } from '../src/platform/uploads.ts'
import { expect, test, type Client } from './client.ts'

test('the home counts the orders that are there, and anew when it is pulled or seen again', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/index')
  const waiting = () =>
    platform.state.orders.filter(
      ({ state, customer }) => state === 3 && platform.customer(customer).CompanyId === '1001',
    )
  const counter = client.view.getByRole('button', { name: '待出库' })
  await expect(counter).toHaveText(`${waiting().length}待出库`)

  const ship = () => (waiting()[0]!.state = 4)
  ship()
  await client.pullDown()
  await expect(counter).toHaveText(`${waiting().length}待出库`)
  await counter.click()
  await expect(counter).toBeHidden()
  ship()
  await page.goBack()
  await expect(counter).toHaveText(`${waiting().length}待出库`)
  await expect(page.getByRole('alert')).toHaveCount(0)
})

test('shows no figure that the account may not see', async ({ client, platform }) => {
  platform.state.restrictions.set('3003', ['linkHeader', 'thisMonthCusotmer', 'salesmanOpens'])
  await client.signIn('yuangong', { isShowStaffCheck: 'true' })
  await client.openApp('Manage/index')
  await expect(client.view.getByRole('heading', { name: '本月地区订货排行' })).toBeVisible()
  await expect(client.view.getByRole('heading', { name: '本月业务员打卡总次数' })).toBeVisible()
  for (const text of ['待出库', '本月客户订货排行', '本月业务员打卡排行', '今天业务员打卡'])
    await expect(client.view.getByText(text)).toHaveCount(0)
})

test('no figure shows before it is known which ones may', async ({ client, platform }) => {
  platform.answer(GetPageckPower, { Result: false, Message: '系统繁忙' }, 2)
  await client.signIn('yuangong')
  await client.openApp('Manage/index')
  await expect.poll(() => platform.sent(GetPageckPower).length).toBe(2)
  await expect.poll(() => platform.sent(GetHomeData).length).toBe(1)
  const ranking = client.view.getByRole('heading', { name: '本月业务员打卡排行' })
  await expect(client.view.getByRole('heading', { name: /本月/ })).toHaveCount(0)
  // The page asks again by itself which figures may show.
  await expect(ranking).toBeVisible()
})

test('a part that fails leaves the others, and loads again by itself', async ({ client, platform }) => {
  platform.fail(GetOrderChartData)
  await client.signIn('changjia')
  await client.openApp('Manage/index')
  const card = client.view.locator('.report-card').filter({ hasText: '本月订货金额统计' })
  await card.getByRole('button', { name: '重试' }).click()
  await expect(card.getByRole('slider')).toBeVisible()
})

test('commissions show only to whom the platform shows them', async ({ client, platform }) => {
  platform.answer(GetAccountType, { Result: true, BizData: { IsShowRebateAmout: false, Type: 0 } })
  await client.signIn('changjia')
  await client.openApp('Manage/index')
  await expect(client.view.getByRole('button', { name: '待出库' })).toBeVisible()
  await expect.poll(() => platform.sent(GetAccountType).length).toBe(1)
  await expect(client.view.getByText('待结算')).toHaveCount(0)
  expect(platform.sent(GetOrderRebateData)).toEqual([])
  expect(platform.sent(GetHomeData)).toHaveLength(1)
})

test('the counters lead to the orders that they count', async ({ client }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/indexApp')
  await client.view.getByRole('button', { name: '待出库' }).click()
  await expect(client.view.getByRole('tab', { name: '待出库', selected: true })).toBeVisible()
})

for (const [login, home] of [
  ['changjia', 'Manage/index'],
  ['kehu', 'Client/index'],
] as const) {
  test(`what the platform tells everybody comes up on ${home} until it has been read`, async ({
    client,
    platform,
    page,
  }) => {
    const [newest, older] = platform.state.notices.filter(({ kind }) => kind === 'sys')
    newest!.hoursAgo = 1
    older!.hoursAgo = 2
    await client.signIn(login)
    await client.openApp(home)
    const sheet = client.view.getByRole('dialog', { name: '系统公告' })
    await expect(sheet.getByRole('heading', { name: newest!.title })).toBeVisible()
    await sheet.getByRole('button', { name: '下一条' }).click()
    await expect(sheet.getByRole('heading', { name: older!.title })).toBeVisible()
    // The back key closes the second notice.
    await page.goBack()
    await expect(sheet).toBeHidden()
    await expect.poll(() => platform.state.readMessages.size).toBe(2)

    const asked = platform.sent(GetMessageList).length
    await page.reload()
    await expect.poll(() => platform.sent(GetMessageList).length).toBe(asked + 1)
    await expect(sheet).toBeHidden()
  })
}

async function writeNotice({ view }: Client, title: string, content: string) {
  await view.getByRole('button', { name: '新增通知' }).click()
  await view.getByPlaceholder('标题(必填)').fill(title)
  await view.getByPlaceholder('类型(必选)').click()
  await view.getByRole('radio', { name: '发货通知' }).click()
  await view.getByRole('button', { name: '确认' }).click()
  await view.getByPlaceholder('通知内容(必填)').fill(content)
  await view.getByRole('checkbox', { name: '全部客户' }).click()
}

test('a notice is written, sent once whatever becomes of the answer, and read by customers', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('changjia')
  await client.openApp('Manage/myWorkplace')
  await client.view.getByRole('button', { name: '消息', exact: true }).click()
  await writeNotice(client, '春节放假安排', '<b>2月</b>停止发货')
  // What was typed outlives a reload.
  await page.reload()
  platform.loseAnswer(SaveNotice)
  await client.view.getByRole('button', { name: '保存' }).click()

  await client.view.getByRole('button', { name: /春节放假安排/ }).click()
  await expect(client.view.getByText('<b>2月</b>停止发货')).toBeVisible()
  expect(platform.sent(SaveNotice)).toHaveLength(1)
  expect(platform.state.notices.filter(({ title }) => title === '春节放假安排')).toMatchObject([
    { readers: ['customers'] },
  ])
})

test('a notice never takes the place of one whose answer got lost', async ({ client, platform, page }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/messages')
  await writeNotice(client, '盘点', '周五盘点')
  platform.loseAnswer(SaveNotice)
  platform.fail(GetNoticeData)
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('不确定是否成功')).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '放弃' }).click()

  await writeNotice(client, '调价', '下月调价')
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(client.view.getByRole('button', { name: /调价/ })).toBeVisible()
  await expect(client.view.getByRole('button', { name: /盘点/ })).toBeVisible()
})

test('messages about orders lead to them, and are read then', async ({ client }) => {
  await client.signIn('changjia')
  await client.openApp('Manage/messages')
  await client.view.getByRole('button', { name: '消息' }).click()
  await client.view.getByRole('button', { name: /业务消息/ }).click()
  const unread = client.view.locator('.message-new')
  await expect(unread.first()).toBeVisible()
  const count = await unread.count()
  await unread.first().click()
  await expect(client.view.getByRole('heading', { name: '订单详情' })).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(unread).toHaveCount(count - 1)
})

test('people on the supply side change their own data, and log out', async ({ client, platform, page }) => {
  await client.signIn('yuangong')
  await client.openApp('Manage/myWorkplace')
  await client.view.getByRole('button', { name: '设置' }).click()
  const phone = client.view.getByRole('button', { name: /手机/ })
  await phone.click()
  const field = client.view.getByPlaceholder('请输入手机')
  await field.fill('123')
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('手机格式不正确！')).toBeVisible()
  await field.fill('13900009999')
  await client.view.getByRole('button', { name: '保存' }).click()
  await expect(phone).toContainText('13900009999')
  expect(platform.state.accounts.find(({ Id }) => Id === '3003')?.Phone).toBe('13900009999')

  await client.view.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '退出', exact: true }).click()
  await expect(client.view.getByLabel('账号')).toBeVisible()
})

test('a new avatar is stored for the account', async ({ client, platform, page }) => {
  await client.signIn('changjia')
  await client.openBrowser('Manage/forUserAccount')
  const chooser = page.waitForEvent('filechooser')
  await client.view.getByRole('button', { name: /修改头像/ }).click()
  const png =
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
  await (
    await chooser
  ).setFiles({ name: 'head.png', mimeType: 'image/png', buffer: Buffer.from(png, 'base64') })
  await expect(client.view.locator('.supply-account img')).toHaveAttribute('src', /attachment/)
  expect(platform.sent(uploadAvatar)).toMatchObject([
    { category: '48', bussessId: '3001', flag: 'headImg', manufacturersId: '1001,1001' },
  ])
})
