import type { Locator } from '@playwright/test'
import { categories, familiesOf } from '../demo/goods/catalogue.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { curtainShop, sheer } from '../demo/samples.ts'
import type { View } from '../src/phone/view.ts'
import { GetFloorDetailDataFillList } from '../src/platform/FloorPage.ts'
import { GetSupplierFloorDetail } from '../src/platform/SupplierFloor.ts'
import { GetProductCouponList } from '../src/platform/coupons.ts'
import { GetCartLines, InsertCartContainsLiveProduct, UpdateCartByJson } from '../src/platform/cart.ts'
import {
  GetCategoryChildList,
  GetCategoryList,
  GetProductPageUserList,
  GetSuBrandList,
} from '../src/platform/goodsLists.ts'
import { IsUseOldCategoryListStyle } from '../src/platform/switches.ts'
import { expect, test, type Client } from './client.ts'

const list = 'Client/ProductList_mobile'
const categoryPage = 'Client/ProductCategoryGoodsList'

const cards = (client: Client) => client.view.getByRole('article')
const card = (client: Client, name: string) => cards(client).filter({ hasText: name })
const tap = (client: Client, name: string) => client.view.getByRole('button', { name, exact: true }).click()
const queries = (platform: SamplePlatform) =>
  platform.sent(GetProductPageUserList).map(({ paramJson }) => paramJson as Record<string, string>)
const scrollTop = (client: Client) =>
  client.view.locator('.page-content').evaluate((content) => Math.round(content.scrollTop))

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`finds goods by category (${way})`, async ({ client, platform }) => {
    await client.signIn('kehu')
    await client[way](categoryPage)
    await tap(client, '窗饰')
    // What is unfolded stays so, and can be chosen from.
    await tap(client, '全部商品')
    await tap(client, '成品窗帘')
    await tap(client, '儿童房帘')
    await expect(card(client, '小熊星球儿童房窗帘')).toBeVisible()
    await expect(card(client, '麦浪提花窗帘')).toHaveCount(0)

    await tap(client, '全部')
    await client.view.getByRole('button', { name: '综合排序' }).click()
    await tap(client, '价格升序')
    await expect(cards(client).first()).toContainText('加厚隔热防晒全遮光')
    await tap(client, '仅显示有货')
    await expect(cards(client).first()).toBeVisible()
    expect(queries(platform).at(-1)).toMatchObject({ orderBy: 'priceAsc', isStock: '1' })

    const before = queries(platform).length
    await client.view.getByPlaceholder('搜索商品').pressSequentially('麦浪', { delay: 30 })
    await expect(client.view.getByText('商品搜索结果为')).toContainText('1')
    expect(queries(platform).slice(before)).toHaveLength(1)

    // The categories are kept until the next login.
    await client.page.reload()
    await expect(client.view.getByRole('button', { name: '窗饰' })).toBeVisible()
    expect(platform.sent(GetCategoryList)).toHaveLength(1)
  })
}

test('the older category page shows what a category holds, and leads to its goods', async ({
  client,
  platform,
}) => {
  platform.answer(IsUseOldCategoryListStyle, { Result: true })
  await client.signIn('kehu')
  await client.openApp('Client/ProductCategoryList')
  await tap(client, '窗饰')
  await expect.poll(() => platform.sent(GetCategoryChildList)).toHaveLength(1)
  await expect(client.view.getByRole('heading', { name: '推荐品牌' })).toBeVisible()
  await tap(client, '儿童房帘')
  await expect(card(client, '小熊星球儿童房窗帘')).toBeVisible()
  await expect(card(client, '麦浪提花窗帘')).toHaveCount(0)

  await client.page.goBack()
  platform.fail(GetCategoryChildList)
  await tap(client, '床品')
  await expect(client.view.getByRole('button', { name: '重试' })).toBeVisible()
})

test('filters and sorts, and shows both layouts of the same goods', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp(list)
  await tap(client, '品牌')
  await tap(client, '绒栖')
  await tap(client, '确定')
  await expect(card(client, '安禾')).toHaveCount(0)
  await expect(card(client, '雪尼尔提花窗帘布')).toBeVisible()
  await tap(client, '库存')
  await tap(client, '有货')
  await tap(client, '默认')
  await tap(client, '价格从高到低')
  await expect.poll(() => queries(platform).at(-1)).toMatchObject({ isStock: '1', orderBy: 'priceDesc' })
  const caption = client.view.getByRole('button', { name: '价格从高到低' }).locator('span')
  expect(await caption.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0)

  const first = cards(client).first()
  const { width } = (await first.boundingBox()) ?? { width: 0 }
  await client.view.getByRole('button', { name: '显示为一行一个' }).click()
  await expect.poll(async () => (await first.boundingBox())?.width).toBeGreaterThan(width * 1.8)

  const before = queries(platform).length
  await tap(client, '筛选')
  // How many goods another choice would find isn't known.
  await expect(client.view.getByRole('button', { name: /^确定\(\d+件商品\)$/ })).toBeVisible()
  await tap(client, '单规格')
  await tap(client, '重置')
  await tap(client, '确定')
  await expect
    .poll(() => queries(platform).slice(before))
    .toEqual([expect.objectContaining({ isPack: 'false', brandId: '', isStock: '1' })])
})

test('brands that did not come are asked for again when their filter opens', async ({ client, platform }) => {
  await client.signIn('kehu')
  platform.fail(GetSuBrandList)
  await client.openApp(list)
  await expect.poll(() => platform.sent(GetSuBrandList)).toHaveLength(1)
  await tap(client, '品牌')
  await expect(client.view.getByRole('button', { name: '绒栖' })).toBeVisible()
})

test('the newest filter wins, whichever answer comes last', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp(list)
  await expect(cards(client).first()).toBeVisible()
  const answer = platform.hold(GetProductPageUserList)
  await tap(client, '库存')
  await tap(client, '无货')
  await tap(client, '无货')
  await tap(client, '有货')
  await expect(cards(client).first()).toBeVisible()
  const shown = await cards(client).allTextContents()
  answer()
  await client.rest()
  expect(await cards(client).allTextContents()).toEqual(shown)
})

test('a list that failed loads again', async ({ client, platform }) => {
  await client.signIn('kehu')
  platform.fail(GetProductPageUserList)
  await client.openApp(list)
  await tap(client, '重试')
  await expect(cards(client).first()).toBeVisible()

  platform.fail(GetProductPageUserList)
  await cards(client).last().scrollIntoViewIfNeeded()
  await client.view.getByRole('button', { name: '重试' }).click()
  await expect(cards(client)).toHaveCount(40)
})

test('a search goes back to the list that asked, which starts anew with it', async ({ client, platform }) => {
  await client.signIn('kehu')
  await client.openApp(list, { isinitproductlistpage: 'false', CategoryId: categories[0]?.id ?? '' })
  await cards(client).nth(10).scrollIntoViewIfNeeded()
  await expect(client.view.getByRole('button', { name: '窗饰' })).toBeVisible()
  await client.view.getByRole('button', { name: '搜索商品' }).click()
  await client.view.getByPlaceholder('搜索商品').fill('马克杯')
  await client.view.getByRole('button', { name: '复古马克杯' }).click()
  await expect(cards(client)).toHaveCount(1)
  await expect(card(client, '复古马克杯')).toBeVisible()
  expect(await scrollTop(client)).toBe(0)
  expect(queries(platform).at(-1)).toMatchObject({ content: '复古马克杯', categoryId: '' })

  await client.view.getByRole('button', { name: '清除搜索' }).click()
  await expect(card(client, '灯芯绒抱枕套')).toBeVisible()

  await client.view.getByRole('button', { name: '搜索商品' }).click()
  await expect(client.view.getByText('历史搜索')).toBeVisible()
  await tap(client, '复古马克杯')
  await expect(cards(client)).toHaveCount(1)
})

test('a search in a browser leads to its list, and back past the search page', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openBrowser(list)
  await client.view.getByRole('button', { name: '搜索商品' }).click()
  await client.view.getByPlaceholder('搜索商品').fill('马克杯')
  await client.view.getByPlaceholder('搜索商品').press('Enter')
  await expect(cards(client)).toHaveCount(1)
  await page.goBack()
  await expect(card(client, '灯芯绒抱枕套')).toBeVisible()
})

async function putIntoCart(client: Client, row: Locator) {
  await row.getByRole('button', { name: '加入购物车' }).click()
  await client.view.getByRole('dialog').getByRole('button', { name: '加入购物车' }).click()
  await expect(row).toContainText('已选1种规格')
}

test('goods put into the cart mark their row alone, and the list keeps its place', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp(list)
  await cards(client).last().scrollIntoViewIfNeeded()
  await expect(cards(client)).toHaveCount(40)
  const row = card(client, '复古马克杯')
  await row.scrollIntoViewIfNeeded()
  const place = await scrollTop(client)
  const before = queries(platform).length
  await putIntoCart(client, row)
  await client.rest()
  expect(platform.sent(InsertCartContainsLiveProduct)).toHaveLength(1)
  expect(queries(platform)).toHaveLength(before)
  expect(await scrollTop(client)).toBe(place)
})

test('a category opened from the home shows all its goods, whatever was searched for before', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/indexAppmain')
  const tabs = page.locator('.tab-bar')
  const search = client.view.getByPlaceholder('搜索商品')
  await tabs.getByRole('button', { name: '分类' }).click()
  await search.fill('马克杯')
  await expect(cards(client)).toHaveCount(1)
  await tabs.getByRole('button', { name: '首页' }).click()
  await tap(client, '工程补货')
  await client.view.getByRole('button', { name: '安装师傅的五金柜' }).first().click()
  await expect(client.view.getByRole('button', { name: '五金' })).toHaveAttribute('aria-current', 'true')
  await expect(search).toHaveValue('')
  const { id } = categories.find(({ name }) => name === '五金') ?? {}
  await expect.poll(() => queries(platform).at(-1)).toMatchObject({ categoryId: id, content: '' })
  await expect(cards(client).first()).toBeVisible()
})

test('goods put into the cart on the category page count in its tab bar', async ({ client }) => {
  await client.signIn('kehu')
  await client.openBrowser(categoryPage)
  const cart = client.view.locator('.tab-bar').getByRole('button', { name: '购物车' })
  await expect(cart).toContainText('3')
  await client.view.getByPlaceholder('搜索商品').fill('复古马克杯')
  await putIntoCart(client, card(client, '复古马克杯'))
  await expect(cart).toContainText('4')
})

test('in a browser a page opens over another one, and every way back uncovers it', async ({
  client,
  page,
}) => {
  await client.openBrowser('Client/views')
  await page.getByLabel('typed').fill('as it was')
  const open = (over: boolean) =>
    page.evaluate((over) => {
      const { views } = window as unknown as { views: Record<string, View> }
      void views['views.html']?.open('views', { n: 1 }, { over: over ? { framed: true } : undefined })
    }, over)
  const frame = page.frameLocator('iframe')

  await open(true)
  await frame.getByRole('button', { name: '返回' }).click()
  await expect(page.locator('iframe')).toHaveCount(0)
  await open(true)
  await expect(frame.getByRole('heading', { name: '第1页' })).toBeVisible()
  await page.goBack()
  await expect(page.locator('iframe')).toHaveCount(0)
  await expect(page.getByLabel('typed')).toHaveValue('as it was')

  // From there every other page takes the whole window, and back leads to the page in the frame.
  await open(true)
  await expect(frame.getByRole('heading', { name: '第1页' })).toBeVisible()
  await page.frames()[1]?.evaluate(() => {
    const { views } = window as unknown as { views: Record<string, View> }
    void views['views.html']?.open('views', { n: 2 })
  })
  await expect(page.getByRole('heading', { name: '第2页' })).toBeVisible()
  await page.goBack()
  await expect(frame.getByRole('heading', { name: '第1页' })).toBeVisible()
  await page.goBack()
  await expect(page.locator('iframe')).toHaveCount(0)
  await expect(page.getByRole('heading', { name: '第0页' })).toBeVisible()
})

/** A row further down, and where the list stands when it is in sight. */
async function rowInSight(client: Client) {
  const row = card(client, '亚麻提花靠垫')
  await row.scrollIntoViewIfNeeded()
  return { row, place: await scrollTop(client) }
}

test('a product opens over its list in a browser, and its row is marked on the way back', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openBrowser(list)
  await expect(cards(client)).toHaveCount(20)
  const { row, place } = await rowInSight(client)
  const before = queries(platform).length
  await row.getByRole('heading').click()
  const detail = page.frameLocator('iframe')
  // Two are the least that can be ordered of it.
  await detail.getByRole('textbox', { name: '数量' }).fill('2')
  await detail.getByRole('button', { name: '加入购物车' }).click()
  await expect.poll(() => platform.sent(InsertCartContainsLiveProduct)).toHaveLength(1)
  await page.goBack()
  await expect(page.locator('iframe')).toHaveCount(0)
  await expect(row).toContainText('已选1种规格')
  expect([await scrollTop(client), queries(platform).length]).toEqual([place, before])
})

test('in the app a product is a view of its own, and the list stands as it was', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openApp(list)
  await expect(cards(client)).toHaveCount(20)
  const { row, place } = await rowInSight(client)
  await row.getByRole('heading').click()
  await expect(client.view.getByRole('heading', { name: '亚麻提花靠垫', level: 2 })).toBeVisible()
  await page.goBack()
  await expect(row).toBeVisible()
  expect(await scrollTop(client)).toBe(place)
})

/**
 * Opens the home, or a shop's, with a card of goods without specifications. `held` is how much of them the cart has.
 */
async function openCountedCard(client: Client, platform: SamplePlatform, { inShop = false } = {}) {
  const family = familiesOf('1001').find(
    ({ min, max, isOrder, priceName, presell }) => isOrder && !min && !max && !priceName && !presell,
  )
  const id = family?.products.at(-1)?.id ?? ''
  const ProductModel = { IdStr: id, Name: '单规格商品', OldOrderPrice: 8, SpecCount: 1, CartCount: 0 }
  const item = { Type: 1, ItemIdStr: id, LinkUrl: '', ImgWebUrl: '', ImgText: '', ProductModel }
  platform.answer(GetFloorDetailDataFillList, { Result: true, BizData: [item] }, Infinity)
  // Their offer would slide in under the finger.
  platform.answer(GetProductCouponList, { Result: true, ReturnObj: [] }, Infinity)
  if (inShop) {
    platform.answer(GetSupplierFloorDetail, { Result: true, BizData: [{ ...item, ItemId: id }] }, Infinity)
    await client.signIn('liancai')
    await client.openBrowser('Client/shopHomeList')
    await client.openBrowser('Client/shopHome', { storeId: '3101' })
  } else {
    await client.signIn('kehu')
    await client.openBrowser('Client/index')
  }
  // Each floor has such a card. Once all are there, the first one stays the first.
  await client.rest()
  const counted = card(client, ProductModel.Name).first()
  return {
    counted,
    add: counted.getByRole('button', { name: /^加入购物车/ }),
    held: () => platform.state.cart.find(({ product }) => product === id)?.count,
  }
}

const counting: [what: string, count: (card: Locator) => Promise<void>, wanted: number][] = [
  ['a quantity typed on a card', (counted) => counted.getByRole('textbox').fill('7'), 7],
  ['each quick tap on a card', (counted) => counted.getByRole('button', { name: '增加' }).dblclick(), 3],
]

for (const [what, count, wanted] of counting) {
  test(`${what} counts on a slow line too, though the next tap leads to the cart`, async ({
    client,
    platform,
  }) => {
    const { counted, add, held } = await openCountedCard(client, platform)
    for (const call of [GetCartLines, InsertCartContainsLiveProduct, UpdateCartByJson])
      platform.delay(call, 400, Infinity)
    await add.click()
    await count(counted)
    await client.view.getByRole('navigation').getByRole('button', { name: '购物车' }).click()
    await expect(client.view.getByRole('button', { name: /^去结算/ })).toBeVisible()
    expect(held()).toBe(wanted)
  })
}

const leaving: [way: string, leave: (client: Client) => Promise<unknown>][] = [
  ['the browser’s back', ({ page }) => page.goBack()],
  ['the arrow', (client) => client.press('返回')],
]

for (const [way, leave] of leaving) {
  test(`a quantity typed on a card counts on a slow line, though ${way} leaves its page`, async ({
    client,
    page,
    platform,
  }) => {
    const { counted, add, held } = await openCountedCard(client, platform, { inShop: true })
    await add.click()
    await expect.poll(held).toBe(1)
    // Typing takes a moment, in which the card finds its line.
    const lines = page.waitForResponse(`**${GetCartLines.path}?*`)
    await counted.getByRole('textbox').click()
    await lines
    for (const call of [GetCartLines, UpdateCartByJson]) platform.delay(call, 400, Infinity)
    await counted.getByRole('textbox').fill('7')
    await leave(client)
    await expect(page).toHaveURL(/shopHomeList/)
    await expect.poll(held).toBe(7)
  })
}

test('each quick tap on a card puts one more in', async ({ client, page, platform }) => {
  const { counted, add, held } = await openCountedCard(client, platform)
  await add.evaluate((button) => button.scrollIntoView({ block: 'center' }))
  await client.rest()
  const { x, y, width, height } = (await add.boundingBox())!
  for (let taps = 0; taps < 5; taps++) await page.touchscreen.tap(x + width / 2, y + height / 2)
  await expect(counted.getByRole('textbox')).toHaveValue('5')
  await expect.poll(held).toBe(5)
})

test('a card puts its goods in again after an order from another phone has emptied the cart', async ({
  client,
  platform,
}) => {
  const { counted, add, held } = await openCountedCard(client, platform)
  await add.click()
  await expect.poll(held).toBe(1)
  await counted.getByRole('button', { name: '增加' }).click()
  await expect.poll(held).toBe(2)
  await client.rest()
  platform.state.cart = []
  await counted.getByRole('button', { name: '增加' }).click()
  await expect.poll(held).toBe(3)
})

test('goods without specifications are counted on their card, and a refused quantity goes back', async ({
  client,
  platform,
}) => {
  const { counted, add } = await openCountedCard(client, platform)
  const quantity = counted.getByRole('textbox')

  const answer = platform.hold(InsertCartContainsLiveProduct)
  await add.click()
  await expect(quantity).toHaveValue('1')
  await counted.getByRole('button', { name: '增加' }).click()
  await counted.getByRole('button', { name: '增加' }).click()
  await expect(quantity).toHaveValue('3')
  answer()
  await expect(counted).toContainText('已加入购物车')
  // The server hears of the first quantity and of the newest.
  const told = () => [
    ...platform.sent(InsertCartContainsLiveProduct).map(({ count }) => count),
    ...platform.sent(UpdateCartByJson).map(({ paramJson }) => (paramJson as { count: string }).count),
  ]
  await expect.poll(told).toEqual(['1', '3'])
  await expect(client.view.getByRole('navigation').getByRole('button', { name: '购物车' })).toContainText('4')

  platform.answer(UpdateCartByJson, '库存不足')
  await counted.getByRole('button', { name: '增加' }).click()
  await expect(client.page.getByText('库存不足')).toBeVisible()
  await expect(quantity).toHaveValue('3')
})

test('the search scans in the app alone, and asks for the camera first', async ({ client, page }) => {
  await client.signIn('kehu', { isOpenSearch: '1' })
  await client.openApp('Client/search_page')
  await client.view.getByRole('button', { name: '扫一扫' }).click()
  await expect(page.getByText('我们需要获取您设备的相机拍摄和录制、储存权限')).toBeVisible()
  await client.openBrowser('Client/search_page')
  await expect(client.view.getByPlaceholder('搜索商品')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '扫一扫' })).toBeHidden()
})

test('a search that finds nothing in its category looks through all goods', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp(categoryPage)
  await tap(client, '灯具')
  await client.view.getByPlaceholder('搜索商品').fill('麦浪')
  await tap(client, '在全部商品中搜索')
  await expect(card(client, '麦浪提花窗帘')).toBeVisible()
})

test('all goods stay all goods after a reload, also in a list that was opened for a few', async ({
  client,
}) => {
  await client.signIn('kehu')
  await client.openBrowser(list, { productIdStr: sheer })
  await expect(cards(client)).toHaveCount(1)
  await client.view.getByRole('button', { name: /^适用商品/ }).click()
  await expect(cards(client).nth(10)).toBeVisible()
  await client.page.reload()
  await expect(cards(client).nth(10)).toBeVisible()
})

test('the filters lead down to a single kind of goods, and show what is chosen', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openApp(list)
  await tap(client, '筛选')
  const category = (name: string) => page.getByRole('radio', { name, exact: true })
  await category('窗饰').click()
  await category('成品窗帘').click()
  await category('儿童房帘').click()
  await page.getByRole('button', { name: '确定', exact: true }).click()
  await expect(card(client, '小熊星球儿童房窗帘')).toBeVisible()
  await expect(card(client, '麦浪提花窗帘')).toHaveCount(0)

  await client.page.reload()
  await tap(client, '筛选')
  await expect(category('儿童房帘')).toBeChecked()
})

test('staff see the categories of the customer whom they are ordering for', async ({ client, page }) => {
  const open = async (cid: string) => {
    await client.openBrowser('Manage/custorOders', { cid })
    await expect(cards(client).first()).toBeVisible()
    await tap(client, '筛选')
  }
  await client.signIn('jingxiao')
  await open('C2105')
  await expect(page.getByRole('radio', { name: '灯具', exact: true })).toBeVisible()
  await open(curtainShop)
  await expect(page.getByRole('radio', { name: '床品', exact: true })).toBeVisible()
  await expect(page.getByRole('radio', { name: '灯具', exact: true })).toBeHidden()
})
