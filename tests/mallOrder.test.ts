import { customerAccount } from '../demo/login/account.ts'
import { newCustomer } from '../demo/customers/customer.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { curtain, unpaidOrder } from '../demo/samples.ts'
import { AddOrderByJson } from '../src/platform/confirmation.ts'
import { CancelOrder, GetOrderListByJson, type OrderListQuery } from '../src/platform/order.ts'
import { expect, test, type Client } from './client.ts'
import { fillAddress } from './newAddress.ts'
import { sendOrder } from './desk.ts'

const row = ({ view, page }: Client, title: string) =>
  view.locator('.van-cell').filter({ has: page.getByText(title, { exact: true }) })

/** Somebody who has just registered through a link of "yuangong": there is nothing yet but a name and a phone. */
function register({ state }: SamplePlatform, login: string) {
  const customer = newCustomer('C7001', '青禾民宿', '沈青', '13912345678', { salesman: '3003' })
  const top = state.manufacturers.find(({ Id }) => Id === customer.CompanyId)!
  state.customers.set(customer.Id, customer)
  state.accounts.push(
    customerAccount(customer, top, { Account: login, password: '123456', ParentId: top.Id }),
  )
}

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a newcomer orders in the mall, staff send it, and the newcomer sees that (${way})`, async ({
    client,
    page,
    platform,
    browser,
    site,
  }) => {
    test.slow()
    const { view } = client
    register(platform, 'qinghe')
    await client.signIn('qinghe')
    await client[way]('Shop/ProductInfo_mobile', { Pid: curtain })
    await client.press('燕麦')
    await client.press('加入购物车')
    await client.press('1 购物车')
    await client.press(/^去结算/)

    // There is no address yet.
    await client.press('添加收货地址')
    await client.press('新建地址')
    await fillAddress(client)
    await client.press('保存')
    await expect(view.getByText('收货人：沈青/13912345678')).toBeVisible()

    await row(client, '附件').click()
    await expect(view.getByRole('heading', { name: '附件' })).toBeVisible()
    const choosing = page.waitForEvent('filechooser')
    await client.press('附件')
    await (
      await choosing
    ).setFiles({ name: '尺寸.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') })
    await view.getByRole('button', { name: '保存', exact: true }).click()
    await expect(row(client, '附件')).toHaveText(/附件\s*1/)

    platform.loseAnswer(AddOrderByJson)
    await client.press('提交订单')
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
    await client.press('查看订单')
    await expect(view.getByRole('heading', { name: '待订单审核' })).toBeVisible()
    const [order, ...others] = platform.state.orders.filter(({ customer }) => customer === 'C7001')
    expect(others).toEqual([])
    await row(client, '出库/发货记录：').click()
    await expect(view.getByText('待出库:1片')).toBeVisible()
    await client.press('返回')

    await sendOrder(browser, site, platform, order!.id)

    // When the customer comes back, nothing waits to be sent any more, and the order is on its way.
    await row(client, '出库/发货记录：').click()
    await expect(view.getByText('没有待出库的商品')).toBeVisible()
    await client.press('返回')
    await expect(view.getByRole('heading', { name: '待收货' })).toBeVisible()
  })
}

test('in the mall an order is changed and taken back without what the mall lacks', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const order = platform.order(unpaidOrder)
  // With this setting the ordering side saves no order without a project name, which the mall doesn't have.
  await client.signIn('kehu', { IsOrderCertification: 'true' })
  await client.openApp('Shop/my_order')
  await view.getByText(order.no).click()
  await expect(view.locator('.amount-rows')).toHaveText(/^\s*合计：\s*¥1180.00\s*$/)
  await expect(row(client, '交货日期')).toBeVisible()
  await expect(view.getByText(/发票|项目名称|配送方式|物流信息|操作日志/)).toHaveCount(0)

  await row(client, '订单备注').click()
  await page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox').fill('放在门卫室')
  await client.press('保 存')
  await client.press('保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(order).toMatchObject({ remark: '放在门卫室', state: 1 })

  platform.loseAnswer(CancelOrder)
  await client.press('取消订单')
  await page.getByRole('dialog').getByRole('button', { name: '取消订单' }).click()
  await expect(view.getByRole('heading', { name: '已作废' })).toBeVisible()
  await client.press('返回')
  await expect(view.locator('.order-card').filter({ hasText: order.no })).toContainText('已作废')
})

test('the orders of the mall are narrowed by time, and a photo goes with one', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('kehu')
  await client.openBrowser('Shop/my_order')
  await client.press('筛选')
  await client.press('请选择开始时间')
  await expect(page.getByText('是否转单订单')).toHaveCount(0)
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await expect(view.getByText('只看：')).toBeVisible()
  const { StartDate } = platform.sent(GetOrderListByJson).at(-1)!.paramJson as OrderListQuery
  expect(StartDate).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d$/)

  await client.openBrowser('Shop/order_accessory', { bussessId: unpaidOrder, category: '5', flag: 'edit' })
  const choosing = page.waitForEvent('filechooser')
  await client.press('拍照')
  await (await choosing).setFiles('public/icon-192.png')
  await client.press('保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(platform.state.attachments.at(-1)).toMatchObject({
    item: unpaidOrder,
    name: expect.stringMatching(/^\d+-1\.png$/),
  })
})
