import type { View } from '../src/phone/view.ts'
import type { CartLine } from '../src/platform/cart.ts'
import { GetFloorDetailDataFillList } from '../src/platform/FloorPage.ts'
import * as Cart from '../src/platform/cart.ts'
import { GetProductCouponList } from '../src/platform/coupons.ts'
import type { CartEntry } from '../demo/cart/cart.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { curtainLine, kehu, listedGoods, sampleBook, sheer, sheerLine, shopGoods } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const entry = (id: string, product: string, count: number, more: Partial<CartEntry> = {}): CartEntry => ({
  id,
  customer: kehu,
  product,
  unit: '',
  count,
  isChecked: true,
  remark: '',
  inlocation: '',
  customSpecs: '',
  promotion: '',
  at: Date.now() - 7_200_000,
  ...more,
})

const line = ({ view }: Client, name: string) => view.getByRole('listitem').filter({ hasText: name })
const quantity = (client: Client, name: string) => line(client, name).getByRole('textbox')
const more = (client: Client, name: string) => line(client, name).getByRole('button', { name: '增加' })
const total = ({ view }: Client) => view.locator('.cart-sums .money')
const settle = ({ view }: Client) => view.locator('.cart-foot').getByRole('button', { name: /去结算/ })
const answer = ({ page }: Client, name: string) =>
  page.getByRole('dialog').getByRole('button', { name }).click()
const held = (platform: SamplePlatform, id: string) => platform.state.cart.find((one) => one.id === id)
const counts = (platform: SamplePlatform) =>
  platform.sent(Cart.UpdateCartByJson).map((sent) => sent.paramJson)

for (const [way, page] of [
  ['openApp', 'Client/shoppingcartSub'],
  ['openBrowser', 'Client/shoppingcartMain'],
] as const) {
  test(`confirmation shows what the cart showed, also to quick fingers (${way})`, async ({
    client,
    platform,
  }) => {
    platform.delay(Cart.UpdateCartByJson, 300, Infinity)
    platform.delay(Cart.UpdateCartSelect, 300, Infinity)
    await client.signIn('kehu')
    await client[way](page)
    await expect(total(client)).toHaveText('￥1334.08')

    await more(client, '云绒全遮光窗帘').evaluate(async (button: HTMLButtonElement) => {
      for (let taps = 0; taps < 5; taps++) {
        button.click()
        await new Promise(requestAnimationFrame)
      }
    })
    await expect(quantity(client, '云绒全遮光窗帘')).toHaveValue('17')
    await expect(total(client)).toHaveText('￥1764.08')
    await line(client, '晨雾亚麻纱帘').getByRole('checkbox').click()
    await expect(total(client)).toHaveText('￥1556.08')
    await expect(client.view.getByRole('checkbox', { name: '全选' })).not.toBeChecked()
    // Typed, and settled without leaving the field first.
    await quantity(client, '静音纳米窗帘轨道').fill('3')
    await client.view.getByRole('button', { name: '去结算(2)' }).click()

    await expect(client.view.getByRole('heading', { name: '确认订单' })).toBeVisible()
    await expect(client.view.getByText('数量:17片')).toBeVisible()
    await expect(client.view.getByText('数量:3根')).toBeVisible()
    await expect(client.view.getByText('晨雾亚麻纱帘')).toHaveCount(0)
    // Quick taps are sent together: few requests, the last one with the newest quantity.
    const taps = counts(platform).filter((sent) => (sent as Cart.CartUpdate).id === curtainLine)
    expect(taps.map((sent) => (sent as Cart.CartUpdate).count).slice(-1)).toEqual(['17'])
    expect(taps.length).toBeLessThan(5)
  })
}

test.describe('a quantity', () => {
  test.beforeEach(async ({ client, platform }) => {
    platform.state.cart = [entry('1', '1007401', 30), entry('2', sheer, 4)]
    await client.signIn('kehu', { IsSupportPointInput: 'true' })
  })

  test('that is refused, or never arrives, goes back to the saved one with a word', async ({
    client,
    platform,
    page,
  }) => {
    await client.openApp('Client/shoppingcartSub')
    await more(client, '珐琅铸铁汤锅').click()
    await expect(page.getByText('最多订30')).toBeVisible()
    await expect(quantity(client, '珐琅铸铁汤锅')).toHaveValue('30')

    platform.fail(Cart.UpdateCartByJson)
    await more(client, '晨雾亚麻纱帘').click()
    await expect(page.getByText('网络异常，请稍后重试')).toBeVisible()
    await expect(quantity(client, '晨雾亚麻纱帘')).toHaveValue('4')
    expect(held(platform, '2')!.count).toBe(4)

    // It arrived, but nobody said so: what the server holds is shown.
    platform.loseAnswer(Cart.UpdateCartByJson)
    await more(client, '晨雾亚麻纱帘').click()
    await expect(quantity(client, '晨雾亚麻纱帘')).toHaveValue('5')
  })

  test('nothing is settled while nobody knows what the server holds', async ({ client, platform, page }) => {
    await client.openApp('Client/shoppingcartSub')
    await expect(settle(client)).toBeVisible()
    platform.loseAnswer(Cart.UpdateCartByJson)
    platform.fail(Cart.GetCartLines)
    await more(client, '晨雾亚麻纱帘').click()
    await expect(quantity(client, '晨雾亚麻纱帘')).toHaveValue('4')
    await settle(client).click()
    await expect(page.getByText('购物车已更新，请核对后再结算')).toBeVisible()
    await expect(quantity(client, '晨雾亚麻纱帘')).toHaveValue('5')
    await settle(client).click()
    await expect(client.view.getByText('数量:5片')).toBeVisible()
  })

  test('is typed over the former one, and holds also where the field has corrected it', async ({
    client,
    platform,
    page,
  }) => {
    await client.openApp('Client/shoppingcartSub')
    const field = quantity(client, '晨雾亚麻纱帘')
    await field.tap()
    await page.keyboard.type('1片5片')
    await expect(field).toHaveValue('15')
    await field.blur()
    await expect.poll(() => held(platform, '2')?.count).toBe(15)
  })

  test('keeps its decimals, and is one when it was none', async ({ client, platform, page }) => {
    await client.openApp('Client/shoppingcartSub')
    const field = quantity(client, '晨雾亚麻纱帘')
    const less = line(client, '晨雾亚麻纱帘').getByRole('button', { name: '减少' })
    const type = async (text: string) => {
      await field.fill(text)
      await field.blur()
    }
    for (const [typed, button, result] of [
      ['2.3', less, '1.3'],
      ['1.5', less, '0.5'],
      ['0.14', more(client, '晨雾亚麻纱帘'), '1.14'],
    ] as const) {
      await type(typed)
      await button.click()
      await expect(field).toHaveValue(result)
    }
    for (const nothing of ['0', '']) {
      await type('7')
      await type(nothing)
      await expect(page.getByText('数据格式不正确').last()).toBeVisible()
      await expect(field).toHaveValue('1')
      await expect.poll(() => held(platform, '2')!.count).toBe(1)
    }
    await expect(less).toBeDisabled()
  })
})

test('a cart is complete with what every platform tells of its lines', async ({ client, page }) => {
  await page.route(/GetCartHtmlListByJson/, async (route) => {
    const response = await route.fetch()
    const lines = (await response.json()) as CartLine[]
    for (const line of lines) {
      for (const name of ['IsChecked', 'IsCanSelect', 'Conversion', 'UnitList', 'CreateTime'] as const)
        delete line[name]
    }
    await route.fulfill({ response, json: lines })
  })
  await client.signIn('kehu')
  await client.openApp('Client/shoppingcartSub')
  await client.view.getByRole('button', { name: '去结算(3)' }).waitFor()
  await line(client, '晨雾亚麻纱帘').getByRole('checkbox').click()
  // A list that comes anew leaves the choice as it is.
  await line(client, '静音纳米窗帘轨道').getByRole('button', { name: '删除' }).click()
  await answer(client, '删除')
  await client.view.getByRole('button', { name: '去结算(1)' }).click()
  await expect(client.view.getByRole('heading', { name: '确认订单' })).toBeVisible()
  await expect(client.view.getByText('数量:12片')).toBeVisible()
  await expect(client.view.getByText('晨雾亚麻纱帘')).toHaveCount(0)
})

test('a selection that was not saved leads to no confirmation', async ({ client, platform, page }) => {
  await client.signIn('kehu')
  await client.openApp('Client/shoppingcartSub')
  await client.view.getByRole('checkbox', { name: '全选' }).click()
  await expect(total(client)).toHaveText('￥0.00')
  await settle(client).click()
  await expect(page.getByText('请选择要结算的商品')).toBeVisible()

  await line(client, '晨雾亚麻纱帘').getByRole('checkbox').click()
  await expect.poll(() => held(platform, sheerLine)!.isChecked).toBe(true)
  platform.answer(Cart.UpdateCartSelect, { Result: false, Message: '服务器繁忙' })
  await settle(client).click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await settle(client).click()
  await expect(client.view.getByText('共1件商品')).toBeVisible()
})

test('lines and the whole cart go only when asked twice, and other pages hear of it', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/indexAppmain')
  const badge = page.locator('.tab-bar').getByRole('button', { name: /购物车/ })
  await badge.click()
  await expect(client.view.getByRole('button', { name: '返回' })).toHaveCount(0)

  const remove = client.view.getByRole('button', { name: '删除晨雾亚麻纱帘' })
  await remove.click()
  await answer(client, '取消')
  await expect(line(client, '晨雾亚麻纱帘')).toBeVisible()
  await remove.click()
  await answer(client, '删除')
  await expect(line(client, '晨雾亚麻纱帘')).toHaveCount(0)
  await expect(badge).toContainText('2')
  expect(held(platform, sheerLine)).toBeUndefined()

  platform.answer(Cart.DeleteWhere, '0')
  await client.view.getByRole('button', { name: '清空' }).click()
  await answer(client, '确认')
  await expect(client.view.getByRole('listitem')).toHaveCount(2)
  await client.view.getByRole('button', { name: '清空' }).click()
  await expect(page.getByText('确认清空购物车？')).toBeVisible()
  // It is empty, though nobody said so.
  platform.loseAnswer(Cart.DeleteWhere)
  await answer(client, '确认')
  await expect(client.view.getByText('购物车还是空的')).toBeVisible()
  await expect(badge).not.toContainText('2')
  await client.view.getByRole('button', { name: '去逛逛' }).click()
  await expect(page.locator('.tab-bar').getByRole('button', { name: '分类' })).toHaveAttribute(
    'aria-current',
    'page',
  )
})

test('goods counted on their card are gone from it once their line is deleted', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  platform.state.cart = []
  const name = '面料色卡本'
  platform.serve(GetFloorDetailDataFillList, () => {
    const CartCount = platform.state.cart.length
    const ProductModel = { IdStr: sampleBook, Name: name, OldOrderPrice: 8, SpecCount: 1, CartCount }
    return {
      Result: true,
      BizData: [{ Type: 1, ItemIdStr: sampleBook, LinkUrl: '', ImgWebUrl: '', ImgText: '', ProductModel }],
    }
  })
  await client.openApp('Client/indexAppmain')
  const card = client.page.locator('.product', { hasText: name }).first()
  const add = card.getByRole('button', { name: /^加入购物车：/ })
  await add.click()
  await expect(card).toContainText('已加入购物车')
  const tabs = client.page.locator('.tab-bar')
  await tabs.getByRole('button', { name: /购物车/ }).click()
  await client.view.getByRole('button', { name: `删除${name}` }).click()
  await answer(client, '删除')
  await expect.poll(() => platform.state.cart.length).toBe(0)
  await tabs.getByRole('button', { name: /首页/ }).click()
  await expect(card).not.toContainText('已加入购物车')
  await add.click()
  await expect.poll(() => platform.state.cart.map(({ count }) => count)).toEqual([1])
})

test('a change from elsewhere is taken over without a jump', async ({ client, platform, page }) => {
  const tell = (operation: string) =>
    page.evaluate((call) => {
      const { views } = window as unknown as { views: Record<string, View> }
      return (0, eval)(`(${call})`)(views['views.html'])
    }, operation)
  platform.state.cart = Array.from({ length: 8 }, (_, index) => entry(`${index}`, `100010${index + 1}`, 1))
  await client.signIn('kehu')
  await client.openApp('Client/views')
  await expect(client.view.getByRole('heading', { name: '第0页' })).toBeVisible()
  await tell(`(view) => view.open('Client/shoppingcartSub')`)
  const rows = client.view.getByRole('listitem')
  await expect(rows).toHaveCount(8)
  await rows.nth(4).evaluate((row) => row.scrollIntoView())
  const place = (await rows.nth(4).boundingBox())!.y

  // The newest line comes first.
  platform.state.cart.push(entry('new', '1000109', 1))
  platform.state.cart[3]!.count = 9
  await tell(`(view) => view.fire('shoppingcartSub.html', 'updateCart')`)
  await expect(rows).toHaveCount(9)
  await expect(rows.nth(5).getByRole('textbox')).toHaveValue('9')
  expect((await rows.nth(5).boundingBox())!.y).toBeCloseTo(place, -1)
})

test('coupons stand above the lines from the start, or come while nobody looks', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('kehu')
  const coupons = client.view.getByRole('button', { name: /^领券/ })
  const goods = line(client, '晨雾亚麻纱帘')
  platform.delay(GetProductCouponList, 100)
  await client.openApp('Client/shoppingcartSub')
  await goods.waitFor()
  expect(await coupons.isVisible()).toBe(true)

  await page.goto('about:blank')
  platform.delay(GetProductCouponList, 1500)
  const late = page.waitForResponse(/GetProductCouponList/)
  await client.openApp('Client/shoppingcartSub')
  await goods.waitFor()
  const place = await goods.boundingBox()
  await (await late).finished()
  await more(client, '晨雾亚麻纱帘').click()
  await expect(quantity(client, '晨雾亚麻纱帘')).toHaveValue('5')
  expect(await goods.boundingBox()).toEqual(place)
  await goods.locator('.cart-item-name').click()
  await expect(client.view.getByRole('heading', { name: '商品详情' })).toBeVisible()
  await page.goBack()
  await expect(goods).toBeVisible()
  await expect(coupons).toBeVisible()
})

test('what a line says and its unit are changed in the cart', async ({ client, platform, page }) => {
  await client.signIn('kehu', { IsKovo: 'true', TarnelDeliver: 'true' })
  await client.openApp('Client/shoppingcartSub')
  await expect(client.view.getByRole('button', { name: '提交咨询(3)' })).toBeVisible()
  const goods = line(client, '晨雾亚麻纱帘')
  for (const [button, title, text] of [
    ['备注', '商品备注', '两边各留五厘米'],
    [/灯位编号/, '灯位编号', 'L1-1/R-1'],
  ] as const) {
    await goods.getByRole('button', { name: button }).click()
    await page.getByRole('dialog', { name: title }).getByRole('textbox').fill(text)
    await page.getByRole('button', { name: '保 存' }).click()
    await expect(goods.getByText(text)).toBeVisible()
  }
  expect(held(platform, sheerLine)).toMatchObject({
    remark: '两边各留五厘米',
    inlocation: 'L1-1/R-1',
    count: 4,
  })

  const changeUnit = async (unit: string) => {
    await goods.getByRole('button', { name: '更换单位' }).click()
    await page.getByRole('dialog', { name: '选择单位' }).getByText(unit).first().click()
  }
  platform.loseAnswer(Cart.UpdateCartUnit)
  await changeUnit('箱')
  await expect(goods.getByText('/箱')).toBeVisible()
  await expect(quantity(client, '晨雾亚麻纱帘')).toHaveValue('4')

  // While nobody knows in which unit it counts, it isn't ordered.
  platform.loseAnswer(Cart.UpdateCartUnit)
  platform.fail(Cart.GetCartLines, 2)
  await changeUnit('片')
  await expect(page.getByText(/不确定是否成功/)).toBeVisible()
  await client.view.getByRole('button', { name: '提交咨询(3)' }).click()
  await expect(page.getByText('购物车已更新，请核对后再结算')).toBeVisible()
  await expect(goods.getByText('/片')).toBeVisible()
})

test('in the multi-shop edition a shop is ticked as a whole', async ({ client, platform }) => {
  platform.state.cart = [shopGoods, '2002101', '2000201'].map((product, index) =>
    entry(`${index}`, product, 1, { customer: 'C2004' }),
  )
  await client.signIn('liancai')
  await client.openBrowser('Client/shoppingcartMain')
  const shops = client.view.locator('.cart-shop')
  await expect(shops).toHaveCount(2)
  await shops.first().getByRole('checkbox').first().click()
  await expect(client.view.getByRole('button', { name: '去结算(1)' })).toBeVisible()
  await expect.poll(() => platform.state.cart.map(({ isChecked }) => isChecked)).toEqual([false, true, false])
})

test("emptying a promotion's shopping list leaves the cart alone", async ({ client, platform, page }) => {
  platform.state.cart.push(...['1', '2'].map((id) => entry(id, `100050${id}`, 2, { promotion: '7003' })))
  await client.signIn('kehu')
  await client.openApp('Client/cartList', { promotionMainId: '7003' })
  await expect(client.view.getByRole('listitem')).toHaveCount(2)
  await more(client, '晨雾亚麻纱帘').first().click()
  await expect
    .poll(() => counts(platform))
    .toMatchObject([{ CartType: 1, promotionMainId: '7003', count: '3' }])
  await client.view.getByRole('button', { name: '清空' }).click()
  await answer(client, '确认')
  await expect(page.getByText('购物清单还是空的')).toBeVisible()
  expect(platform.state.cart.filter(({ customer }) => customer === kehu)).toHaveLength(3)
})

test('the older cart sums up the prices of its lines, and has the orders among its tabs', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/shopping_cart')
  const sum = client.view.locator('.cart-sums')
  await expect(sum).toHaveText('合计：1334.08总额：¥1334.08 优惠:¥ 00.00')
  await line(client, '云绒全遮光窗帘').getByRole('checkbox').click()
  await expect(sum).toContainText('合计：302.08')
  await client.view.getByRole('button', { name: '订单', exact: true }).click()
  await expect(page).toHaveURL(/my_order/)
  await page.goBack()
  await client.view.getByRole('button', { name: '分类', exact: true }).click()
  await expect(page).toHaveURL(/Client\/classify/)
})

test('a cart that did not load is asked for again', async ({ client, platform }) => {
  platform.fail(Cart.GetCartLines)
  await client.signIn('kehu')
  await client.openBrowser('Client/shoppingcartMain')
  const again = client.view.getByRole('button', { name: '重试' })
  await expect(again).toBeVisible()
  platform.answer(Cart.GetCartLines, { Result: false, Message: '系统繁忙' })
  await again.click()
  await expect.poll(() => platform.sent(Cart.GetCartLines).length).toBe(2)
  await again.click()
  await expect(client.view.getByRole('listitem')).toHaveCount(3)
})

test('hundreds of lines are settled like three', async ({ client, platform }) => {
  platform.state.cart = Array.from({ length: 200 }, (_, index) => entry(`${index}`, sheer, 1))
  await client.signIn('kehu')
  await client.openApp('Client/shoppingcartSub')
  await settle(client).click()
  // While it waits, `expect` describes the whole page again and again, which takes longer here than the client.
  await client.view.locator('.page-bar').getByRole('heading', { name: '确认订单' }).waitFor()
})

test('who has left the cart is not taken to an order any more', async ({ client, platform, page }) => {
  await client.signIn('kehu')
  await client.openApp('Client/indexAppmain')
  const tabs = page.locator('.tab-bar')
  await tabs.getByRole('button', { name: /购物车/ }).click()
  await expect(settle(client)).toBeVisible()
  platform.delay(Cart.UpdateCartSelect, 500)
  await page.evaluate(() => {
    for (const button of ['.cart-foot .van-button', '[data-tab="defaultTab"]']) {
      document.querySelector<HTMLElement>(button)!.click()
    }
  })
  await expect.poll(() => platform.sent(Cart.CheckRobProductMaxOrMinCount).length).toBe(1)
  await expect(page.locator('.cart-foot .van-button--loading')).toHaveCount(0)
  await expect(page.getByRole('heading', { name: '确认订单' })).toHaveCount(0)
})

test("the promotions of a cart show the order's own, and their gifts", async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openApp('Client/shoppingcartSub')
  const row = client.view.getByRole('button', { name: /^促销/ })
  await expect(row).toContainText('订单满赠')
  await row.click()
  const promotion = page.getByRole('dialog', { name: '促销活动' }).locator('section')
  await expect(promotion.filter({ hasText: '订单满赠' })).toContainText(
    /未达到\s*订单满5000元，好礼任选其一\s*赠品（确认订单时任选1种）：.+×1.+、.+×1/,
  )
})

test('goods of a promotion go by its shopping list, and keep the product that led there', async ({
  client,
  platform,
}) => {
  const list = { promotion: '7004' }
  platform.state.cart.push(entry('1', listedGoods, 2, list), entry('2', '1004102', 3, list))
  await client.signIn('kehu')
  await client.openApp('Client/ProductInfo_mobile', { Pid: listedGoods })
  await client.view.getByRole('button', { name: '去买单' }).click()
  await expect(client.view.getByRole('listitem')).toHaveCount(2)

  const views = () => client.page.locator('[data-view^="ProductInfo_mobile"]')
  await client.view.locator('.cart-item-name').first().click()
  await expect(views()).toHaveCount(2)
  await client.page.goBack()
  await expect(views()).toHaveCount(1)
  await client.view.locator('.cart-item-picture').first().click()
  await expect(client.view.getByRole('heading', { name: '商品详情' })).toBeVisible()
  await expect(views()).toHaveCount(1)
  await client.page.goBack()

  await settle(client).click()
  await expect(client.view.getByText('数量:3个')).toBeVisible()
  await expect(client.view.getByText('云绒全遮光窗帘')).toHaveCount(0)
})

test('in a long cart the line that can’t be ordered like this comes into sight', async ({
  client,
  page,
  platform,
}) => {
  const others = Array.from({ length: 12 }, (_, index) => entry(`${index + 2}`, sheer, 1))
  // The newest stands first.
  platform.state.cart = [entry('1', '1007401', 31), ...others]
  await client.signIn('kehu')
  await client.openBrowser('Client/shoppingcartMain')
  await expect(line(client, '珐琅铸铁汤锅')).not.toBeInViewport()
  await settle(client).click()
  await expect(page.getByText('“珐琅铸铁汤锅”最多订30口')).toBeVisible()
  await expect(quantity(client, '珐琅铸铁汤锅')).toBeInViewport()
})

test.describe('in WeChat', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) Chrome/126.0 Mobile MicroMessenger/8.0' })

  test('back leads to the page before the cart', async ({ client, page }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/my_brisko')
    await page.locator('.tab-bar').getByRole('button', { name: '购物车' }).click()
    await expect(client.view.getByRole('listitem')).toHaveCount(3)
    await page.evaluate(() => history.back())
    await expect(page).toHaveURL(/my_brisko/)
  })

  test('back from a cart that was opened first leads to the home of its own side', async ({
    client,
    page,
  }) => {
    await client.signIn('kehu')
    await client.openBrowser('Shop/index')
    const opening = page.waitForEvent('popup')
    await page.evaluate(() => void window.open('/Shop/shoppingcartMain.html'))
    const cart = await opening
    await expect(cart.getByRole('listitem')).toHaveCount(3)
    await cart.evaluate(() => history.back())
    await expect(cart).toHaveURL(/\/Shop\/index\.html/)
  })
})

test('a question is asked even when its own dialog cannot load', async ({ client, page }) => {
  await page.route(/\/questions-/, (route) => route.abort())
  await client.signIn('kehu')
  await client.openBrowser('Client/shoppingcartSub')
  const questions: string[] = []
  page.on('dialog', (dialog) => {
    questions.push(dialog.message())
    void (questions.length > 1 ? dialog.accept() : dialog.dismiss())
  })
  const empty = client.view.getByRole('button', { name: '清空' })
  await empty.click()
  await expect.poll(() => questions).toEqual(['购物车\n\n确认清空购物车？'])
  await empty.click()
  await expect(client.view.getByText('购物车还是空的')).toBeVisible()
})

test('a quantity that was typed last outlives the browser’s back', async ({ client, page, platform }) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/my_brisko')
  await client.openBrowser('Client/shoppingcartMain')
  await quantity(client, '云绒全遮光窗帘').click()
  await quantity(client, '云绒全遮光窗帘').fill('37')
  await page.goBack()
  await expect.poll(() => held(platform, curtainLine)?.count).toBe(37)

  // Also while the former one has no answer.
  await client.openBrowser('Client/shoppingcartMain')
  platform.hold(Cart.UpdateCartByJson)
  await quantity(client, '云绒全遮光窗帘').fill('38')
  await quantity(client, '云绒全遮光窗帘').blur()
  await expect.poll(() => counts(platform).length).toBe(2)
  await quantity(client, '云绒全遮光窗帘').fill('39')
  await page.goBack()
  await expect.poll(() => held(platform, curtainLine)?.count).toBe(39)
  expect(counts(platform)).toMatchObject([{ count: '37' }, { count: '38' }, { count: '39' }])
})
