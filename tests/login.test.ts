import { Login } from '../src/platform/Account.ts'
import { GetToken } from '../src/platform/payApi.ts'
import { GetAPPInfo } from '../src/platform/app.ts'
import {
  GetNonStandardCheckPower,
  GetPackageSetting,
  IsUseOldCategoryListStyle,
} from '../src/platform/switches.ts'
import { Loginck, LoginShop } from '../src/platform/accounts.ts'
import { loginReply } from '../demo/login/account.ts'
import { expect, test } from './client.ts'

type Client = Parameters<Parameters<typeof test>[2]>[0]['client']

async function fill(client: Client, login: string, password = '123456') {
  const { view } = client
  await view.getByLabel('账号').fill(login)
  await view.getByLabel('密码', { exact: true }).fill(password)
  const agreement = view.getByRole('checkbox', { name: '已阅读并同意' })
  if ((await agreement.getAttribute('aria-checked')) !== 'true') await agreement.click()
}

async function logIn(client: Client, login: string, password?: string) {
  await fill(client, login, password)
  await client.view.getByLabel('密码', { exact: true }).press('Enter')
}

const button = (client: Client) => client.view.getByRole('button', { name: '登录', exact: true })
const home = (client: Client, name: string) => client.view.getByRole('heading', { name, exact: true })
const orderingHome = (client: Client) => client.page.getByRole('button', { name: '首页', exact: true })

for (const [login, title, content] of [
  ['changjia', '安禾家居制造', '业绩环比'],
  ['yuangong', '安禾家居制造', '业绩环比'],
  ['jingxiao', '南城经销中心', '业绩环比'],
  ['gongying', '订单列表', '订单列表'],
] as const) {
  test(`${login} logs in and reaches its home`, async ({ client }) => {
    await client.openApp()
    await logIn(client, login)
    await expect(home(client, title)).toBeVisible()
    await expect(home(client, content)).toBeVisible()
  })
}

test('a login finds nothing that the former customer was about to buy', async ({ client, page }) => {
  const left = ['saleData', 'dataJson', 'DeliveryRemarks', 'buyCart', 'confirmorderid']
  await page.addInitScript((keys) => {
    if (localStorage.getItem('saleData') !== null) return
    for (const key of keys) localStorage.setItem(key, '[{"Id":"1"}]')
  }, left)
  await client.openApp()
  await logIn(client, 'kehu')
  await expect(orderingHome(client)).toBeVisible()
  for (const key of left) expect(await client.stored(key)).toBe('')
})

test('a phone number with several accounts asks for one', async ({ client, platform, page }) => {
  await client.openApp()
  await logIn(client, '13800000007')
  await expect(client.view.getByText('当前手机号拥有以下平台入口')).toBeVisible()
  await expect(client.view.getByRole('listitem')).toHaveCount(3)

  // Closing the list leaves the start page as it was.
  await page.goBack()
  await expect(button(client)).toBeEnabled()
  await button(client).click()
  await client.view
    .getByRole('listitem')
    .filter({ hasText: '联采优选' })
    .getByRole('button', { name: '供货端' })
    .dblclick()
  await expect(client.supplyHome).toBeVisible()
  expect(platform.sent(LoginShop)).toMatchObject([{ userName: 'sanhe-lc' }])
  expect(await client.stored('LoginEntry')).toBe('Suplier')
})

test('in a browser that keeps its back to itself, back closes the list of accounts', async ({
  client,
  page,
}) => {
  await page.addInitScript(() => Reflect.deleteProperty(window, 'CloseWatcher'))
  await client.openBrowser('Client/merchantJoin')
  await client.openBrowser()
  await logIn(client, '13800000007')
  const accounts = client.view.getByRole('listitem')
  await expect(accounts).toHaveCount(3)
  await page.goBack()
  await expect(accounts.first()).toBeHidden()
  await button(client).click()
  await accounts.filter({ hasText: '联采优选' }).getByRole('button', { name: '供货端' }).click()
  await expect(client.supplyHome).toBeVisible()
  // The login page isn't behind the home.
  await page.goBack()
  await expect(page).toHaveURL(/merchantJoin/)
})

test('a multi-level customer chooses a side, and may decide against it', async ({ client, page }) => {
  await client.openApp()
  await logIn(client, 'duoji')
  await page.getByRole('button', { name: '取消' }).click()
  await expect(button(client)).toBeEnabled()
  expect(await client.stored('token')).toBeNull()
  await button(client).click()
  await page.getByRole('button', { name: '供货端' }).click()
  await expect(client.supplyHome).toBeVisible()
})

test('says why there is no login, and lets the user try again', async ({ client, platform, page }) => {
  const network = '网络异常，请尝试重新输入'
  await client.openApp()
  await logIn(client, 'kehu', 'wrong')
  await expect(page.getByText('账号或密码不正确')).toBeVisible()

  await fill(client, 'kehu')
  const troubles: [prepare: () => void, text: string][] = [
    [() => platform.answer(Loginck, { Result: false, Message: '账号已停用' }), '账号已停用'],
    [() => platform.fail(Login), network],
    [
      () => platform.answer(LoginShop, JSON.stringify({ scuess: 'false', Message: '请联系管理员' })),
      '请联系管理员',
    ],
    [() => platform.answer(LoginShop, '<html>502</html>'), network],
    [() => platform.answer(LoginShop, '{"scuess":"true"}'), network],
    [() => platform.answer(Login, { Result: false, Message: '登录人数已满' }), '登录人数已满'],
    [() => [Loginck, LoginShop].forEach((call) => platform.fail(call)), network],
  ]
  for (const [prepare, text] of troubles) {
    prepare()
    await button(client).click()
    await expect(page.locator('.phone-toast')).toHaveText(text)
    await expect(button(client)).toBeEnabled()
    expect(await client.stored('token')).toBeNull()
  }
  await button(client).click()
  await expect(orderingHome(client)).toBeVisible()
})

test('without an account list the login goes on with what was typed', async ({ client, platform, page }) => {
  await client.openApp()
  // The first attempt picks an account of another name, which must not be remembered.
  platform.fail(Login)
  await logIn(client, '13800000001')
  await expect(button(client)).toBeEnabled()
  platform.fail(Loginck)
  await logIn(client, 'yuangong')
  await expect(client.supplyHome).toBeVisible()
  expect(platform.sent(LoginShop).map(({ userName }) => userName)).toEqual(['kehu', 'yuangong'])
  expect(await page.evaluate(() => sessionStorage.getItem('run.accountList') ?? '')).not.toContain('kehu')
})

test('keeps the session without a password', async ({ client, platform, page }) => {
  const account = platform.state.accounts.find((one) => one.Account === 'kehu')!
  const reply = loginReply(account)
  Object.assign(reply.accountInfo, { Password: 'secret-123' })
  Object.assign(reply.customerInfo, { Password: 'secret-123' })
  platform.answer(LoginShop, reply)
  await client.openApp()
  await logIn(client, 'kehu')
  await expect(orderingHome(client)).toBeVisible()
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
  expect(stored).toContain('陈晓芸')
  expect(stored).not.toMatch(/secret-123|123456/)
  for (const [key, value] of [
    ['LoginEntry', 'Client'],
    ['isOpenSearch', '1'],
    ['IsWholeHouse', 'true'],
    ['IsKovo', 'false'],
    ['IsCustomerVisit', 'true'],
    ['IsUseOldCategoryListStyle', 'false'],
    ['IsPublishApp', 'false'],
    ['isShowVisitRecords', 'true'],
  ] as const) {
    expect(await client.stored(key), key).toBe(value)
  }

  // The next start finds the fields filled.
  await page.evaluate(() => sessionStorage.clear())
  await client.openApp()
  await page.reload()
  await expect(client.view.getByLabel('账号')).toHaveValue('kehu')
  await expect(client.view.getByLabel('密码', { exact: true })).toHaveValue('123456')
})

test('a manufacturer whose switches do not answer, and who is no customer, has its home', async ({
  client,
  page,
  platform,
}) => {
  platform.fail(GetNonStandardCheckPower)
  const changjia = platform.state.accounts.find((one) => one.Account === 'changjia')!
  platform.answer(LoginShop, JSON.stringify({ ...loginReply(changjia), customerInfo: null }))
  await client.openApp()
  await page.evaluate(() => {
    localStorage.setItem('switchesOf', 'another manufacturer')
    localStorage.setItem('IsKovo', 'true')
  })
  await logIn(client, 'changjia')
  await expect(client.supplyHome).toBeVisible()
  expect(await client.stored('IsKovo')).toBe('false')
  expect(platform.sent(GetPackageSetting)).toEqual([])
  expect(platform.sent(GetAPPInfo)).toEqual([])
})

test('says when the phone does not keep the login, and goes on once it does', async ({ client, page }) => {
  await client.openApp()
  await fill(client, 'kehu')
  await page.evaluate(() => {
    const set = Storage.prototype.setItem
    Storage.prototype.setItem = function (key, value) {
      if (this === localStorage && value !== '') throw new DOMException('full', 'QuotaExceededError')
      set.call(this, key, value)
    }
    addEventListener('roomAgain', () => (Storage.prototype.setItem = set))
  })
  await button(client).click()
  await expect(page.getByText('手机没有保存登录信息')).toBeVisible()
  await expect(client.view.getByLabel('账号')).toHaveValue('kehu')
  expect(await client.stored('token')).toBe('')
  await page.evaluate(() => dispatchEvent(new Event('roomAgain')))
  await button(client).click()
  await expect(orderingHome(client)).toBeVisible()
})

test('asks for the agreement, and remembers it', async ({ client, page }) => {
  await client.openApp()
  await client.view.getByRole('button', { name: '《服务协议》' }).click()
  await expect(client.view.frameLocator('iframe').getByText('示例平台的服务协议')).toBeVisible()
  await page.goBack()
  await client.view.getByLabel('账号').fill('kehu')
  await client.view.getByLabel('密码', { exact: true }).fill('123456')
  await button(client).click()
  await page.getByRole('button', { name: '同意并登录' }).click()
  await expect(orderingHome(client)).toBeVisible()
  expect(await client.stored('agreementChecked')).toBe('true')
})

test('the app starts with the privacy terms', async ({ client, page }) => {
  await page.goto(client.site)
  const terms = client.view.getByRole('dialog').filter({ hasText: '欢迎使用订货商城App' })
  await terms.getByRole('button', { name: '不同意并退出' }).click()
  await expect(terms).toBeVisible()
  expect(await client.stored('privacySettingsOne')).toBeNull()
  await terms.getByRole('button', { name: '同意协议' }).click()
  await expect(terms).toBeHidden()
  expect(await client.stored('privacySettingsOne')).toBe('true')
  await page.evaluate(() => localStorage.setItem('privacySettingsOne', 'false'))
  await page.reload()
  await expect(button(client)).toBeVisible()
  await expect(terms).toBeHidden()
  expect(await client.stored('privacySettingsOne')).toBe('false')
})

test.describe('guests', () => {
  test('look around inside the app while a store reviews it, until they are asked to log in', async ({
    client,
    page,
  }) => {
    await client.openApp()
    await client.view.getByRole('button', { name: '随便逛逛' }).click()
    await page.locator('.tab-bar').getByRole('button', { name: '购物车' }).click()
    await client.view.getByRole('button', { name: /登录/ }).click()
    await expect(page.getByText('您还未登录，请前往登录')).toBeVisible()
    await page.getByRole('button', { name: '取消' }).click()
    expect(await client.stored('accountInfo')).toContain('guest-1001')
    await client.view.getByRole('button', { name: /登录/ }).click()
    await page.getByRole('button', { name: '确认' }).click()
    await expect(client.view.getByLabel('账号')).toHaveValue('')
    for (const key of ['accountInfo', 'customerInfo', 'token', 'dbName', 'customWebUrl']) {
      expect(await client.stored(key), key).toBe('')
    }
    await expect(page.locator('.view')).toHaveCount(1)
  })

  test('stay on the start page when their login fails', async ({ client, platform, page }) => {
    await client.openApp()
    platform.fail(Login)
    await client.view.getByRole('button', { name: '随便逛逛' }).click()
    await expect(page.getByText('网络异常，请尝试重新输入')).toBeVisible()
    await expect(client.view.getByRole('button', { name: '随便逛逛' })).toBeEnabled()
  })
})

test.describe('a customised build of the multi-shop edition', () => {
  test.use({ settings: { isCustomized: true, appUpdateMid: '1002' } })

  test('offers merchants to apply, but not to a reviewer', async ({ client, platform, page }) => {
    await client.openApp()
    await expect(client.view.getByText('还没有申请入驻?')).toBeVisible()
    platform.answer(GetAPPInfo, {
      IsPublishAndroid: true,
      VersionAniord: '10.0',
      IsVerify: true,
      VersionIOS: '10.0',
    })
    const answered = page.waitForResponse(/GetAPPInfo/)
    await page.reload()
    await answered
    await expect(button(client)).toBeVisible()
    await expect(client.view.getByText('还没有申请入驻?')).toBeHidden()
  })
})

test.describe('the page that a login was asked for', () => {
  test('stands above the home in the app, and a tab is chosen', async ({ client, page }) => {
    await client.openApp('Client/my_order', { attName: '待付款' })
    await logIn(client, 'kehu')
    await expect(client.view.getByRole('button', { name: '只看：待付款' })).toBeVisible()
    await page.goBack()
    await expect(orderingHome(client)).toBeVisible()

    await page.evaluate(() => localStorage.setItem('accountInfo', ''))
    await client.openApp('Client/my_brisko')
    await logIn(client, 'kehu')
    await expect(page.locator('.tab-bar [aria-current]')).toHaveText('我的')
  })

  test('takes the place of the home in a phone browser, on the side where it lies', async ({
    client,
    page,
  }) => {
    await client.openBrowser('Client/my_order', { attName: '待付款' })
    await logIn(client, 'duoji')
    await expect(page).toHaveURL(/\/Client\/my_order\.html\?attName=/)
    expect(await client.stored('LoginEntry')).toBe('Client')
  })
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`the login doesn't wait for what takes long, and keeps it all the same (${way})`, async ({
    client,
    platform,
    page,
  }) => {
    platform.serve(IsUseOldCategoryListStyle, () => ({ Result: true }))
    platform.serve(GetToken, () => ({ result: true, message: 'pay-1' }))
    const late = [IsUseOldCategoryListStyle, GetToken, GetAPPInfo]
    await client[way]()
    await fill(client, 'kehu')
    const answers = late.map((call) => platform.hold(call))
    await button(client).click()
    await expect(orderingHome(client)).toBeVisible()
    for (const answer of answers) answer()
    if (way === 'openBrowser') {
      expect(new URL(page.url()).pathname).toBe('/Client/index.html')
      await expect.poll(() => client.stored('payToken')).toBe('pay-1')
      await page.reload()
      await expect(orderingHome(client)).toBeVisible()
    }
    await expect.poll(() => client.stored('IsUseOldCategoryListStyle')).toBe('true')
    await expect.poll(() => client.stored('IsPublishApp')).toBe('false')
    const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
    expect(stored).not.toContain('123456')
  })
}

test.describe('in a phone browser', () => {
  test('the open mall shows itself to visitors, and the older category style leads to its page', async ({
    client,
    platform,
    page,
  }) => {
    platform.serve(IsUseOldCategoryListStyle, () => ({ Result: true }))
    await client.openBrowser('login', { mid: '1001' })
    await client.view.getByRole('button', { name: '随便逛逛' }).click()
    await expect(page).toHaveURL(/\/Shop\/index\.html/)
    await page.goBack()
    await logIn(client, 'kehu')
    await page.locator('.tab-bar').getByText('分类').click()
    await expect(page).toHaveURL(/ProductCategoryList/)
  })

  test('logs in, with the pay token fetched at once', async ({ client, platform, page }) => {
    platform.serve(GetToken, () => ({ result: true, message: 'pay-1' }))
    await client.openBrowser()
    await logIn(client, 'kehu')
    await expect(orderingHome(client)).toBeVisible()
    expect(new URL(page.url()).pathname).toBe('/Client/index.html')
    expect(await client.stored('payToken')).toBe('pay-1')
    expect(await client.stored('IsCustomerVisit')).toBe('false')
  })

  test('leads only to pages of this app', async ({ client, page }) => {
    for (const [topage, path] of [
      ['https://example.com/Client/index.html', '/Client/index.html'],
      ['javascript:alert(1)', '/Client/index.html'],
      ['Client/indexAppmain', '/Client/index.html'],
      ['Client/notWrittenYet', '/Client/index.html'],
    ] as const) {
      await client.openBrowser('login', { topage, param: 'from=7' })
      await logIn(client, 'kehu')
      await expect(orderingHome(client)).toBeVisible()
      expect(new URL(page.url()).pathname).toBe(path)
      expect(new URL(page.url()).search).toBe(topage === 'Client/indexAppmain' ? '?from=7' : '')
    }
  })
})

test.describe("in WeChat's browser", () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) MicroMessenger/8.0' })

  test('signs in with WeChat for the mall that was opened', async ({ client, platform, page }) => {
    const { GetWebPageOauthCodeUrl } = await import('../src/platform/accounts.ts')
    platform.serve(GetWebPageOauthCodeUrl, () => ({ Result: false, Message: '公众号未授权', Content: '' }))
    await client.openBrowser('login', { mid: '1001', staffId: '3003' })
    await client.view.getByRole('button', { name: '微信登录' }).click()
    await expect(page.getByText('公众号未授权')).toBeVisible()
    expect(platform.sent(GetWebPageOauthCodeUrl)).toMatchObject([
      {
        mid: '1001',
        cid: '1001',
        redirect_uri: expect.stringMatching(/weix_register_one\.html\?para=1001,1001,3003,\d+,[\da-f-]{36}$/),
      },
    ])
    expect(await client.stored('IsCustomMall')).toBe('true')
  })

  test('comes back from WeChat logged in, or with other ways in', async ({ client, platform, page }) => {
    const mall = { mid: '1001', topage: 'Client/my_order' }
    const signIn = () => client.view.getByRole('button', { name: '微信登录' }).click()
    platform.state.weChatUsers.clear()
    await client.openBrowser('login', mall)
    await signIn()
    await expect(page.getByText('该微信还没有绑定账号')).toBeVisible()
    platform.state.weChatUsers.set('2001', 'sample')
    await client.view.getByRole('button', { name: '账号密码登录' }).click()
    await signIn()
    await expect(page).toHaveURL(/Client\/my_order/)
    expect(await client.stored('accountInfo')).toContain('陈晓芸')
    const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
    expect(stored).not.toContain('123456')
  })
})

test('looking at the password keeps the keyboard open', async ({ client }) => {
  await client.openApp()
  const password = client.view.getByLabel('密码', { exact: true })
  await password.fill('123456')
  await client.view.getByRole('button', { name: '显示密码' }).click()
  await expect(password).toHaveAttribute('type', 'text')
  await expect(password).toBeFocused()
})
