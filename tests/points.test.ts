import * as Points from '../src/platform/MemberPoint.ts'
import { GetCustomer } from '../src/platform/profile.ts'
import { kehu } from '../demo/samples.ts'
import { expect, test } from './client.ts'

const plates = { shopId: '88001' }

test('goods are filtered by label, interval and what the points pay for', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/my_brisko')
  await client.view.getByText('积分商城').click()
  const { view } = client
  const asked = () => platform.sent(Points.GetPointProductList).at(-1)
  await expect(view.getByText('粗陶餐盘六件套')).toBeVisible()
  expect(asked()).toMatchObject({ LabelIds: [], PointIntervalType: '0', IsOnlyExchange: 'false' })

  await view.getByRole('button', { name: '分类' }).click()
  await view.getByRole('button', { name: '灯具' }).click()
  await view.getByRole('button', { name: '确定' }).click()
  await expect(view.getByText('粗陶餐盘六件套')).toHaveCount(0)
  await view.getByRole('button', { name: '区间' }).click()
  await view.getByRole('option', { name: '5000积分以上' }).click()
  await expect(view.getByText('钓鱼落地灯')).toBeVisible()
  await expect(view.getByText('蘑菇床头灯')).toHaveCount(0)
  expect(asked()).toMatchObject({ LabelIds: ['8703'], PointIntervalType: '4' })

  // Showing only what can be exchanged resets the chosen labels.
  await view.getByRole('checkbox', { name: '仅看可兑换' }).click()
  await expect(view.getByText('没有符合条件的商品')).toBeVisible()
  expect(asked()).toMatchObject({ LabelIds: [], IsOnlyExchange: 'true', MemberPointBalance: '3680' })
})

test('an exchange goes to the chosen address, and is seen in the records and the balance', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/integral_shop')
  await client.view.getByText('粗陶餐盘六件套').click()
  await client.view.getByRole('button', { name: '立即兑换' }).click()
  await client.view.getByRole('button', { name: /陈晓芸/ }).click()
  await client.view.getByText(/江南大道588号/).click()
  await expect(client.view.getByText(/周敏/)).toBeVisible()
  await client.view.getByRole('button', { name: '确认兑换' }).click()
  await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()
  expect(platform.sent(Points.AddPointOrder)).toMatchObject([
    { ProductId: '88001', Count: '1', ReceiveAddressId: '4102' },
  ])

  await client.view.getByRole('button', { name: '订单详情' }).click()
  await expect(client.view.getByText('待审核')).toBeVisible()
  await expect(client.view.getByText(/江南大道588号/)).toBeVisible()
  // Back never finds the exchange that could be sent again.
  for (const title of ['兑换成功', '商品详情', '积分商城']) {
    await client.view.getByRole('button', { name: '返回', exact: true }).click()
    await expect(client.view.getByRole('heading', { name: title }).first()).toBeVisible()
  }
  await expect(client.view.getByText('2400', { exact: true })).toBeVisible()
})

test('an exchange without an answer is looked up, and never made twice', async ({ client, platform }) => {
  await client.signIn('kehu')
  const address = client.view.getByRole('button', { name: /陈晓芸/ })
  await client.openApp('Client/integral_confirmation', plates)
  await expect(address).toBeVisible()
  platform.loseAnswer(Points.AddPointOrder)
  await client.view.getByRole('button', { name: '确认兑换' }).click()
  await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()
  expect(platform.sent(Points.AddPointOrder)).toHaveLength(1)
  expect(platform.customer(kehu).points).toBe(3680 - 1280)

  // The platform can't be reached afterwards either, and the customer comes back for something else.
  await client.openBrowser('Client/integral_confirmation', { shopId: '88003' })
  await expect(address).toBeVisible()
  platform.loseAnswer(Points.AddPointOrder)
  platform.fail(Points.GetPointOrderInfo)
  await client.view.getByRole('button', { name: '确认兑换' }).click()
  await expect(client.page.getByText(/不确定是否成功/)).toBeVisible()
  await client.openBrowser('Client/integral_confirmation', { shopId: '88002' })
  await expect(address).toBeVisible()
  await client.view.getByRole('button', { name: '确认兑换' }).click()
  await expect(client.page.getByText(/上次兑换的“手捏马克杯”已经成功/)).toBeVisible()
  expect(platform.sent(Points.AddPointOrder)).toHaveLength(2)
  await client.view.getByRole('button', { name: '确认兑换' }).click()
  await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()
  expect(platform.customer(kehu).points).toBe(3680 - 1280 - 180 - 360)
})

test('nothing goes before its address is known, and an impatient tap on that leads nowhere else', async ({
  client,
  platform,
}) => {
  const { view, page } = client
  platform.fail(GetCustomer, 2)
  await client.signIn('kehu')
  await client.openApp('Client/integral_confirmation', plates)
  const missing = view.getByRole('button', { name: '收货地址加载失败，点击重试' })
  await expect(missing).toBeVisible()
  await client.press('确认兑换')
  await expect(page.getByText('收货地址加载失败，请稍后重试')).toBeVisible()
  const answer = platform.hold(GetCustomer)
  await missing.click()
  await view.getByRole('button', { name: '加载中' }).click()
  answer()
  await expect(view.getByRole('button', { name: /陈晓芸/ })).toBeVisible()
  await expect(view.getByRole('heading', { name: '确定订单' })).toBeVisible()
  expect(platform.sent(GetCustomer)).toHaveLength(3)
  expect(platform.sent(Points.AddPointOrder)).toEqual([])
})

test('a yes without a record is a yes', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/integral_confirmation', plates)
  await expect(client.view.getByRole('button', { name: /陈晓芸/ })).toBeVisible()
  platform.answer(Points.AddPointOrder, { Result: true })
  await client.view.getByRole('button', { name: '确认兑换' }).click()
  await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()
  expect(platform.sent(Points.AddPointOrder)).toHaveLength(1)
})

test('a browser comes back from the address book with the goods and the chosen address', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/integral_confirmation', plates)
  await client.view.getByRole('button', { name: /陈晓芸/ }).click()
  await client.page.getByText(/江南大道588号/).click()
  await expect(client.view.getByText(/周敏/)).toBeVisible()
  await client.view.getByRole('button', { name: '确认兑换' }).click()
  await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()
  expect(platform.sent(Points.AddPointOrder)).toMatchObject([
    { ProductId: '88001', ReceiveAddressId: '4102' },
  ])
})

test('back from an address book that a link opened leads to the goods it was for', async ({ client }) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/my_brisko')
  await client.openBrowser('Client/rec_address', { attName: '积分订单', askedBy: 'shopId=88001' })
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByRole('button', { name: '确认兑换' })).toBeVisible()
})

test('where there is no points mall, nothing else is asked for', async ({ client, platform }) => {
  await client.signIn('liancai')
  await client.openApp('Client/integral_shop')
  await expect(client.view.getByText('该功能暂未开放')).toBeVisible()
  expect(platform.sent(Points.GetPointProductLabelList)).toHaveLength(0)
  expect(platform.sent(Points.GetPointProductList)).toHaveLength(0)
})

test('the log counts by kind, and shows the changes of the month that is tapped', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/integral_shop')
  await client.view.getByRole('button', { name: '积分记录' }).click()
  const { view } = client
  const months = view.getByRole('button', { name: /累计/ })
  // A month that has just begun may have brought none.
  const month = months.filter({ hasText: /获取\s*[1-9].*使用/ }).first()
  await month.click()
  await expect(view.getByText('+93')).toBeVisible()
  await month.click()
  await expect(view.getByText('+93')).toHaveCount(0)
  await view.getByRole('tab', { name: '使用' }).click()
  await expect(months.first()).not.toContainText('获取')
})

test('customers who were brought in load page by page, and one request follows what is typed', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/PullnewCustomerList')
  const { view } = client
  await expect(view.getByText('南山软装')).toBeVisible()
  const asked = () => platform.sent(Points.GetPullnewCustomerList)
  await view.getByText('晨光布行').or(view.getByText('正在加载…')).first().scrollIntoViewIfNeeded()
  await expect.poll(() => asked().map(({ PageIndex }) => PageIndex)).toContain('2')

  const before = asked().length
  await view.getByPlaceholder('请输入客户昵称/客户名称/手机').pressSequentially('布艺', { delay: 50 })
  await expect(view.getByText('南山软装')).toHaveCount(0)
  expect(asked().slice(before)).toMatchObject([{ Key: '布艺', PageIndex: '1', CustomerId: kehu }])

  await view.getByText('栖息地布艺').click()
  await expect(client.view.getByText('125', { exact: true })).toBeVisible()
  await expect(client.view.getByText(/已获/)).toHaveCount(3)
})
