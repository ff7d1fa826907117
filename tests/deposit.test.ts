import {
  GetDepositRecordList,
  GetCustomerDepositList,
  GetCustomerProceedsList,
  GetDepositCustomerDetailByPageFlag,
  Getdeposit,
  SetCustomerDefaultDepositCategory,
} from '../src/platform/customer.ts'
import { GetCombPay, GetWxAppPay, SetOrderOnlinePay } from '../src/platform/onlinePay.ts'
import {
  CheckDepositRecharge,
  GetBankAccountDataList,
  GetProcessDetail,
  SaveCustomerBankAccount,
} from '../src/platform/payment.ts'
import { CheckPay, GetCreateAppPayData } from '../src/platform/WxBusinessPay.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { orderWithoutCategories } from '../demo/samples.ts'
import { expect, test, textOf, type Client } from './client.ts'

const huiyuan = 'C2003'
const general = '6101'

const button = (client: Client, name: string) => client.view.getByRole('button', { name, exact: true })
const account = (client: Client) => client.view.getByRole('radio', { name: /萧山农商银行布艺园支行/ })

test.beforeEach(({ client }) => client.signIn('huiyuan'))

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a category is topped up by bank, and stands in the ledger (${way})`, async ({
    client,
    page,
    platform,
  }) => {
    await client[way]('Client/user_my_savings')
    await expect(client.view.getByText('¥11386.00')).toBeVisible()
    await button(client, '充值').click()
    await client.view.getByText('预存款类目', { exact: true }).click()
    await expect(page.getByText('窗饰专款余额：￥3000')).toBeVisible()
    await page.getByRole('radio', { name: '窗饰专款' }).click()
    await page.getByRole('button', { name: '确认', exact: true }).click()
    await client.view.getByLabel('充值金额').fill('250.5')
    await client.view.getByText('线下转账充值').click()

    await expect(client.view.getByText('¥250.50')).toBeVisible()
    await expect(client.view.getByText('请上传转账凭证')).toBeVisible()
    await expect(client.view.getByText('已停用')).toBeHidden()
    await button(client, '确认充值').click()
    await expect(page.getByText('请选择收款账户！')).toBeVisible()
    await account(client).click()
    await client.view.getByText('备注').click()
    await page.getByLabel('备注内容').fill('十二月货款,请查收')
    await page.getByRole('button', { name: '保 存' }).click()
    platform.delay(GetCombPay, 300)
    await button(client, '确认充值').dblclick()

    await expect(client.view.getByText('提交成功，请等待确认')).toBeVisible()
    await expect(client.view.getByText('￥250.50')).toBeVisible()
    expect(platform.sent(GetCombPay)).toHaveLength(1)
    expect(platform.sent(GetCombPay)[0]?.paramJson).toMatchObject({
      OrderId: `DRP_${huiyuan}_6102`,
      PayList: [
        {
          PaymentType: 1,
          BankAccountId: '6201',
          DepositCategoryId: '6102',
          Money: '250.50',
          Remark: '十二月货款,请查收',
        },
      ],
    })
    expect(await client.stored('confirmCrPayid')).toBe('')

    await button(client, '查看预存款').click()
    // 2000 were waiting already.
    await expect(client.view.getByText('另有￥2250.50充值已提交，等待商家确认')).toBeVisible()
    await client.view.getByText('流水记录').click()
    const first = client.view.getByRole('tabpanel').locator('.movement').first()
    await expect(first).toContainText('预存款类目：窗饰专款')
    await expect(first).toContainText('+￥250.5')
    await expect(first).toContainText('待确认')
    await client.view.getByRole('button', { name: '返回' }).click()
    await expect(client.view.getByText('预存款总额')).toBeVisible()
  })
}

test('a top-up by WeChat is in the deposit at once; what is too little goes nowhere', async ({
  client,
  page,
  platform,
}) => {
  await client.openApp('Client/RechargeDeposit')
  const amount = client.view.getByLabel('充值金额')
  const wechat = client.view.getByText('微信充值')
  for (const [typed, refusal] of [
    ['', '请输入充值金额'],
    ['0', '充值金额必须大于0'],
    ['1.005', '充值金额最多两位小数'],
  ] as const) {
    await amount.fill(typed)
    await wechat.click()
    await expect(page.getByText(refusal, { exact: true })).toBeVisible()
  }
  expect(platform.sent(CheckDepositRecharge)).toHaveLength(0)

  platform.answer(CheckDepositRecharge, { Result: true, ReturnObj: { firstThreshold: 1.16 } })
  await amount.fill('1.15')
  await wechat.click()
  await expect(page.getByText('第一次充值金额要大于等于￥1.16')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).click()
  await client.rest()
  expect(platform.sent(GetWxAppPay)).toHaveLength(0)

  // As much as is asked for is enough.
  platform.answer(CheckDepositRecharge, { Result: true, ReturnObj: { firstThreshold: 1.15 } })
  await wechat.click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await expect(client.view.getByText('已存入预存款')).toBeVisible()
  expect(platform.sent(GetWxAppPay)[0]).toMatchObject({ orderId: `DRP_${huiyuan}_${general}`, money: '115' })
  expect(platform.customer(huiyuan).deposits[0]?.balance).toBe(8001.15)
})

test('nothing is topped up before its category is known', async ({ client, platform }) => {
  const answer = platform.hold(GetDepositCustomerDetailByPageFlag)
  await client.openApp('Client/RechargeDeposit')
  await client.view.getByLabel('充值金额').fill('200')
  await expect(client.view.getByText('线下转账充值')).toBeHidden()
  answer()
  await client.view.getByText('线下转账充值').click()
  await expect(client.view.getByRole('heading', { name: '收款账号' })).toBeVisible()
  expect(platform.sent(CheckDepositRecharge)).toMatchObject([{ depositCategoryId: general }])
})

test('a top-up that was paid and not booked is told again', async ({ client, page, platform }) => {
  await client.openApp('Client/RechargeDeposit')
  platform.fail(SetOrderOnlinePay, Infinity)
  await client.view.getByLabel('充值金额').fill('200')
  await client.view.getByText('支付宝充值').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await expect(client.view.getByRole('heading', { name: '充值成功' }).first()).toBeVisible()
  expect(platform.customer(huiyuan).deposits[0]?.balance).toBe(8000)

  await page.goto('about:blank')
  platform.calm()
  await client.openApp('Client/RechargeDeposit')
  await expect(client.view.getByText('上次支付的￥200.00已经成功，无需重复支付')).toBeVisible()
  expect(platform.customer(huiyuan).deposits[0]?.balance).toBe(8200)
})

test.describe('a transfer without an answer', () => {
  const launch = { paymoney: '300', payTypeId: general }
  const declared = (platform: { state: { payments: { sentAs: string }[] } }) =>
    platform.state.payments.filter(({ sentAs }) => sentAs).length

  test('is found, not sent twice', async ({ client, page, platform }) => {
    await client.openApp('Client/user_money_topup', launch)
    await account(client).click()
    platform.loseAnswer(GetCombPay)
    platform.fail(GetProcessDetail)
    await button(client, '确认充值').click()
    await expect(page.getByText(/不确定是否成功/)).toBeVisible()

    // The app was closed meanwhile; account and remark are still there.
    await page.reload()
    await expect(account(client)).toBeChecked()
    await button(client, '确认充值').click()
    await expect(client.view.getByText('提交成功，请等待确认')).toBeVisible()
    expect(platform.sent(GetCombPay)).toHaveLength(1)
    expect(declared(platform)).toBe(1)
  })

  test('is no answer for the next one of an equal sum', async ({ client, page, platform }) => {
    await client.openApp('Client/RechargeDeposit')
    async function send() {
      await client.view.getByLabel('充值金额').fill('300')
      await client.view.getByText('线下转账充值').click()
      await account(client).click()
      await button(client, '确认充值').click()
    }
    platform.loseAnswer(GetCombPay)
    platform.fail(GetProcessDetail)
    await send()
    await expect(page.getByText(/不确定是否成功/)).toBeVisible()
    await button(client, '返回').click()
    await send()
    await expect(page.getByText('上次提交的￥300.00已经收到，这次的还没有提交')).toBeVisible()
    await button(client, '确认充值').click()
    await expect(client.view.getByText('提交成功，请等待确认')).toBeVisible()
    expect(declared(platform)).toBe(2)
  })

  test('is no answer for another category', async ({ client, page, platform }) => {
    await client.openApp('Client/user_money_topup', launch)
    await account(client).click()
    platform.loseAnswer(GetCombPay)
    platform.fail(GetProcessDetail)
    await button(client, '确认充值').click()
    await expect(page.getByText(/不确定是否成功/)).toBeVisible()

    await page.goto('about:blank')
    await client.openApp('Client/user_money_topup', { ...launch, payTypeId: '6102' })
    await account(client).click()
    await button(client, '确认充值').click()
    await expect(client.view.getByText('提交成功，请等待确认')).toBeVisible()
    expect(platform.state.payments.slice(-2).map(({ deposit }) => deposit)).toEqual([general, '6102'])
  })

  test('is another one when the sum is another', async ({ client, page, platform }) => {
    const vouchers = client.view.locator('.attachments-row')
    await client.openApp('Client/user_money_topup', launch)
    await account(client).click()
    platform.loseAnswer(GetCombPay)
    platform.fail(GetProcessDetail)
    await button(client, '确认充值').click()
    await expect(page.getByText(/不确定是否成功/)).toBeVisible()

    const { attachments, payments } = platform.state
    attachments.push({ ...attachments[0]!, manufacturer: '1001', category: '8', item: payments.at(-1)!.id })
    await client.openApp('Client/user_money_topup', { ...launch, paymoney: '80' })
    await expect(vouchers).toHaveText(/附件\s*1/)
    await account(client).click()
    await button(client, '确认充值').click()
    await expect(page.getByText('上次提交的￥300.00已经收到，这次的还没有提交')).toBeVisible()
    await expect(vouchers).toContainText('请上传转账凭证')
    await button(client, '确认充值').click()
    await expect(client.view.getByText('￥80.00')).toBeVisible()
    expect(declared(platform)).toBe(2)
  })
})

test('an order is paid by bank, and waits for the seller', async ({ client, page, platform }) => {
  await client.openApp('Client/order_pay', { orderid: orderWithoutCategories })
  await client.view.getByText('线下转账').click()
  await expect(client.view.getByRole('heading', { name: '线下转账' })).toBeVisible()
  await account(client).click()
  platform.answer(GetCombPay, '{"Result":false,"Message":"收款账号已停用"}')
  await button(client, '确认支付').click()
  await expect(page.getByText('收款账号已停用')).toBeVisible()
  await expect(account(client)).toBeChecked()
  await button(client, '确认支付').click()

  await expect(client.view.getByText('提交成功，请等待确认')).toBeVisible()
  expect(platform.state.payments.at(-1)).toMatchObject({
    order: orderWithoutCategories,
    type: 1,
    state: 1,
    account: '6201',
  })
  expect(await client.stored('confirmTranPayid')).toBe('')

  // The order knows of it, and nobody pays it again without a question.
  const sum = platform.state.payments.at(-1)!.money.toFixed(2)
  await page.goto('about:blank')
  await client.openApp('Client/order_info', { orderid: orderWithoutCategories })
  await expect(client.view.getByText(`已提交¥${sum}，等待商家确认`)).toBeVisible()
  await button(client, '立即付款').click()
  await expect(client.view.getByText(`已提交￥${sum}，等待商家确认`)).toBeVisible()
  await expect(client.view.getByText('线下转账')).toBeHidden()
  await button(client, '仍要付款').click()
  await client.view.getByText('线下转账').click()
  await account(client).click()
  await button(client, '确认支付').click()
  await expect(page.getByText(`再付￥${sum}可能会重复付款`)).toBeVisible()
  const before = platform.sent(GetCombPay).length
  await page.goBack()
  await expect(button(client, '确认支付')).toBeEnabled()
  expect(platform.sent(GetCombPay)).toHaveLength(before)
})

test('a part of an order whose answer got lost counts once, and unknown payments are asked about', async ({
  client,
  page,
  platform,
}) => {
  platform.customer(huiyuan).isPartPay = true
  await client.openApp('Client/pay_way_transfer', { orderid: orderWithoutCategories, money: '100' })
  await expect(client.view.getByText(/^支付金额\s*¥100\.00$/)).toBeVisible()
  await account(client).click()
  platform.loseAnswer(GetCombPay)
  platform.fail(GetProcessDetail)
  await button(client, '确认支付').click()
  await expect(page.getByText(/不确定是否成功/)).toBeVisible()
  // After a reload the order shows the payment.
  await page.reload()
  const announced = client.view.getByText(/已提交的￥100.00正在等待商家确认，还需支付/)
  const left = /还需支付￥(\S+)/.exec(await textOf(announced))![1]!
  await button(client, '确认支付').click()
  await expect(client.view.getByText('还需支付:')).toBeVisible()
  await expect(client.view.getByText(`￥${left}`)).toBeVisible()

  platform.fail(GetCustomerProceedsList, Infinity)
  await client.openApp('Client/pay_way_transfer', { orderid: orderWithoutCategories, money: '50' })
  await account(client).click()
  await button(client, '确认支付').click()
  await expect(page.getByText('如果已经付过，再付￥50.00会重复付款')).toBeVisible()
  await page.getByRole('button', { name: '暂不付款' }).click()
  await client.rest()
  expect(platform.sent(GetCombPay)).toHaveLength(1)
})

test('an account that takes no money any more is chosen anew, and its number can be copied', async ({
  client,
  page,
  platform,
}) => {
  await client.openApp('Client/user_money_topup', { paymoney: '5', payTypeId: general })
  await account(client).click()
  await client.view
    .getByRole('button', { name: /^复制账号/ })
    .first()
    .click()
  await expect(page.getByText('账号已复制')).toBeVisible()

  const banned = { IdStr: '6201', IsBan: true, Name: '安禾', BankName: '农商银行', BankAccount: '2010' }
  platform.answer(GetBankAccountDataList, [banned, { ...banned, IdStr: '6202', IsBan: false }])
  await page.reload()
  await expect(client.view.getByRole('radio')).not.toBeChecked()
  await button(client, '确认充值').click()
  await expect(page.getByText('请选择收款账户！')).toBeVisible()
  expect(platform.sent(GetCombPay)).toHaveLength(0)
})

test('accounts that can not be loaded can be asked for again', async ({ client, platform }) => {
  platform.fail(GetBankAccountDataList)
  await client.openApp('Client/user_money_topup', { paymoney: '5' })
  await button(client, '重试').click()
  await expect(account(client)).toBeVisible()
})

test('the default category is what the platform says', async ({ client, page, platform }) => {
  await client.openApp('Client/depositSettings')
  const settings = client.view.getByRole('radio')
  await expect(settings.nth(0)).toBeChecked()

  platform.answer(SetCustomerDefaultDepositCategory, '{"Result":false,"Message":"该类目已停用"}')
  await client.view.getByText('设为默认').first().click()
  await expect(page.getByText('该类目已停用')).toBeVisible()
  await expect(settings.nth(0)).toBeChecked()

  await client.view.getByText('设为默认').first().click()
  await expect(page.getByText('设置默认成功')).toBeVisible()
  await expect(settings.nth(1)).toBeChecked()
  expect(platform.customer(huiyuan).deposits.map(({ isDefault }) => isDefault)).toEqual([
    false,
    true,
    false,
    false,
  ])
})

test('categories are filtered, and the filter holds however the panel closes', async ({
  client,
  page,
  platform,
}) => {
  await client.openApp('Client/user_my_savings')
  const rows = client.view.locator('.savings-list .van-cell')
  await expect(rows).toHaveCount(4)
  await button(client, '筛选').click()
  await page.getByRole('button', { name: '无余额' }).click()
  await page.goBack()
  await expect(rows).toHaveText(['展厅装修基金￥0'])
  await expect(button(client, '筛选')).toHaveAttribute('aria-pressed', 'true')
  await button(client, '筛选').click()
  await page.getByRole('button', { name: '不可充值' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(client.view.getByText('暂无数据')).toBeVisible()
  await button(client, '筛选').click()
  await page.getByRole('button', { name: '重置' }).click()
  await expect(rows).toHaveCount(4)
  expect(platform.sent(GetCustomerDepositList).at(-1)).toEqual({ BalanceState: '0', ChargeState: '0' })
})

test('who may not top up is told so', async ({ client, platform }) => {
  platform.answer(Getdeposit, { Result: true, BizData: { Deposit: 5, AllowRecharge: false } })
  await client.openApp('Client/user_my_savings')
  await expect(button(client, '暂不允许充值')).toBeDisabled()
})

test('the ledger has its own tabs, and a period', async ({ client, page, platform }) => {
  await client.openApp('Client/rechargeRecord')
  const rows = client.view.getByRole('tabpanel').locator('.movement')
  await expect(rows.first()).toBeVisible()
  expect(platform.sent(GetDepositRecordList)).toContainEqual({
    TabIndex: '0',
    PageIndex: '1',
    PageCount: '20',
    StartTime: '',
    EndTime: '',
  })
  await client.view.getByRole('tab', { name: '返点' }).click()
  await expect(rows).toHaveCount(1)
  await expect(rows).toContainText('￥386')
  await client.view.getByRole('tab', { name: '现金充值' }).click()
  await expect(rows.filter({ hasText: '微信支付' })).toContainText('交易成功')

  await client.view.getByRole('button', { name: '筛选' }).click()
  await expect(page.getByText('选择日期')).toBeVisible()
  await expect(page.getByText('支付方式')).toBeHidden()
})

test('movements that are alike are all there, and say what moved', async ({ client, platform }) => {
  const { payments } = platform.state
  const paid = payments.findLast(({ customer, kind }) => customer === huiyuan && kind === 4)!
  payments.push({ ...paid, at: Date.now() }, { ...paid, at: Date.now() })
  await client.openApp('Client/rechargeRecord')
  const rows = client.view.getByRole('tabpanel').first().locator('.movement')
  for (const index of [0, 1]) await expect(rows.nth(index)).toContainText(/^其他付款.*-￥2500/)
  await expect(rows.filter({ hasText: '退款' })).toContainText('+￥96.8')

  // Older payments say what moved as well, though the tab of their kind hasn't loaded them yet.
  for (let day = 1; day < 50; day++) payments.push({ ...paid, at: paid.at - day * 86_400_000 })
  await client.openApp('Client/rechargeRecord', { again: '1' })
  await expect(rows).not.toHaveCount(0)
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded({ timeout: 500 })
    await expect(client.view.getByText('没有更多数据了').first()).toBeInViewport({ timeout: 200 })
  }).toPass()
  await expect(rows.filter({ hasNot: client.page.locator('h3') })).toHaveCount(0)
})

test('after an outage the ledger says again what moved', async ({ client, page, platform }) => {
  const refund = client.view.locator('.movement').filter({ hasText: 'SK0000008013' }).first()
  platform.fail(GetDepositRecordList, 7)
  await client.openApp('Client/rechargeRecord')
  await client.press('重试', client.view.getByRole('tabpanel').first())
  await expect(refund).toContainText('+￥96.8')

  // The rows come, but not what tells their kinds.
  const loseKinds = () =>
    page.route('**/GetDepositRecordList', (route) =>
      route.request().postData()?.includes('TabIndex=0') ? route.continue() : route.abort(),
    )
  await loseKinds()
  await client.openApp('Client/rechargeRecord', { again: '1' })
  const retry = refund.getByRole('button', { name: '类型加载失败，点击重试' })
  await expect(retry).toBeVisible()
  // Each kind is loaded by a request of its own. All have to fail first: one that succeeds now would remove the button.
  await client.rest()
  await page.unrouteAll()
  await retry.click()
  await expect(refund).toContainText('+￥96.8')

  // The kind of a new payment can fail to load as well.
  const { payments } = platform.state
  payments.push({ ...payments.find(({ no }) => no === 'SK0000008013')!, id: '1', no: 'SK1', at: Date.now() })
  await loseKinds()
  await client.pullDown(client.view.getByRole('tabpanel').first())
  const newest = client.view.locator('.movement').first()
  const retryNewest = newest.getByRole('button', { name: '类型加载失败，点击重试' })
  await expect(retryNewest).toBeVisible()
  await client.rest()
  await page.unrouteAll()
  await retryNewest.click()
  await expect(newest.getByRole('heading', { name: '退款' })).toBeVisible()
})

test.describe('business pay', () => {
  const payToken = 'pay.test'
  const paidBy = (platform: SamplePlatform) =>
    platform.state.payments.filter(({ order }) => order === orderWithoutCategories)

  test.beforeEach(async ({ client, platform }) => {
    platform.state.payTokens.add(payToken)
    await client.page.addInitScript((token) => localStorage.setItem('payToken', token), payToken)
  })

  test('its page pays, and the client shows the result', async ({ client, page, platform }) => {
    await client.openApp('Client/order_pay', { orderid: orderWithoutCategories })
    const opening = page.waitForEvent('popup')
    await client.view.getByText('腾讯微企付').click()
    const provider = await opening
    const sum = await textOf(provider.locator('#money'))
    const fen = Math.round(Number(sum.slice(1)) * 100)
    expect(platform.sent(GetCreateAppPayData)).toEqual([
      { OrderId: orderWithoutCategories, Money: String(fen) },
    ])

    // It asks the app for other services; what the app doesn't know gets no answer.
    const answers = await provider.evaluate(async () => {
      const answers: unknown[] = []
      addEventListener('message', ({ data }) => answers.push(data))
      const ask = (method: string, data = {}) => opener.postMessage({ method, data, callback: method }, '*')
      ask('MicroPay.format')
      ask('MicroPay.openWebview', { url: 'javascript:alert(1)' })
      ask('MicroPay.getSystemInfo')
      await new Promise((resolve) => setTimeout(resolve, 300))
      return answers
    })
    expect(answers).toEqual([
      { callback: 'MicroPay.openWebview', answer: expect.objectContaining({ code: 1 }) },
      {
        callback: 'MicroPay.getSystemInfo',
        answer: { code: 0, message: 'success', data: expect.objectContaining({ SDKVersion: '0.0.2' }) },
      },
    ])

    await provider.getByRole('button', { name: '用微信小程序付款' }).click()
    await page.getByRole('button', { name: '已打开' }).click()
    await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()
    await expect(client.view.getByText(sum.replace('¥', '￥'))).toBeVisible()
    expect(provider.isClosed()).toBe(true)
    await expect.poll(() => platform.sent(CheckPay).length).toBe(1)
    expect(paidBy(platform)).toHaveLength(1)
  })

  test('a payment that the provider does not know has failed, and can be made again', async ({
    client,
    page,
    platform,
  }) => {
    await client.openApp('Client/order_pay', { orderid: orderWithoutCategories })
    platform.answer(CheckPay, { Result: false })
    let opening = page.waitForEvent('popup')
    await client.view.getByText('腾讯微企付').click()
    const provider = await opening
    await expect(provider.getByRole('button', { name: '确认付款' })).toBeVisible()
    await provider.evaluate(() =>
      opener.postMessage({ method: 'MicroPay.onPayComplete', data: {}, callback: 'done' }, '*'),
    )
    const again = client.view.getByRole('button', { name: '再次使用微企付付款' })
    await expect(again).toBeVisible()
    expect(paidBy(platform)).toHaveLength(0)

    // Somebody else pays meanwhile, and takes it back.
    const { payments } = platform.state
    const sum = platform.state.orders.find(({ id }) => id === orderWithoutCategories)!.sums.total
    const other = { ...payments[0]!, order: orderWithoutCategories, money: sum, state: 2 as const }
    payments.push(other)
    await again.click()
    await expect(page.getByText('支付金额不能大于待付金额￥0.00')).toBeVisible()
    expect(platform.sent(GetCreateAppPayData)).toHaveLength(1)
    payments.splice(payments.indexOf(other), 1)
    await expect.poll(() => page.context().pages().length).toBe(1)

    opening = page.waitForEvent('popup')
    await again.click()
    await (await opening).getByRole('button', { name: '确认付款' }).click()
    await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()
    expect(paidBy(platform)).toHaveLength(1)
  })

  test('money that the provider knows of is not asked for again before it is booked', async ({
    client,
    page,
    platform,
  }) => {
    const openPay = () => client.openApp('Client/order_pay', { orderid: orderWithoutCategories })
    await openPay()
    const opening = page.waitForEvent('popup')
    await client.view.getByText('腾讯微企付').click()
    const provider = await opening
    const sum = Number((await textOf(provider.locator('#money'))).slice(1))
    platform.answer(CheckPay, { Result: true }, Infinity)
    await provider.evaluate(() =>
      opener.postMessage({ method: 'MicroPay.onPayComplete', data: {}, callback: 'done' }, '*'),
    )
    await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()

    const paid = client.view.getByText('这笔订单已没有待付金额')
    for (const time of [1, 2]) {
      await openPay()
      await expect(paid, `visit ${time}`).toBeVisible()
    }
    expect(paidBy(platform)).toHaveLength(0)
    const payment = platform.state.payments.find(({ kind }) => kind === 3)!
    platform.state.payments.push({ ...payment, order: orderWithoutCategories, money: sum, state: 2 })
    await openPay()
    await expect(paid).toBeVisible()
    expect(await client.stored('sentPayments')).toBe('{}')
  })

  test('money that the seller has taken back since can be paid again', async ({ client, platform }) => {
    const sent = { by: 'provider', paymentId: 'WQF1', paid: 0, money: '492.58', at: Date.now() - 7_200_000 }
    await client.page.addInitScript(
      (notes) => localStorage.setItem('sentPayments', notes),
      JSON.stringify({ [`${huiyuan}/${orderWithoutCategories}`]: sent }),
    )
    platform.answer(CheckPay, { Result: true }, Infinity)
    await client.openApp('Client/order_pay', { orderid: orderWithoutCategories })
    await expect(client.view.getByText('上次支付的￥492.58没有到账')).toBeVisible()
    await expect(client.view.getByText('腾讯微企付')).toBeVisible()
  })

  test('a page that is closed leaves the order to be paid', async ({ client, page, platform }) => {
    await client.openApp('Client/order_pay', { orderid: orderWithoutCategories })
    const opening = page.waitForEvent('popup')
    await client.view.getByText('腾讯微企付').click()
    // The page closes at once, so Playwright couldn't confirm a click there: a timer clicks instead.
    const leave = (await opening).getByRole('button', { name: '取消' })
    await leave.evaluate((button: HTMLElement) => void setTimeout(() => button.click()))
    const notice = client.view.getByText(/没有到账/)
    await expect(notice).toBeVisible()
    // After a reload the notice is gone.
    await page.reload()
    await expect(client.view.getByText('腾讯微企付')).toBeVisible()
    await expect(notice).toBeHidden()

    platform.state.payTokens.clear()
    await client.view.getByText('腾讯微企付').click()
    await expect(page.getByText('微企付获取失败将重新获取')).toBeVisible()
    await expect.poll(() => page.context().pages().length).toBe(1)

    // A payment in another way isn't looked up with the provider of business pay.
    await client.view.getByText('线下转账').click()
    await account(client).click()
    await button(client, '确认支付').click()
    await expect(client.view.getByText('提交成功，请等待确认')).toBeVisible()
    const asked = platform.sent(CheckPay).length
    await client.rest()
    expect(platform.sent(CheckPay)).toHaveLength(asked)
  })

  test('in a browser its page takes the place of ours, and leads back', async ({ client, page }) => {
    await client.openBrowser('Client/order_pay', { orderid: orderWithoutCategories })
    await client.view.getByText('腾讯微企付').click()
    await page.getByRole('button', { name: '确认付款' }).click()
    await expect(client.view.getByText('这笔订单已没有待付金额')).toBeVisible()
  })
})

test('the own bank account is changed, and a refusal keeps what was typed', async ({
  client,
  page,
  platform,
}) => {
  await client.openApp('Client/user_gathering_account')
  const bank = client.view.getByLabel('开户银行:')
  await expect(bank).toHaveValue('上海银行黄浦支行')
  await bank.fill('')
  await button(client, '保存').click()
  await expect(page.getByText('请输入开户银行')).toBeVisible()
  await bank.fill('招商银行外滩支行')
  platform.answer(SaveCustomerBankAccount, { Result: false, Message: '银行账号不正确' })
  await button(client, '保存').click()
  await expect(page.getByText('银行账号不正确')).toBeVisible()
  const answer = platform.hold(SaveCustomerBankAccount)
  await button(client, '保存').click()
  // What is typed meanwhile isn't sent yet.
  const title = client.view.getByLabel('发票抬头:')
  await title.fill('若溪布艺')
  answer()
  await expect.poll(() => platform.customer(huiyuan).bankAccount?.BankName).toBe('招商银行外滩支行')
  await expect(page.getByText('保存成功')).toBeVisible()

  // What is typed while the page slides away is no draft for the next time.
  const browser = await page.context().newCDPSession(page)
  await browser.send('Animation.enable')
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0.01 })
  const answerLast = platform.hold(SaveCustomerBankAccount)
  await button(client, '保存').click()
  await title.focus()
  answerLast()
  await expect.poll(() => platform.customer(huiyuan).bankAccount?.InvoiceTitle).toBe('若溪布艺')
  await expect(title).toBeHidden()
  await page.keyboard.type('LTD')
  await client.openApp('Client/user_gathering_account')
  await expect(title).toHaveValue('若溪布艺')
})

test('a statement ends with what is left to pay, and money that went back is no order', async ({
  client,
  platform,
}) => {
  const { state } = platform
  const own = state.orders.filter(({ customer }) => customer === huiyuan)
  const ordered = own.reduce((sum, { sums }) => sum + sums.total, 0)
  const back = { customer: huiyuan, order: own[0]!.id, kind: 3, type: 7, money: -30, at: Date.now() } as const
  state.payments.push({ ...state.payments[0]!, ...back, state: 2 })
  await client.openApp('Client/accountStatement')
  const row = (title: string) => client.view.locator('.van-cell', { hasText: title })
  await expect(row('期末欠款')).toContainText((ordered + 30).toFixed(2))
  await expect(row('本期付款')).toContainText('-￥30.00')
})
