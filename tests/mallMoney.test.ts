import { GetCombPay, GetWxAppPay } from '../src/platform/onlinePay.ts'
import { GetOrderIntegral } from '../src/platform/customer.ts'
import { kehu, orderInCategories, unpaidOrder, urgentOrder } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

// Money in the open mall, where it differs from the ordering side: the same pages serve both.

const tabs = (client: Client) => client.view.locator('.tab-bar button')
const button = (client: Client, name: string) => client.view.getByRole('button', { name, exact: true })
const files = (client: Client) => client.view.locator('.attachments-row')
const remark = (client: Client) => client.view.getByRole('textbox', { name: '备注', exact: true })
const account = (client: Client) => client.view.getByRole('radio', { name: /萧山农商银行布艺园支行/ })

async function attach(client: Client, name: string) {
  await files(client).click()
  const choosing = client.page.waitForEvent('filechooser')
  await button(client, '附件').click()
  await (await choosing).setFiles([{ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF') }])
  await button(client, '保存').click()
}

for (const open of ['openBrowser', 'openApp'] as const) {
  test(`an order is paid from the deposit, with a voucher of its own (${open})`, async ({
    client,
    page,
    platform,
  }) => {
    const { view } = client
    const { payments } = platform.state
    await client.signIn('kehu')
    await client[open]('Shop/submit_order', { orderId: unpaidOrder, orderNo: 'DD1', money: '1180.00' })
    await expect(tabs(client)).toHaveText(['首页', '分类', /购物车$/, '我的'])
    await button(client, '立即付款').click()
    await expect(view.getByText('腾讯微企付')).toHaveCount(0)
    await view.getByText(/^余额:¥/).click()

    await view.getByText('备注').click()
    await page.getByLabel('备注内容').fill('尾款,请查收')
    await page.getByRole('button', { name: '保 存' }).click()
    await attach(client, '审批单.pdf')
    await expect(files(client)).toHaveText(/附件\s*1/)
    await expect(remark(client)).toHaveValue('尾款,请查收')
    await button(client, '确认支付').click()

    await expect(view.getByText('提交成功，请等待确认')).toBeVisible()
    await expect(tabs(client)).toHaveText(['首页', '分类', /购物车$/, '我的'])
    const paid = payments.at(-1)!
    expect(paid).toMatchObject({ order: unpaidOrder, type: 2, remark: '尾款,请查收' })
    expect(platform.state.attachments.at(-1)).toMatchObject({ category: '8', item: paid.id })
    // The mall has no points.
    expect(platform.sent(GetOrderIntegral)).toHaveLength(0)

    // In the app the list of payments is one step back. The payment's page shows its attachment.
    if (open === 'openApp') await page.goBack()
    else await view.getByText('查看 >>').click()
    await expect(view.getByRole('heading', { name: '收支明细' })).toBeVisible()
    await view.locator('.journal-row').first().click()
    await expect(view.locator('.record .van-cell').first()).toHaveText(/^状态/)
    await expect(view.getByText('附件')).toBeVisible()

    // The next payment begins without the attachment and the remark.
    await page.goto('about:blank')
    await client[open]('Shop/order_pay', { orderid: urgentOrder })
    await view.getByText(/^余额:¥/).click()
    await expect(files(client)).toHaveText('附件')
    await expect(remark(client)).toHaveValue('')
  })
}

test('a payment from several categories has one record for its vouchers', async ({ client, platform }) => {
  await client.signIn('huiyuan')
  await client.openBrowser('Shop/order_pay', { orderid: orderInCategories })
  await client.view.getByText(/^余额:¥/).click()
  await attach(client, '审批单.pdf')
  await button(client, '确认支付').click()
  await expect(client.view.getByText('提交成功，请等待确认')).toBeVisible()
  const PayId = platform.state.attachments.at(-1)!.item
  expect(platform.sent(GetCombPay)).toMatchObject([{ paramJson: { PayList: [{ PayId }, { PayId: 0 }] } }])
})

test('each order keeps its vouchers while another one is looked at', async ({ client, platform }) => {
  const openDeposit = async (orderid: string) => {
    await client.openBrowser('Shop/order_pay', { orderid })
    await client.view.getByText(/^余额:¥/).click()
  }
  await client.signIn('kehu')
  await openDeposit(unpaidOrder)
  await attach(client, '审批单.pdf')
  await expect(files(client)).toHaveText(/附件\s*1/)
  await openDeposit(urgentOrder)
  await expect(files(client)).toHaveText('附件')
  await openDeposit(unpaidOrder)
  await expect(files(client)).toHaveText(/附件\s*1/)
  await button(client, '确认支付').click()
  await expect(client.view.getByText('提交成功，请等待确认')).toBeVisible()
  expect(platform.state.payments.at(-1)!.id).toBe(platform.state.attachments.at(-1)!.item)
})

test('after a part whose answer was lost the next part is paid as well, with vouchers of its own', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const paid = () => platform.state.payments.filter(({ order }) => order === unpaidOrder)
  async function payPart() {
    await view.getByLabel('支付金额').fill('100')
    await view.getByText(/^余额:¥/).click()
    await expect(files(client)).toHaveText('附件')
  }
  platform.customer(kehu).isPartPay = true
  await client.signIn('kehu')
  await client.openBrowser('Shop/order_pay', { orderid: unpaidOrder })
  await payPart()
  await attach(client, '审批单.pdf')
  platform.loseAnswer(GetCombPay)
  await button(client, '确认支付').click()
  await page.getByRole('button', { name: '查看订单' }).click()
  await expect(page).toHaveURL(/\/Shop\/my_order\.html/)

  await client.openBrowser('Shop/order_pay', { orderid: unpaidOrder })
  await expect(view.getByText(/^上次支付的￥100\.00已经成功/)).toBeVisible()
  await payPart()
  await button(client, '确认支付').click()
  await expect(view.getByText('提交成功，请等待确认')).toBeVisible()
  expect(paid().map(({ money }) => money)).toEqual([100, 100])
})

test('an order is paid by bank; the tabs lead on, and back never to the payment', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('kehu')
  await client.openApp('Shop/order_info', { orderid: unpaidOrder })
  await button(client, '立即付款').click()
  await view.getByText('线下转账').click()
  await account(client).click()
  await button(client, '确认支付').click()
  await expect(view.getByText('提交成功，请等待确认')).toBeVisible()
  expect(platform.state.payments.at(-1)).toMatchObject({ order: unpaidOrder, type: 1, state: 1 })
  await tabs(client).getByText('首页').click()
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await page.goBack()
  await expect(view.getByRole('heading', { name: '订单详情' })).toBeVisible()
})

test.describe('in WeChat', () => {
  test.use({ userAgent: 'Chrome/126.0 Mobile MicroMessenger/8.0' })
  for (const side of ['Shop', 'Client']) {
    test(`a payment comes back to the side that it began on: ${side}`, async ({ client, page, platform }) => {
      const { view } = client
      platform.customer(kehu).isPartPay = true
      await client.signIn('kehu')
      await client.openBrowser(`${side}/order_pay`, { orderid: unpaidOrder })
      await view.getByText('微信支付').click()
      await page.getByRole('button', { name: '取消' }).click()
      await expect(view.getByText(/^上次支付的￥1180\.00没有到账/)).toBeVisible()
      await view.getByLabel('支付金额').fill('300')
      await view.getByText('微信支付').click()
      await page.getByRole('button', { name: '立即支付' }).click()

      await expect(page).toHaveURL(new RegExp(`/${side}/pay_success\\.html`))
      await expect(view.getByText('我们将尽快为您安排发货')).toBeVisible()
      const paid = platform.state.payments.filter(({ order }) => order === unpaidOrder)
      expect(paid).toMatchObject([{ type: 3, money: 300 }])
      await expect(view.locator('.van-cell', { hasText: '还需支付' })).toContainText('￥880.00')
      await expect(view.getByText(paid[0]!.no)).toBeVisible()
    })
  }

  test('a top-up that was broken off is there again, and its records tell what became of it', async ({
    client,
    page,
  }) => {
    const { view } = client
    const doubt = view.getByText(/^上次支付的￥200\.00是否成功还不清楚/)
    await client.signIn('huiyuan')
    await client.openBrowser('Shop/RechargeDeposit')
    await view.getByText('预存款类目', { exact: true }).click()
    await page.getByRole('radio', { name: '窗饰专款' }).click()
    await page.getByRole('button', { name: '确认', exact: true }).click()
    await view.getByLabel('充值金额').fill('200')
    await view.getByText('微信充值').click()
    await page.getByRole('button', { name: '取消' }).click()
    await expect(doubt).toBeVisible()
    await expect(view.getByLabel('充值金额')).toHaveValue('200')
    await expect(view.getByText('窗饰专款')).toBeVisible()

    await view.getByText('微信充值').click()
    await page.getByRole('button', { name: '立即支付' }).click()
    await expect(page).toHaveURL(/\/Shop\/user_topup_result\.html/)
    await expect(view.getByText('已存入预存款')).toBeVisible()
    await client.openBrowser('Shop/RechargeDeposit')
    await expect(view.getByText('微信充值')).toBeVisible()
    await expect(doubt).toHaveCount(0)
  })
})

test('a top-up page that the phone restores on the way back from WeChat says that the money is in doubt', async ({
  client,
  page,
}) => {
  await client.signIn('huiyuan')
  await client.openBrowser('Shop/RechargeDeposit')
  await client.view.getByLabel('充值金额').fill('200')
  await page.evaluate(() => {
    const at = Date.now()
    const note = { money: '200.00', by: 'app', at }
    const { Id } = JSON.parse(localStorage.getItem('customerInfo')!) as { Id: string }
    localStorage.setItem('sentPayments', JSON.stringify({ [`${Id}/DRP_${Id}_/${at}`]: note }))
    const become = (state: DocumentVisibilityState) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: state })
      document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
    }
    dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }))
    become('hidden')
    setTimeout(() => {
      become('visible')
      setTimeout(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })))
    }, 50)
  })
  await expect(client.view.getByText(/^上次支付的￥200\.00是否成功还不清楚/)).toBeVisible()
  await expect(client.view.getByLabel('充值金额')).toHaveValue('200')
})

test('the deposit is topped up, by bank and by WeChat, and its record shows top-ups alone', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('huiyuan')
  await client.openApp('Shop/user_my_savings')
  await expect(view.getByRole('heading', { name: '我的预存款' })).toBeVisible()
  await expect(view.getByText('¥11386.00')).toBeVisible()
  await expect(view.getByText(/预存款设置|预存款明细/)).toHaveCount(0)
  await button(client, '充值').click()
  await view.getByLabel('充值金额').fill('250.5')
  await view.getByText('线下转账充值').click()
  await account(client).click()
  await button(client, '确认充值').click()
  await expect(view.getByText('提交成功，请等待确认')).toBeVisible()
  await expect(tabs(client)).toHaveText(['首页', '商品', /购物车$/, '加盟', '我的'])
  await button(client, '查看预存款').click()

  await button(client, '充值').click()
  await view.getByLabel('充值金额').fill('300')
  await view.getByText('微信充值').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await expect(view.getByText('已存入预存款')).toBeVisible()
  expect(platform.sent(GetWxAppPay)).toHaveLength(1)
  await page.goBack()

  await view.getByText('充值记录').click()
  await expect(view.getByRole('heading', { name: '充值记录' })).toBeVisible()
  await expect(view.getByRole('tab')).toHaveCount(0)
  const rows = view.locator('.movement')
  await expect(rows.nth(0)).toContainText(/300.*交易成功/)
  await expect(rows.nth(1)).toContainText(/250\.5.*待确认/)
  await expect(rows.filter({ hasText: /退款|订单付款|返点/ })).toHaveCount(0)
})

test('visitors are asked for an account on every page of money', async ({ client, page, platform }) => {
  test.slow()
  await client.signIn('guest-1001')
  const pages =
    'submit_order order_pay weixPay pay_fail pay_success pay_record pay_way_deposit pay_way_transfer user_pay_info ' +
    'user_pay_details user_money_accounts user_money_details user_my_savings user_money_topup user_topup_result ' +
    'RechargeDeposit DepositRechargePay rechargeRecord'
  for (const name of pages.split(' ')) {
    await client.openBrowser(`Shop/${name}`, { orderid: unpaidOrder, paymoney: '500', money: '500' })
    await expect(page.getByText('您还未登录，请前往登录'), name).toBeVisible()
  }
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page).toHaveURL(/\/Shop\/login\.html/)
  expect(platform.sent(GetCombPay)).toHaveLength(0)
})
