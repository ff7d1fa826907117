import { findProduct } from '../demo/goods/catalogue.ts'
import { detailOf } from '../demo/goods/productDetail.ts'
import type { SamplePlatform } from '../demo/index.ts'
import type { ViewId } from '../src/phone/address.ts'
import type { View } from '../src/phone/view.ts'
import { AddCustomerGoodsLog } from '../src/platform/goodsLog.ts'
import { InsertCartContainsLiveProduct, InsertPromotionCart, UpdateCartRemark } from '../src/platform/cart.ts'
import { AddFacorites, CancelFacorites } from '../src/platform/keptGoods.ts'
import { GetGuessLikeProductList } from '../src/platform/goodsLists.ts'
import { GetProductDescription, GetProductDetailNew } from '../src/platform/goods.ts'
import { GetShareSettingsClient } from '../src/platform/sharing.ts'
import { GetCommPanyInfo } from '../src/platform/company.ts'
import {
  curtain,
  flashSaleAhead,
  handles,
  lamp,
  listedGoods,
  presale,
  sampleBook,
  shopGoods,
} from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const detail = 'Client/ProductInfo_mobile'

const tap = (client: Client, name: string) => client.view.getByRole('button', { name, exact: true }).click()
const quantity = (client: Client) => client.view.getByRole('textbox', { name: '数量' })
const price = (client: Client) => client.view.locator('.spec-price')
const toast = (client: Client) => client.page.locator('.phone-toast')
const handedOver = async (client: Client, key: string) =>
  JSON.parse((await client.stored(key)) || 'null') as unknown

const asked = (platform: SamplePlatform) =>
  platform.sent(GetProductDetailNew).map(({ paramJson }) => paramJson)

async function open(client: Client, Pid: string, launch: Record<string, string> = {}) {
  await client.openApp(detail, { Pid, ...launch })
  await expect(client.view.getByRole('button', { name: /^(收藏|已收藏)$/ })).toBeVisible()
}

test('goods are chosen on the page, and the list marks what went into the cart', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/ProductList_mobile', { content: '云绒全遮光窗帘' })
  const card = client.view.getByRole('article').filter({ hasText: '云绒全遮光窗帘' })
  await expect(card).toContainText('已选1种规格')

  const answer = platform.hold(GetProductDetailNew)
  await card.getByText('云绒全遮光窗帘').click()
  // The picture of the list is there before the product.
  await expect(client.view.getByRole('button', { name: '查看大图 1/1' })).toBeVisible()
  await expect(client.view.getByRole('button', { name: '立即购买' })).toBeDisabled()
  answer()

  await tap(client, '燕麦')
  await tap(client, '箱(10片)')
  await expect(price(client)).toContainText('/箱')
  await quantity(client).fill('3')
  await tap(client, '加入购物车')
  await expect(toast(client)).toHaveText('已加入购物车')
  await expect(client.view.getByRole('button', { name: /购物车$/ }).first()).toContainText('4')
  expect(platform.sent(InsertCartContainsLiveProduct)).toEqual([
    expect.objectContaining({ pid: '1000105', count: '3', unitId: '1000182' }),
  ])

  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(card).toContainText('已选2种规格')
})

for (const [goods, Pid] of Object.entries({ curtain, lamp })) {
  test(`what was chosen for a customer is shown before it goes into the cart: ${goods}`, async ({
    client,
    platform,
  }) => {
    await client.signIn('kehu')
    await open(client, Pid)
    await expect(quantity(client)).not.toBeInViewport()
    await tap(client, '加入购物车')
    const sheet = client.page.getByRole('dialog', { name: '选择规格' })
    await expect(sheet.getByRole('textbox', { name: '数量' })).toBeInViewport()
    expect(platform.sent(InsertCartContainsLiveProduct)).toEqual([])

    // Without an answer, the cart tells what became of it.
    platform.loseAnswer(InsertCartContainsLiveProduct)
    await sheet.getByRole('button', { name: '加入购物车' }).click()
    await expect(toast(client)).toHaveText('已加入购物车')
  })
}

test('what was seen, or leaves no choice, goes into the cart at once', async ({ client }) => {
  await client.signIn('kehu')
  await open(client, lamp)
  await quantity(client).scrollIntoViewIfNeeded()
  await client.view.getByRole('heading', { name: '原木三脚落地灯', level: 2 }).scrollIntoViewIfNeeded()
  await tap(client, '加入购物车')
  await expect(toast(client)).toHaveText('已加入购物车')

  await client.page.goto('about:blank')
  await client.page.setViewportSize({ width: 375, height: 600 })
  await open(client, sampleBook)
  await expect(quantity(client)).not.toBeInViewport()
  await tap(client, '加入购物车')
  await expect(toast(client)).toHaveText('已加入购物车')
})

test('what comes late moves nothing under a finger', async ({ client, page, platform }) => {
  let answer = () => {}
  const measured = new Promise<void>((resolve) => (answer = resolve))
  await page.route(/GetKefuNotReadMsgCount|GetProductCouponList/, async (route) => {
    await measured
    await route.continue()
  })
  await client.signIn('liancai')
  const bring = platform.hold(GetProductDetailNew)
  await client.openApp(detail, { Pid: shopGoods })
  const cart = client.view.getByRole('button', { name: /购物车$/ }).first()
  const chip = client.view.locator('.chip').first()
  const cartPlace = await cart.boundingBox()
  bring()
  const chipPlace = await chip.boundingBox()
  const coupons = page.waitForResponse(/GetProductCouponList/)
  answer()
  for (const late of [/店铺$/, /客服$/]) {
    await expect(client.view.getByRole('button', { name: late })).toBeVisible()
  }
  await (await coupons).finished()
  await expect(client.view.getByRole('button', { name: /^领券/ })).toBeVisible()
  expect(await cart.boundingBox()).toEqual(cartPlace)
  expect(await chip.boundingBox()).toEqual(chipPlace)
})

test('a network that fails after the start loses neither what was chosen nor the parameters', async ({
  client,
  page,
  platform,
}) => {
  const late = /assets\/(useDetailActions|DetailBelow)-.*\.js/
  await page.route(late, (route) => route.abort())
  await client.signIn('kehu')
  await open(client, sampleBook)
  await quantity(client).fill('2')
  await tap(client, '加入购物车')
  await expect(toast(client)).toHaveText('加载失败，请检查网络后重试')
  await expect(quantity(client)).toHaveValue('2')

  await page.unroute(late)
  await tap(client, '加入购物车')
  await expect(toast(client)).toHaveText('已加入购物车')
  expect(platform.sent(InsertCartContainsLiveProduct)).toMatchObject([{ count: '2' }])
  await expect(client.view.getByRole('region', { name: '商品参数' })).toBeVisible()
})

test('another owner’s price gives way to the product’s own, and nothing is bought at it', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  const { state } = platform
  const goods = detailOf(state, findProduct(sampleBook)!, state.manufacturers[0]!, undefined)
  platform.answer(GetProductDetailNew, [{ ...goods, OldOrderPrice: 1 }])
  let answer = () => {}
  const tapped = new Promise<void>((resolve) => (answer = resolve))
  await client.page.route(/GetProductDetailNew/, async (route) => {
    if (/affid%22%3A%22\d/.test(route.request().postData() ?? '')) await tapped
    await route.continue()
  })
  await open(client, sampleBook)
  await expect(price(client)).toContainText('1.00')
  await quantity(client).scrollIntoViewIfNeeded()
  await tap(client, '加入购物车')
  answer()
  await expect(toast(client)).toHaveText('价格已更新，请核对后再提交')
  await expect(price(client)).toContainText(String(goods.OldOrderPrice))
  expect(platform.sent(InsertCartContainsLiveProduct)).toEqual([])

  await tap(client, '加入购物车')
  await expect(toast(client)).toHaveText('已加入购物车')
})

test('nothing is bought that is not on the screen', async ({ client, platform }) => {
  await client.signIn('kehu')
  await open(client, curtain)
  // The product is loaded a second time, with the owner that the first answer named.
  await expect.poll(() => asked(platform)).toHaveLength(2)
  platform.fail(GetProductDetailNew)
  await tap(client, '墨绿')
  await expect(toast(client)).toHaveText('网络加载失败，请稍后重试')
  await quantity(client).fill('7')
  await tap(client, '立即购买')
  await expect(client.view.getByText('AH-C101-09')).toBeVisible()
  await expect(quantity(client)).toHaveValue('7')
  expect(await handedOver(client, 'saleData')).toBeNull()

  await tap(client, '立即购买')
  await expect
    .poll(() => handedOver(client, 'saleData'))
    .toEqual([expect.objectContaining({ salePid: '1000109', saleCount: '7', flag: 'buynow' })])
})

test('the page proposes what can be ordered', async ({ client }) => {
  await client.signIn('kehu')
  await open(client, handles)
  await expect(quantity(client)).toHaveValue('4')
  await tap(client, '立即购买')
  await expect
    .poll(() => handedOver(client, 'saleData'))
    .toEqual([expect.objectContaining({ salePid: handles, saleCount: '4' })])
})

test('a combination off the shelf leaves the way to another', async ({ client, platform }) => {
  await client.signIn('kehu', { IsCanSelectNoActiveProductSpec: 'true' })
  await open(client, curtain)
  await tap(client, '藏青')
  await tap(client, '宽300×高270cm')
  await expect(client.view.getByRole('heading', { name: '该规格商品已下架' })).toBeVisible()
  await expect(quantity(client)).toHaveValue('0')
  await tap(client, '加入购物车')
  await expect(toast(client)).toHaveText('该规格商品已下架！')
  expect(platform.sent(InsertCartContainsLiveProduct)).toEqual([])

  await tap(client, '雾灰')
  await expect(client.view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
  await expect(quantity(client)).toHaveValue('1')
})

test('a package is ordered in the specification that is shown, and in whole pieces', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await open(client, curtain, { wid: '31' })
  await tap(client, '燕麦')
  await expect(client.view.getByText('AH-C101-05')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '加入购物车' })).toBeHidden()
  expect(asked(platform)).toEqual([
    expect.objectContaining({ Pid: curtain, wid: '31', SpecData: '', affid: '', Source: 2 }),
    expect.objectContaining({ Pid: curtain, wid: '31', SpecData: '', affid: '1001' }),
    expect.objectContaining({
      Pid: curtain,
      wid: '31',
      SpecData: expect.stringMatching(/^(\d+-\d+,){2}$/),
      affid: '1001',
    }),
  ])
  await quantity(client).fill('2.3')
  await quantity(client).blur()
  await expect(quantity(client)).toHaveValue('3')
  await tap(client, '立即购买')
  await expect
    .poll(() => handedOver(client, 'fixPackageList'))
    .toEqual([{ wid: '31', pid: '1000105', count: '3', IsFixed: true }])
})

test('a presale is reserved, with where the order comes from', async ({ client, page, platform }) => {
  await client.signIn('kehu')
  await client.openBrowser(detail, { Pid: presale, activeId: '7' })
  await tap(client, '立即预定')
  await expect(page).toHaveURL(/confirm_order\.html\?.*isSalePress=productlist/)
  const sent = expect.objectContaining({ wid: '', promotionMainId: '7', Source: 3 })
  expect(asked(platform)).toEqual([sent, sent])
  expect(await handedOver(client, 'saleData')).toEqual([
    { salePressId: expect.any(String), saleCount: '1', salePid: presale, flag: 'productlist' },
  ])
})

test('a sale that starts brings its price and its buttons', async ({ client, platform }) => {
  const untilStart = findProduct(flashSaleAhead)!.family.presell!.startsIn * 3_600_000
  const { clock } = client.page
  await clock.install()
  await client.signIn('kehu')
  await open(client, flashSaleAhead)
  await expect(client.view.getByText('距离抢购开始')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '立即购买' })).toBeHidden()
  await quantity(client).fill('2')

  // Many ask at that moment, and not each gets an answer.
  platform.fail(GetProductDetailNew, 2)
  platform.state.startedAt -= untilStart
  await clock.fastForward(untilStart)
  await expect(async () => {
    await clock.fastForward(5000)
    await expect(client.view.getByText('距离抢购结束')).toBeVisible({ timeout: 500 })
  }).toPass()
  await expect(client.view.getByRole('button', { name: '立即购买' })).toBeVisible()
  await expect(price(client)).toContainText('94.52')
  await expect(quantity(client)).toHaveValue('2')
})

test('goods of several promotions go into the list of theirs, with a remark', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu', { IsKovo: 'true' })
  await open(client, listedGoods)
  const cart = client.view.getByRole('button', { name: /去买单$/ })
  await expect(cart).toHaveText('去买单')
  // After a tap on the quantity the choice counts as seen: no popup asks for it again.
  await quantity(client).click()
  await quantity(client).fill('2')
  await tap(client, '加入购物清单')
  await expect(toast(client)).toHaveText('已加入购物清单')
  await expect(cart).toHaveText(/1\s*去买单/)
  expect(platform.sent(InsertPromotionCart)).toHaveLength(1)

  const sheet = client.page.getByRole('dialog', { name: '商品下单说明' })
  await sheet.getByRole('button', { name: '需要说明', exact: true }).click()
  await sheet.getByLabel('商品备注').fill('滚边')
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(sheet).toBeHidden()
  expect(platform.sent(UpdateCartRemark)[0]?.paramJson).toMatchObject({
    promotionMainId: '7004',
    CartType: 1,
  })
  expect(platform.state.cart.find(({ product }) => product === listedGoods)).toMatchObject({
    promotion: '7004',
    remark: '滚边',
  })
})

test('a favourite shows as one, and is given up', async ({ client, platform }) => {
  await client.signIn('kehu')
  await open(client, curtain)
  await tap(client, '已收藏')
  await expect(client.view.getByRole('button', { name: '收藏', exact: true })).toBeVisible()
  await expect
    .poll(() => platform.sent(CancelFacorites))
    .toEqual([expect.objectContaining({ facId: '8501' })])
})

test('a favourite answers at once, and goes back when it is refused', async ({ client, platform }) => {
  await client.signIn('kehu')
  await open(client, '1000301')
  const heart = client.view.getByRole('button', { name: /收藏$/ })
  platform.answer(AddFacorites, { Result: false, Message: '收藏夹已满' })
  await heart.click()
  await expect(toast(client)).toHaveText('收藏夹已满')
  await expect(heart).toHaveText('收藏')
  platform.fail(AddFacorites)
  await heart.click()
  await expect(toast(client)).toHaveText('请求失败!')
  await expect(heart).toHaveText('收藏')

  const answer = platform.hold(AddFacorites)
  await heart.click()
  await expect(heart).toHaveText('已收藏')
  // The last tap counts, although the first is still on its way.
  await heart.click()
  answer()
  await expect.poll(() => platform.sent(CancelFacorites)).toHaveLength(1)
  await expect(heart).toHaveText('收藏')
  expect(platform.state.favourites.some(({ item }) => item === '1000301')).toBe(false)
  await expect
    .poll(() => platform.sent(AddCustomerGoodsLog).map(({ OperateName }) => Number(OperateName)))
    .toEqual([1, 3])
})

test('the long description runs nothing, and files open for those who may download', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu', { isDownloadProductImg: 'true', IsAllowDownLoadProductVideo: 'false' })
  platform.answer(
    GetProductDescription,
    '<p><a href="#">洗涤说明</a></p><img src="x" onerror="attacked = 1"><script>attacked = 1</script>',
  )
  await open(client, curtain)
  await expect(client.view.getByText('洗涤说明')).toBeVisible()
  expect(await page.evaluate(() => 'attacked' in window)).toBe(false)
  await client.view.getByText('洗涤说明').click()
  await client.rest()
  expect(page.context().pages()).toHaveLength(1)

  const file = client.view.getByRole('region', { name: '商品文件' }).getByRole('button')
  await expect(file).toContainText('0.39M')
  await file.click()
  await expect(toast(client)).toHaveText('暂无权限，请联系客服！')
  await page.evaluate(() => localStorage.setItem('IsAllowDownLoadProductVideo', 'true'))
  const [opened] = await Promise.all([page.waitForEvent('popup'), file.click()])
  await expect(opened).toHaveURL(/measure\.svg$/)
})

test('texts of any length leave every control in reach', async ({ client, platform }) => {
  await client.signIn('kehu')
  const { state } = platform
  const goods = detailOf(state, findProduct(curtain)!, state.manufacturers[0]!, undefined)
  const long = { ...goods, StockContent: '<b>'.repeat(40), Name: 'AH'.repeat(60) }
  platform.answer(GetProductDetailNew, [long], Infinity)
  await open(client, curtain)
  await expect(client.view.getByRole('button', { name: '收藏', exact: true })).toBeInViewport({ ratio: 1 })
})

test('a distributor sees what the usual price earns', async ({ client }) => {
  await client.signIn('huiyuan')
  await open(client, curtain, { isSalePress: 'disCenterList' })
  await expect(price(client)).toContainText('79.12')
  await expect(client.view.getByText('预计收入 4.30元')).toBeVisible()
})

test('a phone number that did not come is not said to be missing', async ({ client, page, platform }) => {
  await client.signIn('kehu', { IsQuenbyKefu: 'true' })
  await open(client, curtain)
  await client.view.getByRole('button', { name: /客服$/ }).click()
  platform.fail(GetCommPanyInfo)
  await page.getByText('电话客服').click()
  await expect(toast(client)).toContainText('网络')
})

test('a first load that failed is repeated', async ({ client, platform }) => {
  await client.signIn('kehu')
  platform.fail(GetProductDetailNew)
  await client.openApp(detail, { Pid: curtain })
  await expect(client.view.getByRole('button', { name: '加入购物车' })).toBeDisabled()
  const answer = platform.hold(GetProductDetailNew)
  await tap(client, '重试')
  await expect(client.view.getByRole('button', { name: '重试' })).toBeHidden()
  answer()
  await expect(client.view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
})

test('another page can have it show another product', async ({ client, page, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/views')
  await expect(client.view.getByRole('heading', { name: '第0页' })).toBeVisible()
  const ask = (what: 'open' | 'fire', Pid: string) =>
    page.evaluate(
      ([what, Pid]) => {
        const view = (window as unknown as { views: Record<string, View> }).views['views.html']
        if (what === 'open') void view?.open('ProductInfo_mobile', { Pid })
        else view?.fire('ProductInfo_mobile.html' as ViewId, 'kefu', { Pid })
      },
      [what, Pid] as const,
    )
  await ask('open', curtain)
  await expect(client.view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
  const description = client.view.getByRole('region', { name: '商品介绍' })
  await expect(description).toBeVisible()
  platform.fail(GetProductDescription)
  await ask('fire', '')
  await ask('fire', presale)
  await expect(client.view.getByRole('heading', { name: '雪尼尔拼色窗帘', level: 2 })).toBeVisible()
  await client.press('重试', description)
  await expect(description).toContainText('雪尼尔绒面')
})

test('in a browser the product lies over its list, and other pages take the window', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/ProductList_mobile', { content: '云绒全遮光窗帘' })
  const card = page.getByRole('article').filter({ hasText: '云绒全遮光窗帘' })
  await card.getByText('云绒全遮光窗帘').click()
  const frame = page.frameLocator('iframe')
  await frame.getByRole('button', { name: '燕麦' }).click()
  await expect(frame.getByText('AH-C101-05')).toBeVisible()
  await frame.getByRole('textbox', { name: '数量' }).fill('2')
  await frame.getByRole('textbox', { name: '数量' }).blur()
  // The browser's menu sends the product on, not the list.
  await expect(page).toHaveURL(/\/Client\/ProductInfo_mobile\.html\?Pid=/)
  await expect(page).toHaveTitle('商品详情')
  await page.reload()
  await expect(frame.getByText('AH-C101-05')).toBeVisible()
  await expect(frame.getByRole('textbox', { name: '数量' })).toHaveValue('2')
  await frame.getByRole('textbox', { name: '数量' }).scrollIntoViewIfNeeded()
  await frame.getByRole('button', { name: '加入购物车' }).click()
  await expect(frame.locator('.phone-toast')).toHaveText('已加入购物车')
  await frame.getByRole('button', { name: '返回' }).click()
  await expect(card).toContainText('已选2种规格')
  await expect(page).toHaveURL(/\/Client\/ProductList_mobile\.html/)
  await expect(page).toHaveTitle('商品')

  await card.getByText('云绒全遮光窗帘').click()
  await frame.getByRole('button', { name: '立即购买' }).click()
  await expect(page).toHaveURL(/\/Client\/confirm_order\.html/)
})

test('an outside link shows the product to anyone, in the mall that the visitor came from', async ({
  client,
  page,
  platform,
  site,
}) => {
  const launch = { Pid: curtain, isjumpmobile: '1', mid: '1001', cid: '1001' }
  platform.answer(GetShareSettingsClient, { isShowPrice: 'false' })
  await client.openBrowser(detail, launch)
  await expect(page.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
  await expect(page.getByText('登录后查看价格')).toBeVisible()
  await page.getByRole('button', { name: '立即购买' }).click()
  await expect(page).toHaveURL(/\/login\.html/)

  await page.context().addCookies([{ name: 'isjumpmobilePara', value: 'Shop', url: site }])
  await client.openBrowser(detail, launch)
  // There they are visitors like all others.
  await expect(page).toHaveURL(/\/Shop\/ProductInfo_mobile\.html\?Pid=1000101&visit=1001_1001/)
  await expect(page.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
  await page.getByRole('button', { name: '店铺' }).click()
  await expect(page).toHaveURL(/\/Shop\/index\.html/)

  await page.context().addCookies([{ name: 'isjumpmobilePara', value: 'Client', url: site }])
  await client.openBrowser('Shop/ProductInfo_mobile', { ...launch, Pid: '', pids: curtain })
  await expect(page).toHaveURL(/\/Client\/ProductInfo_mobile\.html\?isjumpmobile=1&ptype=Shop&Pid=1000101/)
})

test('goods that somebody may like follow below, page by page, and open beside the product', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await open(client, lamp, { categoryId: '1501' })
  const guesses = client.view.getByRole('region', { name: '猜你喜欢' })
  await guesses.getByRole('article').first().scrollIntoViewIfNeeded()
  await guesses.getByRole('article').nth(9).scrollIntoViewIfNeeded()
  await expect(guesses.getByRole('article').nth(12)).toBeAttached()
  expect(platform.sent(GetGuessLikeProductList)).toMatchObject([
    { productId: lamp, categoryId: '1501', pageIndex: '1', pageSize: '10' },
    { pageIndex: '2' },
  ])
  await guesses.getByRole('heading', { name: '北欧铝罩餐厅吊灯' }).click()
  await expect(client.view.locator('.detail-head')).toContainText('北欧铝罩餐厅吊灯')
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a picture is saved by a long press, where that is allowed (${way})`, async ({ client, page }) => {
    await client.signIn('kehu', { isDownloadProductImg: 'true', IsAllowDownLoadProductVideo: 'true' })
    await client[way](detail, { Pid: lamp })
    const picture = client.view.getByRole('button', { name: '查看大图 1/' })
    await picture.hover()
    await page.mouse.down()
    await page.getByText('保存到相册').waitFor()
    await page.mouse.up()
    const [file] = await Promise.all([page.waitForEvent('download'), page.getByText('保存到相册').click()])
    expect(file.suggestedFilename()).toMatch(/\.svg$/)
    if (way === 'openApp') await expect(toast(client)).toHaveText('已保存图片到相册')
    // The press wasn't a tap, which would have shown the picture large.
    await expect(page.locator('.van-image-preview')).toHaveCount(0)

    await page.evaluate(() => localStorage.setItem('isDownloadProductImg', 'false'))
    await page.reload()
    await picture.hover()
    await page.mouse.down()
    await page.waitForTimeout(700)
    await expect(page.getByText('保存到相册')).toHaveCount(0)
  })
}

test('what stands in for a broken picture is nothing to save', async ({ client, page }) => {
  await page.route(/\/product\/.*\.svg/, (route) => route.abort())
  await client.signIn('kehu', { isDownloadProductImg: 'true', IsAllowDownLoadProductVideo: 'true' })
  await open(client, lamp)
  const picture = client.view.getByRole('button', { name: '查看大图 1/' })
  await expect(picture.locator('[data-stand-in]')).toBeVisible()
  await picture.hover()
  await page.mouse.down()
  await page.waitForTimeout(700)
  await expect(page.getByText('保存到相册')).toHaveCount(0)
})

test('in the app the video is saved as well', async ({ client, page, platform }) => {
  await client.signIn('kehu', { isDownloadProductImg: 'true', IsAllowDownLoadProductVideo: 'true' })
  const [manufacturer] = platform.state.manufacturers
  const product = detailOf(platform.state, findProduct(lamp)!, manufacturer!, undefined, 0)
  const film = '/Upload/video/lamp.webm'
  platform.files.set(film, new File([new Uint8Array(300_000)], 'lamp.webm', { type: 'video/webm' }))
  const AttachmentList = [
    { IdStr: '1', OldName: '', SaveName: 'lamp.webm', ImgWebUrl: `/web${film}`, Size: 1 },
  ]
  platform.answer(GetProductDetailNew, [{ ...product, AttachmentList }], Infinity)
  await open(client, lamp)
  await client.view.getByRole('button', { name: '播放视频' }).hover()
  await page.mouse.down()
  await page.getByText('保存到相册').waitFor()
  await page.mouse.up()
  const [file] = await Promise.all([page.waitForEvent('download'), page.getByText('保存到相册').click()])
  expect(file.suggestedFilename()).toBe('lamp.webm')
  await expect(toast(client)).toHaveText('已保存图片到相册')
  await expect(page.getByText('正在下载并保存，请稍后…')).toBeHidden()
})

test('a promotion leads to all its goods', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp(detail, { Pid: curtain })
  await client.view.locator('.promotion-name').click()
  await expect(client.view.getByRole('heading', { name: '促销详情' })).toBeVisible()
  await expect(client.view.getByRole('article').filter({ hasText: '云绒全遮光窗帘' })).toBeVisible()
})

test('what was chosen is there again after a look at another page, and on no other visit', async ({
  client,
}) => {
  await client.signIn('kehu')
  await client.openBrowser(detail, { Pid: curtain })
  await tap(client, '燕麦')
  await expect(client.view.getByRole('button', { name: '燕麦' })).toHaveAttribute('aria-pressed', 'true')
  await quantity(client).fill('3')
  await quantity(client).blur()
  await tap(client, '智配')
  await expect(client.page).toHaveURL(/canvasMatch/)
  await client.page.goBack()
  await expect(client.view.getByRole('button', { name: '燕麦' })).toHaveAttribute('aria-pressed', 'true')
  await expect(quantity(client)).toHaveValue('3')
  // The choice is out of sight after the way back, so a popup shows it before the goods go into the cart.
  await tap(client, '加入购物车')
  const sheet = client.page.getByRole('dialog', { name: '选择规格' })
  await expect(sheet.getByRole('button', { name: '燕麦' })).toHaveAttribute('aria-pressed', 'true')
  await expect(sheet.getByRole('textbox', { name: '数量' })).toHaveValue('3')
  await client.openBrowser(detail, { Pid: curtain })
  await expect(quantity(client)).toHaveValue('1')
})
