import {
  CancelConcernShop,
  ConcernShop,
  GetConcernShopList,
  GetShopInfo,
  GetShopList,
} from '../src/platform/DeliverShop.ts'
import { GetProductPageUserList } from '../src/platform/goodsLists.ts'
import { GetSupplierFloorDetail, GetSupplierFloorList } from '../src/platform/SupplierFloor.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { expect, test, type Client } from './client.ts'

const cards = (client: Client) => client.view.getByRole('article')
const card = (client: Client, name: string) => cards(client).filter({ hasText: name })
const tap = (client: Client, name: string) => client.view.getByRole('button', { name, exact: true }).click()
const lastQuery = (platform: SamplePlatform) => platform.sent(GetProductPageUserList).at(-1)?.paramJson

test.beforeEach(({ client }) => client.signIn('liancai'))

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`finds a shop, follows it and buys there (${way})`, async ({ client, platform }) => {
    if (way === 'openApp') {
      await client.openApp('Client/indexAppmain')
      await client.page.locator('.tab-bar').getByRole('button', { name: '店铺' }).click()
    } else await client.openBrowser('Client/shopHomeList')
    await client.view.getByPlaceholder('搜索店铺名称').fill('木序')
    await expect(cards(client)).toHaveCount(1)
    await card(client, '木序间家具').getByRole('button', { name: '+关注' }).click()
    await expect(cards(client)).toContainText('关注数：518')
    expect(platform.state.followedShops.get('C2004')).toContain('3103')
    await expect
      .poll(() => platform.state.goodsLog)
      .toContainEqual(expect.objectContaining({ customer: 'C2004', did: 6, bill: '3103' }))

    await tap(client, '木序间家具')
    await expect(client.view.getByRole('button', { name: '已关注' })).toBeVisible()
    await tap(client, '分类')
    await tap(client, '餐椅')
    await expect(cards(client)).toHaveCount(1)
    expect(lastQuery(platform)).toMatchObject({ shopAffiDataId: '3103' })

    await card(client, '白蜡木软包餐椅').getByRole('button', { name: '加入购物车' }).click()
    await client.page.getByRole('dialog').getByRole('button', { name: '加入购物车' }).click()
    await expect(card(client, '白蜡木软包餐椅')).toContainText('已选1种规格')
  })
}

test('the floors of a shop lead to its own goods and to other shops', async ({ client, platform }) => {
  // The first floor's items come last; the floors keep their order.
  platform.delay(GetSupplierFloorDetail, 400)
  await client.openApp('Client/shopHome', { storeId: '3101' })
  await expect(client.view.locator('.floor')).toHaveCount(4)
  await expect(client.view.locator('.floor').first()).toHaveClass(/floor-banner/)
  await expect(client.view.getByText('进店')).toHaveCount(0)

  await tap(client, '靠垫地毯')
  await expect(card(client, '软糯羊羔绒抱枕')).toBeVisible()
  await expect(cards(client)).toHaveCount(2)
  await tap(client, '返回')

  await client.view.getByRole('button', { name: '灯下白照明' }).click()
  await expect(client.view.getByRole('heading', { name: '灯下白照明', level: 1 })).toBeVisible()
})

test('a shop without floors shows its goods, sorted as one likes', async ({ client, platform }) => {
  await client.openApp('Client/shopHome', { storeId: '3104' })
  await expect(cards(client)).toHaveCount(6)
  await expect(client.view.getByRole('button', { name: '首页', exact: true })).toHaveCount(0)

  for (const orderBy of ['priceDesc', 'priceAsc', 'priceDesc']) {
    await client.view.getByRole('button', { name: /^价格/ }).click()
    await expect.poll(() => lastQuery(platform)).toMatchObject({ orderBy, shopAffiDataId: '3104' })
  }
  // The bar stays in reach, and another order starts with its first goods below it.
  await cards(client).last().scrollIntoViewIfNeeded()
  await client.view.getByRole('button', { name: /^价格/ }).click()
  await expect(async () => {
    const bar = await client.view.getByRole('navigation', { name: '排序' }).boundingBox()
    const first = await cards(client).first().boundingBox()
    expect(first!.y).toBeGreaterThanOrEqual(bar!.y + bar!.height)
    expect(first!.y).toBeLessThan(bar!.y + bar!.height + 40)
  }).toPass({ timeout: 5000 })

  const asked = platform.sent(GetProductPageUserList).length
  await tap(client, '销量')
  await client.rest()
  expect(platform.sent(GetProductPageUserList)).toHaveLength(asked)
  await tap(client, '月销量从高到低')
  await expect.poll(() => lastQuery(platform)).toMatchObject({ orderBy: 'monthSalesDesc' })

  // The order holds while one looks elsewhere.
  await tap(client, '分类')
  await tap(client, '商品')
  await expect(client.view.getByRole('button', { name: '月销量从高到低' })).toBeVisible()
})

test('a shop is there again as it was left, over a reload', async ({ client, platform }) => {
  await client.openBrowser('Client/shopHome', { storeId: '3101' })
  await tap(client, '商品')
  await client.view.getByRole('button', { name: /^价格/ }).click()
  await expect.poll(() => lastQuery(platform)).toMatchObject({ orderBy: 'priceDesc' })
  await client.page.reload()
  await expect(cards(client).first()).toBeVisible()
  await expect(client.view.getByRole('button', { name: '商品', exact: true })).toHaveAttribute('aria-current')
  expect(lastQuery(platform)).toMatchObject({ orderBy: 'priceDesc' })

  // Only a tap on the tab begins with the first category again.
  const categories = client.view.locator('.van-sidebar-item')
  await tap(client, '分类')
  await categories.nth(1).click()
  await client.page.reload()
  await expect(categories.nth(1)).toHaveAttribute('aria-selected', 'true')
  await tap(client, '商品')
  await tap(client, '分类')
  await expect(categories.first()).toHaveAttribute('aria-selected', 'true')
})

test('a search stays in the shop where it began', async ({ client, platform }) => {
  async function search(text: string) {
    await client.view.locator('.search-box-text:visible').click()
    await client.view.getByPlaceholder('搜索商品').fill(text)
    await client.page.keyboard.press('Enter')
  }
  await client.openApp('Client/shopHomeProductList', { acId: '3101' })
  await search('棉')
  await expect(card(client, '天丝棉四件套')).toBeVisible()
  expect(lastQuery(platform)).toMatchObject({ content: '棉', shopAffiDataId: '3101' })

  // From its goods one comes to other shops, while the list stays open.
  await tap(client, '满减天丝棉四件套')
  await tap(client, '店铺')
  await client.view.getByRole('button', { name: '灯下白照明' }).click()
  await tap(client, '商品')
  await search('吊灯')
  await expect(card(client, '玻璃球客厅吊灯')).toBeVisible()
  expect(lastQuery(platform)).toMatchObject({ content: '吊灯', shopAffiDataId: '3102' })
})

test('what a shop cannot show is said', async ({ client, platform }) => {
  platform.answer(GetShopInfo, { Result: false, Message: '店铺读取失败' })
  await client.openApp('Client/shopHome', { storeId: '3101' })
  await expect(client.view.getByText('店铺读取失败')).toBeVisible()

  const shop = { ShopAffiDataId: '3101', ShopName: '绒栖布艺馆', IsConcern: false }
  platform.answer(GetShopInfo, { Result: true, BizData: { ...shop, IsBan: true } })
  await tap(client, '重试')
  await expect(client.view.getByText('店铺升级中，请耐心等候~')).toBeVisible()
  expect(platform.sent(GetSupplierFloorList)).toHaveLength(0)
  await tap(client, '商品')
  await expect(client.view.getByText('店铺升级中，请耐心等候~')).toBeVisible()
})

test('a refused follow changes nothing, and one without an answer is looked for', async ({
  client,
  platform,
}) => {
  const shop = { ShopAffiDataId: '3103', ShopName: '木序间家具', IsConcern: false }
  platform.answer(GetShopInfo, { Result: true, BizData: shop })
  platform.answer(ConcernShop, { Result: false, Message: '关注的店铺太多了' })
  await client.openApp('Client/shopInfo', { storeId: '3103' })
  await tap(client, '+关注')
  await expect(client.page.getByText('关注的店铺太多了')).toBeVisible()
  await expect(client.view.getByText('关注数：0')).toBeVisible()

  await tap(client, '+关注')
  await expect(client.view.getByText('关注数：1')).toBeVisible()
  platform.loseAnswer(CancelConcernShop)
  await tap(client, '已关注')
  await expect(client.view.getByText('关注数：0')).toBeVisible()
  expect(platform.sent(CancelConcernShop)).toEqual([{ shopAffiDataId: '3103' }])
})

test('shows the followed shops, and lets one go', async ({ client, platform }) => {
  await client.openApp('Client/shopHomeFollow')
  await expect(cards(client)).toHaveCount(2)
  // Of four labels the first three.
  await expect(card(client, '绒栖布艺馆')).not.toContainText('七天可退')
  await card(client, '绒栖布艺馆').getByRole('button', { name: '已关注' }).click()
  await expect(card(client, '绒栖布艺馆').getByRole('button', { name: '+关注' })).toBeVisible()

  await tap(client, '筛选')
  const panel = client.page.getByRole('dialog')
  await panel.getByRole('button', { name: '源头工厂' }).click()
  await panel.getByRole('button', { name: '三年质保' }).click()
  await expect(cards(client)).toHaveCount(1)
  expect(platform.sent(GetConcernShopList).at(-1)).toMatchObject({ LabelId: '8901,8905', IsConcern: '1' })
})

test('a link to a kind of shops shows only these, until the choice is taken back', async ({
  client,
  platform,
}) => {
  await client.openApp('Client/shopHomeList', { cid: '8802' })
  await expect(cards(client)).toHaveCount(1)
  await tap(client, '筛选')
  const panel = client.page.getByRole('dialog')
  await expect(panel.getByRole('button', { name: '灯具照明' })).toHaveAttribute('aria-pressed', 'true')
  await panel.getByRole('button', { name: '灯具照明' }).click()
  await expect(panel.getByRole('button', { name: '确定(4+店铺)' })).toBeVisible()
  await panel.getByRole('button', { name: '未关注' }).click()
  await panel.getByRole('button', { name: '确定(2+店铺)' }).click()
  await expect(cards(client)).toHaveCount(2)
  expect(platform.sent(GetShopList).at(-1)).toMatchObject({ CategoryId: '', IsConcern: '0', PageIndex: '1' })
})
