import { GetCartLines } from '../src/platform/cart.ts'
import { GetProductDetailNew } from '../src/platform/goods.ts'
import { curtain, customerWithoutLogin, handles } from '../demo/samples.ts'
import { Loginck } from '../src/platform/accounts.ts'
import { expect, test } from './client.ts'

test('a page of the ordering side serves the open mall: from its goods to a sent order', async ({
  client,
  page,
  platform,
}) => {
  test.slow()
  const { view } = client
  await client.signIn('kehu')
  await client.openBrowser('Shop/ProductList_mobile', { proname: '云绒' })
  await view.getByRole('article').getByText('云绒全遮光窗帘').click()

  const product = page.frameLocator('iframe').locator('.view')
  await product.getByRole('button', { name: '燕麦' }).click()
  await expect(product.getByRole('button', { name: '加入购物车' })).toBeVisible()
  await expect(product.getByRole('button', { name: /收藏|分类/ })).toHaveCount(0)
  await product.getByRole('button', { name: '立即购买' }).click()

  await expect(page).toHaveURL(/\/Shop\/confirm_order\.html/)
  await expect(view.getByText('订单备注', { exact: true })).toBeVisible()
  await expect(view.getByText(/开具发票|配送方式|积分/)).toHaveCount(0)
  const before = platform.state.orders.length
  await view.getByRole('button', { name: '提交订单' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page).toHaveURL(/\/Shop\/submit_order\.html/)
  expect(platform.state.orders).toHaveLength(before + 1)

  await view.getByRole('button', { name: '查看订单' }).click()
  await expect(page).toHaveURL(/\/Shop\/order_info\.html/)
  await expect(view.getByText('云绒全遮光窗帘')).toBeVisible()
})

for (const [login, address, place] of [
  ['kehu', 'Manage/customer', 'Client/index'],
  ['kehu', 'Supplier/orderList', 'Client/index'],
  ['yuangong', 'Client/my_order', 'Manage/index'],
  // A customer with customers of its own has a part in both sides.
  ['duoji', 'Manage/customer', 'Manage/customer'],
  ['duoji', 'Client/my_order', 'Client/my_order'],
] as const) {
  test(`an address leads nobody to a side that they have no part in: ${login}, ${address}`, async ({
    client,
    page,
  }) => {
    await client.signIn(login)
    await client.openBrowser(address)
    await expect(client.view.getByRole('main')).toBeVisible()
    await expect(page).toHaveURL(new RegExp(`/${place}\\.html`))
  })
}

test('visitors look around, and log in to buy: they are back at their goods then', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const buy = view.getByRole('button', { name: '立即购买' })
  const agree = () => page.getByRole('button', { name: '确认' }).click()
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/ProductInfo_mobile', { Pid: curtain })
  await buy.click()
  await expect(page.getByText('您还未登录，请前往登录')).toBeVisible()
  await agree()
  await expect(page).toHaveURL(/\/Shop\/login\.html/)
  // Who would rather look around goes back to the goods, and is a visitor still.
  await view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductInfo_mobile\.html/)
  await buy.click()
  await agree()

  await client.logIn()
  await expect(page).toHaveURL(/\/Shop\/ProductInfo_mobile\.html/)
  expect(platform.sent(Loginck)).toMatchObject([{ mid: '1001' }])
  expect(await client.stored('toWherePage')).toBe('')
  await buy.click()
  await expect(page).toHaveURL(/\/Shop\/confirm_order\.html/)
})

test('a page of an own account leads visitors of the mall to its login, and back never to that page', async ({
  client,
  page,
}) => {
  const { view } = client
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/index')
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await expect(page.locator('.tab-bar button')).toHaveText(['首页', '分类', '关注', '我的'])
  for (const goesOn of [false, true]) {
    await client.openBrowser('Shop/my_order')
    await page.getByRole('button', { name: '确认' }).click()
    await expect(page).toHaveURL(/\/Shop\/login\.html/)
    if (goesOn) break
    await page.goBack()
    await expect(page).toHaveURL(/\/Shop\/index\.html/)
  }
  await client.logIn()
  await expect(page).toHaveURL(/\/Shop\/my_order\.html/)
})

test('in the app a visitor stays in the mall; who logs in there comes to their own pages', async ({
  client,
  page,
}) => {
  const { view } = client
  await client.signIn('guest-1001')
  await client.openApp('Shop/my_order')
  await page.getByRole('button', { name: '取消' }).click()
  await expect(view.getByText('店主们都在补')).toBeVisible()
  // A tab bar would mean that this is the visitors' own shell (`nologin`), not the mall.
  await expect(page.locator('.tab-bar')).toHaveCount(0)
  await view.getByRole('button', { name: '分类' }).click()
  await expect(view.getByText('全部商品')).toBeVisible()
  await view.getByRole('button', { name: '返回' }).click()
  await expect(view.getByText('店主们都在补')).toBeVisible()

  await client.openApp('Shop/my_order')
  await page.getByRole('button', { name: '确认' }).click()
  await client.logIn()
  await expect(view.getByPlaceholder('请输入订单编号')).toBeVisible()
  await page.goBack()
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await expect(page.locator('.tab-bar')).toBeVisible()
})

test('staff order for the customer whom the page names: goods and cart are theirs', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('yuangong')
  await client.openApp('Client/goodsSpec', { ids: handles, cid: customerWithoutLogin })
  await page.getByText(handles, { exact: true }).click()
  await page.getByRole('button', { name: '加入购物车' }).click()
  await expect(page.locator('.phone-toast')).toHaveText('已加入购物车')
  expect(platform.sent(GetProductDetailNew)).toContainEqual({
    paramJson: expect.objectContaining({ customerId: customerWithoutLogin, isClient: false }),
  })
  expect(platform.sent(GetCartLines).at(-1)).toMatchObject({
    paramJson: { customerId: customerWithoutLogin },
  })
})
