import { BuyCardResult, BuyRecordList, GetMemberCenter, GetMineInfo } from '../src/platform/MemberCard.ts'
import { GetAaliApppay, GetWxAppPay, orderAppPay } from '../src/platform/onlinePay.ts'
import { GetCommPanyInfo } from '../src/platform/company.ts'
import { curtain, kehu } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const button = (client: Client, name: string | RegExp) => client.view.getByRole('button', { name })
const isMember = async (client: Client) =>
  (JSON.parse((await client.stored('customerInfo')) ?? '{}') as { IsMember?: boolean }).IsMember

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a card is bought from the mine tab, and is there afterwards (${way})`, async ({
    client,
    page,
    platform,
  }) => {
    await client.signIn('kehu')
    await client[way]('Client/my_brisko')
    await client.view.getByText('超值会员SVIP').click()
    await client.view.getByRole('tab', { name: '金卡会员' }).click()
    await client.view.getByRole('radio', { name: /年卡/ }).click()
    await expect(client.view.getByText('购买赠送500积分')).toBeVisible()
    await client.page.reload()
    await expect(client.view.getByRole('radio', { name: /年卡/ })).toBeChecked()

    await client.view.getByRole('checkbox').click()
    await button(client, '¥199 立即购买').click()
    await expect(page.getByText('请阅读并同意《会员服务协议》')).toBeVisible()
    await client.view.getByRole('checkbox').click()
    await button(client, '¥199 立即购买').click()

    await expect(client.view.getByText('¥199.00')).toBeVisible()
    await client.view.getByText('支付宝支付').click()
    await page.getByRole('button', { name: '支付成功' }).click()
    if (way === 'openBrowser') await page.getByRole('button', { name: '确认' }).click()
    await expect(client.view.getByText('您已成功开通了 年卡金卡会员')).toBeVisible()
    expect(await isMember(client)).toBe(true)
    expect(platform.state.cardPurchases.filter(({ customer }) => customer === kehu)).toMatchObject([
      { rule: '7723', money: 199, type: 4, state: 'paid' },
    ])

    await button(client, '前往会员中心').click()
    await expect(client.view.getByText(/会员至 \d{4}-\d\d-\d\d到期/)).toBeVisible()
    await button(client, '购买记录').click()
    await client.view.getByText('金卡会员-年卡-1年').click()
    await expect(client.view.getByText('支付宝支付')).toBeVisible()

    // Of 86, less the card's 8 %.
    await client[way]('Client/ProductInfo_mobile', { Pid: curtain })
    await expect(client.view.getByText(/会员价\s*¥79\.12/)).toBeVisible()
  })
}

test("Alipay's payment is booked with what its app said", async ({ client, page, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/memberPayList', { RuleId: '7721', price: '19.9' })
  await client.view.getByText('支付宝支付').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await expect(client.view.getByRole('heading', { name: '支付成功' })).toBeVisible()
  const [asked] = platform.sent(GetAaliApppay)
  expect(asked).toMatchObject({ money: '19.90', orderId: expect.stringMatching(/^\d+_7721$/) })
  const [{ no } = { no: '' }] = platform.state.cardPurchases.slice(-1)
  expect(platform.sent(orderAppPay)).toMatchObject([
    { out_trade_no: no, total_amount: '19.90', orderId: asked?.orderId },
  ])
})

test('a card that was paid without an answer is looked up before another is paid', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  const launch = { RuleId: '7712', price: '99' }
  await client.openApp('Client/memberPayList', launch)
  platform.fail(BuyCardResult, 2)
  await client.view.getByText('微信支付').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(client.view.getByText('还没有查到开通结果')).toBeVisible()
  // Nobody counts as a member before the platform has confirmed the payment.
  expect(await isMember(client)).toBe(false)

  await client.openApp('Client/memberPayList', launch)
  await expect(client.view.getByText('上次支付的￥99.00是否成功还不清楚')).toBeVisible()
  platform.fail(BuyCardResult)
  await client.view.getByText('微信支付').click()
  await expect(page.getByText('上次付款的结果还不清楚')).toBeVisible()
  await client.view.getByText('微信支付').click()
  await expect(client.view.getByText('上次支付的￥99.00已经成功，无需重复支付')).toBeVisible()
  expect(platform.sent(GetWxAppPay)).toHaveLength(1)
  await button(client, '查看会员卡').click()
  await expect(client.view.getByText('您已成功开通了 年卡银卡会员')).toBeVisible()
  expect(await isMember(client)).toBe(true)
})

test('a server that fails on a payment that was given up keeps nobody from buying a card', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  const launch = { RuleId: '7712', price: '99' }
  await client.openApp('Client/memberPayList', launch)
  platform.serve(BuyCardResult, () => {
    throw new Error('No such payment')
  })
  await client.view.getByText('微信支付').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(client.view.getByText('还没有查到开通结果')).toBeVisible()

  await client.openApp('Client/memberPayList', launch)
  await expect(client.view.getByText('上次支付的￥99.00没有到账。如果已经扣款，请联系商家')).toBeVisible()
  await client.view.getByText('微信支付').click()
  await expect(page.getByRole('button', { name: '支付成功' })).toBeVisible()
})

test('nothing is asked for without an amount, and a payment that failed can be repeated', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  await client.openApp('Client/memberPayList', { RuleId: '7712', price: '0' })
  await client.view.getByText('微信支付').click()
  await expect(page.getByText('支付金额不能为0！')).toBeVisible()
  expect(platform.sent(GetWxAppPay)).toHaveLength(0)

  await client.openApp('Client/memberPayList', { RuleId: '7712', price: '99' })
  for (const way of ['微信支付', '支付宝支付']) {
    await client.view.getByText(way).click()
    await page.getByRole('button', { name: '支付失败' }).click()
    await page.getByRole('button', { name: '确认' }).click()
  }
  await client.view.getByText('微信支付').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(client.view.getByText('您已成功开通了 年卡银卡会员')).toBeVisible()
  expect(new Set(platform.sent(GetWxAppPay).map(({ orderId }) => orderId)).size).toBe(1)
})

test('back and home lead on from a bought card, and no other view is left', async ({ client, page }) => {
  await client.signIn('huiyuan')
  await client.openApp('Client/my_brisko')
  await client.view.getByText('会员中心').click()
  await button(client, '续费会员').click()
  await client.view.getByRole('tab', { name: '钻石卡会员' }).click()
  await button(client, /立即购买/).click()
  await page.getByRole('button', { name: '取消' }).click()
  await button(client, /立即购买/).click()
  await expect(page.getByText('开通新的会员金卡会员将失效；确定继续开通钻石卡会员吗？')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await client.view.getByText('支付宝支付').click()
  await page.getByRole('button', { name: '支付成功' }).click()
  await expect(client.view.getByText('您已成功开通了 年卡钻石卡会员')).toBeVisible()
  await expect(page.locator('.view')).toHaveCount(1)
  await page.goBack()
  await expect(client.view.getByText('钻石卡会员 为您节省')).toBeVisible()
})

test('cards that are gone, or all of them, are said to be gone', async ({ client, page, platform }) => {
  await client.signIn('kehu')
  await client.openApp('Client/myMemberContent', { cid: '7799' })
  await page.getByRole('button', { name: '确定' }).click()
  await expect(client.view.getByRole('tab', { name: '银卡会员' })).toHaveAttribute('aria-selected', 'true')

  platform.answer(GetMemberCenter, {
    Result: true,
    BizData: { IsMember: false, MemberState: 0, CardList: [] },
  })
  await page.reload()
  await expect(client.view.getByText('会员功能已下架')).toBeVisible()
  await expect(client.view.getByRole('checkbox')).toBeHidden()
})

test('an expired card leads to its renewal', async ({ client, platform }) => {
  await client.signIn('huiyuan')
  platform.state.cardPurchases.forEach((one) => (one.at -= 400 * 24 * 3_600_000))
  await client.openApp('Client/my_brisko')
  await client.view.getByText('您的会员已过期').click()
  await expect(client.view.getByText('会员已过期')).toBeVisible()
  await expect(button(client, /立即续费/)).toBeVisible()
})

test('purchases come page by page, and a failed one says so', async ({ client, platform }) => {
  const [sample] = platform.state.cardPurchases
  platform.state.cardPurchases = Array.from({ length: 21 }, (_, index) => ({
    ...sample!,
    id: String(index + 1),
    at: sample!.at - index,
    state: index ? ('paid' as const) : ('failed' as const),
  }))
  await client.signIn('huiyuan')
  await client.openApp('Client/purchaseRecord')
  const rows = client.view.locator('.card-purchase')
  await expect(rows.first()).toContainText('交易失败')
  await rows.nth(10).scrollIntoViewIfNeeded()
  await expect(rows).toHaveCount(21)
  expect(platform.sent(BuyRecordList)).toHaveLength(2)
})

test('a member block that was refused says why, and stays away', async ({ client, page, platform }) => {
  await client.signIn('kehu')
  platform.answer(GetMineInfo, { Result: false, Message: '会员服务维护中' })
  await client.openApp('Client/my_brisko')
  await expect(page.getByText('会员服务维护中')).toBeVisible()
  await expect(client.view.getByText('超值会员SVIP')).toBeHidden()
})

test('the business school is shared with a friend, where there is one', async ({ client, page }) => {
  await client.signIn('kehu')
  await client.openApp('Client/my_brisko')
  await client.view.getByText('商学院').click()
  await expect(page.getByText('发给好友：链接')).toBeVisible()
  await page.getByRole('button', { name: '发送', exact: true }).click()
  await expect(page.getByText('分享成功!')).toBeVisible()
  // A browser hands nothing to WeChat.
  await client.openBrowser('Client/my_brisko')
  await expect(client.view.getByText('服务热线')).toBeVisible()
  await expect(client.view.getByText('商学院')).toBeHidden()
})

test('who sells stands there with the ways to reach them', async ({ client, platform }) => {
  await client.signIn('kehu')
  platform.fail(GetCommPanyInfo)
  await client.openApp('Client/user_supplier_info')
  await button(client, '重试').click()
  await expect(client.view.getByText('浙江省 杭州市 萧山区')).toBeVisible()
  await expect(client.view.getByRole('button', { name: '服务热线' })).toContainText('0571-55501001')
})

test.describe('in WeChat', () => {
  test.use({
    userAgent: 'Chrome/126.0 Mobile MicroMessenger/8.0',
    settings: { isDemo: false },
  })

  test('a card is paid on a page of its own, which leads back also without money', async ({
    client,
    page,
  }) => {
    await page.addInitScript(() => {
      const invoke = (name: string, data: unknown, done: (reply: { err_msg: string }) => void) => {
        const isFirst = !localStorage.getItem('asked')
        localStorage.setItem('asked', JSON.stringify([name, data]))
        done({ err_msg: `get_brand_wcpay_request:${isFirst ? 'cancel' : 'ok'}` })
      }
      Object.assign(window, { WeixinJSBridge: { invoke } })
    })
    await client.signIn('kehu')
    await client.openBrowser('Client/memberPayList', { RuleId: '7711', price: '39' })
    await client.view.getByText('微信支付').click()
    await page.waitForURL(/flag=0/)
    await expect(client.view.getByText('¥39.00')).toBeVisible()
    await client.view.getByText('微信支付').click()
    await expect(client.view.getByText('您已成功开通了 季卡银卡会员')).toBeVisible()
    expect(await client.stored('asked')).toMatch(/getBrandWCPayRequest.*prepay_id=HY/)
    expect(await isMember(client)).toBe(true)
  })
})

test('who doesn’t want to become a member is asked once', async ({ client }) => {
  await client.signIn('kehu')
  await client.openApp('Client/ProductList_mobile')
  const invitation = client.view.getByRole('complementary').filter({ hasText: '开通会员' })
  await expect(invitation).toBeVisible()
  await client.view.getByRole('article').first().getByRole('heading').click()
  await expect(client.view.getByRole('button', { name: '收藏' })).toBeVisible()
  await invitation.getByRole('button', { name: '关闭' }).click()
  await expect(invitation).toBeHidden()
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(client.view.getByRole('article').first()).toBeVisible()
  await expect(invitation).toBeHidden()
})
