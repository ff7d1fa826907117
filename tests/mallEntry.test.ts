import {
  GetWeixAuthorizeInfoByDistribution,
  GetWebPageOauthCodeUrl,
  LoginShop,
} from '../src/platform/accounts.ts'
import { curtain, handles } from '../demo/samples.ts'
import { Client, expect, test } from './client.ts'

/** A link as a salesman of the manufacturer sends it. */
const link = {
  mid: '1001',
  cid: '1001',
  contactor: '许佳',
  systemUserId: '3003',
  phone: '13800000005',
  staffId: '3003',
}
const home = /\/Shop\/index\.html/
const product = /\/Shop\/ProductInfo_mobile\.html/

const login = async (client: Client) =>
  JSON.parse((await client.stored('accountInfo')) || '{}').Account as string

test("a shared link leads to its goods without an account, and the next seller's link leaves nothing of it", async ({
  client,
  page,
}) => {
  const { view } = client
  const documents: string[] = []
  page.on('request', (request) => {
    if (request.isNavigationRequest()) documents.push(request.url())
  })
  await client.openBrowser('Shop/share', { ...link, pid: curtain })
  await expect(page).toHaveURL(product)
  await expect(view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
  // On a slow connection a second document costs as much as a login.
  expect(documents).toHaveLength(1)
  expect(await login(client)).toBe('guest-1001')
  for (const [key, value] of Object.entries({
    TRstaffid: '3003',
    TRpids: curtain,
    TRlinkman: '许佳',
    TRphone: '13800000005',
    accountId: '3003',
    ShareLoginType: 'false',
  }))
    expect(await client.stored(key), key).toBe(value)
  // Back leads out of the mall, not to the way in.
  await page.goBack()
  expect(page.url()).toBe('about:blank')

  await client.openBrowser('Shop/share', { mid: '1001', cid: '3002' })
  await expect(page).toHaveURL(home)
  await expect(view.getByText('店主们都在补')).toBeVisible()
  expect(await login(client)).toBe('guest-3002')
  for (const key of ['TRstaffid', 'TRpids', 'TRlinkman', 'TRphone', 'accountId'])
    expect(await client.stored(key), key).toBe('')
})

/** Opens a product over the list, and returns the address in the address bar. */
async function openProduct({ page, view }: Client): Promise<string> {
  await view.getByText('黄铜拉丝柜门拉手').click()
  await expect(
    page.frameLocator('iframe').getByRole('heading', { name: '黄铜拉丝柜门拉手', level: 2 }),
  ).toBeVisible()
  return page.url()
}

test('whoever gets the address of a page in the mall finds its seller and goods, and is credited to the same salesman', async ({
  client,
  page,
  platform,
  site,
  browser,
}) => {
  const dealer = { ...link, cid: '3002' }
  await client.openBrowser('Shop/share', { ...dealer, pid: `${curtain},${handles}` })
  await expect(client.view.getByRole('article')).toHaveCount(2)
  const friend = new Client(await (await browser.newContext()).newPage(), site, platform)
  await friend.page.goto(page.url())
  await expect(friend.view.getByText('没有更多了')).toBeVisible()
  await expect(friend.view.getByRole('article')).toHaveCount(2)

  await friend.page.context().clearCookies()
  await friend.page.evaluate(() => localStorage.clear())
  const url = await openProduct(client)
  await friend.page.goto(url)
  await expect(friend.view.getByRole('heading', { name: '黄铜拉丝柜门拉手', level: 2 })).toBeVisible()
  expect(await login(friend)).toBe('guest-3002')
  expect(await friend.stored('TRstaffid')).toBe('3003')
  expect(await friend.stored('accountId')).toBe('3003')

  // The salesman is credited for earlier visitors as well, also after they go back.
  await friend.openBrowser('Shop/share', { mid: '1001', cid: '3002' })
  await expect(friend.page).toHaveURL(home)
  expect(await friend.stored('TRstaffid')).toBe('')
  await friend.page.goto(url)
  await expect(friend.view.getByRole('heading', { name: '黄铜拉丝柜门拉手', level: 2 })).toBeVisible()
  expect(await friend.stored('TRstaffid')).toBe('3003')
  await friend.page.goBack()
  await expect(friend.view.getByText('店主们都在补')).toBeVisible()
  expect(await friend.stored('TRstaffid')).toBe('3003')

  // Who visits another seller meanwhile comes back to this one.
  await friend.openBrowser('Shop/share', { mid: '1002', cid: '1002' })
  await expect(friend.page).toHaveURL(home)
  await friend.page.goto(url)
  await expect(friend.view.getByRole('heading', { name: '黄铜拉丝柜门拉手', level: 2 })).toBeVisible()
  expect(await login(friend)).toBe('guest-3002')
})

test('whoever follows a link, registers and orders is a customer of its salesman', async ({
  client,
  page,
  platform,
}) => {
  test.slow()
  const { view } = client
  await client.openBrowser('Shop/share', { ...link, pid: curtain })
  await client.press('立即购买')
  await page.getByRole('button', { name: '确认' }).click()
  await client.press('手机快速注册')
  await view.getByLabel('请输入有效的手机号').fill('13912345678')
  await view.getByRole('checkbox', { name: /同意/ }).check()
  await client.press('下一步')
  await view.getByLabel('收到的验证码').fill('123456')
  await client.press('下一步')
  await view.getByLabel('请设置登录账号').fill('xiaoyu')
  await view.getByLabel('请设置登录密码').fill('abc123')
  await view.getByLabel('请设置联系人名称').fill('周小雨')
  await client.press('完成')
  await client.press('进入商城')
  await expect(page).toHaveURL(product)
  await client.press('立即购买')
  await expect(page).toHaveURL(/\/Shop\/confirm_order\.html/)
  const customer = [...platform.state.customers.values()].find((one) => one.LinkmanName === '周小雨')
  expect(customer).toMatchObject({ CompanyId: '1001', salesman: '3003' })
  // What the link brought is still there for its customer.
  expect(await client.stored('TRpids')).toBe(curtain)
})

test('customers of the seller stay who they are, and nobody is logged out unasked', async ({
  client,
  page,
}) => {
  await client.signIn('kehu')
  await client.openBrowser('Shop/share', { ...link, pid: curtain })
  await expect(page).toHaveURL(product)
  expect(await login(client)).toBe('kehu')

  await client.openBrowser('Shop/share', { mid: '1002', cid: '1002' })
  await page.getByRole('button', { name: '暂不进入' }).click()
  await expect(page).toHaveURL(home)
  expect(await login(client)).toBe('kehu')
  expect(await client.stored('TRstaffid')).toBe('3003')

  await client.openBrowser('Shop/share', { mid: '1002', cid: '1002' })
  await page.getByRole('button', { name: '退出并进入' }).click()
  await expect(page).toHaveURL(home)
  expect(await login(client)).toBe('guest-1002')
  expect(await client.stored('TRstaffid')).toBe('')
})

test('who leaves their account for a link leaves neither its name nor its password to the next', async ({
  client,
  page,
}) => {
  const { view } = client
  await client.openApp()
  await client.logIn('kehu')
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await client.openApp('Shop/share', { mid: '1001', cid: '3002' })
  await page.getByRole('button', { name: '退出并进入' }).click()
  await expect.poll(() => login(client)).toBe('guest-3002')
  for (const start of ['Shop/login', '']) {
    await client.openApp(start)
    await expect(view.getByRole('button', { name: '登录', exact: true })).toBeVisible()
    // A remembered password is read from the protected store first.
    await page.waitForTimeout(300)
    await expect(view.getByLabel('账号')).toHaveValue('')
    await expect(view.getByLabel('密码', { exact: true })).toHaveValue('')
  }
})

test('sellers visited in two tabs, and an account in a third, lead each back to its own', async ({
  client,
  page,
  platform,
  site,
}) => {
  const openTab = async () => new Client(await page.context().newPage(), site, platform)
  const goOn = async (tab: Client, name: string) => {
    await tab.page.bringToFront()
    await tab.page.getByRole('dialog').getByRole('button', { name }).click()
  }
  await client.openBrowser('Shop/share', { ...link, pid: curtain })
  await expect(page).toHaveURL(product)
  const second = await openTab()
  await second.openBrowser('Shop/share', { mid: '1002', cid: '1002' })
  await expect(second.page).toHaveURL(home)
  await goOn(client, '重新进入')
  await expect.poll(() => login(client)).toBe('guest-1001')
  await expect(page).toHaveURL(product)
  expect(await client.stored('TRstaffid')).toBe('3003')

  const ordering = await openTab()
  await ordering.openBrowser('login')
  await ordering.logIn('kehu')
  await expect(ordering.page).toHaveURL(/\/Client\/index\.html/)
  await second.openBrowser('Shop/share', { mid: '1002', cid: '1002' })
  await second.page.getByRole('button', { name: '退出并进入' }).click()
  await expect(second.page).toHaveURL(home)
  // Its customer doesn't go on as another seller's visitor.
  await goOn(ordering, '重新登录')
  await expect(ordering.page).toHaveURL(/\/login\.html/)
})

test("back from another seller's mall leads to the goods of the former visit, which goes on", async ({
  client,
  page,
}) => {
  const { view } = client
  await client.openBrowser('Shop/share', { ...link, pid: `${curtain},${handles}` })
  await expect(page).toHaveURL(/ProductList_mobile_shop/)
  await client.openBrowser('Shop/ProductInfo_mobile', { Pid: handles })
  await expect(view.getByRole('heading', { name: '黄铜拉丝柜门拉手', level: 2 })).toBeVisible()
  await client.openBrowser('Shop/share', { mid: '1002', cid: '1002' })
  await expect(page).toHaveURL(home)
  await page.goBack()
  await expect(view.getByRole('heading', { name: '黄铜拉丝柜门拉手', level: 2 })).toBeVisible()
  expect(await login(client)).toBe('guest-1001')
  expect(await client.stored('TRstaffid')).toBe('3003')
  expect(await client.stored('accountId')).toBe('3003')
  expect(await client.stored('TRpids')).toBe(`${curtain},${handles}`)
})

test('a visit that ended by a login on another tab is not taken up again', async ({
  client,
  page,
  platform,
  site,
}) => {
  await client.openBrowser('Shop/share', { mid: '1002', cid: '1002' })
  await expect(client.view.getByText('逛好店')).toBeVisible()
  const other = new Client(await page.context().newPage(), site, platform)
  await other.openBrowser('login')
  await other.logIn('kehu')
  await expect(other.page).toHaveURL(/\/Client\/index\.html/)
  await page.bringToFront()
  await page.getByRole('dialog').getByRole('button', { name: '进入' }).click()
  await expect(client.view.getByText('店主们都在补')).toBeVisible()
  expect(await login(client)).toBe('kehu')
})

test('a visitor whose session has expired is let in again, and so is who goes back while a logout takes long', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.openBrowser('Shop/share', { ...link, cid: '3002' })
  await expect(view.getByText('店主们都在补')).toBeVisible()
  platform.tokens.clear()
  await page.reload()
  await client.press('重新进入', page.getByRole('dialog'))
  await expect(view.getByText('店主们都在补')).toBeVisible()
  expect(await login(client)).toBe('guest-3002')
  expect(await client.stored('TRstaffid')).toBe('3003')

  await client.openBrowser('Shop/login', { mid: '1001', cid: '1001' })
  await client.logIn()
  await expect(page).toHaveURL(home)
  await client.openBrowser('Shop/user_account')
  platform.hold(LoginShop)
  await view.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '退出', exact: true }).click()
  await expect.poll(() => login(client)).toBeUndefined()
  await page.goBack()
  await expect(view.getByText('店主们都在补')).toBeVisible()
  expect(await login(client)).toBe('guest-1001')
})

test('what a visitor has typed is not found by who logs in on another tab', async ({
  client,
  page,
  platform,
  site,
}) => {
  const phone = client.view.getByLabel('手机号码')
  await client.openBrowser('Shop/share', { ...link, flagType: '1' })
  await expect(page).toHaveURL(/join_DisIntroduction/)
  await client.openBrowser('Shop/join_application')
  await phone.fill('13912345678')
  await page.reload()
  await expect(phone).toHaveValue('13912345678')
  const other = new Client(await page.context().newPage(), site, platform)
  await other.openBrowser('login')
  await other.logIn('kehu')
  await expect(other.page).toHaveURL(/\/Client\/index\.html/)
  await page.reload()
  await expect(phone).not.toHaveValue('13912345678')
})

test('a link without a seller says so, and one that fails can be tried again', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.openBrowser('Shop/share', { pid: curtain })
  await expect(view.getByText('链接不完整')).toBeVisible()

  platform.fail(LoginShop)
  await client.openBrowser('Shop/share', { mid: '1001' })
  await view.getByRole('button', { name: '重试' }).click()
  await expect(page).toHaveURL(home)
  expect(await login(client)).toBe('guest-1001')
})

test('where visitors get in no more, customers log in to see what was shared', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  platform.answer(LoginShop, JSON.stringify({ scuess: 'false', Message: '账号或密码不正确' }))
  await client.openBrowser('Shop/share', { ...link, pid: `${curtain},${handles}` })
  await expect(view.getByText('这家商城需要登录后查看')).toBeVisible()
  await view.getByRole('button', { name: '账号密码登录' }).click()
  await client.logIn('kehu')
  await expect(page).toHaveURL(/\/Shop\/ProductList_mobile_shop\.html/)
  await expect(view.getByText('黄铜拉丝柜门拉手')).toBeVisible()
  await expect(view.getByText('没有更多了')).toBeVisible()
  expect(await client.stored('TRpids')).toBe(`${curtain},${handles}`)
  expect(await client.stored('TRstaffid')).toBe('3003')
})

test('in the app the goods stand above the home of the mall, and after a login above the customer’s own', async ({
  client,
  page,
}) => {
  const { view } = client
  const goods = view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })
  const tabs = page.locator('.tab-bar')
  await client.openApp('Shop/share', { ...link, pid: curtain })
  // Where nobody has tapped, iPhones go back to what was open before the app.
  await goods.click()
  await page.goBack()
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await expect(tabs).toHaveCount(0)

  await client.openApp('Shop/share', { ...link, pid: curtain })
  await view.getByRole('button', { name: '立即购买' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await client.logIn('kehu')
  await expect(view.getByRole('button', { name: '收藏' })).toBeVisible()
  await expect(goods).toBeVisible()
  await page.goBack()
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await expect(tabs).toBeVisible()
  expect(await client.stored('toWherePage')).toBeFalsy()
})

test('in the app a visitor whose only page closes stays in the mall', async ({ client, page }) => {
  const { view } = client
  await client.openApp('Shop/share', link)
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await client.openApp('Shop/search_page')
  await view.getByRole('searchbox').fill('窗帘')
  await view.getByRole('searchbox').press('Enter')
  await expect(view.getByText('云绒全遮光窗帘')).toBeVisible()
  await client.press('返回')
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await expect(page.locator('.tab-bar')).toHaveCount(0)
})

test('in the app a visitor who was let in again finds the goods after a login', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const goods = view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })
  await client.openApp('Shop/share', link)
  await expect(view.getByText('店主们都在补')).toBeVisible()
  await client.openApp('Shop/ProductInfo_mobile', { Pid: curtain })
  await expect(goods).toBeVisible()
  platform.tokens.clear()
  platform.state.tokens.clear()
  await page.reload()
  await client.press('重新进入', page.getByRole('dialog'))
  await expect(goods).toBeVisible()
  await view.getByRole('button', { name: '立即购买' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await client.logIn('kehu')
  await expect(view.getByRole('button', { name: '收藏' })).toBeVisible()
  await expect(goods).toBeVisible()
})

/** As a code or a message opens a link. */
async function follow(client: Client, fields: Record<string, string>) {
  await client.view.getByLabel('内容').fill(`${client.site}/Shop/share.html?${new URLSearchParams(fields)}`)
  await client.view.getByRole('button', { name: '打开地址' }).click()
}

test('in the app customers find what they were sent among their own pages, which stay open', async ({
  client,
  page,
}) => {
  const { view } = client
  await client.signIn('kehu')
  await client.openApp('Client/device')
  await follow(client, { ...link, pid: curtain })
  await expect(view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
  await expect(view.getByRole('button', { name: '收藏' })).toBeVisible()
  await page.goBack()
  await expect(view.getByLabel('内容')).toHaveValue(/share/)

  await follow(client, { ...link, pid: `${curtain},${handles}` })
  await expect(view.getByText('黄铜拉丝柜门拉手')).toBeVisible()
  await expect(view.getByText('没有更多了')).toBeVisible()
  await expect(view.getByText('分享的商品')).toBeVisible()
  await page.goBack()
  await expect(view.getByLabel('内容')).toHaveValue(/share/)
})

test('in the app nobody is logged in who has left the link before its answer came', async ({
  client,
  page,
  platform,
}) => {
  await client.openApp('Client/device')
  const answer = platform.hold(LoginShop)
  await follow(client, { ...link, pid: curtain })
  await expect(client.view.getByText('商城正在打开…').last()).toBeVisible()
  await page.goBack()
  await expect(client.view.getByLabel('内容')).toHaveValue(/share/)
  answer()
  await client.rest()
  await expect(client.view.getByLabel('内容')).toHaveValue(/share/)
  expect(await login(client)).toBeUndefined()
})

test.describe("in WeChat's browser", () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) Chrome/130.0 Mobile MicroMessenger/8.0' })

  test('who is refused tries again, and comes to the goods: a visitor until WeChat knows them', async ({
    client,
    page,
    platform,
  }) => {
    const { view } = client
    platform.state.weChatUsers.clear()
    // The code is spent, whether the answer comes or not.
    platform.loseAnswer(GetWeixAuthorizeInfoByDistribution)
    platform.answer(GetWeixAuthorizeInfoByDistribution, { Result: false })
    await client.openBrowser('Shop/share', { ...link, pid: curtain })
    await expect(view.getByText('接受授权')).toBeVisible()
    await page.reload()
    await expect(view.getByText('请点击下方微信官方授权')).toBeVisible()
    expect(await client.stored('wx1001')).toBeNull()
    await view.getByRole('button', { name: '授权登录' }).click()

    await expect(page).toHaveURL(product)
    expect(await login(client)).toBe('guest-1001')
    expect(await client.stored('TRstaffid')).toBe('3003')
    expect(await client.stored('wx1001')).toContain('山月')
    expect(platform.sent(GetWebPageOauthCodeUrl)).toHaveLength(3)
    const asked = { mid: '1001', cid: '1001', code: 'sample', disMemberId: '', flagType: '' }
    expect(platform.sent(GetWeixAuthorizeInfoByDistribution)).toEqual([asked, asked, asked])

    platform.state.weChatUsers.set('2001', 'sample')
    await client.openBrowser('Shop/share', { ...link, pid: `${curtain},${handles}` })
    await expect(page).toHaveURL(/\/Shop\/ProductList_mobile_shop\.html/)
    expect(await login(client)).toBe('kehu')
    expect(await client.stored('ShareLoginType')).toBe('true')
    const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
    expect(stored).not.toContain('123456')
  })

  test('a distributor is named to the platform; staff come as visitors, and who declines does too', async ({
    client,
    page,
    platform,
  }) => {
    const { view } = client
    const shared = { mid: '1001', cid: '1001', disMemberId: '92005' }
    platform.state.weChatUsers = new Map([['3003', 'sample']])
    await page.addInitScript(() => localStorage.setItem('wx1001', 'former'))
    await client.openBrowser('Shop/share', { ...shared, flagType: '2' })
    await expect(page).toHaveURL(home)
    expect(await client.told()).toContain('该微信已绑定员工帐号')
    expect(platform.sent(GetWeixAuthorizeInfoByDistribution)).toMatchObject([
      { disMemberId: '92005', flagType: '2' },
    ])
    expect(await page.evaluate(() => sessionStorage.getItem('DisMessage'))).toBe('您已成为分销员的客户')

    platform.answer(GetWebPageOauthCodeUrl, { Result: false, Message: '公众号未授权' })
    await client.openBrowser('Shop/openShop', { ...shared, flagType: '1' })
    await view.getByRole('button', { name: '清空缓存信息' }).click()
    expect(await page.evaluate(() => sessionStorage.getItem('DisMessage'))).toBeNull()
    await view.getByRole('button', { name: '先不授权，随便逛逛' }).click()
    await expect(page).toHaveURL(/\/Shop\/join_DisIntroduction\.html\?disMemberId=92005/)
  })

  test('who finds WeChat slow goes on without it', async ({ client, page, platform }) => {
    platform.hold(GetWeixAuthorizeInfoByDistribution)
    await client.openBrowser('Shop/share', { ...link, pid: curtain })
    await client.view.getByRole('button', { name: '先不授权，随便逛逛' }).click()
    await expect(page).toHaveURL(product)
    expect(await login(client)).toBe('guest-1001')
  })

  test('a code that a link brings logs nobody in', async ({ client, page, platform }) => {
    platform.state.weChatCodes.add('foreign')
    platform.state.weChatUsers.set('2003', 'foreign')
    await client.openBrowser('Shop/autoLogin', { mid: '1001', cid: '1001', code: 'foreign' })
    await expect(page).toHaveURL(home)
    expect(await login(client)).toBe('guest-1001')
    expect(platform.sent(GetWeixAuthorizeInfoByDistribution)).toEqual([])
  })
})
