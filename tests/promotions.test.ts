import { kehu, listedGoods } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const cards = ({ view }: Client) => view.getByRole('article')
const title = ({ view }: Client, name: string) => view.getByRole('heading', { name, exact: true })

test('from a product to its promotion, onto its shopping list, and to an order', async ({
  client,
  page,
  platform,
}) => {
  const orders = platform.state.orders.length
  await client.signIn('kehu')
  await client.openApp('Client/ProductInfo_mobile', { Pid: listedGoods })
  await client.press('更多促销')
  await expect(title(client, '活动详情')).toBeVisible()
  await expect(client.view.getByText(/满500元减70元/)).toBeVisible()

  // Goods that are bought together are chosen on their own page.
  await cards(client).first().getByText('圆形记忆棉坐垫').click()
  await client.press('石墨')
  await client.view.getByRole('textbox', { name: '数量' }).fill('20')
  await client.press('加入购物清单')
  await expect(page.locator('.phone-toast')).toHaveText('已加入购物清单')
  await client.press('返回')

  await client.press(/1\s*购物清单/)
  const line = client.view.getByRole('listitem').filter({ hasText: '石墨' })
  await expect(line.getByRole('textbox')).toHaveValue('20')
  await client.press(/去结算/)
  await expect(title(client, '确认订单')).toBeVisible()
  await client.press('提交订单')
  // There are coupons for it.
  await page.getByRole('button', { name: '继续提交' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect.poll(() => platform.state.orders.length).toBe(orders + 1)
  expect(platform.state.cart.filter((one) => one.customer === kehu && one.promotion === '7004')).toEqual([])
})

test('in the open mall goods of a promotion go into the cart, and from there into an order', async ({
  client,
  page,
  platform,
}) => {
  const orders = platform.state.orders.length
  await client.signIn('kehu')
  await client.openBrowser('Shop/order_promotion')
  await client.press(/坐垫成套买/)
  await expect(title(client, '活动详情')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '购物清单' })).toHaveCount(0)
  const card = cards(client).filter({ hasText: '圆形记忆棉坐垫' })
  await card.getByRole('button', { name: '加入购物车' }).click()

  const popup = page.getByRole('dialog', { name: '选择规格' })
  await popup.getByRole('button', { name: '石墨' }).click()
  await expect(popup.getByRole('button', { name: '立即预定' })).toBeVisible()
  await popup.getByRole('textbox', { name: '数量' }).fill('20')
  await popup.getByRole('button', { name: '确认' }).click()
  await expect(page.locator('.phone-toast')).toHaveText('已加入购物车')
  const line = platform.state.cart.at(-1)
  expect(line).toMatchObject({ customer: kehu, count: 20, promotion: '' })

  await popup.getByRole('button', { name: '购物车' }).click()
  await expect(page).toHaveURL(/\/Shop\/shoppingcartMain\.html/)
  await client.press(/去结算/)
  await client.press('提交订单')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect.poll(() => platform.state.orders.length).toBe(orders + 1)
})

test('visitors of the open mall choose promoted goods, and log in for the cart', async ({ client, page }) => {
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/order_promotion')
  await client.openBrowser('Shop/order_promotion_details', { ActivityId: '7003' })
  await client.press('显示为一行一个')
  await cards(client).first().getByRole('button', { name: '加入购物车' }).click()
  const popup = page.getByRole('dialog', { name: '选择规格' })
  await expect(popup.getByRole('button', { name: '确认' })).toBeEnabled()
  await expect(popup.getByRole('button', { name: /购物车|立即/ })).toHaveCount(0)
  await popup.getByRole('button', { name: '确认' }).click()
  await page.getByText('您还未登录，请前往登录').waitFor()
  await page.getByRole('button', { name: '确认' }).last().click()
  await client.logIn()
  await expect(page).toHaveURL(/\/Shop\/order_promotion_details\.html\?ActivityId=7003/)
  // It doesn't stand there twice.
  await client.press('返回')
  await expect(page).toHaveURL(/\/Shop\/order_promotion\.html/)
})

test('back from a promotion that a link opened leads to its product', async ({ client, page }) => {
  const link = { ActivityId: '7003', Pid: '1000101', backprolist: 'prolist' }
  await client.openBrowser('Client/order_promotion_details', link)
  await client.logIn('kehu')
  await expect(cards(client).first()).toBeVisible()
  await client.press('返回')
  await expect(page).toHaveURL(/\/Client\/ProductInfo_mobile\.html\?Pid=1000101/)
})

test('a promoted product lies over its list; a visitor who buys it there is back at the product', async ({
  client,
  page,
}) => {
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/proActivityinfo', { acId: '7003' })
  await cards(client).first().getByText('云绒全遮光窗帘').click()
  const product = page.frameLocator('iframe').locator('.view')
  await product.getByRole('button', { name: '立即购买' }).click()
  await page.frameLocator('iframe').getByRole('button', { name: '确认' }).click()
  await expect(page).toHaveURL(/\/Shop\/login\.html/)
  await client.logIn()
  await expect(product.getByRole('button', { name: /^[\d ]*购物车[\d ]*$/ })).toBeVisible()
  await product.getByRole('button', { name: '立即购买' }).click()
  await expect(page).toHaveURL(/\/Shop\/confirm_order\.html/)
})

test('where visitors see no prices, only some promotions let them go on to the cart', async ({
  client,
  page,
}) => {
  await client.signIn('guest-3002')
  for (const [name, answer] of [
    ['proActivityinfo', '无价格商品不能加入购物车'],
    ['order_promotion_details', '您还未登录，请前往登录'],
  ] as const) {
    await client.openBrowser(`Shop/${name}`, { acId: '7003', ActivityId: '7003' })
    await cards(client).first().getByRole('button', { name: '加入购物车' }).click()
    const popup = page.getByRole('dialog', { name: '选择规格' })
    await expect(popup.getByText('登录后查看价格')).toBeVisible()
    await popup.getByRole('button', { name: '确认' }).click()
    await expect(page.getByText(answer)).toBeVisible()
  }
})

test('the simpler list of presales is searched in its own place', async ({ client, page }) => {
  await client.signIn('guest-1001')
  await client.openBrowser('Shop/salesPresellList')
  await client.press(/搜索预售商品/)
  await client.view.getByPlaceholder('搜索预售商品').fill('窗帘')
  await client.view.getByPlaceholder('搜索预售商品').press('Enter')
  await expect(page).toHaveURL(/\/Shop\/salesPresellList\.html/)
  await expect(cards(client).first()).toContainText('窗帘')
  await expect(cards(client).filter({ hasNotText: '窗帘' })).toHaveCount(0)
})

test('a promotion of several leads to each of them, and back', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/order_promotion')
  await client.press(/年终备货节/)
  await expect(client.view.getByRole('heading', { name: '关联子活动' })).toBeVisible()
  await client.press(/满件打折/)
  await expect(client.view.getByText(/满30件9折/)).toBeVisible()
  await expect(cards(client).first()).toBeVisible()
  await client.press('返回')
  await expect(client.view.getByRole('heading', { name: '关联子活动' })).toBeVisible()
  await client.press('返回')
  await expect(title(client, '促销活动')).toBeVisible()
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`promoted goods are searched and filtered (${way})`, async ({ client }) => {
    await client.signIn('kehu')
    await client[way]('Client/proPromotionMain')
    await expect(cards(client).first()).toBeVisible()
    await client.press(/搜索商品/)
    await client.view.getByPlaceholder('搜索促销商品').fill('窗帘布')
    await client.view.getByPlaceholder('搜索促销商品').press('Enter')
    await expect(client.view.getByRole('button', { name: '清除搜索' })).toBeVisible()
    await expect(cards(client).filter({ hasNotText: '窗帘布' })).toHaveCount(0)
    await expect(cards(client).filter({ hasText: '高精密遮光窗帘布' }).first()).toBeVisible()

    await client.press(/^品牌$/)
    await client.press('绒栖')
    await client.press('确定')
    await expect(cards(client).filter({ hasText: '高精密遮光窗帘布' })).toHaveCount(0)
    await client.press('清除搜索')
    await expect(client.view.getByRole('button', { name: '清除搜索' })).toHaveCount(0)
  })
}
