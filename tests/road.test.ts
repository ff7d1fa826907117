import type { SamplePlatform } from '../demo/index.ts'
import { kehu } from '../demo/samples.ts'
import { expect, test, textOf, type Client } from './client.ts'

const row = ({ view, page }: Client, title: string) =>
  view.locator('.van-cell').filter({ has: page.getByText(title, { exact: true }) })

/** What a purchase changes on the platform. */
function books({ state }: SamplePlatform) {
  const { deposits, points, coupons } = state.customers.get(kehu)!
  return {
    deposit: deposits.reduce((sum, { balance }) => sum + balance, 0),
    points,
    coupons: coupons.filter(({ usedBy }) => !usedBy).length,
    orders: state.orders.length,
  }
}

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a customer finds goods, orders and pays them, and orders them again (${way})`, async ({
    client,
    platform,
    page,
  }) => {
    const { view } = client
    test.slow()
    await page.addInitScript(() => localStorage.setItem('privacyAccepted', 'true'))
    await client[way]()
    await client.logIn()

    // Home, a tile of its floors, the list and its filter.
    await view.getByText('窗帘', { exact: true }).click()
    await client.press(/^品牌$/)
    await client.press('安禾本家')
    await client.press('确定')
    await expect(view.getByRole('article').filter({ hasText: '雪尼尔拼色窗帘' })).toHaveCount(0)
    await view.getByRole('article').getByText('云绒全遮光窗帘').click()

    // The product and its specification; in a browser it stands in a frame over the list.
    const product = way === 'openApp' ? view : page.frameLocator('iframe').locator('.view')
    await product.getByRole('button', { name: '燕麦' }).click()
    await expect(product.getByText('AH-C101-05')).toBeVisible()
    await product.getByRole('button', { name: '加入购物车' }).click()
    await product.getByRole('button', { name: '4 购物车' }).click()

    // Twenty pieces bring a gift of choice.
    await expect(view.getByRole('heading', { name: '购物车' })).toBeVisible()
    const line = view.getByRole('listitem').filter({ hasText: '燕麦' })
    await line.getByRole('textbox').fill('4')
    await line.getByRole('textbox').blur()
    await client.press('去结算(4)')

    await client.press('选择赠品')
    await view.getByRole('checkbox').first().click()
    await client.press('确认')
    await page.getByRole('button', { name: '确定' }).click()
    await row(client, '优惠券').click()
    await page.getByRole('checkbox', { name: '冬季焕新券' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await row(client, '积分').click()
    await page.getByLabel('使用积分').fill('500')
    await page.getByRole('button', { name: '确定' }).click()
    await row(client, '开具发票').click()
    await page.getByRole('button', { name: '需要', exact: true }).click()
    await page.getByRole('button', { name: '保存' }).click()
    await row(client, '订单备注').click()
    await page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox').fill('周六上午送到')
    await page.getByRole('button', { name: '保 存' }).click()
    await expect(row(client, '积分')).toContainText('减¥5')
    const price = await textOf(view.locator('.submit-bar .money'))
    const before = books(platform)
    await client.press('提交订单')
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()

    await client.press('立即付款')
    await view.getByText('预存款总余额').click()
    await client.press('确认支付')
    await page.getByRole('dialog', { name: '获得积分' }).getByRole('button', { name: '关闭' }).click()
    await client.press('查看订单')

    const order = platform.state.orders.at(-1)!
    const card = view.locator('.order-card').filter({ hasText: order.no })
    await expect(card).toContainText('待财务审核')
    await expect(card.locator('.money')).toHaveText(price.replace('¥', '￥'))
    expect(order.remark).toBe('周六上午送到')
    expect(price).toBe(`¥${order.sums.total.toFixed(2)}`)
    const after = books(platform)
    expect(after.deposit).toBeCloseTo(before.deposit - order.sums.total)
    expect(after).toMatchObject({ coupons: before.coupons - 1, orders: before.orders + 1 })

    await card.click()
    await expect(row(client, '开具发票')).toContainText('杭州晓芸家居有限公司')
    await page.goBack()
    await card.getByRole('button', { name: '再次订购' }).click()
    await expect(view.getByRole('heading', { name: '购物车' })).toBeVisible()
    await expect(view.getByRole('listitem')).toHaveCount(4)
  })
}

const finds = {
  'the category page': async (client: Client) => {
    await client.page.getByRole('navigation').getByRole('button', { name: '分类' }).click()
    // The home has tiles of the same names.
    const categories = client.page.locator('[data-view^=ProductCategoryGoodsList]')
    for (const name of ['床品', '套件']) await categories.getByRole('button', { name }).click()
  },
  'the search': async (client: Client) => {
    await client.press('搜索商品')
    await client.view.getByPlaceholder('搜索商品').fill('长绒棉四件套')
    await client.view.getByPlaceholder('搜索商品').press('Enter')
  },
}
for (const [name, find] of Object.entries(finds)) {
  test(`goods found through ${name} are bought at once`, async ({ client, page }) => {
    await client.signIn('kehu')
    await client.openApp('Client/indexAppmain')
    await find(client)
    const card = client.view.getByRole('article').filter({ hasText: '60支长绒棉四件套' })
    await card.getByRole('button', { name: '加入购物车' }).click()
    await client.view.getByRole('dialog').getByRole('button', { name: '立即购买' }).click()
    await expect(client.view.getByText('共1件商品')).toBeVisible()
    await client.press('提交订单')
    await page.getByRole('button', { name: '继续提交' }).click()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  })
}

test('after an order the categories show neither its goods as chosen nor what was open', async ({
  client,
  page,
  platform,
}) => {
  platform.state.cart.length = 0
  platform.customer(kehu).coupons.length = 0
  await client.signIn('kehu')
  await client.openApp('Client/indexAppmain')
  const tab = (name: string) => page.getByRole('navigation').getByRole('button', { name }).last()
  const submit = async () => {
    await client.press('提交订单')
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    await tab('分类').click()
  }
  await tab('分类').click()
  // The home shows such goods as well, and stands there until the categories have come.
  const categories = page.locator('[data-view="ProductCategoryGoodsList.html"]')
  const card = (name: string) => categories.getByRole('article').filter({ hasText: name })
  const sheet = categories.getByRole('dialog')
  await card('复古马克杯').getByRole('button', { name: '加入购物车' }).click()
  await sheet.getByRole('button', { name: '加入购物车' }).click()
  await expect(card('复古马克杯')).toContainText('已选1种规格')
  await page.goBack()
  await card('60支长绒棉四件套').getByRole('button', { name: '加入购物车' }).click()
  await sheet.getByRole('button', { name: '立即购买' }).click()
  await submit()
  await expect(card('复古马克杯')).toContainText('已选1种规格')
  await expect(sheet).toBeHidden()

  await tab('购物车').click()
  await client.press(/^去结算/)
  await submit()
  await expect(card('复古马克杯')).toBeVisible()
  await expect(categories.getByText('已选1种规格')).toHaveCount(0)
})
