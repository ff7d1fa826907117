import { curtain, shopGoods } from '../demo/samples.ts'
import { SendRegisterCode } from '../src/platform/Account.ts'
import { SMSRegisterByJson, Loginck, LoginShop } from '../src/platform/accounts.ts'
import { expect, test, type Client } from './client.ts'
import { resetPassword } from './forgottenPassword.ts'

/** A visitor who came by a link wants to buy, and stands before the mall's login. */
async function wantToBuy(client: Client, { seller = '1001', Pid = curtain, way = 'openBrowser' } = {}) {
  const { page, view } = client
  const mid = seller === '1002' ? '1002' : '1001'
  const link = { TRshopParam: `mid=${mid}&cid=${seller}`, TRstaffid: '3003', accountId: '2005' }
  await client.signIn(`guest-${seller}`, { ...link, agreementChecked: 'true' })
  if (way === 'openBrowser') await client.openBrowser('Shop/index')
  await client[way as 'openApp' | 'openBrowser']('Shop/ProductInfo_mobile', { Pid })
  await view.getByRole('button', { name: '立即购买' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(view.getByRole('heading', { name: '登录' })).toBeVisible()
}

async function provePhone({ view }: Client, codeTitle = '手机快速注册') {
  await view.getByLabel('请输入有效的手机号').fill('+86 139 1234 5678')
  await view.getByRole('button', { name: '下一步' }).click()
  await expect(view.getByText('请输入13912345678收到的验证码')).toBeVisible()
  await expect(view.getByRole('heading', { name: codeTitle })).toBeVisible()
  await view.getByLabel('收到的验证码').fill('123456')
  await view.getByRole('button', { name: '下一步' }).click()
  await expect(view.getByLabel('请设置登录账号')).toBeVisible()
}

async function fillAccount({ view }: Client) {
  await view.getByLabel('请设置登录账号').fill('xiaoyu')
  await view.getByLabel('请设置登录密码').fill('abc123')
  await view.getByLabel('请设置联系人名称').fill('周小雨')
}

const finish = ({ view }: Client) => view.getByRole('button', { name: '完成', exact: true }).click()

async function isBackAtGoods(client: Client, name: string, who: string) {
  await client.view.getByRole('button', { name: '进入商城' }).click()
  await expect(client.view.getByText(name).first()).toBeVisible()
  expect(await client.stored('accountInfo')).toContain(who)
}

for (const [way, seller, mid, Pid, name] of [
  ['openBrowser', '1002', '1002', shopGoods, '天丝棉四件套'],
  ['openBrowser', '3002', '1001', curtain, '云绒全遮光窗帘'],
  ['openApp', '3002', '1001', curtain, '云绒全遮光窗帘'],
] as const) {
  test(`who registers to buy becomes a customer of ${seller}, and is back at the goods (${way})`, async ({
    client,
    page,
    platform,
  }) => {
    await wantToBuy(client, { seller, Pid, way })
    await client.view.getByRole('button', { name: '手机快速注册' }).click()
    await provePhone(client)
    // Who reads the code elsewhere may find the page loaded anew.
    await page.reload()
    await fillAccount(client)
    if (way === 'openApp') {
      await page.goBack()
      await page.getByRole('button', { name: '继续填写' }).click()
    }
    await finish(client)
    await expect(client.view.getByRole('heading', { name: '已完成' })).toBeVisible()
    await page.reload()
    await isBackAtGoods(client, name, '周小雨')

    expect(platform.sent(SMSRegisterByJson)).toMatchObject([
      { paramJson: { mid, affidataId: seller, staffId: '3003', recommandId: '2005', source: 4 } },
    ])
    expect(platform.sent(SendRegisterCode)).toMatchObject([{ ManufacturersId: mid }])
    expect(await client.stored('toWherePage')).toBe('')
    if (way === 'openApp') return
    // The steps are over, and the goods stand there once.
    await page.goBack()
    await expect(page).toHaveURL(/\/Shop\/index\.html/)
  })
}

test('a newcomer whom the seller looks at first goes on as a visitor', async ({ client, page, platform }) => {
  await wantToBuy(client)
  await client.view.getByRole('button', { name: '手机快速注册' }).click()
  await provePhone(client)
  await fillAccount(client)
  platform.answer(LoginShop, JSON.stringify({ scuess: 'false', Message: '账号待审核' }))
  await finish(client)
  await expect(client.view.getByText('可能需要商家审核')).toBeVisible()
  await isBackAtGoods(client, '云绒全遮光窗帘', 'guest-1001')
  await client.view.getByRole('button', { name: '立即购买' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(client.view.getByLabel('账号')).toHaveValue('xiaoyu')
})

test('a registration without an answer is looked for, and its name is not simply taken then', async ({
  client,
  page,
  platform,
}) => {
  await wantToBuy(client)
  await client.view.getByRole('button', { name: '手机快速注册' }).click()
  await provePhone(client)
  await fillAccount(client)
  platform.loseAnswer(SMSRegisterByJson)
  // The platform can't be asked either whether the account exists by now.
  platform.fail(Loginck, 5)
  await finish(client)
  await expect(page.getByText('没有收到回复')).toBeVisible()
  platform.calm()
  await finish(client)
  await expect(page.getByText('可能已经注册成功')).toBeVisible()
  await page.getByRole('button', { name: '去登录' }).click()
  await expect(client.view.getByLabel('账号')).toHaveValue('xiaoyu')
  await client.view.getByLabel('密码', { exact: true }).fill('abc123')
  await client.view.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductInfo_mobile\.html/)
})

test('whoever registers with the name and password of somebody else is not let into their account', async ({
  client,
  page,
  platform,
}) => {
  await wantToBuy(client)
  await client.view.getByRole('button', { name: '手机快速注册' }).click()
  await provePhone(client)
  await client.view.getByLabel('请设置登录账号').fill('kehu')
  await client.view.getByLabel('请设置登录密码').fill('123456')
  await client.view.getByLabel('请设置联系人名称').fill('周小雨')
  platform.loseAnswer(SMSRegisterByJson)
  await finish(client)
  await expect(page.getByText('没有收到回复')).toBeVisible()
  await finish(client)
  await expect(page.getByText('账号已存在')).toBeVisible()
  expect(await client.stored('accountInfo')).toContain('guest-1001')
})

test('only who buys from the seller gets in, also when the accounts could not be looked up', async ({
  client,
  page,
  platform,
}) => {
  // "kehu" buys from the manufacturer, not from this dealer of it; "liancai" from somebody else.
  await wantToBuy(client, { seller: '3002' })
  for (const login of ['kehu', 'liancai']) {
    if (login === 'liancai') platform.fail(Loginck)
    await client.logIn(login)
    await expect(page.locator('.phone-toast')).toHaveText(/该账号不是本商城的客户/)
    expect(await client.stored('accountInfo')).toContain('guest-3002')
    await expect(client.view.getByRole('button', { name: '登录', exact: true })).toBeEnabled()
    await expect(page.locator('.phone-toast')).toBeHidden()
  }
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductInfo_mobile\.html/)
})

test('who orders at the seller and works there as well comes to the mall to order', async ({
  client,
  page,
}) => {
  await wantToBuy(client)
  await client.logIn('13800000007')
  await expect(page).toHaveURL(/\/Shop\/ProductInfo_mobile\.html/)
  expect(await client.stored('accountInfo')).toContain('"Account":"sanhe"')
})

test('who has accounts at two sellers changes from one mall to the other', async ({ client, page }) => {
  const { view } = client
  await client.signIn('sanhe', { TRshopParam: 'mid=1001&cid=1001', TRstaffid: '3003' })
  await client.openBrowser('Shop/join_mywork')
  await view.getByRole('button', { name: '切换平台' }).click()
  await view.getByRole('button', { name: '联采优选' }).click()
  await view.getByLabel('密码', { exact: true }).fill('123456')
  await view.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page).toHaveURL(/\/Shop\/index\.html/)
  expect(await client.stored('accountInfo')).toContain('"Account":"sanhe-lc"')
  expect(await client.stored('TRstaffid')).toBe('')
})

test('a forgotten password leads back to the login of the mall, and that to the goods', async ({
  client,
  page,
}) => {
  const { view } = client
  await wantToBuy(client)
  await resetPassword(client)
  await expect(page).toHaveURL(/\/Shop\/login\.html/)
  await view.getByLabel('密码', { exact: true }).fill('654321')
  await view.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page).toHaveURL(/\/Shop\/ProductInfo_mobile\.html/)
  await expect(view.getByRole('heading', { name: '商品详情' })).toBeVisible()
  await page.goBack()
  await expect(page).toHaveURL(/\/Shop\/index\.html/)
})

for (const way of ['openBrowser', 'openApp'] as const) {
  test(`where visitors aren't let in, all steps stay at the seller of the link (${way})`, async ({
    client,
    page,
    platform,
  }) => {
    const refused = JSON.stringify({ scuess: 'false', Message: '账号停用' })
    platform.answer(LoginShop, refused)
    await page.addInitScript(() => localStorage.setItem('agreementChecked', 'true'))
    await client[way]('Shop/share', { mid: '1002', cid: '1002', staffId: '3103', systemUserId: '2005' })
    await client.view.getByRole('button', { name: '账号密码登录' }).click()
    await resetPassword(client)
    await client.view.getByRole('button', { name: '手机快速注册' }).click()
    await provePhone(client)
    await fillAccount(client)
    platform.answer(LoginShop, refused)
    await finish(client)
    await expect(client.view.getByAltText('公众号二维码')).toBeVisible()
    await isBackAtGoods(client, '逛好店', 'guest-1002')
    expect(platform.sent(SMSRegisterByJson)).toMatchObject([
      { paramJson: { mid: '1002', affidataId: '1002', staffId: '3103', recommandId: '2005' } },
    ])
  })
}

test('a code that is on its way is not sent again after a reload or a step back', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await wantToBuy(client)
  await view.getByRole('button', { name: '手机快速注册' }).click()
  await view.getByLabel('请输入有效的手机号').fill('13912345678')
  await view.getByRole('button', { name: '下一步' }).click()
  await view.getByLabel('收到的验证码').fill('1234')
  await page.reload()
  await expect(view.getByLabel('收到的验证码')).toHaveValue('1234')
  await page.goBack()
  await view.getByRole('button', { name: '下一步' }).click()
  await expect(view.getByRole('button', { name: '重新发送' })).toBeDisabled()
  expect(platform.sent(SendRegisterCode)).toHaveLength(1)

  await client.openBrowser('Shop/newRegister')
  await view.getByLabel('请输入有效的手机号').fill('13912345678')
  await view.getByRole('button', { name: '获取验证码' }).click()
  await expect(view.getByRole('button', { name: '重新发送' })).toBeDisabled()
  await page.reload()
  await expect(view.getByRole('button', { name: '重新发送' })).toBeDisabled()
  // Another phone number can get a code at once.
  await view.getByLabel('请输入有效的手机号').fill('13912345679')
  await expect(view.getByRole('button', { name: '获取验证码' })).toBeEnabled()
})

test.describe("in WeChat's browser", () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) MicroMessenger/8.0' })

  const signIn = (client: Client) => client.press('微信登录')
  async function comesAgain(client: Client, who: string) {
    await client.page.evaluate(() => localStorage.clear())
    await wantToBuy(client)
    await signIn(client)
    await expect(client.page).toHaveURL(/\/Shop\/ProductInfo_mobile\.html/)
    expect(await client.stored('accountInfo')).toContain(who)
  }

  test('a user without an account makes one, and is known by it from then on', async ({
    client,
    page,
    platform,
  }) => {
    platform.state.weChatUsers.clear()
    await wantToBuy(client)
    await signIn(client)
    await expect(client.view.getByRole('heading', { name: '微信登录' })).toBeVisible()
    await provePhone(client, '手机验证')
    // WeChat's code is spent by now.
    await page.goBack()
    await page.goBack()
    await provePhone(client, '手机验证')
    await fillAccount(client)
    await finish(client)
    await isBackAtGoods(client, '云绒全遮光窗帘', '周小雨')
    expect(platform.sent(SMSRegisterByJson)).toMatchObject([{ paramJson: { mid: '1001', staffId: '3003' } }])

    await comesAgain(client, '周小雨')
  })

  test('whose phone has an account logs in to it, and is known from then on', async ({
    client,
    page,
    platform,
  }) => {
    platform.state.weChatUsers.clear()
    await wantToBuy(client)
    await signIn(client)
    await client.view.getByLabel('请输入有效的手机号').fill('13800000001')
    await client.press('下一步')
    await client.view.getByLabel('收到的验证码').fill('123456')
    await client.press('下一步')
    await page.getByRole('button', { name: '去登录' }).click()
    await expect(client.view.getByLabel('账号')).toHaveValue('kehu')
    await client.view.getByLabel('密码', { exact: true }).fill('123456')
    await client.press('登录')
    await isBackAtGoods(client, '云绒全遮光窗帘', '陈晓芸')
    await comesAgain(client, '陈晓芸')
    expect(platform.sent(SMSRegisterByJson)).toEqual([])
  })
})
