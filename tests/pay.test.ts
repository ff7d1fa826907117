import type { Locator } from '@playwright/test'
import { GetCustomerPaymentList, GetCustomerProceedsList } from '../src/platform/customer.ts'
import { GetToken } from '../src/platform/payApi.ts'
import {
  GetCombPay,
  GetManufacturersIsOpenpay,
  GetOrderAliPay,
  GetWeixinPayPageCode,
  SetOrderOnlinePay,
} from '../src/platform/onlinePay.ts'
import { checkOrderRepeat } from '../src/platform/order.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { kehu, orderInCategories, unpaidOrder, urgentOrder, voidOrder } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const orderid = unpaidOrder

test.beforeEach(({ platform }) => {
  platform.customer(kehu).isPartPay = false
})

const sumOf = (platform: SamplePlatform, id = orderid) =>
  platform.state.orders.find((order) => order.id === id)!.sums.total.toFixed(2)

const orderNo = (platform: SamplePlatform) => platform.state.orders.find(({ id }) => id === orderid)!.no

type SentPayments = Record<string, { money: string; orderinfo: string }>

const ways = { app: 'openApp', browser: 'openBrowser' } as const
type Way = keyof typeof ways

async function openOrderPay(client: Client, id = orderid, way: Way = 'app') {
  await client.signIn(id === orderInCategories ? 'huiyuan' : 'kehu')
  await client[ways[way]]('Client/order_pay', { orderid: id, money: '1.00' })
}

async function openDeposit(client: Client, id = orderid, way: Way = 'app') {
  await openOrderPay(client, id, way)
  await client.view.getByText('预存款总余额').click()
  await expect(client.view.getByRole('heading', { name: '预存款支付' })).toBeVisible()
}

async function openAnew(client: Client, id = orderid, way: Way = 'app') {
  await client.close()
  await openOrderPay(client, id, way)
}

const payButton = (client: Client) => client.view.getByRole('button', { name: '确认支付' })
const depositOf = (platform: SamplePlatform) =>
  platform.customer(kehu).deposits.reduce((sum, one) => sum + one.balance, 0)

for (const way of ['app', 'browser'] as const) {
  test(`an order is paid from the deposit, once (${way})`, async ({ client, page, platform }) => {
    const before = depositOf(platform)
    const sum = sumOf(platform)
    await openDeposit(client, orderid, way)

    await client.view.getByText('备注').click()
    await page.getByLabel('备注内容').fill('第一批,加急,谢谢')
    await page.getByRole('button', { name: '保 存' }).click()
    platform.delay(GetCombPay, 300)
    await payButton(client).dblclick()

    await expect(page.getByRole('heading', { name: '提交成功' }).first()).toBeVisible()
    await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
    const sent = platform.sent(GetCombPay)
    expect(sent).toHaveLength(1)
    expect(sent[0]?.paramJson).toMatchObject({
      Sence: '3',
      CustomerId: kehu,
      OrderId: orderid,
      PayList: [
        { PaymentType: '2', PayId: '0', DepositCategoryId: '0', Money: sum, Remark: '第一批,加急,谢谢' },
      ],
    })
    expect(before - depositOf(platform)).toBeCloseTo(Number(sum), 6)
    expect(await client.stored('confirmPayid')).toBe('')

    const points = page.getByRole('dialog', { name: '获得积分' })
    await points.getByRole('button', { name: '关闭' }).click()
    await page.reload()
    await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
    await client.rest()
    await expect(points).toHaveCount(0)
    // In the app back leads on as well, never to the payment.
    if (way === 'app') await page.goBack()
    else await page.getByText('查看 >>').click()
    await expect(page.getByRole('heading', { name: '账单' })).toBeVisible()
    await expect(page.locator('.journal-row').first()).toContainText(`¥${sum}`)

    await openAnew(client, orderid, way)
    await expect(client.view.getByText('这笔订单已没有待付金额')).toBeVisible()
  })
}

test.describe('a payment without an answer', () => {
  const unknown = '付款结果未知'

  test('is not offered again when it was carried out', async ({ client, page, platform }) => {
    await openDeposit(client)
    platform.loseAnswer(GetCombPay)
    await payButton(client).click()
    await expect(page.getByText(unknown)).toBeVisible()
    await page.getByRole('button', { name: '查看订单' }).click()
    await expect(client.view.locator('.order-card').first()).toBeVisible()
    await expect(payButton(client)).toBeHidden()

    await openAnew(client)
    await expect(client.view.getByText(`上次支付的￥${sumOf(platform)}已经成功，无需重复支付`)).toBeVisible()
    await expect(client.view.getByText('预存款支付')).toBeHidden()
    expect(platform.sent(GetCombPay)).toHaveLength(1)
  })

  test('holds its page until it is known', async ({ client, page, platform }) => {
    await openDeposit(client)
    const answer = platform.hold(GetCombPay)
    await payButton(client).click()
    await expect.poll(() => platform.sent(GetCombPay).length).toBe(1)
    await page.goBack()
    await expect(page.getByText('正在提交，请稍候')).toBeVisible()
    answer()
    await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
  })

  test('leads to the orders though the network is gone', async ({ client, page, platform }) => {
    await openDeposit(client)
    await client.rest()
    platform.fail(GetCombPay)
    await payButton(client).click()
    await expect(page.getByText(unknown)).toBeVisible()
    await page.route('**/*', (route) => route.abort('connectionrefused'))
    await page.getByRole('button', { name: '查看订单' }).click()
    await expect(client.view.getByRole('button', { name: '筛选' })).toBeVisible()
    await page.unroute('**/*')
    await client.view.getByRole('button', { name: '重试' }).click()
    await expect(client.view.locator('.order-card').first()).toBeVisible()
  })

  test('is not called a success when the order is void', async ({ client, page, platform }) => {
    await openDeposit(client)
    platform.fail(GetCombPay)
    await payButton(client).click()
    await expect(page.getByText(unknown)).toBeVisible()
    platform.state.orders.find((order) => order.id === orderid)!.state = 7
    await openAnew(client)
    await expect(client.view.getByText(/^订单已作废。如果上次支付的￥1180.00已经扣款/)).toBeVisible()
  })

  test('of a part leads on to the rest, and not to the same part once more', async ({
    client,
    page,
    platform,
  }) => {
    platform.customer(kehu).isPartPay = true
    await openOrderPay(client, orderid, 'browser')
    await client.view.getByLabel('支付金额').fill('300')
    await client.view.getByText('预存款总余额').click()
    platform.loseAnswer(GetCombPay)
    await payButton(client).click()
    await expect(page.getByText(unknown)).toBeVisible()
    await page.reload()
    await expect(client.view.getByText('上次支付的￥300.00已经成功')).toBeVisible()
    await page.reload()
    await expect(client.view.getByText('订单还需支付￥880.00')).toBeVisible()
    await expect(payButton(client)).toBeHidden()
    await client.view.getByRole('button', { name: '继续付款' }).click()
    await expect(client.view.getByLabel('支付金额')).toHaveValue('880.00')
  })

  test('is told of when it was answered after its customer had gone back', async ({ client, platform }) => {
    platform.customer(kehu).isPartPay = true
    await openOrderPay(client, orderid, 'browser')
    await client.view.getByLabel('支付金额').fill('300')
    await client.view.getByText('预存款总余额').click()
    await client.backBefore('pay_success', () => payButton(client).click())
    await expect(client.view.getByText('上次支付的￥300.00已经成功')).toBeVisible()
    await expect(client.view.getByLabel('支付金额')).toHaveValue('880.00')
  })

  test('can be made again when it never arrived', async ({ client, page, platform }) => {
    await page.clock.install()
    await openDeposit(client)
    platform.fail(GetCombPay)
    await payButton(client).click()
    await expect(page.getByText(unknown)).toBeVisible()

    // The app is closed before anything is pressed, and opened again.
    await page.reload()
    await expect(client.view.getByText('正在确认上次付款的结果')).toBeVisible()
    await expect(payButton(client)).toBeHidden()
    await page.clock.fastForward(60_000)
    await expect(client.view.getByText(`上次支付的￥${sumOf(platform)}没有成功，未扣款`)).toBeVisible()
    await payButton(client).click()
    await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
    expect(platform.state.payments.filter((payment) => payment.order === orderid)).toHaveLength(1)
  })
})

test.describe('an order that is open twice', () => {
  test('is paid once', async ({ client, page, platform }) => {
    await openDeposit(client, orderid, 'browser')
    const other = await page.context().newPage()
    await other.goto(page.url())
    const press = other.getByRole('button', { name: '确认支付' })
    await expect(press).toBeEnabled()

    const answer = platform.hold(GetCombPay)
    await payButton(client).click()
    await expect.poll(() => platform.sent(GetCombPay).length).toBe(1)
    await press.click()
    await expect(other.getByText('正在确认上次付款的结果')).toBeVisible()
    answer()
    await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
    await expect(other.getByText('这笔订单已没有待付金额')).toBeVisible()
    expect(platform.sent(GetCombPay)).toHaveLength(1)
  })

  test('shows what is left before it takes money', async ({ client, page, platform }) => {
    await openDeposit(client)
    await expect(payButton(client)).toBeEnabled()
    const part = { ...platform.state.payments.find(({ kind }) => kind === 3)!, id: '1', sentAs: '1' }
    platform.state.payments.push({ ...part, order: orderid, money: 200, state: 2 })
    const rest = (Number(sumOf(platform)) - 200).toFixed(2)
    await payButton(client).click()
    await expect(page.getByText('订单金额或余额有变化，请核对后再支付')).toBeVisible()
    await expect(client.view.locator('.deposit-page .van-cell').first()).toHaveText(`支付金额¥${rest}`)
    expect(platform.sent(GetCombPay)).toHaveLength(0)
    await payButton(client).click()
    await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
    expect(platform.sent(GetCombPay)[0]).toMatchObject({ paramJson: { PayList: [{ Money: rest }] } })
  })
})

test('an order that got dearer is offered at what it costs now', async ({ client, page, platform }) => {
  await openDeposit(client)
  await expect(payButton(client)).toBeEnabled()
  const { sums } = platform.order(orderid)
  Object.assign(sums, { total: sums.total + 320, oldSum: sums.oldSum + 320 })
  await payButton(client).click()
  await expect(page.getByText('订单金额或余额有变化，请核对后再支付')).toBeVisible()
  const sum = client.view.locator('.deposit-page .van-cell').first()
  await expect(sum).toHaveText('订单金额订单有改动，原为¥1180.00¥1500.00')
  await payButton(client).click()
  await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
  expect(platform.sent(GetCombPay)).toMatchObject([{ paramJson: { PayList: [{ Money: '1500.00' }] } }])
})

test('a sum that changes under the question whether to pay again does not go', async ({
  client,
  page,
  platform,
}) => {
  platform.fail(GetCustomerProceedsList, Infinity)
  await openDeposit(client)
  await payButton(client).click()
  await expect(page.getByText('确定继续付款吗？')).toBeVisible()
  const { sums } = platform.order(orderid)
  await client.switchApps(() => Object.assign(sums, { total: sums.total + 320, oldSum: sums.oldSum + 320 }))
  await client.rest()
  await client.press('继续付款', page.getByRole('dialog'))
  await expect(page.getByText('订单金额或余额有变化，请核对后再支付')).toBeVisible()
  expect(platform.sent(GetCombPay)).toHaveLength(0)
})

test('a refused payment says why, and what was typed stays', async ({ client, page, platform }) => {
  await openDeposit(client)
  await expect.poll(() => client.stored('confirmPayid')).toBeTruthy()
  const payId = await client.stored('confirmPayid')

  platform.answer(checkOrderRepeat, '{"Result":false,"Message":"订单正在付款中"}')
  await payButton(client).click()
  await expect(page.getByText('订单正在付款中')).toBeVisible()
  expect(platform.sent(GetCombPay)).toHaveLength(0)

  platform.answer(GetCombPay, '支付失败')
  await payButton(client).click()
  await expect(page.getByText('支付失败')).toBeVisible()
  expect(await client.stored('confirmPayid')).toBe(payId)

  platform.answer(GetCombPay, '{"Result":false,"Message":"预存款已冻结"}')
  await payButton(client).click()
  await expect(page.getByText('预存款已冻结')).toBeVisible()
  expect(await client.stored('confirmPayid')).toBe('')
  // That payment is over: the next one begins with the choice of its way.
  await expect(payButton(client)).toBeHidden()
  await expect(client.view.getByRole('button', { name: '重新选择支付方式' })).toBeVisible()
  expect(platform.sent(GetCombPay)).toHaveLength(2)
})

test('an amount that is wrong goes nowhere, a part of the order does', async ({ client, page, platform }) => {
  platform.customer(kehu).isPartPay = true
  const sum = sumOf(platform)
  await openOrderPay(client)
  const amount = client.view.getByLabel('支付金额')
  await expect(amount).toHaveValue(sum)

  for (const [typed, refusal] of [
    ['', '请输入支付金额'],
    ['0', '支付金额必须大于0'],
    ['-3', '支付金额必须大于0'],
    ['10.005', '支付金额最多两位小数'],
    [String(Number(sum) + 1), `支付金额不能大于待付金额￥${sum}`],
    ['99999', '预存款金额不足'],
  ] as const) {
    await amount.fill(typed)
    await client.view.getByText('预存款支付').click()
    await expect(page.getByText(refusal)).toBeVisible()
  }
  await expect(client.view.getByRole('heading', { name: '订单付款' })).toBeVisible()

  await amount.fill('72.5')
  await client.view.getByText('预存款支付').click()
  // The page asks for the amount that was typed, not for the whole order.
  await expect(client.view.locator('.deposit-page .van-cell').first()).toHaveText(/^支付金额\s*¥72\.50$/)
  await payButton(client).click()
  await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
  expect(platform.sent(GetCombPay)[0]).toMatchObject({ paramJson: { PayList: [{ Money: '72.50' }] } })
  const rest = (Number(sum) - 72.5).toFixed(2)
  await expect(client.view.getByText(`￥${rest}`)).toBeVisible()
  await client.view.getByRole('button', { name: '继续付款' }).click()
  await expect(amount).toHaveValue(rest)
})

test('a payment is spread over the categories, and its sum shown while typing', async ({
  client,
  page,
  platform,
}) => {
  const total = sumOf(platform, orderInCategories)
  await openOrderPay(client, orderInCategories)
  await client.view.getByText('微信支付').click()
  await expect(page.getByText('订单金额含指定预存款支付，请使用预存款支付')).toBeVisible()
  await client.view.getByText('预存款总余额').click()

  const general = client.view.getByLabel('通用预存款')
  const curtains = client.view.getByLabel('窗饰专款')
  const sum = client.view.getByRole('status')
  await expect(sum).toHaveText(`合计 ￥${total}`)
  await expect(general).toHaveAttribute('inputmode', 'decimal')
  const [most, bound] = [Number(await general.inputValue()), Number(await curtains.inputValue())]

  // What was cleared isn't taken, whatever is changed or pressed next.
  await curtains.fill('')
  await general.fill(String(most - 1))
  await payButton(client).click()
  await expect(page.getByText(`支付金额需等于￥${total}`)).toBeVisible()
  await expect(curtains).toHaveValue('0')
  await curtains.fill(String(bound))

  // What was cut to its limit stays so when the page is loaded anew.
  await general.fill('99999')
  await general.blur()
  await expect(general).toHaveValue('8000')
  await page.reload()
  await expect(general).toHaveValue('8000')

  await general.fill((most - 10.25).toFixed(2))
  await expect(sum).toContainText('还差￥10.25')
  await payButton(client).click()
  await expect(page.getByText(`支付金额需等于￥${total}`)).toBeVisible()
  await curtains.fill((bound + 10.25).toFixed(2))
  await payButton(client).click()
  await expect(page.getByText('提交成功，请等待确认')).toBeVisible()
  const balances = platform
    .customer('C2003')
    .deposits.slice(0, 2)
    .map((deposit) => deposit.balance)
  expect(balances).toEqual([expect.closeTo(8000 - most + 10.25, 6), expect.closeTo(3000 - bound - 10.25, 6)])
})

test('WeChat Pay: nothing paid stays here, a payment is booked', async ({ client, page, platform }) => {
  await openOrderPay(client)
  const wechat = client.view.getByText('微信支付')
  await wechat.click()
  await page.getByRole('button', { name: '支付失败' }).click()
  await expect(page.locator('.phone-toast')).toHaveText('支付失败')
  expect(platform.sent(SetOrderOnlinePay)).toHaveLength(0)

  // The money has left, and the platform doesn't hear of it.
  platform.fail(SetOrderOnlinePay, Infinity)
  await wechat.click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await expect(page.getByText('我们将尽快为您安排发货')).toBeVisible()
  expect(platform.state.payments.filter((payment) => payment.order === orderid)).toHaveLength(0)
  platform.calm()
  await openAnew(client)
  await expect(client.view.getByText('这笔订单已没有待付金额')).toBeVisible()
  expect(platform.state.payments.find((payment) => payment.order === orderid)).toMatchObject({
    type: 3,
    money: Number(sumOf(platform)),
  })
})

test('money that the platform did not hear of is told again, though its page has closed', async ({
  client,
  page,
  platform,
}) => {
  await openOrderPay(client)
  platform.fail(SetOrderOnlinePay, Infinity)
  await client.view.getByText('微信支付').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await page.getByRole('button', { name: '查看订单' }).click()
  const order = client.view.getByRole('article').filter({ hasText: orderNo(platform) })
  await expect(order.getByText('立即付款')).toBeVisible()
  await client.rest()
  platform.calm()
  const booked = () => platform.state.payments.filter((payment) => payment.order === orderid)
  await expect.poll(() => booked().length).toBe(1)
  await expect.poll(() => client.stored('sentPayments')).toBe('{}')
  await expect(order.getByText('立即付款')).toBeHidden()
})

test.describe('an order that was paid when the connection broke, and the app was closed,', () => {
  const booked = (platform: SamplePlatform) =>
    platform.state.payments.filter((payment) => payment.order === orderid).length

  test.beforeEach(async ({ client, page, platform }) => {
    await openOrderPay(client)
    platform.fail(SetOrderOnlinePay, Infinity)
    await client.view.getByText('微信支付').click()
    await page.getByRole('button', { name: '支付成功' }).click()
    await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()
    await client.close()
  })

  for (const way of ['app', 'browser'] as const) {
    test(`is booked once it is open again, and the orders say so (${way})`, async ({ client, platform }) => {
      platform.calm()
      const book = platform.hold(SetOrderOnlinePay)
      await client[ways[way]]('Client/my_order', { attName: '待付款' })
      // The list is older than the booking.
      await expect(client.view.getByText(orderNo(platform))).toBeVisible()
      await client.rest()
      expect(booked(platform)).toBe(0)
      book()
      await expect(client.view.getByText(orderNo(platform))).toBeHidden()
      expect(booked(platform)).toBe(1)
      await expect.poll(() => client.stored('sentPayments')).toBe('{}')
    })
  }

  test('is booked after a login that had run out meanwhile', async ({ client, page, platform }) => {
    platform.calm()
    platform.tokens.clear()
    platform.state.tokens.clear()
    await client.openApp('Client/my_order')
    await client.press('重新登录', page.getByRole('dialog'))
    await client.logIn('kehu')
    await expect.poll(() => booked(platform)).toBe(1)
  })

  test('is not cancelled without a word about its money', async ({ client, page, platform }) => {
    await client.openApp('Client/order_info', { orderid })
    await client.press('取消订单')
    const question = page.getByRole('dialog')
    await expect(question).toContainText('您为这笔订单发起过¥1180.00的付款，还没有到账')
    await client.press('再想想', question)
    platform.calm()
    await client.press('取消订单')
    await expect(page.getByText('订单状态已变化，请核对')).toBeVisible()
    await expect(client.view.getByRole('button', { name: '取消订单' })).toBeHidden()
    expect(booked(platform)).toBe(1)
  })
})

test('money that the platform refuses to book is no success', async ({ client, page, platform }) => {
  await openOrderPay(client)
  platform.answer(SetOrderOnlinePay, { Result: false, Message: '订单已作废' })
  await client.view.getByText('微信支付').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await expect(page.getByText('微信已付款￥1180.00，但订单没有入账：订单已作废')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).click()

  // The platform is told of the payment again, and books it this time.
  await expect(client.view.getByText('这笔订单已没有待付金额')).toBeVisible()
})

/** Opens an order and pays parts of it by WeChat, which the platform refuses to book until it is calm. */
async function payUnbooked(client: Client, platform: SamplePlatform, ...parts: string[]) {
  platform.customer(kehu).isPartPay = true
  await openOrderPay(client)
  platform.answer(SetOrderOnlinePay, { Result: false, Message: '系统繁忙' }, Infinity)
  for (const part of parts) {
    await client.view.getByLabel('支付金额').fill(part)
    await client.view.getByText('微信支付').click()
    await client.page.getByRole('button', { name: '支付成功' }).click()
    await expect(client.page.getByText(`微信已付款￥${part}.00，但订单没有入账：系统繁忙`)).toBeVisible()
    await client.page.getByRole('button', { name: '确认' }).click()
  }
}

test('a part that the platform could not book is not offered again without a word', async ({
  client,
  platform,
}) => {
  await payUnbooked(client, platform, '300')

  await client.view.getByLabel('支付金额').fill('880')
  await client.view.getByText('预存款总余额').click()
  await payButton(client).click()
  await expect(client.view.getByText('￥300.00')).toBeVisible()
  await client.press('继续付款')
  await expect(client.view.getByText('上次支付的￥300.00没有到账')).toBeVisible()
  platform.calm()
  await client.switchApps()
  await expect(client.view.getByText('这笔订单已没有待付金额')).toBeVisible()
  await expect(client.view.getByText('没有到账')).toBeHidden()
  const paid = platform.state.payments.filter(({ order }) => order === orderid)
  expect(paid.map(({ money }) => money)).toEqual([880, 300])
})

test('of two parts the one that is booked is not taken for the other', async ({ client, page, platform }) => {
  await payUnbooked(client, platform, '400', '300')
  const notes = async () => Object.values(JSON.parse((await client.stored('sentPayments'))!) as SentPayments)
  const last = (await notes()).find(({ money }) => money === '300.00')!
  platform.calm()
  // The former part is booked, the last one still isn't.
  await page.route(/SetOrderOnlinePay/, (route) =>
    (route.request().postDataJSON() as { orderinfo: string }).orderinfo === last.orderinfo
      ? route.fulfill({ json: { Result: false, Message: '系统繁忙' } })
      : route.continue(),
  )
  await client.switchApps()
  await expect(client.view.getByLabel('支付金额')).toHaveValue('780.00')
  await expect(client.view.getByText('上次支付的￥300.00没有到账')).toBeVisible()
  expect(await notes()).toMatchObject([{ money: '300.00' }])
})

for (const [word, answers] of [
  ['is booked', true],
  ['is booked without an answer', false],
] as const) {
  test(`a payment from the deposit isn't taken for a former part that ${word}`, async ({
    client,
    page,
    platform,
  }) => {
    await payUnbooked(client, platform, '590')
    await client.view.getByLabel('支付金额').fill('590')
    await client.view.getByText('预存款总余额').click()
    platform.fail(GetCombPay)
    await payButton(client).click()
    await expect(page.getByText('付款结果未知')).toBeVisible()
    platform.calm()
    await page.route(/SetOrderOnlinePay/, async (route) => {
      const response = await route.fetch()
      if (answers) await route.fulfill({ response })
    })
    await openAnew(client)
    // The request for the former part would be given up after 20 s.
    await expect(client.view.getByText('正在确认上次付款的结果')).toBeVisible({ timeout: 10_000 })
    await expect(payButton(client)).toBeHidden()
    expect(platform.state.payments.filter(({ order }) => order === orderid)).toHaveLength(1)
  })
}

test('a part that was paid is no less paid for a former one that was given up', async ({
  client,
  page,
  platform,
}) => {
  platform.customer(kehu).isPartPay = true
  // This platform knows no online payments; money that has come it books all the same.
  let givenUp: string | undefined
  await page.route(/SetOrderOnlinePay/, async (route) => {
    const { orderinfo } = route.request().postDataJSON() as { orderinfo: string }
    givenUp ??= orderinfo
    if (orderinfo !== givenUp) await route.fetch()
    await route.fulfill({ status: 500 })
  })
  for (const part of ['300', '400']) {
    await openAnew(client)
    await client.view.getByLabel('支付金额').fill(part)
    await client.view.getByText('支付宝支付').click()
    await page.getByRole('button', { name: '支付成功' }).click()
    await expect(client.view.getByText(`￥${part}.00`)).toBeVisible()
  }
  await openAnew(client)
  await expect(client.view.getByText('上次支付的￥400.00已经成功')).toBeVisible()
  await expect(client.view.getByLabel('支付金额')).toHaveValue('780.00')
})

test('two parts that the platform refused to book for a moment are both booked later', async ({
  client,
  platform,
}) => {
  await payUnbooked(client, platform, '300', '880')
  await client.rest()
  platform.calm()
  await openAnew(client)
  const booked = () => platform.state.payments.filter(({ order }) => order === orderid)
  await expect.poll(() => booked().length).toBe(2)
  await expect.poll(() => client.stored('sentPayments')).toBe('{}')
})

test.describe('with isDemo off', () => {
  test.use({ settings: { isDemo: false } })
  test('a payment that left the page is looked up on the way back', async ({
    client,
    page,
    platform,
    site,
  }) => {
    platform.answer(GetOrderAliPay, {
      Result: true,
      Message: '',
      ReturnObj: { orderinfo: { payId: 'p1' }, para: `${site}/Client/weixPay.html` },
    })
    await openOrderPay(client, orderid, 'browser')
    await client.view.getByText('支付宝支付').click()
    await expect(page.getByRole('heading', { name: '确认付款' })).toBeVisible()
    // Nor does a server that doesn't know this call hold the order up.
    platform.serve(SetOrderOnlinePay, () => {
      throw new Error('Unknown web method')
    })
    await page.goBack()
    await expect(client.view.getByText('没有到账。如果已经扣款，请联系商家，不要重复付款')).toBeVisible()
    await expect(client.view.getByText('预存款支付')).toBeVisible()
    expect(platform.sent(SetOrderOnlinePay)[0]).toMatchObject({ orderinfo: '{"payId":"p1"}' })

    // The payment is booked only later: the next tap finds it, and nobody pays twice.
    await client.openBrowser('Client/order_pay', { orderid })
    await expect(client.view.getByText('没有到账。如果已经扣款，请联系商家，不要重复付款')).toBeVisible()
    platform.serve(SetOrderOnlinePay, () => {
      const payment = platform.state.payments.find(({ kind }) => kind === 3)!
      platform.state.payments.push({ ...payment, order: orderid, money: Number(sumOf(platform)), state: 2 })
      return { Result: true }
    })
    await client.view.getByText('支付宝支付').click()
    await expect(client.view.getByText('这笔订单已没有待付金额')).toBeVisible()
    expect(platform.sent(GetOrderAliPay)).toHaveLength(1)
  })

  test('the way to its page can be stopped: then there are the others, and the way back', async ({
    client,
    page,
    platform,
    site,
  }) => {
    await page.route('**/slow.html', () => {})
    platform.answer(GetOrderAliPay, {
      Result: true,
      Message: '',
      ReturnObj: { orderinfo: { payId: 'p1' }, para: `${site}/slow.html` },
    })
    platform.answer(SetOrderOnlinePay, { Result: false, Message: '未付款' }, Infinity)
    await client.signIn('kehu')
    await client.openBrowser('Client/my_order')
    await openOrderPay(client, orderid, 'browser')
    // Presses the browser's stop button as soon as the sign for waiting shows.
    await page.evaluate(() => {
      const look = new MutationObserver(() => document.querySelector('.phone-waiting') && stop())
      look.observe(document.body, { childList: true })
    })
    await client.view.getByText('支付宝支付').click()
    await client.view.getByText('预存款总余额').click()
    await expect(client.view.getByRole('heading', { name: '预存款支付' })).toBeVisible()
    await page.goBack()
    await client.press('返回')
    await expect(page).toHaveURL(/my_order/)
  })

  test('the app offers no way that it can not pay', async ({ client }) => {
    await openOrderPay(client)
    await expect(client.view.getByText('预存款支付')).toBeVisible()
    await expect(client.view.getByText(/微信支付|支付宝支付/)).toHaveCount(0)
  })
})

test.describe('in WeChat', () => {
  test.use({ settings: { isDemo: false }, userAgent: 'Chrome/126.0 Mobile MicroMessenger/8.0' })
  test('its own page takes the payment, and the order tells what became of it', async ({
    client,
    page,
    platform,
    site,
  }) => {
    await openOrderPay(client, orderid, 'browser')
    const wechat = client.view.getByText('微信支付')
    platform.answer(GetWeixinPayPageCode, '')
    await wechat.click()
    await expect(page.getByText('请检查是否开通微信支付并已配置')).toBeVisible()

    platform.answer(GetWeixinPayPageCode, `${site}/Client/weixPay.html`)
    await wechat.click()
    await expect(page.getByRole('heading', { name: '确认付款' })).toBeVisible()
    expect(platform.sent(GetWeixinPayPageCode).at(-1)).toMatchObject({
      orderId: orderid,
      total_fee: (Number(sumOf(platform)) * 100).toFixed(0),
    })
    await client.openBrowser('Client/order_pay', { orderid })
    await expect(client.view.getByText('没有到账。如果已经扣款，请联系商家，不要重复付款')).toBeVisible()
    await expect(wechat).toBeVisible()
  })
})

test('the ways of paying can be asked for again, and end with the time to pay', async ({
  client,
  page,
  platform,
}) => {
  await page.clock.install()
  platform.fail(GetManufacturersIsOpenpay)
  await openOrderPay(client, urgentOrder)
  await client.view.getByRole('button', { name: '重试' }).click()
  await expect(client.view.getByText('预存款支付')).toBeVisible()
  await expect(client.view.getByRole('timer')).toContainText('支付剩余 00时34分')
  await page.clock.fastForward('35:01')
  await expect(client.view.getByText('支付时间已过')).toBeVisible()
  await expect(client.view.getByText('预存款支付')).toBeHidden()
})

test('business pay finds its token ready, and without it no password is sent', async ({
  client,
  platform,
}) => {
  await client.openApp()
  await client.view.getByLabel('账号').fill('kehu')
  await client.view.getByLabel('密码', { exact: true }).fill('123456')
  await client.view.getByRole('checkbox', { name: '已阅读并同意' }).click()
  await client.view.getByLabel('密码', { exact: true }).press('Enter')
  await expect(client.page.getByRole('button', { name: '首页', exact: true })).toBeVisible()
  const openAgain = async () => {
    await client.openApp('Client/order_pay', { orderid })
    await expect(client.view.getByText('预存款支付')).toBeVisible()
  }
  await openAgain()
  await client.rest()
  expect(platform.sent(GetToken)).toHaveLength(0)
  const offers = { isBalancePayment: true, isWxBusinessPay: true }
  platform.answer(GetManufacturersIsOpenpay, JSON.stringify(offers))
  await openAgain()
  await expect(client.view.getByText('腾讯微企付')).toBeVisible()
  await expect.poll(() => client.stored('payToken')).toMatch(/^pay\./)
})

test('a page that only names a sum leads on, and says what is paid', async ({ client }) => {
  await client.signIn('kehu')
  await client.openBrowser('Client/weixPay', { orderid, money: '1.00' })
  await client.view.getByRole('button', { name: '选择付款方式' }).click()
  await expect(client.view.getByLabel('支付金额')).toHaveValue('1180.00')
  await client.openBrowser('Client/pay_record', { orderid: voidOrder })
  await expect(client.view.locator('.van-cell', { hasText: '已付金额' })).toContainText('￥0.00')
})

test('an order that is paid needs no word about it at the next one', async ({ client }) => {
  await client.signIn('kehu', { sentOrders: JSON.stringify({ [kehu]: orderid }) })
  await client.openBrowser('Client/pay_success', { orderId: orderid, ordermony: '1180.00' })
  await expect.poll(() => client.stored('sentOrders')).toBe('{}')
})

test.describe('bills', () => {
  const rows = (client: Client): Locator => client.view.getByRole('tabpanel').locator('.journal-row')

  test('are there in all tabs, under the months, and open whole', async ({ client, page, platform }) => {
    await client.signIn('kehu')
    await client.openApp('Client/user_money_accounts')
    await expect(rows(client).first()).toContainText('流水号：')
    const months = await client.view.getByRole('tabpanel').locator('.journal-month').allTextContents()
    expect(months.length).toBeGreaterThan(1)
    expect(new Set(months).size).toBe(months.length)
    const first = { PageIndex: '1', PageCount: '20', PaymentType: '0', StartTime: '', EndTime: '' }
    const tabs = ['0', '1', '5', '3', '6', '2', '4'].map((TabIndex) => ({ TabIndex, ...first }))
    await expect.poll(() => platform.sent(GetCustomerPaymentList)).toEqual(expect.arrayContaining(tabs))
    expect(platform.sent(GetCustomerPaymentList)).toHaveLength(tabs.length)

    await client.view.getByRole('tab', { name: '返点' }).click()
    await expect(rows(client).filter({ hasText: '¥860.50' })).toBeVisible()
    await rows(client).filter({ hasText: '¥860.50' }).click()
    await expect(page.getByRole('heading', { name: '收支详情' })).toBeVisible()
    await expect(client.view.getByText('860.50', { exact: true })).toBeVisible()
    await client.view.getByText('三季度返点...').click()
    await expect(page.getByLabel('备注内容')).toHaveValue('三季度返点')
  })

  test('stand there whatever `Result` says beside them', async ({ client, platform }) => {
    await client.signIn('kehu')
    const payment = { IdStr: '1', PaymentNo: 'SK1', Money: 5, YeahMonth: '2026年12月' }
    platform.answer(GetCustomerPaymentList, JSON.stringify({ Result: false, BizData: [payment] }), Infinity)
    await client.openApp('Client/user_money_accounts')
    await expect(rows(client)).toContainText(['SK1'])
  })

  test('the newest filter wins, also in tabs that were shown before', async ({ client, page, platform }) => {
    await client.signIn('kehu')
    await client.openApp('Client/user_money_accounts')
    await expect(rows(client).first()).toBeVisible()
    const choose = async (name: string) => {
      await client.view.getByRole('button', { name: '筛选' }).click()
      await page.getByRole('button', { name, exact: true }).click()
      await page.getByRole('button', { name: '确定' }).click()
    }
    platform.delay(GetCustomerPaymentList, 800, 7)
    await choose('预存款支付')
    await choose('线下转账')
    await expect(rows(client).first()).toContainText('线下转账')
    await page.waitForTimeout(900)
    await expect(rows(client).filter({ hasText: '预存款支付' })).toHaveCount(0)

    await client.view.getByRole('tab', { name: '返点' }).click()
    await expect(client.view.getByRole('tabpanel').getByText('暂无数据')).toBeVisible()
    await client.view.getByRole('button', { name: '筛选' }).click()
    await page.getByRole('button', { name: '重置' }).click()
    await expect(rows(client)).toHaveCount(1)
    const latest = () => platform.sent(GetCustomerPaymentList).slice(-7)
    await expect.poll(() => latest().map(({ PaymentType }) => PaymentType)).toEqual(Array(7).fill('0'))
  })

  test('payment records show their state', async ({ client, page }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/user_pay_info')
    await client.view.getByRole('tab', { name: '待确认' }).click()
    await expect(rows(client)).toHaveCount(1)
    await rows(client).click()
    await expect(page.getByRole('heading', { name: '付款详情' })).toBeVisible()
    await expect(page.getByText('萧山农商银行布艺园支行')).toBeVisible()
    await page.goBack()
    await expect(rows(client)).toHaveCount(1)
    await expect(client.view.getByRole('tab', { selected: true })).toHaveText('待确认')
  })
})
