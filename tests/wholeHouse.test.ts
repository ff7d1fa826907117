import { houses } from '../demo/packages/sampleHouses.ts'
import { kehu } from '../demo/samples.ts'
import { GetOrderOneData } from '../src/platform/order.ts'
import * as WholeHouse from '../src/platform/WholeHouse.ts'
import { expect, test, textOf, type Client } from './client.ts'

const toast = ({ page }: Client) => page.locator('.phone-toast')
const paid = ({ view }: Client) => view.locator('.package-foot .money')
const confirm = ({ page }: Client) =>
  page.getByRole('dialog', { name: '确认收货地址' }).getByRole('button', { name: '确定' }).click()
const placed = ({ page }: Client) => page.getByText('订单提交成功，请您尽快付款')

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a home is furnished scheme by scheme, addressed and ordered (${way})`, async ({
    client,
    platform,
  }) => {
    const { page } = client
    await client.signIn('kehu')
    await client[way]('Client/ProductCategoryGoodsList')
    await page.getByRole('button', { name: '全屋套餐' }).click()
    await expect(page.getByText('奶油风两居，暖色不挑家具')).toBeVisible()
    await page.getByText('89平三口之家，软装一次配齐').click()

    // What can't be had is passed over.
    const closed = page.getByRole('radio', { name: /森叶印花卧室/ })
    await expect(closed).toBeDisabled()
    await expect(closed).toContainText('该方案已停用')
    await expect(page.getByRole('radio', { name: /全遮光卧室/ })).toBeChecked()
    const before = await textOf(paid(client))
    await page.getByRole('radio', { name: /晨雾蓝客厅/ }).click()
    await expect(paid(client)).not.toHaveText(before)
    await page.getByRole('checkbox').last().click()
    const sum = await textOf(paid(client))

    await page.getByRole('button', { name: /提交订单/ }).click()
    const sheet = page.getByRole('dialog', { name: '确认收货地址' })
    await sheet.getByText('收货地址：').click()
    await expect(client.view.getByRole('heading', { name: '收货地址' })).toBeVisible()
    await client.view.locator('.address-book li').last().locator('button').first().click()

    // The choice is as it was, and so is the step.
    await expect(page.getByRole('radio', { name: /晨雾蓝客厅/ })).toBeChecked()
    await expect(page.getByRole('checkbox').last()).toBeChecked()
    await expect(paid(client)).toHaveText(sum)
    await page.reload()
    await expect(page.getByRole('radio', { name: /晨雾蓝客厅/ })).toBeChecked()
    await expect(paid(client)).toHaveText(sum)
    await confirm(client)
    await expect(placed(client)).toBeVisible()
    const order = platform.state.orders.at(-1)!
    expect(`¥${order.sums.total.toFixed(2)}`).toBe(sum)
    expect(order.address.isDefault).toBe(false)
    expect(platform.sent(WholeHouse.AddWholeHouseOrder)).toMatchObject([{ OrderSource: '3', WId: '6301' }])
  })
}

test('one order comes of two tries, and a changed choice tells of the first', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/wholeHouseInfo', { houseId: '6302' })
  const { page } = client
  const count = platform.state.orders.length
  platform.loseAnswer(WholeHouse.AddWholeHouseOrder)
  platform.fail(GetOrderOneData)
  await page.getByRole('button', { name: /提交订单/ }).click()
  await confirm(client)
  await expect(toast(client)).toContainText('不确定是否成功')
  await confirm(client)
  await expect(placed(client)).toBeVisible()
  expect(platform.state.orders).toHaveLength(count + 1)

  await client.openApp('Client/wholeHouseInfo', { houseId: '6301' })
  platform.loseAnswer(WholeHouse.AddWholeHouseOrder)
  platform.fail(GetOrderOneData)
  await page.getByRole('button', { name: /提交订单/ }).click()
  await confirm(client)
  await expect(toast(client)).toContainText('不确定是否成功')
  await page.getByRole('button', { name: '取消' }).click()
  await page.getByRole('radio', { name: /晨雾蓝客厅/ }).click()
  await page.getByRole('button', { name: /提交订单/ }).click()
  await confirm(client)
  await expect(page.getByText('您上次提交的订单已经成功')).toBeVisible()
  expect(platform.state.orders).toHaveLength(count + 2)
  await page.getByRole('button', { name: '继续提交' }).click()
  await expect(placed(client)).toBeVisible()
  expect(platform.state.orders).toHaveLength(count + 3)
})

test('an answer without a word is looked up', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/wholeHouseInfo', { houseId: '6302' })
  platform.answer(WholeHouse.AddWholeHouseOrder, '')
  await client.page.getByRole('button', { name: /提交订单/ }).click()
  await confirm(client)
  await expect(toast(client)).toContainText('不确定是否成功')
  await confirm(client)
  await expect(placed(client)).toBeVisible()
})

test('no other scheme takes the place of one that was closed', async ({ client, platform }) => {
  const { page } = client
  await client.signIn('kehu')
  await client.openApp('Client/wholeHouseInfo', { houseId: '6301' })
  await page.getByRole('radio', { name: /晨雾蓝客厅/ }).click()
  await page.getByRole('button', { name: /提交订单/ }).click()
  const scheme = houses
    .find(({ id }) => id === '6301')!
    .areas.flatMap(({ schemes }) => schemes)
    .find(({ name }) => name === '晨雾蓝客厅')!
  scheme.isOff = true
  try {
    await confirm(client)
    await expect(toast(client)).toHaveText('客厅原来选的方案不能订购了，请重新选择')
    await expect(page.getByRole('dialog', { name: '确认收货地址' })).toBeHidden()
    await page.getByRole('button', { name: /提交订单/ }).click()
    await expect(page.getByRole('dialog', { name: '确认收货地址' })).toBeHidden()
    expect(platform.sent(WholeHouse.AddWholeHouseOrder)).toHaveLength(1)
  } finally {
    scheme.isOff = false
  }
})

test('the platform says whether an order can do without an address; without goods there is none', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  platform.customer(kehu).addresses = []
  await client.openApp('Client/wholeHouseInfo', { houseId: '6303' })
  const { page } = client
  await page.getByRole('button', { name: /提交订单/ }).click()
  await expect(page.getByText('请选择收货地址')).toBeVisible()
  await confirm(client)
  await expect(toast(client)).toHaveText('请选择收货地址')
  expect(platform.sent(WholeHouse.AddWholeHouseOrder)).toMatchObject([{ ReceiveAddressId: '' }])

  platform.answer(WholeHouse.WholeHouseInfo, { Result: true, BizData: { IdStr: '1', Title: '空屋' } })
  await client.openApp('Client/wholeHouseInfo', { houseId: '1' })
  await page.getByRole('button', { name: '提交订单(0)' }).click()
  await expect(toast(client)).toHaveText('至少选择一个方案/商品')
})

test('a link for a style shows its packages, and "all" all of them', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/wholeHousePackage', { styleId: '2' })
  const { view } = client
  await expect(view.getByText('奶油风两居，暖色不挑家具')).toBeVisible()
  await view.getByRole('button', { name: '奶油风', exact: true }).click()
  await view.getByRole('option', { name: '全部' }).click()
  await expect(view.getByText('89平三口之家，软装一次配齐')).toBeVisible()
  expect(platform.sent(WholeHouse.WholeHouseList).map(({ StyleId }) => StyleId)).toEqual(['2', '0'])
})
