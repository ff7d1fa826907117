import type { Page } from '@playwright/test'
import { GetWxAppPay, SetOrderOnlinePay } from '../src/platform/onlinePay.ts'
import { unpaidOrder as orderid } from '../demo/samples.ts'
import { expect, test } from './client.ts'

// The app from a store asks WeChat's own app for the money.
test.use({ settings: { isDemo: false, wechatOpenAppId: 'wx1' } })

interface Weixin {
  /** What WeChat says of each payment, when a test lets it. */
  payments: ((isPaid: boolean) => void)[]
}

test.beforeEach(async ({ page }) => {
  await page.addInitScript(() => {
    const payments: Weixin['payments'] = []
    const methods = ['initialize', 'sendPaymentRequest'].map((name) => ({ name, rtype: 'promise' }))
    const nativePromise = (_: string, method: string) =>
      new Promise<unknown>((resolve, reject) => {
        if (method === 'initialize') resolve({})
        else payments.push((isPaid) => (isPaid ? resolve({}) : reject(new Error('cancelled'))))
      })
    Object.assign(window, {
      payments,
      androidBridge: {},
      Capacitor: { PluginHeaders: [{ name: 'CapacitorWechat', methods }], nativePromise },
    })
  })
})

const asked = (page: Page) => page.evaluate(() => (window as unknown as Weixin).payments.length)
const answer = (page: Page, index: number, isPaid: boolean) =>
  page.evaluate(([at, paid]) => (window as unknown as Weixin).payments[at]!(paid), [index, isPaid] as const)

/** By the task switcher: WeChat says nothing then. */
const leaveAndReturn = (page: Page) =>
  page.evaluate(() => {
    const tell = () => document.dispatchEvent(new Event('visibilitychange', { bubbles: true }))
    Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true })
    tell()
    Reflect.deleteProperty(document, 'visibilityState')
    tell()
  })

test('WeChat that was left without an answer holds nothing up, and its late word is only about its own payment', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/order_pay', { orderid })
  const wechat = client.view.getByText('微信支付')
  platform.answer(SetOrderOnlinePay, { Result: false, Message: '未付款' }, 2)
  await wechat.click()
  await expect.poll(() => asked(page)).toBe(1)
  await leaveAndReturn(page)
  await expect(client.view.getByText('上次支付的￥1180.00没有到账')).toBeVisible()

  await wechat.click()
  await expect.poll(() => asked(page)).toBe(2)
  expect(platform.sent(GetWxAppPay)).toHaveLength(2)
  await answer(page, 0, false)
  platform.fail(SetOrderOnlinePay)
  await answer(page, 1, true)
  await expect(client.view.getByText('我们将尽快为您安排发货')).toBeVisible()

  // The platform hears of the second one, though the app was closed in between.
  await page.goto('about:blank')
  await client.openApp('Client/order_pay', { orderid })
  await expect(client.view.getByText('这笔订单已没有待付金额')).toBeVisible()
})

test('a top-up that WeChat confirms late is told to the platform until it is booked', async ({
  client,
  page,
  platform,
}) => {
  const balance = () => platform.customer('C2003').deposits[0]!.balance
  const before = balance()
  await client.signIn('huiyuan')
  await client.openApp('Client/RechargeDeposit')
  await client.view.getByLabel('充值金额').fill('200')
  platform.answer(SetOrderOnlinePay, { Result: false, Message: '未付款' }, 2)
  await client.view.getByText('微信充值').click()
  await expect.poll(() => asked(page)).toBe(1)
  await leaveAndReturn(page)
  const doubt = client.view.getByText('上次支付的￥200.00没有到账')
  await expect(doubt).toBeVisible()
  await client.view.getByText('微信充值').click()
  await expect.poll(() => asked(page)).toBe(2)
  await answer(page, 1, false)

  await page.reload()
  await expect.poll(() => platform.sent(SetOrderOnlinePay).length).toBe(2)
  await expect(doubt).toBeHidden()
  await page.reload()
  await expect(client.view.getByText('上次支付的￥200.00已经成功')).toBeVisible()
  expect(balance() - before).toBe(200)
})
