import type { Locator, Page } from '@playwright/test'
import {
  InsertCartContainsLiveProduct,
  CheckRobProductMaxOrMinCount,
  UpdateCartRemark,
} from '../src/platform/cart.ts'
import {
  checkSalePressQty,
  GetCustomProductData,
  GetProductDetailNew,
  GetProductSpecDataAjax,
} from '../src/platform/goods.ts'
import { GetProductCouponList, LeadCoupon } from '../src/platform/coupons.ts'
import { bedding, curtain, handles, presale, priceOnRequest } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

/** Opens the popup of a product over its list. */
async function open(client: Client, product: string, more: Record<string, string> = {}) {
  await client.signIn('kehu', more)
  await client.openApp('Client/goodsSpec', { ids: product })
  await client.page.getByText(product, { exact: true }).click()
  await expect(client.page.getByRole('button', { name: '加入购物车' })).toBeEnabled()
  return parts(client.page)
}

const parts = (page: Page) => ({
  value: (name: string) => page.getByRole('button', { name, exact: true }),
  add: page.getByRole('button', { name: '加入购物车' }),
  buy: page.getByRole('button', { name: '立即购买' }),
  quantity: page.getByRole('textbox', { name: '数量' }),
  price: page.locator('.spec-price'),
  toast: page.locator('.phone-toast'),
  lines: page.getByRole('region', { name: '购物车中已有' }),
})

test('goods are chosen, counted and put into the cart', async ({ client, page, platform }) => {
  const popup = await open(client, curtain)
  await popup.value('燕麦').click()
  await popup.value('宽200×高270cm').click()
  await expect(page.getByText('型号：AH-C101-06')).toBeVisible()
  await popup.value('箱(10片)').click()
  await expect(popup.price).toContainText('/箱')

  // What is typed counts although the field was never left, and two taps are one order.
  await popup.quantity.fill('3')
  platform.delay(InsertCartContainsLiveProduct, 300)
  await popup.add.evaluate((button: HTMLElement) => (button.click(), button.click()))
  await expect(popup.toast).toHaveText('已加入购物车')
  await expect(popup.lines).toContainText('燕麦 宽200×高270cm3箱')
  await expect(page.getByTestId('said')).toContainText('["added","1000106"]')
  expect(platform.sent(InsertCartContainsLiveProduct)).toEqual([
    expect.objectContaining({ pid: '1000106', count: '3', unitId: '1000182', CustomSpecs: '', liveId: '' }),
  ])
})

test('the newest choice wins', async ({ client, page, platform }) => {
  const popup = await open(client, curtain)
  const answer = platform.hold(GetProductDetailNew)
  await popup.value('燕麦').click()
  await popup.value('墨绿').click()
  await expect(page.getByText('型号：AH-C101-09')).toBeVisible()
  answer()
  await client.rest()
  await expect(page.getByText('型号：AH-C101-09')).toBeVisible()
  await expect(popup.value('墨绿')).toHaveAttribute('aria-pressed', 'true')
})

test('nothing is ordered that is not on the screen', async ({ client, page, platform }) => {
  const popup = await open(client, curtain)
  // The product is loaded a second time, with the owner that the first answer named.
  await expect.poll(() => platform.sent(GetProductDetailNew)).toHaveLength(2)
  platform.fail(GetProductDetailNew)
  await popup.value('燕麦').click()
  await expect(popup.toast).toHaveText('网络加载失败，请稍后重试')
  await popup.quantity.fill('7')
  await popup.add.click()
  await expect(page.getByText('型号：AH-C101-05')).toBeVisible()
  await expect(popup.quantity).toHaveValue('7')
  expect(platform.sent(InsertCartContainsLiveProduct)).toEqual([])

  await popup.add.click()
  await expect(popup.lines).toContainText('7片')
})

test('a choice that was cleared is completed in the popup', async ({ client, page, platform }) => {
  const popup = await open(client, curtain)
  platform.fail(GetProductSpecDataAjax)
  await page.getByRole('button', { name: '重选规格' }).click()
  await expect(popup.value('雾灰')).toHaveAttribute('aria-pressed', 'false')
  await popup.add.click()
  await expect(popup.toast).toHaveText('请选择颜色 尺寸')
  await popup.value('墨绿').click()
  await popup.value('宽300×高270cm').click()
  await expect(page.getByText('型号：AH-C101-11')).toBeVisible()
})

test('an addition without an answer is looked up', async ({ client, page, platform }) => {
  const popup = await open(client, handles)
  platform.loseAnswer(InsertCartContainsLiveProduct)
  await popup.add.click()
  await expect(popup.toast).toHaveText('已加入购物车')
  await expect(popup.lines).toContainText('4只')

  // What was changed in the cart isn't taken for an addition.
  await page
    .getByRole('button', { name: /购物车$/ })
    .first()
    .click()
  await expect(client.view.getByRole('heading', { name: '购物车', exact: true })).toBeVisible()
  const line = platform.state.cart.find(({ product }) => product === handles)!
  line.count = 9
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(popup.lines).toContainText('9只')
  platform.fail(InsertCartContainsLiveProduct)
  await popup.add.click()
  await expect(page.getByText('不确定是否已加入购物车')).toBeVisible()
  await page.getByRole('button', { name: '知道了' }).click()
  await expect(popup.lines).toContainText('9只')
  expect(platform.sent(InsertCartContainsLiveProduct)).toHaveLength(2)
})

test('whole pieces are counted in whole numbers: nothing typed makes ten times as many', async ({
  client,
}) => {
  const { quantity } = await open(client, curtain)
  await quantity.click()
  await quantity.pressSequentially('2.5')
  await quantity.blur()
  await expect(quantity).toHaveValue('2')
})

test('buying at once hands over what was checked', async ({ client, platform }) => {
  const popup = await open(client, handles)
  await popup.quantity.fill('1')
  await popup.buy.click()
  await expect(popup.toast).toHaveText('数量不能小于起订量:4')
  await expect(popup.quantity).toHaveValue('4')

  platform.answer(CheckRobProductMaxOrMinCount, '每人限购<b>2</b>件')
  await popup.buy.click()
  await expect(popup.toast).toHaveText('每人限购2件')
  platform.fail(CheckRobProductMaxOrMinCount)
  await popup.buy.click()
  await expect(popup.toast).toHaveText('失败')
  expect(await client.stored('saleData')).toBeFalsy()

  await popup.buy.click()
  await expect
    .poll(async () => JSON.parse((await client.stored('saleData')) || 'null') as unknown)
    .toEqual([{ unitId: '1006481', saleCount: '4', customSpecs: '', salePid: handles, flag: 'buynow' }])
})

test('who closes the popup hears no more of it', async ({ client, page, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/goodsSpec', { ids: `${handles}_gone` })
  const { buy, toast } = parts(page)
  const check = platform.hold(CheckRobProductMaxOrMinCount)
  await page.getByText(handles, { exact: true }).click()
  await buy.click()
  await expect.poll(() => platform.sent(CheckRobProductMaxOrMinCount)).toHaveLength(1)
  await page.getByRole('button', { name: '关闭' }).click()
  check()
  await client.rest()
  expect(await client.stored('saleData')).toBeFalsy()

  const load = platform.hold(GetProductDetailNew)
  await page.getByText('gone', { exact: true }).click()
  await page.getByRole('button', { name: '关闭' }).click()
  load()
  await client.rest()
  await expect(toast).toBeHidden()
})

test('goods without a price are neither bought nor put into the cart', async ({ client, platform }) => {
  const popup = await open(client, priceOnRequest)
  await popup.add.click()
  await expect(popup.toast).toHaveText('价格面议商品不能加入购物车')
  await popup.buy.click()
  await expect(popup.toast).toHaveText('价格面议商品请先联系客服询价')
  expect([
    ...platform.sent(InsertCartContainsLiveProduct),
    ...platform.sent(CheckRobProductMaxOrMinCount),
  ]).toEqual([])
})

test('the buttons stand in their places before the product has come', async ({ client, page, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/goodsSpec', { ids: handles })
  const answer = platform.hold(GetProductDetailNew)
  await page.getByText(handles, { exact: true }).click()
  const { add, buy } = parts(page)
  await expect(buy).toBeDisabled()
  const { width } = (await add.boundingBox()) ?? {}
  answer()
  await expect(buy).toBeEnabled()
  expect(await add.boundingBox()).toMatchObject({ width })
})

/** Where it stands once it has stopped moving. */
async function placeOf(value: Locator) {
  await value.click({ trial: true })
  return value.boundingBox()
}

test('the choice stays under the finger', async ({ client, page, platform }) => {
  const answer = platform.hold(GetProductCouponList)
  const late = page.waitForResponse(/GetProductCouponList/)
  const popup = await open(client, curtain)
  const place = await placeOf(popup.value('燕麦'))
  answer()
  await (await late).finished()
  await popup.value('箱(10片)').click()
  await expect(popup.price).toContainText('/箱')
  expect(await popup.value('燕麦').boundingBox()).toEqual(place)

  await page.getByRole('button', { name: '关闭' }).click()
  await expect(popup.value('燕麦')).toBeHidden()
  platform.delay(GetProductCouponList, 100)
  await page.getByText(curtain, { exact: true }).click()
  await popup.value('燕麦').waitFor()
  // Coupons that are nearly as quick as the product come with it.
  expect(await page.getByText('领券').isVisible()).toBe(true)

  const lower = await placeOf(popup.value('燕麦'))
  platform.answer(GetProductCouponList, { Result: true, Message: '', ReturnObj: [] })
  await popup.value('燕麦').click()
  await expect(page.getByText('领券')).toBeHidden()
  expect(await popup.value('燕麦').boundingBox()).toEqual(lower)
})

test('a sale that is over for live viewers loads the page anew', async ({ client, page, platform }) => {
  const popup = await open(client, handles)
  platform.answer(CheckRobProductMaxOrMinCount, '{"command":"Refresh"}')
  await popup.buy.click()
  await expect(popup.buy).toBeHidden()
  await expect(page.getByText(handles, { exact: true })).toBeVisible()
})

test('a reservation takes what is left', async ({ client, platform }) => {
  const popup = await open(client, presale)
  await popup.quantity.fill('500')
  platform.answer(checkSalePressQty, { Result: false, Message: '活动太火爆', ReturnObj: null as never })
  await popup.buy.click()
  await expect(popup.toast).toHaveText('活动太火爆')
  await expect(popup.quantity).toHaveValue('500')
  platform.answer(checkSalePressQty, { Result: false, Message: '最多还能预订5件', ReturnObj: 5 })
  await popup.buy.click()
  await expect(popup.toast).toHaveText('最多还能预订5件')
  await expect(popup.quantity).toHaveValue('5')
  await popup.buy.click()
  await expect
    .poll(async () => JSON.parse((await client.stored('saleData')) || 'null') as unknown)
    .toEqual([{ salePressId: expect.any(String), saleCount: '5', salePid: presale, flag: 'productlist' }])
})

test('what is made to measure takes its material along', async ({ client, page, platform }) => {
  const popup = await open(client, curtain)
  const sheet = page.getByRole('dialog', { name: '定制 尺寸' })
  const SpecDataList = Array.from({ length: 99 }, (_, id) => ({
    IdStr: `${id}`,
    Value: `色卡${id}`,
    SpecImgUrl: '',
  }))
  const ProductData = { OldOrderPrice: 86, UnitName: '片' }
  platform.answer(GetCustomProductData, { ProductData, ProductSpecName: { Name: '尺寸' }, SpecDataList })
  await popup.value('定制').click()
  await sheet.getByRole('button', { name: '色卡98' }).scrollIntoViewIfNeeded()
  await sheet.getByRole('button', { name: '关闭' }).click()
  await expect(sheet).toBeHidden()
  await popup.add.click()
  await expect(popup.toast).toHaveText('定制商品请先选择定制类型')

  await popup.value('定制').click()
  await expect(sheet.getByText('定制价参考')).toBeInViewport()
  await sheet.getByPlaceholder('请输入名称').fill('250')
  await expect(sheet.getByRole('button', { name: '宽180×高240cm' })).toBeHidden()
  await sheet.getByRole('button', { name: '宽250×高270cm' }).click()
  await sheet.getByRole('button', { name: '确定' }).click()
  const size = page.getByRole('region', { name: '尺寸' })
  await expect(size.getByRole('button', { name: '宽250×高270cm' })).toHaveAttribute('aria-pressed', 'true')
  await popup.add.click()
  await expect(popup.lines).toContainText('宽250×高270cm')
  expect(platform.sent(InsertCartContainsLiveProduct)).toHaveLength(1)
})

test('a remark that was not saved stays', async ({ client, page, platform }) => {
  const popup = await open(client, handles, { IsKovo: 'true' })
  await popup.add.click()
  const sheet = page.getByRole('dialog', { name: '商品下单说明' })
  await sheet.getByRole('button', { name: '需要说明', exact: true }).click()
  await sheet.getByLabel('商品备注').fill('左开')
  await sheet.getByLabel('灯位编号').fill('L1-1')
  platform.answer(UpdateCartRemark, 'False')
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(popup.toast).toHaveText('备注保存失败')
  await expect(sheet.getByLabel('商品备注')).toHaveValue('左开')

  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(sheet).toBeHidden()
  expect(platform.state.cart.find(({ product }) => product === handles)).toMatchObject({
    remark: '左开',
    inlocation: 'L1-1',
    count: 4,
  })
})

test('coupons are claimed from the popup', async ({ client, page, platform }) => {
  await open(client, bedding)
  await page.getByText('领券').click()
  const sheet = page.getByRole('dialog', { name: '优惠券' })
  const coupon = sheet.getByRole('article').filter({ hasText: '床品尝新券' })
  await coupon.getByRole('button', { name: '领取' }).click()
  await expect(coupon).toContainText('已领取')
  expect(platform.sent(LeadCoupon)).toHaveLength(1)
  await sheet.getByRole('button', { name: '完成' }).click()
  await expect(sheet).toBeHidden()
})

test('a phone browser shows the cart and the confirmation in place of the list', async ({ client, page }) => {
  await client.signIn('kehu', { TarnelDeliver: 'true' })
  await client.openBrowser('Client/goodsSpec', { ids: handles })
  await page.getByText(handles, { exact: true }).click()
  await page.getByRole('button', { name: '提交咨询' }).click()
  await expect(page).toHaveURL(/Client\/confirm_order/)
})
