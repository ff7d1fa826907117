import { AddDepositCutMoney, AddDepositTopup } from '../src/platform/staffMoney.ts'
import { GetCombPay } from '../src/platform/onlinePay.ts'
import { GetProcessDetail } from '../src/platform/payment.ts'
import { CancelSuOrder, GetSuOrderOneData } from '../src/platform/staffOrder.ts'
import type { SamplePlatform } from '../demo/index.ts'
import { staffDetail } from '../demo/orders/staffOrder.ts'
import { kehu, orderInCategories, partPaidOrder, unpaidOrder } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const huiyuan = 'C2003'
const button = (client: Client, name: string) => client.view.getByRole('button', { name, exact: true })
const depositOf = (platform: SamplePlatform, customer: string) =>
  platform.customer(customer).deposits.reduce((sum, { balance }) => sum + balance, 0)
const paymentsOf = (platform: SamplePlatform, id: string) =>
  platform.state.payments.filter(({ order }) => order === id)

/** The order doesn't offer to void a receipt whose money went to the deposit; the list does, and is refused. */
async function expectNoVoiding(client: Client, receipt: string) {
  await client.openApp('Manage/collectionRecord', { orderid: partPaidOrder })
  await expect(client.view.getByText(receipt)).toBeVisible()
  await expect(button(client, '作废')).toHaveCount(0)
  await client.openApp('Manage/forProceedsList')
  const row = client.view.getByRole('article').filter({ hasText: receipt })
  await row.getByRole('button', { name: '作废' }).click()
  await client.press('确定', client.view.getByRole('dialog', { name: '提示' }))
  await expect(client.page.getByText('订单的货款已转存预存款，不能作废')).toBeVisible()
}

test.beforeEach(({ client }) => client.signIn('changjia'))

test('staff pay an order from its customer’s deposit, once, and both sides see it', async ({
  client,
  page,
  platform,
}) => {
  const before = depositOf(platform, kehu)
  await client.openApp('Manage/orderDetail', { orderid: unpaidOrder, HideAgainBuy: 'true' })
  await button(client, '付款').click()
  await client.view.getByLabel('订单金额').fill('180.5')
  await client.view.getByText('预存款支付').click()
  await expect(button(client, '确认支付')).toBeVisible()
  // Two pages ask for an amount now, and no label belongs to the covered one.
  const ids = await page.locator('.view [id]').evaluateAll((all) => all.map(({ id }) => id))
  expect(ids).toEqual([...new Set(ids)])
  platform.delay(GetCombPay, 300)
  await button(client, '确认支付').dblclick()
  await expect(client.view.getByRole('heading', { name: '支付成功' }).first()).toBeVisible()
  await expect(client.view.getByText('￥180.50')).toBeVisible()

  const sent = platform.sent(GetCombPay)
  expect(sent).toHaveLength(1)
  expect(sent[0]?.paramJson).toMatchObject({
    CustomerId: kehu,
    SysUserId: '3001',
    OrderId: unpaidOrder,
    PayList: [{ PaymentType: '2', PayId: /^.{3,}$/, DepositCategoryId: '0', Money: '180.50' }],
  })
  expect(before - depositOf(platform, kehu)).toBeCloseTo(180.5)

  await button(client, '查看订单').click()
  await expect(client.view.getByText('部分付款，还需付款¥999.50')).toBeVisible()
  // What can't be ordered again can't be after its payment either.
  await button(client, '更多').click()
  await expect(page.getByRole('button', { name: '取消订单' })).toBeVisible()
  await expect(page.getByRole('button', { name: '再次订购' })).toHaveCount(0)
  await page.goBack()
  await page.goBack()
  await expect(client.view.getByRole('heading', { name: '支付成功' })).toHaveCount(0)
})

test('a payment whose answer got lost is found, not sent again', async ({ client, page, platform }) => {
  // It takes two categories to pay it.
  platform.customer(kehu).deposits[0]!.balance = 1000
  const launch = { orderid: unpaidOrder, cid: kehu, payAmount: '1180.00', deposit: '49300' }
  await client.openApp('Manage/payWayDeposit', launch)
  platform.loseAnswer(GetCombPay)
  platform.fail(GetProcessDetail)
  await button(client, '确认支付').click()
  await expect(page.getByText(/不确定是否成功/)).toBeVisible()
  await button(client, '确认支付').click()
  await expect(client.view.getByRole('heading', { name: '支付成功' }).first()).toBeVisible()
  expect(platform.sent(GetCombPay)).toHaveLength(1)
  expect(paymentsOf(platform, unpaidOrder)).toHaveLength(1)
})

test('one category pays, within what the order leaves to it; a refusal begins anew', async ({
  client,
  page,
  platform,
}) => {
  await client.openBrowser('Manage/orderPay', { orderid: orderInCategories, cid: huiyuan })
  await client.view.getByText('线下转账').click()
  await expect(page.getByText('订单金额含指定预存款支付，请使用预存款支付')).toBeVisible()
  await client.view.getByText('预存款总余额').click()
  await expect(client.view.getByRole('radio')).toHaveCount(3)

  const amount = client.view.getByLabel('订单金额')
  const pay = button(client, '确认支付')
  for (const [typed, refusal] of [
    ['一百', '金额不能为0'],
    ['0', '金额不能为0'],
    ['20000', '预存余额不足，支付失败！'],
    ['100', '添加失败，余额不足'],
  ] as const) {
    await amount.fill(typed)
    await pay.click()
    await expect(page.getByText(refusal)).toBeVisible()
  }
  await client.view.getByText('通用预存款余额').click()
  await amount.fill('700')
  await pay.click()
  await expect(page.getByText(/^添加失败，非指定付款预存款总额不能大于￥638.76$/)).toBeVisible()
  expect(platform.sent(GetCombPay)).toHaveLength(0)

  await amount.fill('600')
  platform.answer(GetCombPay, '<html>502 Bad Gateway</html>')
  await pay.click()
  await expect(page.getByText('不确定是否成功')).toBeVisible()
  platform.answer(GetCombPay, '{"Result":false,"Message":"预存款已冻结"}')
  await pay.click()
  await expect(page.getByText('预存款已冻结')).toBeVisible()
  await client.view.getByRole('button', { name: '重新选择支付方式' }).click()
  await client.view.getByText('预存款总余额').click()
  await client.view.getByText('窗饰专款余额').click()
  await pay.click()
  await expect(client.view.getByRole('heading', { name: '支付成功' }).first()).toBeVisible()
  expect(platform.customer(huiyuan).deposits[1]?.balance).toBeCloseTo(3000 - 925.8)
})

test('a transfer is written down for an order, and waits for its money', async ({
  client,
  page,
  platform,
}) => {
  await client.openApp('Manage/collectionRecord', { orderid: unpaidOrder })
  await button(client, '添加收款记录').click()
  await client.view.getByText('线下转账').click()
  await client.view.getByRole('radio').nth(1).click()
  await client.view.getByText('备注').click()
  await page.getByLabel('备注内容').fill('首付款,加急,请尽快安排发货谢谢')
  await page.getByRole('button', { name: '保 存' }).click()
  // What was filled in is there again, commas and all.
  await page.reload()
  await expect(client.view.getByRole('radio').nth(1)).toBeChecked()
  await client.view.getByText('备注').click()
  await expect(page.getByLabel('备注内容')).toHaveValue('首付款,加急,请尽快安排发货谢谢')
  await page.getByRole('button', { name: '关闭' }).click()
  await button(client, '确认支付').click()
  await expect(client.view.getByText('收款已登记，等待确认到账')).toBeVisible()
  expect(paymentsOf(platform, unpaidOrder)).toMatchObject([
    { type: 1, state: 1, account: '6202', remark: '首付款,加急,请尽快安排发货谢谢', money: 1180 },
  ])
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByRole('article')).toContainText('待确认')
  await button(client, '添加收款记录').click()
  await expect(client.view.getByText('已有￥1180.00收款待确认，请勿重复登记')).toBeVisible()
})

test('a deposit is topped up once, whatever becomes of the answer', async ({ client, page, platform }) => {
  await client.openApp('Manage/forcustomerDepositList')
  const row = client.view.getByRole('article').filter({ hasText: '若溪布艺工作室' })
  await row.getByRole('button', { name: '充值' }).click()
  await client.view.getByPlaceholder('请输入充值金额').fill('12a.5')
  await expect(client.view.getByPlaceholder('请输入充值金额')).toHaveValue('12.5')

  // What takes no top-ups isn't offered.
  await client.view.getByLabel('预存款类目').click()
  await expect(page.getByRole('radio')).toHaveText([/^通用预存款/, /^窗饰专款/, /^展厅装修基金/])
  await page.getByRole('radio', { name: '窗饰专款' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await button(client, '保存').click()
  await expect(page.getByText('请选择摘要')).toBeVisible()
  await client.view.getByLabel('摘要').click()
  await page.getByRole('radio', { name: '现金充值' }).click()
  await button(client, '保存').click()
  await expect(page.locator('.phone-toast')).toHaveText('请选择收款账号')
  await client.view.getByLabel('收款账号').click()
  await page.getByRole('radio', { name: '萧山农商银行' }).click()

  platform.loseAnswer(AddDepositTopup)
  platform.fail(GetProcessDetail)
  await button(client, '保存').click()
  await expect(page.getByText(/不确定是否成功/)).toBeVisible()
  await page.reload()
  await expect(client.view.getByPlaceholder('请输入充值金额')).toHaveValue('12.5')
  await button(client, '保存').click()
  await expect(page.getByText('充值成功')).toBeVisible()
  expect(platform.sent(AddDepositTopup)).toHaveLength(1)
  expect(platform.customer(huiyuan).deposits[1]?.balance).toBe(3012.5)
  await expect(row).toContainText('11398.50')
})

test('what an earlier visit has sent is no answer for the next, of an equal sum', async ({
  client,
  page,
  platform,
}) => {
  await client.openApp('Manage/customerAdvanceDepoist', { cid: huiyuan })
  const amount = client.view.getByPlaceholder('请输入扣款金额')
  async function enter() {
    await button(client, '扣款').click()
    await amount.fill('100')
    await client.view.getByLabel('摘要').click()
    await page.getByRole('radio', { name: '其他付款' }).click()
    await button(client, '保存').click()
  }
  platform.loseAnswer(AddDepositCutMoney)
  platform.fail(GetProcessDetail)
  await enter()
  await expect(page.getByText(/不确定是否成功/)).toBeVisible()
  await button(client, '返回').click()
  await page.getByRole('button', { name: '放弃' }).click()

  await enter()
  await expect(page.getByText('上次提交的￥100.00已经收到，这次的还没有提交')).toBeVisible()
  expect(platform.sent(AddDepositCutMoney)).toHaveLength(1)
  await button(client, '保存').click()
  await expect(page.getByText('扣款成功')).toBeVisible()
  expect(platform.customer(huiyuan).deposits[0]?.balance).toBe(7800)
})

test('a top-up whose answer got lost is known again after the login has run out', async ({
  client,
  page,
  platform,
}) => {
  await client.openApp('Manage/customerAdvanceDepoist', { cid: huiyuan })
  await button(client, '充值').click()
  await client.view.getByPlaceholder('请输入充值金额').fill('500')
  await client.view.getByLabel('摘要').click()
  await page.getByRole('radio', { name: '返点' }).click()
  platform.loseAnswer(AddDepositTopup)
  platform.fail(GetProcessDetail)
  await button(client, '保存').click()
  await expect(page.getByText(/不确定是否成功/)).toBeVisible()

  platform.tokens.clear()
  platform.state.tokens.clear()
  await button(client, '保存').click()
  await client.press('重新登录', page.getByRole('dialog'))
  await client.logIn('changjia')
  await expect(client.view.getByPlaceholder('请输入充值金额')).toHaveValue('500')
  await button(client, '保存').click()
  await expect(page.getByText('充值成功')).toBeVisible()
  expect(platform.sent(AddDepositTopup)).toHaveLength(1)
})

test('money of a cancelled order goes to the deposit once, with what was announced meanwhile', async ({
  client,
  page,
  platform,
}) => {
  const before = depositOf(platform, kehu)
  const answer = (name: string) => client.press(name, page.getByRole('dialog').last())
  await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
  await button(client, '更多').click()
  await client.press('取消订单', page.locator('body'))
  await answer('确定')
  await expect(page.getByText('是否将余额￥557.20转存')).toBeVisible()
  await expect(client.view.getByRole('status', { name: '加载中' })).toBeHidden()
  const [paid] = paymentsOf(platform, partPaidOrder)
  platform.state.payments.push({
    ...paid!,
    id: 'announced',
    no: 'SK1',
    type: 1,
    money: 100,
    state: 1,
    deposit: '',
  })
  await answer('转存')
  await expect(
    page.getByText('系统检测到有1笔付款记录未确认收款，是否自动确认收款并且将余额¥657.20'),
  ).toBeVisible()
  expect(platform.sent(CancelSuOrder)).toHaveLength(0)
  await answer('转存')
  await expect(client.view.getByRole('heading', { name: '已作废' })).toBeVisible()
  const balance = depositOf(platform, kehu)
  expect(balance - before).toBeCloseTo(657.2)

  await expectNoVoiding(client, paid!.no)
  expect(depositOf(platform, kehu)).toBe(balance)
})

test('a surplus that went to the deposit does not come back once more with its payment', async ({
  client,
  page,
  platform,
}) => {
  const before = depositOf(platform, kehu)
  const answer = (name: string) => client.press(name, page.getByRole('dialog').last())
  platform.order(partPaidOrder).specialPrice = 500
  await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
  await button(client, '订单审核').click()
  await answer('确定')
  await expect(page.getByText('是否将余额￥57.20转存')).toBeVisible()
  await answer('转存')
  await expect(client.view.getByRole('heading', { name: '待财务审核' })).toBeVisible()
  expect(depositOf(platform, kehu) - before).toBeCloseTo(57.2)

  const [paid] = paymentsOf(platform, partPaidOrder)
  await expectNoVoiding(client, paid!.no)

  await client.openApp('Manage/orderDetail', { orderid: partPaidOrder })
  await button(client, '更多').click()
  await client.press('取消订单', page.locator('body'))
  await answer('确定')
  await answer('转存')
  await expect(client.view.getByRole('heading', { name: '已作废' })).toBeVisible()
  expect(depositOf(platform, kehu) - before).toBeCloseTo(557.2)
})

test('a payment can be voided also where the platform does not say what is paid', async ({
  client,
  platform,
}) => {
  const { PaidAmount: _, ...order } = staffDetail(platform.state, platform.order(partPaidOrder))
  platform.answer(GetSuOrderOneData, [order], Infinity)
  await client.openApp('Manage/collectionRecord', { orderid: partPaidOrder })
  await expect(button(client, '作废')).toBeVisible()
})

test('a deduction that is refused keeps what was typed', async ({ client, page, platform }) => {
  await client.openApp('Manage/customerAdvanceDepoist', { cid: huiyuan })
  await button(client, '扣款').click()
  const amount = client.view.getByPlaceholder('请输入扣款金额')
  await amount.fill('8000.01')
  await client.view.getByLabel('摘要').click()
  await page.getByRole('radio', { name: '其他付款' }).click()
  await button(client, '保存').click()
  await expect(page.getByText('预存款余额不足')).toBeVisible()
  await amount.fill('1000')
  await button(client, '保存').click()
  await expect(page.getByText('扣款成功')).toBeVisible()
  await expect(client.view.getByText('￥7000', { exact: true })).toBeVisible()
  expect(platform.sent(AddDepositCutMoney)).toHaveLength(2)

  // Its customer finds it among the movements, under its kind.
  expect(platform.state.payments.at(-1)).toMatchObject({ customer: huiyuan, kind: 4, money: 1000 })
})

test('what is being paid from a deposit waits for the way to its vouchers and back', async ({
  client,
  page,
}) => {
  const launch = { orderid: orderInCategories, cid: huiyuan, payAmount: '1500.00', deposit: '9000' }
  await client.openBrowser('Manage/payWayDeposit', launch)
  await client.view.getByText('通用预存款余额').click()
  await client.view.getByLabel('订单金额').fill('50')
  await client.view.getByText('附件').click()
  await expect(page.getByRole('heading', { name: '附件' })).toBeVisible()
  await page.goBack()
  await expect(client.view.getByLabel('订单金额')).toHaveValue(/^50(\.00)?$/)
  await expect(client.view.getByRole('radio', { name: /通用预存款/ })).toBeChecked()
})
