import type { View } from '../src/phone/view.ts'
import { Login } from '../src/platform/Account.ts'
import { CancelOrder } from '../src/platform/order.ts'
import { GetCustomer } from '../src/platform/profile.ts'
import { InsertCartContainsLiveProduct } from '../src/platform/cart.ts'
import { LeadCoupon } from '../src/platform/coupons.ts'
import { GetCombPay } from '../src/platform/onlinePay.ts'
import { curtain, unpaidOrder } from '../demo/samples.ts'
import { Client, expect, test } from './client.ts'
import { resetPassword } from './forgottenPassword.ts'

test('switches to another account of the same phone number', async ({ client, page, platform }) => {
  await client.openApp()
  await client.view.getByLabel('账号').fill('13800000007')
  await client.view.getByLabel('密码', { exact: true }).fill('123456')
  await client.view.getByRole('checkbox').click()
  await client.view.getByRole('button', { name: '登录', exact: true }).click()
  await client.view.getByRole('listitem').first().getByRole('button').click()

  // It is this customer's birthday.
  await page.getByRole('dialog', { name: '生日祝福' }).getByRole('button', { name: '关闭' }).click()
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '设置' }).click()
  const choose = async () => {
    await client.view.getByRole('button', { name: '切换账号' }).click()
    await expect(client.view.getByRole('dialog').getByRole('listitem')).toHaveCount(2)
    await client.view.getByRole('dialog').getByRole('listitem').first().getByRole('button').click()
    await expect(client.view.getByLabel('密码', { exact: true })).toBeFocused()
  }
  await choose()
  await page.goBack()
  await choose()
  await client.view.getByLabel('密码', { exact: true }).fill('1')
  await client.view.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page.getByText('账号或密码不正确')).toBeVisible()
  await expect(client.view.getByRole('heading', { name: '设置' })).toBeVisible()

  // Who goes back while the login is on its way has given it up.
  const answer = platform.hold(Login)
  await client.view.getByLabel('密码', { exact: true }).fill('123456')
  await client.view.getByLabel('密码', { exact: true }).press('Enter')
  await page.goBack()
  answer()
  await client.rest()
  await choose()

  // A warehouse's permit, left over from whoever used the phone before, ends with the login.
  await page.evaluate(() => localStorage.setItem('suplierScanStartTime', String(Date.now())))
  await client.view.getByLabel('密码', { exact: true }).fill('123456')
  await client.view.getByLabel('密码', { exact: true }).press('Enter')
  await expect(client.supplyHome).toBeVisible()
  expect(await client.stored('suplierScanStartTime')).toBe('0')
  await page.locator('.tab-bar').getByText('我的').click()
  await expect(client.view.getByRole('button', { name: '切换平台' })).toBeVisible()
})

test('a user whose session has expired logs in again, and is back at the same page', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('kehu')
  platform.tokens.clear()
  await client.openBrowser('Client/preSaleOrderList')
  // Whoever cancels isn't asked to log in again until they do something.
  await client.press('取消', page.getByRole('dialog'))
  await client.rest()
  await expect(page.getByRole('dialog')).toBeHidden()
  await client.press('重试')
  await client.press('重新登录', page.getByRole('dialog'))
  await client.logIn()
  await expect(page).toHaveURL(/\/Client\/preSaleOrderList\.html/)
  await expect(client.view.getByRole('article').first()).toBeVisible()

  // A bookmark may name the app's tabs, of which a browser shows the first.
  platform.tokens.clear()
  await client.openBrowser('Client/indexAppmain')
  await client.press('重新登录', page.getByRole('dialog'))
  await client.logIn()
  await expect(page).toHaveURL(/\/Client\/index\.html/)
  await expect(page.locator('.tab-bar [aria-current]')).toHaveText('首页')
})

test('in the app a login that has run out lies above what was open, which goes on for the same user alone', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const remark = view.getByRole('textbox', { name: '意见反馈' })
  await client.signIn('kehu', { userName: 'kehu' })
  await client.openApp('Client/views')
  await expect(view.getByRole('heading', { name: '第0页' })).toBeVisible()
  const open = (link: string) =>
    page.evaluate((link) => {
      const { views } = window as unknown as { views: Record<string, View> }
      return views['views.html']!.open(link)
    }, link)
  await open('Client/user_feedback')
  await remark.fill('色卡和实物差得有点多')
  platform.tokens.clear()
  await open('Client/preSaleOrderList')
  await client.press('重新登录', page.getByRole('dialog'))
  await expect(view.getByLabel('账号')).toHaveValue('kehu')
  await client.logIn()
  await expect(view.getByRole('article').first()).toBeVisible()
  await page.goBack()
  await expect(remark).toHaveValue('色卡和实物差得有点多')

  platform.tokens.clear()
  await open('Client/preSaleOrderList')
  await client.press('重新登录', page.getByRole('dialog'))
  await client.logIn('huiyuan')
  await expect(page.locator('.tab-bar [aria-current]')).toHaveText('首页')
  expect(await page.evaluate(() => JSON.stringify({ ...sessionStorage }))).not.toContain('色卡')
})

test('in a browser the way from a form to the login and back asks nothing, and loses nothing', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  const questions: string[] = []
  page.on('dialog', (question) => {
    questions.push(question.type())
    void question.accept()
  })
  const remark = view.getByRole('textbox', { name: '意见反馈' })
  await client.signIn('kehu')
  await client.openBrowser('Client/user_feedback')
  await remark.click()
  await remark.fill('色卡和实物差得有点多')
  platform.tokens.clear()
  await client.press(/提交/)
  await client.press('重新登录', page.getByRole('dialog'))
  await client.logIn()
  await expect(remark).toHaveValue('色卡和实物差得有点多')
  expect(questions).toEqual([])
})

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`who is told so when something isn't done finds the way to the login, and back (${way})`, async ({
    client,
    page,
    platform,
  }) => {
    const { view } = client
    await client.signIn('huiyuan')
    await client[way]('Client/couponCenterList')
    const claim = view
      .getByRole('article')
      .filter({ hasText: '老客立减券' })
      .getByRole('button', { name: '领取' })
    await expect(claim).toBeVisible()
    platform.answer(LeadCoupon, { Result: false, Message: '登录已失效，请重新登录' })
    await claim.click()
    await page.getByRole('dialog').getByRole('button', { name: '重新登录' }).click()
    await client.logIn('huiyuan')
    await expect(claim).toBeVisible()
  })
}

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`whoever has forgotten the password as well finds what they typed, and isn't asked on the way (${way})`, async ({
    client,
    page,
    platform,
  }) => {
    const { view } = client
    const remark = view.getByRole('textbox', { name: '意见反馈' })
    await client.signIn('kehu', { userName: 'kehu', agreementChecked: 'true' })
    platform.tokens.clear()
    platform.state.tokens.clear()
    await client[way]('Client/user_feedback')
    // The page asks for settings that it needs after a login, and so finds that the session has expired.
    await client.press('取消', page.getByRole('dialog'))
    await remark.fill('色卡和实物差得有点多')
    await client.press('提交')
    await client.press('重新登录', page.getByRole('dialog'))
    await view.getByLabel('密码', { exact: true }).fill('111111')
    await resetPassword(client)
    await expect(view.getByLabel('密码', { exact: true })).toHaveValue('')
    await view.getByLabel('密码', { exact: true }).fill('654321')
    await client.press('登录')
    await expect(remark).toHaveValue('色卡和实物差得有点多')
    await client.press('提交')
    await expect(page.getByText('提交成功')).toBeVisible()
  })
}

test('a login whose code does not come is offered again', async ({ client, context, page, platform }) => {
  const { view } = client
  await client.signIn('kehu', { userName: 'kehu' })
  platform.tokens.clear()
  await client.openApp('Client/preSaleOrderList')
  const again = page.getByRole('dialog').getByRole('button', { name: '重新登录' })
  await again.waitFor()
  await context.setOffline(true)
  await again.click()
  await expect(page.getByText('加载失败')).toBeVisible()
  await context.setOffline(false)
  await client.press('重试')
  await again.click()
  await client.logIn()
  await expect(view.getByRole('article').first()).toBeVisible()
})

test('in the app the side that is chosen at a repeated login is entered', async ({
  client,
  page,
  platform,
}) => {
  await client.signIn('sanhe-lc')
  platform.tokens.clear()
  await client.openApp('Client/preSaleOrderList')
  await client.press('重新登录', page.getByRole('dialog'))
  await client.logIn('13800000007')
  await client.view.getByRole('button', { name: '供货端' }).click()
  await expect(client.supplyHome).toBeVisible()
})

test('in the app a repeated login knows its user, but not their password', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.openApp()
  await client.logIn('huiyuan')
  await expect(page.locator('.tab-bar')).toBeVisible()
  platform.answer(LeadCoupon, { Result: false, Message: '登录已失效，请重新登录' })
  await client.openApp('Client/couponCenterList')
  await view.getByRole('button', { name: '领取' }).first().click()
  await page.getByRole('dialog').getByRole('button', { name: '重新登录' }).click()
  await expect(view.getByLabel('账号')).toHaveValue('huiyuan')
  // A remembered password is read from the protected store first.
  await page.waitForTimeout(300)
  await expect(view.getByLabel('密码', { exact: true })).toHaveValue('')
})

test('in the mall a customer whose login has run out logs in again, and finds what was chosen', async ({
  client,
  page,
  platform,
}) => {
  const { view } = client
  await client.signIn('kehu', { ShareLoginType: 'true', userName: 'kehu' })
  await client.openBrowser('Shop/ProductInfo_mobile', { Pid: curtain })
  await view.getByRole('textbox', { name: '数量' }).fill('7')
  platform.answer(InsertCartContainsLiveProduct, { Result: false, Message: '登录已失效，请重新登录' })
  await view.getByRole('button', { name: '加入购物车' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '重新登录' }).click()
  await expect(view.getByLabel('账号')).toHaveValue('kehu')
  await client.logIn()
  await expect(page).toHaveURL(/Shop\/ProductInfo_mobile/)
  await expect(view.getByRole('textbox', { name: '数量' })).toHaveValue('7')
})

test('a multi-level customer changes sides', async ({ client, page }) => {
  await client.signIn('duoji')
  await client.openApp('Client/indexAppmain')
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '切换供货端' }).click()
  await expect(client.supplyHome).toBeVisible()
  // The shell and its first tab: nothing of the ordering side stays open.
  await expect(page.locator('.view')).toHaveCount(2)
  // Back on the other side, it starts with its first tab.
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '切换到订货端' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.locator('.tab-bar [aria-current]')).toHaveText('首页')
})

test('a dealer orders as well, and goes back to selling', async ({ client, page }) => {
  await client.signIn('jingxiao')
  await client.openApp('Manage/indexApp')
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '切换到订货端' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '切换供货端' }).click()
  await expect(client.supplyHome).toBeVisible()
})

test('a supplier orders as well, and goes back to the supplier portal', async ({ client, page }) => {
  await client.signIn('gongying')
  await client.openApp('Supplier/indexApp')
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '切换到订货端' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '切换供货端' }).click()
  await expect(client.view.getByRole('heading', { name: '订单列表' })).toBeVisible()
})

test('a logout leaves nothing of the account', async ({ client, page }) => {
  await client.signIn('gongying', {
    payToken: 'pay',
    userName: 'gongying',
    suplierScanStartTime: '5',
    DeliveryRemarks: '放在门卫处',
    searchHistory: JSON.stringify({ customerId: 'C3101', texts: ['亚麻窗帘'] }),
  })
  await client.openApp('Supplier/indexApp')
  await page.evaluate(() => sessionStorage.setItem('run.accountList', '{"Result":true}'))
  await page.locator('.tab-bar').getByText('我的').click()
  await client.view.getByRole('button', { name: '设置' }).click()
  await client.view.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '退出', exact: true }).click()
  await expect(client.view.getByLabel('账号')).toHaveValue('')
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
  expect(stored).not.toMatch(/沈绒|gongying|"pay"|accountList|门卫|窗帘/)
  expect(await client.stored('suplierScanStartTime')).toBe('0')
})

test("a browser's back brings no page of a former account to life", async ({ client, page }) => {
  await client.signIn('changjia')
  await client.openBrowser('Manage/index')
  await expect(client.supplyHome).toBeVisible()
  // The browser of the tests keeps no pages, so it is told that it has.
  const comeBack = () =>
    page.evaluate(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })))
  await page.evaluate(() => document.body.setAttribute('data-former', ''))
  await comeBack()
  await expect(page.locator('[data-former]')).toBeVisible()
  await page.evaluate(() => localStorage.setItem('accountInfo', ''))
  await comeBack()
  await expect(client.view.getByLabel('账号')).toBeVisible()
})

test('a page that needs a session leads to the start page, and asks for nothing', async ({
  client,
  page,
  platform,
}) => {
  await client.openBrowser('Client/my_brisko')
  await expect(client.view.getByLabel('账号')).toBeVisible()
  expect(new URL(page.url()).pathname).toBe('/login.html')
  expect(platform.sent(GetCustomer)).toEqual([])
})

test.describe('another tab', () => {
  for (const [does, login, said, leadsTo] of [
    ['logs out', '', '登录已失效', /login/],
    ['logs in as somebody else', 'huiyuan', '已在其他页面登录账号“林若溪”', /Client\/index\.html/],
  ] as const) {
    test(`${does}: nothing more is ordered, cancelled or paid for the former account`, async ({
      client,
      platform,
      page,
      site,
    }) => {
      const open = async (path: string, launch: Record<string, string>) => {
        const tab = new Client(await page.context().newPage(), site, platform)
        // The news from other tabs can come late.
        await tab.page.addInitScript(() =>
          addEventListener('storage', (event) => event.stopImmediatePropagation(), true),
        )
        await tab.openBrowser(path, launch)
        return tab
      }
      await client.signIn('kehu')
      await client.openBrowser('Client/my_brisko')
      const order = await open('Client/order_info', { orderid: unpaidOrder })
      await order.view.getByRole('button', { name: '取消订单' }).click()
      const payment = await open('Client/order_pay', { orderid: unpaidOrder, money: '1.00' })
      await payment.view.getByText('预存款总余额').click()
      await expect(payment.view.getByRole('button', { name: '确认支付' })).toBeEnabled()

      if (login) {
        await client.openBrowser('login')
        await client.view.getByLabel('账号').fill(login)
        await client.view.getByLabel('密码', { exact: true }).fill('123456')
        await client.view.getByRole('checkbox').click()
        await client.view.getByRole('button', { name: '登录', exact: true }).click()
        await expect(page).toHaveURL(leadsTo)
      } else {
        await client.view.getByRole('button', { name: '设置' }).click()
        await client.view.getByRole('button', { name: '退出账号' }).click()
        await page.getByRole('button', { name: '退出', exact: true }).click()
        await expect(client.view.getByLabel('账号')).toBeVisible()
      }

      for (const [tab, action] of [
        [order, order.page.getByRole('dialog').getByRole('button', { name: '取消订单' })],
        [payment, payment.view.getByRole('button', { name: '确认支付' })],
      ] as const) {
        await tab.page.bringToFront()
        await action.click()
        const dialog = tab.page.getByRole('dialog').filter({ hasText: said })
        await dialog.getByRole('button').click()
        await expect(tab.page).toHaveURL(leadsTo)
      }
      expect([...platform.sent(CancelOrder), ...platform.sent(GetCombPay)]).toEqual([])
    })
  }

  for (const first of [true, false]) {
    test(`repeats its login: what was typed here stays (its login is ${first ? 'over' : 'on its way'})`, async ({
      client,
      page,
      platform,
      site,
    }) => {
      const { view } = client
      const text = view.getByRole('textbox', { name: '意见反馈' })
      await client.signIn('kehu', { userName: 'kehu' })
      await client.openBrowser('Client/user_feedback')
      await text.fill('色卡和实物差得有点多')
      platform.tokens.clear()
      await client.press('提交')

      const other = new Client(await page.context().newPage(), site, platform)
      await other.openBrowser('Client/preSaleOrderList')
      await other.press('重新登录', other.page.getByRole('dialog'))
      await expect(other.view.getByLabel('账号')).toHaveValue('kehu')
      const goOn = () => page.getByRole('dialog').getByRole('button', { name: '重新登录' }).click()
      if (!first) await goOn()
      await other.logIn()
      await expect(other.view.getByRole('article').first()).toBeVisible()
      if (first) await goOn()
      else await client.logIn()
      await expect(text).toHaveValue('色卡和实物差得有点多')
    })
  }

  test('is heard of at once in the app, which forgets the former account', async ({ client, page }) => {
    await client.signIn('kehu')
    await client.openApp('Client/my_order')
    await expect(client.view.getByRole('article').first()).toBeVisible()
    const other = await page.context().newPage()
    await other.goto(`${client.site}/Client/systemSet.html`)
    await other.getByRole('button', { name: '退出账号' }).click()
    await other.getByRole('button', { name: '退出', exact: true }).click()
    await expect(page.getByRole('dialog')).toBeVisible()
    // Whoever holds the phone now may be somebody else.
    await expect(client.view).toBeHidden()
    await page.getByRole('button', { name: '重新登录' }).click()
    await expect(client.view.getByLabel('账号')).toHaveValue('')
    await expect(page.locator('.view')).toHaveCount(1)
  })

  test('logs in as somebody else while this one asks for the login again: that is said in its place', async ({
    client,
    page,
    platform,
    site,
  }) => {
    await client.signIn('kehu')
    platform.tokens.clear()
    await client.openBrowser('Client/preSaleOrderList')
    const dialog = page.getByRole('dialog')
    await expect(dialog).toContainText('登录已失效')
    const other = new Client(await page.context().newPage(), site, platform)
    await other.openBrowser('Client/preSaleOrderList')
    await other.press('重新登录', other.page.getByRole('dialog'))
    await other.logIn('huiyuan')
    await expect(other.page).toHaveURL(/\/Client\/index\.html/)
    await page.bringToFront()
    await expect(dialog).toContainText('已在其他页面登录账号“林若溪”')
    await client.press('进入', dialog)
    await expect(page).toHaveURL(/\/Client\/index\.html/)
  })

  test('logs in while the question about its logout stands here: who is there by now stays so', async ({
    client,
    page,
    platform,
    site,
  }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/my_order')
    await expect(client.view.getByRole('article').first()).toBeVisible()
    const other = new Client(await page.context().newPage(), site, platform)
    await other.openBrowser('Client/systemSet')
    await other.press('退出账号')
    await other.press('退出', other.page.getByRole('dialog'))
    await expect(other.view.getByLabel('账号')).toBeVisible()
    await page.bringToFront()
    await expect(page.getByRole('dialog')).toContainText('登录已失效')
    await other.logIn('huiyuan')
    await expect(other.page).toHaveURL(/\/Client\/index\.html/)
    await client.press('重新登录', page.getByRole('dialog'))
    await expect(page).toHaveURL(/\/Client\/index\.html/)
    expect(JSON.parse((await client.stored('accountInfo'))!).Account).toBe('huiyuan')
  })
})
