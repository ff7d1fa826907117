import type { Route } from '@playwright/test'
import {
  type OrderSubmission,
  GetConfirmOrderListByJson,
  AddOrderByJson,
  GetOrderId,
  GetDeliveryMethodList,
} from '../src/platform/confirmation.ts'
import { type SaleEntry, GetCartHtmlListByJson } from '../src/platform/cart.ts'
import { GetOrderOneData } from '../src/platform/order.ts'
import { GetCustomer, SendBindPhoneCode } from '../src/platform/profile.ts'
import { GetRetriedOrder } from '../src/platform/staffOrder.ts'
import { GetOrderCouponList } from '../src/platform/coupons.ts'
import { AddCustomerGoodsLog } from '../src/platform/goodsLog.ts'
import type { SamplePlatform } from '../demo/index.ts'
import {
  bedding,
  curtain,
  curtainLine,
  kehu,
  orderInCategories,
  presale,
  sampleBook,
  sheer,
  shopGoods,
} from '../demo/samples.ts'
import { Client, expect, test, textOf } from './client.ts'

const buyNow = (salePid = sheer, saleCount = '3'): SaleEntry => ({
  flag: 'buynow',
  salePid,
  saleCount,
  unitId: '',
  customSpecs: '',
  activeId: '',
})
const handOver = (...saleData: SaleEntry[]) => ({ saleData: JSON.stringify(saleData) })

const submissions = (platform: SamplePlatform) =>
  platform.sent(AddOrderByJson).map(({ paramJson }) => paramJson as OrderSubmission)
const newOrders = (platform: SamplePlatform, before: number) => platform.state.orders.slice(before)

/** Goes on without a coupon, and confirms the question. */
async function submit({ view, page }: Client) {
  await view.getByRole('button', { name: '提交订单' }).click()
  const goOn = page.getByRole('button', { name: '继续提交' })
  const question = page.getByText('确定提交订单吗？')
  await expect(goOn.or(question).first()).toBeVisible()
  if (await goOn.isVisible()) await goOn.click()
  await page.getByRole('dialog').filter({ has: question }).getByRole('button', { name: '确定' }).click()
}
const acknowledgeChange = ({ page }: Client) =>
  page.getByRole('dialog').filter({ hasText: '商品或价格有变化' }).getByRole('button').click()
const total = ({ view }: Client) => view.locator('.submit-bar .money')
const row = ({ view }: Client, title: string) =>
  view.locator('.van-cell').filter({ has: view.page().getByText(title, { exact: true }) })

/** The next answer to a call comes when the returned function asks for it. */
async function holdBack({ page }: Client, call: RegExp): Promise<() => Promise<unknown>> {
  let held: Route | undefined
  await page.route(call, (route) => void (held = route), { times: 1 })
  return () => Promise.all([page.waitForResponse(call), held?.continue()])
}

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`what the screen shows is what is ordered, at that price (${way})`, async ({ client, platform }) => {
    const before = platform.state.orders.length
    await client.signIn('kehu')
    await client[way]('Client/confirm_order')
    const { view, page } = client
    await expect(view.getByText('共4件商品，数量:19')).toBeVisible()
    await view.getByText('还有2件').click()
    await expect(view.locator('.confirm-line')).toHaveCount(4)

    await view.getByRole('button', { name: '备注' }).first().click()
    await page.getByRole('dialog', { name: '商品备注' }).getByRole('textbox').fill('配静音滑轮')
    await page.getByRole('button', { name: '保 存' }).click()
    await expect(view.getByLabel('已填写')).toBeVisible()
    await row(client, '优惠券').click()
    await page.getByRole('checkbox', { name: '冬季焕新券' }).click()
    await expect(page.getByText('已选优惠券,冬季焕新券')).toBeVisible()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(row(client, '优惠券')).toContainText('满1000元减50')
    await row(client, '积分').click()
    await page.getByLabel('使用积分').fill('500')
    await expect(row(client, '积分')).toContainText('减¥5，消耗500积分')
    await page.getByRole('button', { name: '确定' }).click()
    await row(client, '订单备注').click()
    // The cursor is there already.
    await expect(page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox')).toBeFocused()
    await page.keyboard.insertText('送到后门，谢谢师傅')
    await page.getByRole('button', { name: '保 存' }).click()
    await expect(row(client, '订单备注')).toContainText('送到后门，谢谢师傅...')

    const shown = (await textOf(total(client))).replace('¥', '')
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    const [order, ...others] = newOrders(platform, before)
    expect(others).toHaveLength(0)
    expect(order!.sums.total.toFixed(2)).toBe(shown)
    expect(order).toMatchObject({
      remark: '送到后门，谢谢师傅',
      pointsSpent: 500,
      source: way === 'openApp' ? 3 : 10,
    })
    expect(order!.lines.map(({ remark }) => remark)).toContain('配静音滑轮')
    await expect(page.getByText(`订单编号：${order!.no}`)).toBeVisible()
    const logged = () =>
      platform.sent(AddCustomerGoodsLog).filter(({ OperateName }) => Number(OperateName) === 4)
    await expect.poll(logged).toMatchObject([{ Billid: order!.id }])
    await expect(client.view.locator('.pay-result .money')).toHaveText(`¥${shown}`)
    for (const key of ['buyCart', 'confirmorderid', 'DeliveryRemarks', 'saleData']) {
      expect(await client.stored(key)).toBe('')
    }
    expect(JSON.parse((await client.stored('sentOrders')) ?? '{}')).toEqual({})
  })
}

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`an order during which the login runs out goes once, with its remark and its file (${way})`, async ({
    client,
    page,
    platform,
  }) => {
    const before = platform.state.orders.length
    platform.customer(kehu).coupons = []
    await client.signIn('kehu')
    await client[way]('Client/confirm_order')
    await row(client, '订单备注').click()
    await page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox').fill('送到后门')
    await client.press('保 存', page.getByRole('dialog'))
    await row(client, '附件').click()
    const choosing = page.waitForEvent('filechooser')
    await client.press('附件')
    await (await choosing).setFiles('public/icon-192.png')
    await client.press('保存')
    await expect(row(client, '附件')).toContainText('1')

    // Waits for the page's own requests: without a session they would be refused before the tap.
    await client.rest()
    platform.tokens.clear()
    platform.state.tokens.clear()
    await client.press('提交订单')
    // No other question of the page covers the one about the login.
    await client.press('重新登录', page.getByRole('dialog'))
    await client.logIn()
    await expect(row(client, '订单备注')).toContainText('送到后门')
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    const [order, ...others] = newOrders(platform, before)
    expect(others).toHaveLength(0)
    expect(order).toMatchObject({ remark: '送到后门' })
    expect(platform.state.attachments.at(-1)).toMatchObject({ item: order!.id })
  })
}

/** Orders what is in the cart, or this purchase, and learns nothing of what became of it. */
async function submitUnanswered(client: Client, platform: SamplePlatform, purchase?: Record<string, string>) {
  platform.fail(GetOrderOneData)
  await client.signIn('kehu', purchase)
  await client.openApp('Client/confirm_order')
  await submit(client)
  await expect(client.page.getByText(/不确定是否成功/)).toBeVisible()
}

test.describe('one order', () => {
  test('two taps', async ({ client, platform }) => {
    const answer = platform.hold(AddOrderByJson)
    await client.signIn('kehu', handOver(buyNow()))
    await client.openApp('Client/confirm_order')
    await submit(client)
    await client.view.locator('.submit-bar .van-button').click({ force: true })
    // Nobody leaves before the outcome is known.
    await client.page.goBack()
    await client.rest()
    answer()
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(submissions(platform)).toHaveLength(1)
  })

  test('an order whose answer got lost is looked for at once', async ({ client, platform }) => {
    platform.loseAnswer(AddOrderByJson)
    await client.signIn('kehu')
    await client.openApp('Client/confirm_order')
    await submit(client)
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(submissions(platform)).toHaveLength(1)
  })

  test('a lost answer counts as success once the order is found', async ({ client, platform }) => {
    const before = platform.state.orders.length
    platform.loseAnswer(AddOrderByJson)
    await submitUnanswered(client, platform)

    // As long as the platform can't be asked, or doesn't say, nothing is sent again.
    platform.answer(GetOrderOneData, { Result: false, Message: '系统繁忙' })
    await submit(client)
    await expect.poll(() => platform.sent(GetOrderOneData).length).toBe(2)
    await submit(client)
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(submissions(platform)).toHaveLength(1)
    await expect(client.page.getByText(newOrders(platform, before)[0]!.no)).toBeVisible()
  })

  test('what was changed after a try that had gone through is said to be missing', async ({
    client,
    platform,
    page,
  }) => {
    const before = platform.state.orders.length
    platform.loseAnswer(AddOrderByJson)
    await submitUnanswered(client, platform, handOver(buyNow()))
    await row(client, '订单备注').click()
    const sheet = page.getByRole('dialog', { name: '订单备注' })
    await sheet.getByRole('textbox').fill('放在门卫处')
    await sheet.getByRole('button', { name: '保 存' }).click()
    await submit(client)
    await expect(page.getByText('您之后修改的订单备注不在订单里')).toBeVisible()
    await page.getByRole('button', { name: '确认', exact: true }).click()
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(newOrders(platform, before).map(({ remark }) => remark)).toEqual([''])
  })

  test('so is what staff granted since, also after a detour, and nothing else', async ({
    client,
    platform,
    page,
  }) => {
    const { view } = client
    await client.signIn('changjia')
    await client.openBrowser('Manage/shoppingCart', { cid: kehu })
    await view.getByRole('button', { name: /^去结算/ }).click()
    platform.fail(GetOrderOneData)
    platform.loseAnswer(AddOrderByJson)
    await submit(client)
    await expect(page.getByText(/不确定是否成功/)).toBeVisible()
    await row(client, '特批价').click()
    const special = page.getByRole('dialog', { name: '修改特批价' })
    await special.getByPlaceholder('请输入特批价').fill('1200')
    await special.getByPlaceholder('请输入申请特批价原因').fill('开业支持')
    await special.getByRole('button', { name: '确定' }).click()
    await row(client, '附件').click()
    await expect(page).toHaveURL(/aniordUpload/)
    await page.goBack()
    await expect(page.getByText('您之后修改的特批价不在订单里')).toBeVisible()
    await page.getByRole('button', { name: '确认', exact: true }).click()
    await expect(view.getByRole('heading', { name: '订单详情' })).toBeVisible()
    expect(submissions(platform)).toHaveLength(1)
  })

  test('a yes that names no order holds the next try up for no minute', async ({
    client,
    platform,
    page,
  }) => {
    platform.answer(AddOrderByJson, { Result: true, Message: '提交成功' })
    await client.signIn('kehu', handOver(buyNow()))
    await client.openApp('Client/confirm_order')
    await submit(client)
    await expect(page.getByText(/不确定是否成功/)).toBeVisible()
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  })

  test('nor does a yes that names it otherwise', async ({ client, platform, page }) => {
    platform.answer(AddOrderByJson, { Result: true, Message: 'DD1,77,12.50,True' })
    await client.signIn('kehu', handOver(buyNow()))
    await client.openApp('Client/confirm_order')
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    await client.openApp('Client/confirm_order')
    await submit(client)
    await expect.poll(() => submissions(platform).length).toBe(2)
  })

  test('the goods of an order that exists are not missed', async ({ client, platform }) => {
    platform.loseAnswer(AddOrderByJson)
    await submitUnanswered(client, platform)
    await client.page.reload()
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(submissions(platform)).toHaveLength(1)
  })

  test('a request that never arrived is sent again under its id', async ({ client, platform }) => {
    const before = platform.state.orders.length
    platform.fail(AddOrderByJson)
    await submitUnanswered(client, platform, handOver(buyNow()))
    await submit(client)
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    const [first, second] = submissions(platform)
    expect(second).toEqual(first)
    expect(newOrders(platform, before).map(({ id }) => id)).toEqual([first!.orderId])
  })

  test('a server that needs longer than the client waits', async ({ client, page, platform }) => {
    await page.clock.install()
    await client.signIn('kehu', handOver(buyNow()))
    await client.openApp('Client/confirm_order')
    platform.delay(AddOrderByJson, 1000)
    platform.answer(GetOrderOneData, '', Infinity)
    await submit(client)
    await expect.poll(() => submissions(platform).length).toBe(1)
    // The request is given up, and the order isn't there yet.
    await page.clock.runFor(20_000)
    await expect(async () => {
      await page.clock.runFor(2000)
      await expect(page.getByText(/不确定是否成功/)).toBeVisible({ timeout: 300 })
    }).toPass()
    await submit(client)
    await expect(page.getByText('上次提交的订单还在确认，请稍候再试')).toBeVisible()

    const [{ orderId }] = submissions(platform) as [OrderSubmission]
    await expect.poll(() => platform.state.orders.some(({ id }) => id === orderId)).toBe(true)
    platform.calm()
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(submissions(platform)).toHaveLength(1)
  })

  test('the app closed and opened again', async ({ client, platform, site }) => {
    const before = platform.state.orders.length
    platform.loseAnswer(AddOrderByJson)
    await submitUnanswered(client, platform, handOver(buyNow()))
    const again = await client.page.context().newPage()
    await client.page.close()
    // The same purchase: nothing new was opened since.
    await again.goto(`${site}/#/Client/confirm_order.html`)
    await expect(again.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(newOrders(platform, before)).toHaveLength(1)
    expect(submissions(platform)).toHaveLength(1)
  })

  test('another purchase learns of the former one, and has an id of its own', async ({
    client,
    platform,
  }) => {
    const before = platform.state.orders.length
    platform.loseAnswer(AddOrderByJson)
    await submitUnanswered(client, platform, handOver(buyNow()))
    // Who leaves before that is known is told later.
    const answer = await holdBack(client, /GetOrderOneData/)
    const asked = client.page.waitForRequest(/GetOrderOneData/)
    await client.page.reload()
    await asked
    await client.view.getByRole('button', { name: '返回' }).click()
    await expect(client.page.getByText('确认订单')).toHaveCount(0)
    await answer()
    await client.close()
    await client.openApp('Client/confirm_order')

    const [former] = newOrders(platform, before)
    await expect(client.page.getByText(former!.no)).toBeVisible()
    await client.page.getByRole('button', { name: '继续下单' }).click()
    await submit(client)
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(new Set(newOrders(platform, before).map(({ id }) => id)).size).toBe(2)
  })

  test('goods bought again by who went back before the next page came', async ({
    client,
    page,
    platform,
  }) => {
    const before = platform.state.orders.length
    await client.signIn('kehu')
    await client.openBrowser('Client/ProductInfo_mobile', { Pid: sampleBook })
    await client.press('立即购买')
    await client.backBefore('submit_order', () => submit(client))
    await client.press('立即购买')
    const [former] = newOrders(platform, before)
    await expect(page.getByText(`您上次提交的订单已经成功，订单编号：${former!.no}`)).toBeVisible()
    await page.getByRole('button', { name: '继续下单' }).click()
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    // Who has seen that isn't told of it again.
    await expect.poll(() => client.stored('sentOrders')).toBe('{}')
  })

  test('an order that took its time is found before another one goes', async ({ client, platform }) => {
    const before = platform.state.orders.length
    platform.loseAnswer(AddOrderByJson)
    await submitUnanswered(client, platform, handOver(buyNow()))
    await client.view.getByRole('button', { name: '返回' }).click()
    await expect(client.page.getByText('确认订单')).toHaveCount(0)
    await client.close()
    // The platform is still at it when the next purchase begins.
    platform.answer(GetOrderOneData, '')
    await client.openApp('Client/confirm_order')
    await submit(client)
    await expect(client.page.getByText(newOrders(platform, before)[0]!.no)).toBeVisible()
    await client.page.getByRole('button', { name: '查看上次订单' }).click()
    await expect(client.view.getByRole('heading', { name: '订单详情' })).toBeVisible()
    expect(submissions(platform)).toHaveLength(1)
  })

  test('a refusal says why, and leaves everything as it was', async ({ client, platform }) => {
    platform.answer(AddOrderByJson, { Result: false, Message: '<b>库存</b>不足' })
    await client.signIn('kehu', handOver(buyNow()))
    await client.openApp('Client/confirm_order')
    await submit(client)
    await expect(client.page.getByText('库存不足')).toBeVisible()
    expect(JSON.parse((await client.stored('sentOrders'))!)).toEqual({})
    await submit(client)
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(platform.sent(GetOrderOneData)).toHaveLength(0)
  })
})

test('only the newest choice of points and coupon counts, and the order waits for it', async ({
  client,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/confirm_order')
  const { page } = client
  await row(client, '积分').click()
  // The reply to the first choice comes last.
  const answer = platform.hold(GetConfirmOrderListByJson)
  await page.getByLabel('使用积分').fill('500')
  await expect.poll(() => platform.sent(GetConfirmOrderListByJson).length).toBe(1)
  await page.getByRole('radio', { name: '不使用' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(row(client, '积分')).toContainText('本单不使用')
  answer()
  await client.rest()
  await expect(row(client, '积分')).toContainText('本单不使用')

  // A choice whose sums didn't arrive is asked for again before the order goes.
  platform.fail(GetConfirmOrderListByJson, 2)
  await row(client, '优惠券').click()
  await page.getByRole('checkbox', { name: '老客立减券' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await client.view.getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('优惠金额没有更新，请稍后重试')).toBeVisible()
  expect(submissions(platform)).toHaveLength(0)
  const before = platform.state.orders.length
  await submit(client)
  await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  expect(submissions(platform)[0]).toMatchObject({ deductionValue: 0 })
  const { sums } = newOrders(platform, before)[0]!
  expect(sums.coupon).toBe(10)
  await expect(client.view.locator('.pay-result .money')).toHaveText(`¥${sums.total.toFixed(2)}`)
})

test('a coupon that was spent on another phone is taken back, and the order goes without it', async ({
  client,
  platform,
  page,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/confirm_order')
  await row(client, '优惠券').click()
  const coupon = page.getByRole('checkbox', { name: '老客立减券' })
  await expect(coupon).toBeVisible()
  for (const held of platform.customer(kehu).coupons) held.usedBy = 'another'
  await coupon.click()
  await expect(page.getByText('所选优惠券已不能用于本单')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(row(client, '优惠券')).toContainText('无可用优惠券')

  await submit(client)
  await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  expect(submissions(platform)).toMatchObject([{ couPonid: '0' }])
})

test('a platform that has nothing new to say about the sums holds no order up', async ({
  client,
  platform,
  page,
}) => {
  platform.answer(GetConfirmOrderListByJson, [], Infinity)
  await client.signIn('kehu', handOver(buyNow()))
  await client.openApp('Client/confirm_order')
  await row(client, '积分').click()
  await page.getByRole('radio', { name: '不使用' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  // The row says what the order would spend, until the goods come with other sums.
  await expect(row(client, '积分')).toContainText('消耗')
  await submit(client)
  await acknowledgeChange(client)
  await expect(row(client, '积分')).toContainText('本单不使用')
  await submit(client)
  await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  expect(submissions(platform)).toMatchObject([{ deductionValue: 0 }])
})

test.describe('a confirmation that stood open', () => {
  test('sends nothing to an address that was changed meanwhile and not seen', async ({
    client,
    platform,
  }) => {
    await client.signIn('kehu', handOver(buyNow()))
    await client.openApp('Client/confirm_order')
    await expect(client.view.getByText('收货人：')).toContainText('陈晓芸')
    platform.customer(kehu).addresses[0]!.street = '滨盛路9号'
    await client.view.getByRole('button', { name: '提交订单' }).click()
    const goOn = client.page.getByRole('button', { name: '继续提交' })
    const told = client.page.getByText('请核对收货地址后再提交')
    await expect(goOn.or(told).first()).toBeVisible()
    if (await goOn.isVisible()) await goOn.click()
    await expect(told).toBeVisible()
    await expect(client.view.getByText('滨盛路9号')).toBeVisible()
    await submit(client)
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  })

  test('asks again for an address that did not come, and calls it no missing one', async ({
    client,
    platform,
  }) => {
    platform.fail(GetCustomer)
    await client.signIn('kehu', handOver(buyNow()))
    await client.openApp('Client/confirm_order')
    await client.press('收货地址加载失败，点击重试')
    await expect(client.view.getByText('收货人：')).toContainText('陈晓芸')
  })

  test('shows what changed before anything is ordered', async ({ client, platform }) => {
    const before = platform.state.orders.length
    await client.signIn('kehu')
    await client.openApp('Client/confirm_order')
    await expect(client.view.getByText('共4件商品，数量:19')).toBeVisible()
    const price = await textOf(total(client))
    platform.state.cart.find(({ product }) => product === sheer)!.count = 5
    await submit(client)
    await acknowledgeChange(client)
    await expect(client.view.getByText('数量:20')).toBeVisible()
    expect(submissions(platform)).toHaveLength(0)
    const shown = (await textOf(total(client))).replace('¥', '')
    expect(shown).not.toBe(price)
    await submit(client)
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(newOrders(platform, before)[0]!.sums.total.toFixed(2)).toBe(shown)
  })

  test('keeps its own goods, gifts, texts and order id beside another tab', async ({
    client,
    platform,
    site,
  }) => {
    const { page } = client
    const dataJson = '[{"Id":"1001201","PromotionId":"7003"}]'
    await client.signIn('kehu', { ...handOver(buyNow(curtain, '24')), dataJson })
    await client.openBrowser('Client/confirm_order')
    await row(client, '订单备注').click()
    await page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox').fill('送到仓库')
    await page.getByRole('button', { name: '保 存' }).click()
    await expect(row(client, '订单备注')).toContainText('送到仓库')

    const tab = await page.context().newPage()
    const other = new Client(tab, site, platform)
    await other.openBrowser('Client/shoppingcartMain')
    await tab.getByRole('button', { name: /去结算/ }).click()
    await expect(row(other, '订单备注')).toContainText('请输入订单备注')
    // A phone drops tabs in the background, and loads them again.
    await page.bringToFront()
    await page.reload()
    await expect(client.view.getByText('共2件商品，数量:26')).toBeVisible()
    await tab.bringToFront()
    await submit(other)
    await expect(tab.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    await page.bringToFront()
    // The other tab's order has spent the points, so the sums of this one have changed.
    await submit(client)
    await acknowledgeChange(client)
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    const [fromCart, bought] = submissions(platform)
    expect(fromCart).toMatchObject({ remark: '', giftData: '' })
    expect(bought).toMatchObject({
      remark: '送到仓库',
      buypid: expect.stringContaining(curtain),
      giftData: dataJson,
    })
    expect(bought!.orderId).not.toBe(fromCart!.orderId)
  })

  test('orders nothing once somebody else is logged in', async ({ client, platform }) => {
    await client.signIn('kehu', handOver(buyNow()))
    await client.openApp('Client/confirm_order')
    await expect(client.view.getByText('共1件商品')).toBeVisible()
    await client.page.evaluate(() => {
      const customer = JSON.parse(localStorage.getItem('customerInfo')!) as object
      localStorage.setItem('customerInfo', JSON.stringify({ ...customer, Id: 'C2002' }))
      localStorage.setItem('saleData', '')
    })
    await submit(client)
    await expect(client.page.getByText('客户登录信息失效')).toBeVisible()
    expect(submissions(platform)).toHaveLength(0)
    // Loaded again, it confirms what that customer has in the cart.
    const asked = () => platform.sent(GetCartHtmlListByJson).at(-1)!.paramJson
    await client.page.reload()
    await expect.poll(asked).toMatchObject({ customerId: 'C2002', type: 'Confimorder', bugNowJsonData: '' })
  })
})

test('goods that the page could not load are never ordered', async ({ client, platform }) => {
  platform.fail(GetCartHtmlListByJson)
  await client.signIn('kehu', { buyCart: '[{"pid":"1000101","buycount":"5"}]' })
  await client.openApp('Client/confirm_order')
  await expect(client.view.getByText('获取数据失败，请返回购物车重新刷新提交')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '提交订单' })).toBeDisabled()
  await client.view.getByRole('button', { name: '重试' }).click()
  await expect(client.view.getByText('共4件商品')).toBeVisible()
  await submit(client)
  await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  expect(submissions(platform)[0]!.buypid).not.toContain('"5"')
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`gifts are chosen, and all else stays on the way there and back (${way})`, async ({
    client,
    platform,
  }) => {
    await client.signIn('kehu', { ...handOver(buyNow(curtain, '24')), IsOrderCertification: 'true' })
    await client[way]('Client/confirm_order')
    const { page } = client
    await row(client, '项目名称').click()
    await page.getByRole('dialog', { name: '项目名称' }).getByRole('textbox').fill('滨江 A&B 样板间')
    await page.getByRole('button', { name: '保 存' }).click()
    await client.view.getByRole('button', { name: '备注' }).first().click()
    await page.getByRole('dialog', { name: '商品备注' }).getByRole('textbox').fill('两片对开')
    await page.getByRole('button', { name: '保 存' }).click()
    await row(client, '优惠券').click()
    await page.getByRole('checkbox', { name: '老客立减券' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(row(client, '优惠券')).toContainText('立减10')
    const price = await textOf(total(client))

    await client.view.getByRole('button', { name: '提交订单' }).click()
    await expect(page.getByText('请选择  买就送 赠品')).toBeVisible()
    await client.view.getByRole('button', { name: '选择赠品' }).click()
    await expect(client.view.getByText('已选 0/1')).toBeVisible()
    await client.view.getByRole('checkbox').nth(1).click()
    if (way === 'openBrowser') await page.reload()
    await client.view.getByRole('button', { name: '确认' }).click()
    await page.getByRole('button', { name: '确定' }).click()

    await expect(client.view.getByRole('button', { name: '已选赠品' })).toBeVisible()
    await expect(client.view.locator('.confirm-line').nth(1)).toContainText('【赠品】')
    await expect(row(client, '项目名称')).toContainText('滨江 A&B 样板间')
    await expect(row(client, '优惠券')).toContainText('立减10')
    await expect(client.view.getByLabel('已填写')).toBeVisible()
    await expect(total(client)).toHaveText(price)
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    // Files may hang on the order's id: it stays the same.
    expect(platform.sent(GetOrderId)).toHaveLength(1)
    const [sent] = submissions(platform)
    expect(sent!.OrderProjectName).toBe('滨江 A&B 样板间')
    expect(JSON.parse(sent!.buypid)).toMatchObject([{ pid: curtain, remark: '两片对开' }])
    expect(JSON.parse(sent!.giftData)).toHaveLength(1)
    expect(await client.stored('dataJson')).toBe('')
  })
}

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`what is chosen lasts over reloads and detours, before the order has its id, too (${way})`, async ({
    client,
    platform,
    page,
  }) => {
    const { view } = client
    const dialog = (name: string) => view.getByRole('dialog', { name })
    platform.delay(GetOrderId, 20_000, 2)
    await client.signIn('kehu', { ...handOver(buyNow(bedding, '4')), IsOrderCertification: 'true' })
    await client[way]('Client/confirm_order')
    await row(client, '开具发票').click()
    await dialog('发票').getByRole('button', { name: '需要', exact: true }).click()
    await expect(dialog('发票').getByText('公司名称:')).toBeVisible()
    await dialog('发票').getByRole('button', { name: '保存' }).click()
    await row(client, '优惠券').click()
    await page.getByRole('checkbox', { name: '老客立减券' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await row(client, '积分').click()
    await page.getByLabel('使用积分').fill('500')
    await expect(row(client, '积分')).toContainText('减¥5，消耗500积分')
    await page.getByRole('button', { name: '确定' }).click()
    await row(client, '项目名称').click()
    await dialog('项目名称').getByRole('textbox').fill('滨江样板间')
    await dialog('项目名称').getByRole('button', { name: '保 存' }).click()
    await row(client, '订单备注').click()
    // A browser drops a page that is out of sight, also with a sheet open.
    await dialog('订单备注').getByRole('textbox').fill('送到后门')
    await page.reload()

    const isAsChosen = async () => {
      for (const [title, text] of [
        ['开具发票', '有限公司'],
        ['优惠券', '立减10'],
        ['积分', '减¥5，消耗500积分'],
        ['项目名称', '滨江样板间'],
        ['订单备注', '送到后门'],
      ] as const)
        await expect(row(client, title)).toContainText(text)
    }
    await isAsChosen()
    await view.getByText('收货人：').click()
    await view.locator('.address-book li').nth(1).locator('strong').first().click()
    await isAsChosen()
    await page.reload()
    await isAsChosen()
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(submissions(platform)).toMatchObject([
      { InvoiceId: '4201', deductionValue: 500, OrderProjectName: '滨江样板间', remark: '送到后门' },
    ])
    expect(await client.stored('DeliveryRemarks')).toBe('')
  })
}

test('who has no phone number binds one first, and finds the order as it was', async ({
  client,
  platform,
}) => {
  const account = platform.state.accounts.find(({ Account }) => Account === 'kehu')!
  account.customer!.LinkmanPhone = '0'
  await client.signIn('kehu', handOver(buyNow()))
  await client.openApp('Client/confirm_order')
  await row(client, '订单备注').click()
  await client.page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox').fill('周六送')
  // Closing the sheet keeps the text, too.
  await client.page.getByRole('button', { name: '关闭' }).click()
  await row(client, '积分').click()
  await client.page.getByRole('radio', { name: '不使用' }).click()
  await client.page.getByRole('button', { name: '确定' }).click()
  await client.view.getByRole('button', { name: '提交订单' }).click()
  await client.view.getByPlaceholder('请输入手机号').fill('13912345678')
  await client.view.getByRole('button', { name: '获取验证码' }).click()
  await expect.poll(() => platform.sent(SendBindPhoneCode).length).toBe(1)
  await client.view.getByPlaceholder('请输入验证码').fill('123456')
  await client.view.getByRole('button', { name: '绑定' }).click()
  await expect(row(client, '订单备注')).toContainText('周六送')
  await expect(row(client, '积分')).toContainText('本单不使用')
  await submit(client)
  await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  expect(submissions(platform)[0]).toMatchObject({ remark: '周六送', deductionValue: 0 })
})

test('another address in a browser, and no way back to an order that was sent', async ({
  client,
  platform,
}) => {
  const { page } = client
  await client.signIn('kehu', handOver(buyNow()))
  await client.openBrowser('Client/my_brisko')
  await client.openBrowser('Client/confirm_order')
  await row(client, '积分').click()
  await page.getByRole('radio', { name: '不使用' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByText('收货人：').click()
  const chosen = page.locator('.address-book li').nth(1)
  const name = await textOf(chosen.locator('strong').first())
  await chosen.locator('strong').first().click()
  // Nor does a reload bring back the points that were declined.
  for (const again of [() => page.reload(), () => Promise.resolve()]) {
    await expect(page.getByText('收货人：')).toContainText(name.split(/\s/)[0]!)
    await expect(row(client, '积分')).toContainText('本单不使用')
    await again()
  }
  await submit(client)
  // Once the payment has begun, back doesn't lead to the demand to pay either.
  await client.view.getByRole('button', { name: '立即付款' }).click()
  await expect(page).toHaveURL(/order_pay/)
  await page.goBack()
  await expect(page).toHaveURL(/my_brisko/)
  expect(submissions(platform)).toHaveLength(1)
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`an address that is entered again shows what is bought now (${way})`, async ({ client, page }) => {
    await client.signIn('kehu', handOver(buyNow(sheer, '3')))
    await client[way]('Client/confirm_order')
    await expect(client.view.getByText('共1件商品，数量:3')).toBeVisible()
    await page.evaluate(
      (text) => localStorage.setItem('saleData', text),
      handOver(buyNow(curtain, '7')).saleData,
    )
    await client[way]('Client/confirm_order')
    await expect(client.view.getByText('共1件商品，数量:7')).toBeVisible()
    // After a reload the page keeps its own purchase, whatever another page has handed over since.
    await page.evaluate((text) => localStorage.setItem('saleData', text), handOver(buyNow()).saleData)
    await page.reload()
    await expect(client.view.getByText('共1件商品，数量:7')).toBeVisible()
  })
}

test('a look at the goods leaves the product below the order as it was', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openApp('Client/ProductInfo_mobile', { Pid: curtain })
  await client.view.getByRole('button', { name: '立即购买' }).click()
  await expect(client.view.getByRole('heading', { name: '确认订单' })).toBeVisible()
  const products = page.locator('[data-view^="ProductInfo_mobile"]')
  await client.view.locator('.confirm-line .picture').first().dblclick()
  await expect(client.view.getByRole('heading', { name: '商品详情' })).toBeVisible()
  await expect(products).toHaveCount(2)
  await page.goBack()
  await expect(client.view.getByRole('heading', { name: '确认订单' })).toBeVisible()
  await expect(products).toHaveCount(1)
})

test('the way back from goods that were bought instead leads to the order as it was', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/shoppingcartMain')
  await page.getByRole('button', { name: /去结算\(3\)/ }).click()
  await row(client, '订单备注').click()
  await page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox').fill('送到仓库')
  await page.getByRole('button', { name: '保 存' }).click()
  await client.view.getByText('还有2件').click()
  await client.view.locator('.confirm-line', { hasText: '全遮光' }).first().locator('.picture').click()
  await page.frameLocator('.page-frame iframe').getByRole('button', { name: '立即购买' }).click()
  await expect(client.view.getByText('共1件商品')).toBeVisible()
  await expect(row(client, '订单备注')).toContainText('请输入订单备注')
  await client.view.getByRole('button', { name: '返回' }).click()
  // The product page is open over the order again.
  await expect(
    page.frameLocator('.page-frame iframe').getByRole('button', { name: '立即购买' }),
  ).toBeVisible()
  await page.goBack()
  await expect(client.view.getByText('共4件商品，数量:19')).toBeVisible()
  await expect(row(client, '订单备注')).toContainText('送到仓库')
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/shoppingcartMain/)
})

test('gifts wait with the cart that they were chosen for', async ({ client, page, platform }) => {
  platform.state.cart.find(({ id }) => id === curtainLine)!.count = 20
  await client.signIn('kehu')
  const { view } = client
  const settle = async (cart: string, launch = {}) => {
    await client.openApp(cart, launch)
    await view.getByRole('button', { name: /^去结算/ }).click()
    await expect(view.getByRole('heading', { name: '确认订单' })).toBeVisible()
  }
  const sentGifts = () =>
    platform
      .sent(GetCartHtmlListByJson)
      .map(({ paramJson }) => (paramJson as { selectJsonData: string }).selectJsonData !== '')
  await settle('Client/shoppingcartSub')
  await view.getByRole('button', { name: '选择赠品', exact: true }).click()
  await view.getByRole('checkbox', { name: /挂钩/ }).click()
  await view.getByRole('button', { name: '确认' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(view.getByRole('button', { name: '已选赠品' })).toBeVisible()

  // Something else is bought meanwhile.
  await client.openApp('Client/ProductInfo_mobile', { Pid: curtain })
  await view.getByRole('button', { name: '立即购买' }).click()
  await expect(view.getByText('共1件商品')).toBeVisible()
  expect(sentGifts().at(-1)).toBe(false)
  await settle('Client/shoppingcartSub')
  await expect(view.getByRole('button', { name: '已选赠品' })).toBeVisible()
  expect(sentGifts().at(-1)).toBe(true)
})

test('an order whose promotions are worked out again takes no gifts of another customer', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  platform.state.cart.find(({ id }) => id === curtainLine)!.count = 20
  await client.signIn('changjia')
  const retried = () => platform.sent(GetRetriedOrder).map(({ selectJsonData }) => selectJsonData)
  const retry = async (times: number) => {
    await client.openBrowser('Manage/RetryPromotion', { orderid: orderInCategories, cid: 'C2003' })
    await expect.poll(retried).toEqual(Array(times).fill(''))
  }
  await retry(1)
  await client.openBrowser('Manage/shoppingCart', { cid: kehu })
  await view.getByRole('button', { name: /^去结算/ }).click()
  await view.getByRole('button', { name: '选择赠品', exact: true }).click()
  await view.getByRole('checkbox', { name: /挂钩/ }).click()
  await view.getByRole('button', { name: '确认' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(view.getByRole('button', { name: '已选赠品' })).toBeVisible()
  await retry(2)
})

test('staff find the address that they chose after a detour, and the next order has its own ways', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('changjia')
  const order = async () => {
    await client.openBrowser('Manage/shoppingCart', { cid: kehu })
    await view.getByRole('button', { name: /^去结算/ }).click()
  }
  await order()
  const usual = row(client, '配送方式').locator('.van-cell__value')
  const [usualAddress, other] = platform.customer(kehu).addresses
  const method = await usual.textContent()
  await expect(view.getByText('收货人：')).toContainText(usualAddress!.consignee)
  await view.getByText('收货人：').click()
  await page.getByRole('dialog').getByText(other!.street).click()
  await row(client, '配送方式').click()
  await page.getByRole('dialog').getByText('到厂自提').click()
  await page.getByRole('button', { name: '确认' }).click()
  await row(client, '附件').click()
  await expect(page).toHaveURL(/aniordUpload/)
  await page.goBack()
  await expect(view.getByText(other!.street)).toBeVisible()
  await page.reload()
  await expect(view.getByText(other!.street)).toBeVisible()
  await expect(usual).toHaveText('到厂自提')

  // A new order, though the last one was never left by its back button: nothing of it is taken over.
  await order()
  await expect(view.getByText(usualAddress!.street)).toBeVisible()
  await expect(usual).toHaveText(method!)
})

test('a submission whose code cannot load says so, and goes on with the next tap', async ({
  client,
  platform,
  page,
}) => {
  const code = /assets\/use(LastQuestions|SendOrder)-.*\.js/
  await page.route(code, (route) => route.abort())
  await client.signIn('kehu', handOver(buyNow()))
  await client.openApp('Client/confirm_order')
  await client.view.getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('加载失败，请检查网络后重试')).toBeVisible()
  await page.unroute(code)
  await submit(client)
  await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  expect(submissions(platform)).toHaveLength(1)
})

test('a tap just before back asks nothing later', async ({ client, platform }) => {
  platform.answer(GetOrderCouponList, { Result: true, ReturnObj: [] })
  await client.signIn('kehu', handOver(buyNow()))
  const answer = await holdBack(client, /GetDeliveryMethodList/)
  await client.openApp('Client/confirm_order')
  await client.view.getByRole('button', { name: '提交订单' }).click()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.page.getByText('确认订单')).toHaveCount(0)
  await answer()
  await client.page.waitForTimeout(500)
  await expect(client.page.getByText('确定提交订单吗？')).toBeHidden()
})

test('what one purchase left behind goes with no other', async ({ client }) => {
  // A single record counts as a list of one.
  await client.signIn('kehu', { saleData: JSON.stringify(buyNow()) })
  await client.openApp('Client/confirm_order')
  await row(client, '订单备注').click()
  await client.page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox').fill('旧备注')
  await client.page.getByRole('button', { name: '保 存' }).click()
  await expect(row(client, '订单备注')).toContainText('旧备注')
  await client.view.getByRole('button', { name: '返回' }).click()
  for (const key of ['DeliveryRemarks', 'buyCart', 'confirmorderid', 'orderDeliveryId', 'uploadCount']) {
    await expect.poll(() => client.stored(key)).toBe('')
  }
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`the cart orders nothing of an abandoned purchase (${way})`, async ({ client, platform }) => {
    const { page } = client
    await client.signIn('kehu', {
      ...handOver(buyNow(curtain, '24')),
      DeliveryRemarks: '旧备注',
      DeliveryDate: '2027-01-01',
      confirmorderid: '77',
      dataJson: '[{"Id":"1001201","PromotionId":"7003"}]',
    })
    await client[way]('Client/shoppingcartMain')
    await page.getByRole('button', { name: /去结算\(3\)/ }).click()
    await expect(client.view.getByText('共4件商品，数量:19')).toBeVisible()
    await submit(client)
    await expect(page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    const [sent] = submissions(platform)
    expect(sent).toMatchObject({ remark: '', recedate: '', giftData: '' })
    expect(sent!.orderId).not.toBe('77')
    expect(JSON.parse(sent!.buypid)).toHaveLength(3)
  })
}

test('a delivery method that the seller no longer has is asked for', async ({ client, platform }) => {
  // If the delivery methods fail to load, the order doesn't go without one.
  platform.fail(GetDeliveryMethodList)
  await client.signIn('kehu', { ...handOver(buyNow()), orderDeliveryId: 'gone' })
  await client.openApp('Client/confirm_order')
  await expect(row(client, '配送方式')).toContainText('加载失败，点击重试')
  await client.view.getByRole('button', { name: '提交订单' }).click()
  const choice = client.page.getByRole('dialog', { name: '配送方式' })
  const first = choice.getByRole('radio').first()
  await expect(first).toBeChecked()
  const name = await textOf(first)
  await choice.getByRole('button', { name: '确认' }).click()
  await expect(row(client, '配送方式')).toContainText(name)
  await submit(client)
  await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
  expect(submissions(platform)[0]!.deliveryMethodId).toBe(await client.stored('orderDeliveryId'))
})

test('a distributor that is gone leads to the login', async ({ client, platform }) => {
  platform.answer(AddOrderByJson, { Result: false, Message: '分销关系已解除', State: '10001' })
  await client.signIn('kehu', handOver(buyNow()))
  await client.openApp('Client/confirm_order')
  await submit(client)
  await expect(client.page.getByText('分销关系已解除')).toBeVisible()
  await client.page.getByRole('button', { name: '重新登录' }).click()
  await expect(client.page.getByRole('button', { name: '登录', exact: true })).toBeVisible()
  expect(await client.stored('token')).toBe('')
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`an order whose login has run out goes after the next one, as it was (${way})`, async ({
    client,
    platform,
  }) => {
    await client.signIn('kehu', handOver(buyNow()))
    await client[way]('Client/confirm_order')
    await row(client, '订单备注').click()
    await client.page.getByRole('dialog', { name: '订单备注' }).getByRole('textbox').fill('送到后门')
    await client.page.getByRole('button', { name: '保 存' }).click()
    const sum = await textOf(total(client))
    platform.answer(AddOrderByJson, { Result: false, Message: '登录已失效，请重新登录' })
    await submit(client)
    await client.page.getByRole('dialog').getByRole('button', { name: '重新登录' }).click()
    await client.logIn()
    await expect(row(client, '订单备注')).toContainText('送到后门')
    await expect(total(client)).toHaveText(sum)
    await submit(client)
    await expect(client.page.getByText('订单提交成功，请您尽快付款')).toBeVisible()
    expect(submissions(platform)[1]).toMatchObject({ remark: '送到后门' })
  })
}

test('back from a reservation leads to its product in a browser', async ({ client }) => {
  const reserved: SaleEntry = {
    flag: 'productlist',
    salePid: presale,
    saleCount: '2',
    salePressId: '7101',
  }
  await client.signIn('kehu', handOver(reserved))
  await client.openBrowser('Client/my_brisko')
  await client.openBrowser('Client/confirm_order')
  await expect(client.view.getByText('共1件商品，数量:2')).toBeVisible()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.page).toHaveURL(/ProductInfo_mobile\.html\?Pid=1000401&isSalePress=productlist/)
})

test('a look at the confirmation leaves the history of a browser as it was', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/my_brisko')
  await client.openBrowser('Client/shoppingcartMain')
  await client.view.getByRole('button', { name: /结算/ }).click()
  await expect(page).toHaveURL(/confirm_order/)
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/shoppingcartMain/)
  await page.goBack()
  await expect(page).toHaveURL(/my_brisko/)
})

test('no delivery before today', async ({ client }) => {
  await client.signIn('kehu', { DeliveryDate: '2020-01-31' })
  await client.openApp('Client/confirm_order')
  await row(client, '交货日期').click()
  const wheels = client.view.getByRole('dialog', { name: '交货日期' })
  // The Swedish write dates as the system does.
  const today = new Date().toLocaleDateString('sv')
  await expect(wheels.getByRole('button', { name: '年' }).first()).toHaveText(`${today.slice(0, 4)}年`)
  await wheels.getByRole('button', { name: '确认' }).click()
  await expect(row(client, '交货日期')).toContainText(today)
})

test('a specification opens where it is cut', async ({ client, page }) => {
  await client.signIn('kehu', handOver(buyNow(curtain)))
  await client.openApp('Client/confirm_order')
  const specification = client.view.getByRole('button', { name: '雾灰 宽150×高270cm' })
  await expect(specification).toBeDisabled()
  await page.setViewportSize({ width: 240, height: 800 })
  const { height } = (await specification.boundingBox())!
  await specification.click()
  await expect.poll(async () => (await specification.boundingBox())!.height).toBeGreaterThan(height)
})

test('goods of one shop stand together', async ({ client }) => {
  await client.signIn('liancai', handOver(buyNow(shopGoods), buyNow('2000201'), buyNow('2002101')))
  await client.openApp('Client/confirm_order')
  await client.view.getByText('还有1件').click()
  await expect(client.view.locator('.confirm-goods-shop')).toHaveCount(2)
})
