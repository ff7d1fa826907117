import type { View } from '../src/phone/view.ts'
import * as FloorPageApi from '../src/platform/FloorPage.ts'
import { GetMemberPopupInfo, type MemberPopupInfo } from '../src/platform/MemberCard.ts'
import { GetCustomerInfoSimple } from '../src/platform/profile.ts'
import { GetCommPanyInfo } from '../src/platform/company.ts'
import { GetProductCouponList } from '../src/platform/coupons.ts'
import { curtainLine } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'

const tab = (client: Client, name: string) => client.page.locator('.tab-bar').getByRole('button', { name })
/** The view with this id, while it can be seen. */
const shown = (client: Client, page: string) =>
  client.page.locator(`[data-view="${page}.html"]:not([data-hidden])`)
const home = (client: Client) => shown(client, 'index')
const content = (client: Client) => home(client).locator('.page-content')

/** Opens the shell over a test page. Returns a function that runs code with that page's view. */
async function openOverAnother(client: Client) {
  await client.openApp('Client/views')
  await expect(client.view.getByRole('heading', { name: '第0页' })).toBeVisible()
  const by = <Value>(operation: (view: View, value: Value) => unknown, value?: Value) =>
    client.page.evaluate(
      ([operation, value]) => {
        const { views } = window as unknown as { views: Record<string, View> }
        return (0, eval)(`(${operation})`)(views['views.html'], value)
      },
      [operation.toString(), value] as const,
    )
  await by((view) => view.open('Client/indexAppmain'))
  await expect(home(client).getByText('店主们都在补')).toBeVisible()
  return by
}

test.beforeEach(({ client }) => client.signIn('kehu'))

test('tabs are made when they are first chosen, and keep their state', async ({ client, page, platform }) => {
  await client.openApp('Client/indexAppmain')
  await expect(home(client).getByText('店主们都在补')).toBeVisible()
  await expect(page.locator('.view')).toHaveCount(2)
  await expect(tab(client, '购物车').getByText('3')).toBeVisible()

  await home(client).getByRole('button', { name: '窗帘软装' }).click()
  await expect(home(client).getByText('本周主推')).toBeVisible()
  await tab(client, '购物车').click()
  await expect(shown(client, 'shoppingcartMain')).toBeVisible()
  await expect(home(client)).toHaveCount(0)
  await expect(tab(client, '购物车').getByText('3')).toBeVisible()

  await tab(client, '案例').click()
  await expect(shown(client, 'caseCenter')).toBeVisible()

  const asked = platform.sent(FloorPageApi.GetFloorPageList).length
  await tab(client, '首页').click()
  await expect(home(client).getByText('本周主推')).toBeVisible()
  expect(platform.sent(FloorPageApi.GetFloorPageList)).toHaveLength(asked)

  await tab(client, '我的').click()
  await page.reload()
  await expect(shown(client, 'my_brisko')).toBeVisible()
  await expect(tab(client, '我的')).toHaveAttribute('aria-current', 'page')
})

test('a page above a tab leads to another one, also after the phone has loaded the app anew', async ({
  client,
  page,
}) => {
  await client.openApp('Client/indexAppmain')
  await tab(client, '我的').click()
  await client.press('我的收藏', shown(client, 'my_brisko'))
  await client.view.getByRole('article').first().click()
  await client.press('分类')
  await expect(shown(client, 'ProductCategoryGoodsList')).toBeVisible()
  await tab(client, '我的').click()
  await client.press('我的收藏', shown(client, 'my_brisko'))
  await client.view.getByRole('article').first().click()
  await expect(client.view.getByRole('button', { name: '分类' })).toBeVisible()
  await page.reload()
  await client.press('分类')
  await expect(tab(client, '分类')).toHaveAttribute('aria-current', 'page')
  await tab(client, '首页').click()
  await expect(home(client).getByText('店主们都在补')).toBeVisible()
})

test('other pages steer the shell, and may close its tabs', async ({ client, platform }) => {
  const by = await openOverAnother(client)
  const shell = 'indexAppmain.html' as View['id']
  for (const [event, label, id] of [
    ['gocart', '购物车', 'shoppingcartMain'],
    ['goProduct', '分类', 'ProductCategoryGoodsList'],
    ['gohome', '首页', 'index'],
  ] as const) {
    await by((view, [shell, event]) => view.fire(shell, event), [shell, event] as const)
    await expect(shown(client, id)).toBeVisible()
    await expect(tab(client, label)).toHaveAttribute('aria-current', 'page')
    await expect(client.page.locator('.view-child:not([data-hidden])')).toHaveCount(1)
  }

  // An order placed again closes everything but the shell, also the tab that is shown.
  await by((view) => {
    view.closeWhere((id) => id !== 'indexAppmain.html' && id !== 'views.html')
    view.fire('indexAppmain.html' as View['id'], 'gohome')
  })
  await expect(home(client).getByText('店主们都在补')).toBeVisible()

  // A tab's page that someone opens by its address is that tab.
  await by((view) => view.fire('indexAppmain.html' as View['id'], 'gocart'))
  await expect(shown(client, 'shoppingcartMain')).toBeVisible()
  await by((view) => view.open('Client/index'))
  await expect(tab(client, '首页')).toHaveAttribute('aria-current', 'page')
  await expect(shown(client, 'shoppingcartMain')).toHaveCount(0)

  platform.state.cart = platform.state.cart.filter(({ id }) => id === curtainLine)
  await by((view) => view.fire('indexAppmain.html' as View['id'], 'AgainCartCount'))
  await expect(tab(client, '购物车').getByText('1')).toBeVisible()

  await by((view) => view.closeOthers('indexAppmain.html' as View['id']))
  await expect(client.page.locator('[data-view="views.html"]')).toHaveCount(0)
  await client.page.goBack()
  await expect(client.page.getByText('再按一次退出应用')).toBeVisible()
  await expect(home(client)).toBeVisible()
})

test('a tile leads to its goods, and back to the same place', async ({ client, page }) => {
  await client.openApp('Client/indexAppmain')
  await home(client).getByRole('button', { name: '餐饮门店' }).click()
  const place = await content(client).evaluate((element) => element.scrollTop)
  expect(place).toBeGreaterThan(300)
  await expect(shown(client, 'ProductList_mobile')).toBeVisible()
  await page.goBack()
  await expect(home(client)).toBeVisible()
  expect(await content(client).evaluate((element) => element.scrollTop)).toBe(place)

  // A category page is the category tab.
  await home(client).getByRole('button', { name: '工程补货' }).click()
  await home(client).getByRole('button', { name: '安装师傅的五金柜' }).click()
  await expect(tab(client, '分类')).toHaveAttribute('aria-current', 'page')
  await expect(shown(client, 'ProductCategoryGoodsList')).toBeVisible()
})

test('in a phone browser the home has its own tab bar, and tiles load their page', async ({
  client,
  page,
}) => {
  await client.openBrowser('Client/index')
  await expect(page).toHaveTitle('安禾家居制造')
  await client.view.getByRole('button', { name: '餐饮门店' }).click()
  await expect(page).toHaveURL(/\/Client\/ProductList_mobile\.html\?LabelId=/)
  await page.goBack()
  // The way back leads to the same page of the home, and the same place.
  await client.view.getByRole('button', { name: '工程补货' }).click()
  await expect(client.view.getByText('师傅常买')).toBeVisible()
  const place = () => client.view.locator('.page-content').evaluate((element) => element.scrollTop)
  await client.view.locator('.page-content').evaluate((element) => element.scrollTo(0, 300))
  await page.waitForTimeout(300)
  // Floors above it may have filled in meanwhile.
  const left = await place()
  expect(left).toBeGreaterThanOrEqual(300)
  await client.view.getByRole('button', { name: '铰链', exact: true }).click()
  await expect(page).toHaveURL(/\/Client\/ProductList_mobile\.html/)
  await page.goBack()
  await expect(client.view.getByText('师傅常买')).toBeVisible()
  await expect.poll(place).toBe(left)

  await tab(client, '购物车').click()
  await expect(page).toHaveURL(/\/Client\/shoppingcartMain\.html$/)
  await tab(client, '分类').click()
  await expect(page).toHaveURL(/\/Client\/ProductCategoryGoodsList\.html$/)

  // A new visit starts with the first page, and so does its reload.
  await tab(client, '首页').click()
  await expect(client.view.getByText('店主们都在补')).toBeVisible()
  await page.reload()
  await expect(client.view.getByText('店主们都在补')).toBeVisible()
})

test('floors fill in as they come, and one that fails can be asked for again', async ({
  client,
  platform,
}) => {
  platform.fail(FloorPageApi.GetFloorDetailDataFillList)
  await client.openApp('Client/indexAppmain')
  await home(client).getByRole('button', { name: '这一层没有加载出来' }).click()
  await expect(home(client).getByRole('button', { name: '新季窗帘' }).first()).toBeVisible()
  await expect(home(client).getByText('这一层没有加载出来')).toHaveCount(0)

  // What comes for a page that was left is dropped.
  const answer = platform.hold(FloorPageApi.GetFloorListNew)
  await home(client).getByRole('button', { name: '窗帘软装' }).click()
  await home(client).getByRole('button', { name: '工程补货' }).click()
  await expect(home(client).getByText('师傅常买')).toBeVisible()
  answer()
  await client.rest()
  await expect(home(client).getByText('本周主推')).toHaveCount(0)
  await expect(home(client).getByText('师傅常买')).toBeVisible()
})

test('a home without an answer, or without pages, says so', async ({ client, page, platform }) => {
  platform.answer(FloorPageApi.GetFloorPageList, { Result: false, Message: '商城正在维护' })
  await client.openApp('Client/indexAppmain')
  await expect(home(client).getByText('商城正在维护')).toBeVisible()
  platform.answer(FloorPageApi.GetFloorPageList, { Result: true, BizData: [] })
  await home(client).getByRole('button', { name: '重试' }).click()
  await expect(page.getByText('楼层数据为空')).toBeVisible()
  await expect(home(client).getByRole('button', { name: '看看全部商品' })).toBeVisible()
  // The home asks only once whom to greet.
  await expect.poll(() => platform.sent(GetMemberPopupInfo)).toHaveLength(1)
})

test('what a bad connection left out comes with the next visit', async ({ client, platform }) => {
  // Home and "mine" ask for it.
  platform.fail(GetCommPanyInfo, 2)
  await client.openApp('Client/indexAppmain')
  await expect(home(client).getByText('店主们都在补')).toBeVisible()
  await tab(client, '我的').click()
  const hotline = shown(client, 'my_brisko').getByRole('button', { name: '服务热线' })
  await expect(hotline).toHaveText('服务热线')
  await tab(client, '首页').click()
  await tab(client, '我的').click()
  await expect(hotline).toHaveText(/\d{7}/)
})

test('the service tells of unread messages, and can be reached in two ways', async ({ client, page }) => {
  await client.openApp('Client/indexAppmain')
  await home(client).getByRole('button', { name: '1 客服' }).click()
  await page.getByText('微信客服').click()
  await expect(home(client).getByRole('img', { name: '客服二维码 1' })).toBeVisible()
})

test('goods show that they are in the cart, and nobody loses their place', async ({ client, platform }) => {
  const by = await openOverAnother(client)
  const card = home(client).locator('.product', { hasText: '加厚铝合金罗马杆' })
  await card.scrollIntoViewIfNeeded()
  const place = await content(client).evaluate((element) => element.scrollTop)
  await expect(card.getByText('已选')).toHaveCount(0)

  platform.state.cart.push({ ...platform.state.cart[0]!, id: '8999', product: '1001001' })
  await by((view) => view.fire('index.html' as View['id'], 'reloadProductList'))
  await expect(card.getByText('已选1种规格')).toBeVisible()
  expect(await content(client).evaluate((element) => element.scrollTop)).toBe(place)
})

test('a member sees what others pay, in a sale too', async ({ client, page }) => {
  await page.addInitScript(() => {
    const customer = JSON.parse(localStorage.getItem('customerInfo') ?? '{}') as object
    localStorage.setItem('customerInfo', JSON.stringify({ ...customer, IsMember: true }))
  })
  await page.route('**/GetFloorDetailDataFillList', async (route) => {
    const response = await route.fetch()
    const text = await response.text()
    await route.fulfill({ response, body: text.replaceAll('MemberPrice":false', 'MemberPrice":true') })
  })
  await client.openBrowser('Client/index')
  await client.view.getByRole('button', { name: '窗帘软装' }).click()
  const card = client.view.locator('.floor .product', { hasText: '抢购中' })
  await expect(card.first().locator('.money-struck')).toHaveText(/^￥/)
})

const member = (info: Partial<MemberPopupInfo>) => ({
  Result: true,
  BizData: {
    IsBirth: false,
    PointMultipleForBirthday: 0,
    IsExpired: false,
    CardName: '金卡',
    ExpiredDay: 7,
    ...info,
  },
})

test('a member is greeted, then reminded, then offered coupons', async ({ client, page, platform }) => {
  platform.answer(GetMemberPopupInfo, member({ IsBirth: true, PointMultipleForBirthday: 2, IsExpired: true }))
  await client.openApp('Client/indexAppmain')
  const dialog = (name: string) => home(client).getByRole('dialog', { name })
  const reminder = dialog('会员卡到期提醒')
  const coupons = home(client).getByText('优惠券可以领取')
  await expect(dialog('生日祝福')).toContainText('生日当天下单可获得2倍积分！')
  await dialog('生日祝福').getByRole('button', { name: '收下礼物' }).click()

  await expect(reminder).toHaveText(/^尊敬的客户，您的金卡7天后到期，请及时续费。/)
  // Neither the page nor the tab bar can be reached past it.
  await page.touchscreen.tap(195, 60)
  await page.touchscreen.tap(350, 820)
  await expect(tab(client, '首页')).toHaveAttribute('aria-current', 'page')
  await reminder.getByRole('button', { name: '续费' }).click()
  await expect(client.view).toHaveAttribute('data-view', 'myMemberContent.html')
  await client.view.getByRole('button', { name: '返回' }).click()
  await expect(reminder).toBeVisible()
  await expect(coupons).toHaveCount(0)
  await reminder.getByRole('button', { name: '取消' }).click()

  await expect(reminder).toBeHidden()
  await expect(coupons).toBeVisible()
  await home(client).getByRole('button', { name: '去领取' }).click()
  const first = dialog('优惠券').getByRole('article').first()
  await first.getByRole('button', { name: '领取', exact: true }).click()
  await expect(first.getByText('已领取')).toBeVisible()
})

test('coupons that were claimed on another page are offered no longer', async ({ client, platform }) => {
  await client.openApp('Client/indexAppmain')
  const offer = home(client).getByText('优惠券可以领取')
  await expect(offer).toBeVisible()
  platform.answer(GetProductCouponList, { Result: true, ReturnObj: [] }, Infinity)
  await client.switchApps()
  await expect(offer).toBeHidden()
})

test('a plain birthday has a plain greeting, and a refusal goes on to the coupons', async ({
  client,
  page,
  platform,
}) => {
  platform.answer(GetMemberPopupInfo, member({ IsBirth: true }))
  await client.openBrowser('Client/index')
  await client.view.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(client.view.getByText('优惠券可以领取')).toBeVisible()

  platform.answer(GetMemberPopupInfo, { Result: false, Message: '会员服务正在维护' })
  await page.reload()
  await expect(page.getByText('会员服务正在维护')).toBeVisible()
  await expect(client.view.getByText('优惠券可以领取')).toBeVisible()
})

test('who types elsewhere is greeted later', async ({ client, page }) => {
  let answer = () => {}
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/GetMemberPopupInfo', async (route) => {
    await held
    await route.fulfill({ json: member({ IsBirth: true }) })
  })
  await client.openApp('Client/indexAppmain')
  await home(client).getByText('搜索商品').click()
  const field = client.view.getByRole('searchbox')
  await expect(field).toBeFocused()
  const answered = page.waitForResponse('**/GetMemberPopupInfo')
  answer()
  await (await answered).finished()
  await page.waitForTimeout(300)
  await expect(field).toBeFocused()
  await page.goBack()
  await expect(home(client).getByRole('dialog', { name: '生日祝福' })).toBeVisible()
})

for (const [state, owner, prompt] of [
  [1, '1001', '请填写开户资料'],
  [9, '1001', '你提交的资料审核不通过，请修改。'],
  [2, '1001', ''],
  // Customers of a dealer aren't asked for account data: that is up to the dealer.
  [1, 'another', ''],
] as const) {
  test(`account data in state ${state} of an owner ${owner}`, async ({ client, page, platform }) => {
    await page.addInitScript((owner) => {
      const account = JSON.parse(localStorage.getItem('accountInfo') ?? '{}') as { ParentId: string }
      if (owner === 'another') account.ParentId = owner
      localStorage.setItem('accountInfo', JSON.stringify(account))
      localStorage.setItem('IsCustomerPemba', 'true')
    }, owner)
    platform.answer(GetCustomerInfoSimple, { Result: true, ReturnObj: { AuditState: state } }, Infinity)
    await client.openApp('Client/indexAppmain')
    await expect(home(client).getByText('店主们都在补')).toBeVisible()
    if (prompt) {
      await expect(page.getByText(prompt)).toBeVisible()
      await page.getByRole('button', { name: '取消' }).click()
      await client.rest()
      expect(platform.sent(GetMemberPopupInfo)).toEqual([])
    } else {
      await expect(home(client).getByText('优惠券可以领取')).toBeVisible()
      expect(platform.sent(GetProductCouponList)).toHaveLength(1)
    }
  })
}

test('another site opens under our own bar, and reaches nothing of ours', async ({ client, page }) => {
  await page.route('https://www.example.com/**', (route) =>
    route.fulfill({ contentType: 'text/html; charset=utf-8', body: '<h1>安装标准</h1>' }),
  )
  const url = 'https://www.example.com/standards'
  await page.addInitScript((text) => sessionStorage.setItem('handover.site', text), JSON.stringify({ url }))
  // Below our address, a link's site would seem to be one of ours.
  await client.openApp('Client/adouter_frame', { url })
  await expect(client.view.getByText('不能打开这个地址')).toBeVisible()
  await client.openApp('Client/adouter_frame', { handover: 'site' })
  await expect(client.view.getByRole('heading', { name: 'www.example.com' })).toBeVisible()
  await expect(page.frameLocator('iframe').getByText('安装标准')).toBeVisible()
  // In an app from a store, what stands in a frame could reach the phone.
  await page.addInitScript(() => Object.assign(window, { androidBridge: {} }))
  await page.reload()
  await expect(client.view.getByText('这个网页在手机浏览器中打开')).toBeVisible()
  await expect(page.locator('iframe')).toHaveCount(0)
})

test('the helpers can be reached on a home that fits the screen', async ({ client, page, platform }) => {
  await page.setViewportSize({ width: 360, height: 600 })
  platform.answer(FloorPageApi.GetFloorPageList, { Result: true, BizData: [] }, Infinity)
  await client.openApp('Client/indexAppmain')
  await expect(home(client).getByText('首页还在布置')).toBeVisible()
  await home(client).getByRole('button', { name: 'AI导购' }).click()
  await expect(shown(client, 'aiShoppingGuide')).toBeVisible()
})
