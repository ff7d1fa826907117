import { GetCountWithMine } from '../src/platform/MyWorkplace.ts'
import { IsAllowChoiceInvoice } from '../src/platform/CustomerInvoice.ts'
import * as Orders from '../src/platform/order.ts'
import {
  SaveReceAddress,
  SetDefaultReceAddress,
  DeleteReceAddress,
  GetAddressList,
} from '../src/platform/address.ts'
import { BindCustomerPhone } from '../src/platform/profile.ts'
import { GetisSuplierExistMessage } from '../src/platform/messages.ts'
import { WeixAuthorizeAfterLogin } from '../src/platform/accounts.ts'
import { kehu, partPaidOrder } from '../demo/samples.ts'
import { expect, test, type Client } from './client.ts'
import { fillAddress } from './newAddress.ts'

const row = (client: Client, name: string) => client.view.getByRole('listitem').filter({ hasText: name })
const orderAddress = (client: Client) => client.view.locator('.address-card')

test.describe('the address book', () => {
  test('keeps a new address, and what was typed until it is kept', async ({ client, platform, page }) => {
    await client.signIn('kehu')
    await client.openApp('Client/rec_address')
    await client.view.getByRole('button', { name: '新建地址' }).click()
    await client.view.getByLabel('收货人:').fill('沈<b>青</b>')
    await page.goBack()
    await page.getByRole('button', { name: '继续填写' }).click()
    await client.view.getByLabel('手机:').fill('13912345678')
    await client.view.getByLabel('收货地址:').click()
    await client.view.getByRole('button', { name: '确认' }).click()
    await expect(client.view.getByLabel('收货地址:')).toHaveValue('北京市 北京市 东城区')
    await client.view.getByLabel('详细地址:').fill('和平里1号')

    platform.answer(SaveReceAddress, { Result: false, Message: '地址超出配送范围' })
    await client.view.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('地址超出配送范围')).toBeVisible()
    await expect(client.view.getByLabel('详细地址:')).toHaveValue('和平里1号')
    await client.view.getByRole('button', { name: '保存' }).click()
    await expect(row(client, '沈<b>青</b>')).toContainText('和平里1号')
    expect(platform.sent(SaveReceAddress).at(-1)).toMatchObject({
      addssId: '',
      customerId: kehu,
      PcaIds: expect.stringMatching(/^\d+ \d+ \d+$/),
    })
  })

  test('asks before a typed address is left in a phone browser', async ({ client, page }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/rec_address')
    await client.view.getByRole('button', { name: '新建地址' }).click()
    await client.view.getByLabel('收货人:').fill('沈青')
    await client.view.getByRole('button', { name: '返回' }).click()
    await page.getByRole('button', { name: '放弃' }).click()
    await expect(client.view.getByRole('heading', { name: '收货地址' })).toBeVisible()
  })

  test('changes and deletes what no order uses', async ({ client, platform, page }) => {
    await client.signIn('kehu')
    const list = platform.customer(kehu).addresses
    const [first, second, third] = list.map(({ consignee }) => consignee)
    platform.state.orders = []
    await client.openApp('Client/rec_address')

    platform.fail(SetDefaultReceAddress)
    await row(client, second!).getByRole('radio').click()
    await expect(page.locator('.phone-toast')).toBeVisible()
    await expect(row(client, first!).getByRole('radio')).toBeChecked()
    await row(client, second!).getByRole('radio').click()
    await expect(row(client, second!).getByRole('radio')).toBeChecked()

    await row(client, second!).getByRole('button', { name: '编辑' }).click()
    await client.view.getByLabel('收货人:').fill('周小敏')
    await client.view.getByRole('button', { name: '保存' }).click()
    await expect(row(client, '周小敏')).toBeVisible()

    platform.answer(DeleteReceAddress, 'false')
    await row(client, third!).getByRole('button', { name: '删除' }).click()
    await expect(page.getByText('删除失败')).toBeVisible()
    // A second quick tap counts for nothing: it could mean the next row.
    await expect(async () => {
      await row(client, third!).getByRole('button', { name: '删除' }).click({ timeout: 500 })
      await expect(row(client, third!)).toBeHidden({ timeout: 500 })
    }).toPass()
  })

  test('leaves alone what an order uses', async ({ client, platform, page }) => {
    await client.signIn('kehu')
    platform.answer(
      GetAddressList,
      [
        { IdStr: '1', Consignee: '甲', Phone: '1', Pca: '', Address: '', IsDefault: 1, IsCanEdit: false },
        { IdStr: '2', Consignee: '乙', Phone: '1', Pca: '', Address: '', IsDefault: 1, IsCanEdit: false },
      ],
      Infinity,
    )
    await client.openApp('Client/rec_address')
    await expect(row(client, '乙').getByRole('radio')).toBeChecked()
    await row(client, '甲').getByRole('button', { name: '编辑' }).click()
    await row(client, '甲').getByRole('button', { name: '删除' }).click()
    await expect(page.getByText('该地址已被使用，不可进行修改和删除')).toBeVisible()
    await expect(client.view.getByRole('heading', { name: '收货地址' })).toBeVisible()
    expect(platform.sent(DeleteReceAddress)).toEqual([])
  })

  test('sets the default logistics company, by the latest search', async ({ client, platform, page }) => {
    platform.fail(Orders.GetLogisticsCompanySelect)
    await client.signIn('kehu')
    await client.openApp('Client/rec_address')
    const company = client.view.getByRole('button', { name: '默认物流公司' })
    await expect(company).toContainText('加载失败，点击重试')
    await client.switchApps()
    await expect(company).toContainText('顺程物流')
    await company.click()
    const sheet = client.view.getByRole('dialog', { name: '选择物流公司' })
    const asked = () => platform.sent(Orders.GetLogisticsCompanySelect).length
    await expect(sheet.getByRole('button', { name: '安达快运' })).toBeVisible()

    const answer = platform.hold(Orders.GetLogisticsCompanySelect)
    const before = asked()
    await sheet.getByPlaceholder('物流公司名称').fill('安达')
    await expect.poll(asked).toBe(before + 1)
    await sheet.getByPlaceholder('物流公司名称').fill('恒通')
    await expect(sheet.getByRole('button', { name: '恒通专线' })).toBeVisible()
    answer()
    await client.rest()
    await expect(sheet.getByRole('button', { name: '安达快运' })).toBeHidden()

    platform.answer(Orders.SaveCusLogCom, { Result: false })
    await sheet.getByRole('button', { name: '恒通专线' }).click()
    await expect(page.getByText('设置失败')).toBeVisible()
    // Without an answer the page looks whether the company was set.
    platform.loseAnswer(Orders.SaveCusLogCom)
    await sheet.getByRole('button', { name: '恒通专线' }).click()
    await expect(sheet).toBeHidden()
    await expect(company).toContainText('恒通专线')
  })
})

test.describe('the address of an order', () => {
  test('is the one chosen last, and never one that is gone', async ({ client, platform, page }) => {
    await client.signIn('kehu')
    platform.state.orders = []
    await client.openApp('Client/confirm_order')
    await expect(orderAddress(client)).toContainText('陈晓芸')
    await orderAddress(client).click()
    await expect(row(client, '周敏')).toBeVisible()
    // The book still knows who asks, and for which address they have.
    await page.reload()
    await expect(row(client, '陈晓芸')).toContainText('使用中')
    await row(client, '周敏').getByRole('button', { name: '周敏' }).click()
    await expect(orderAddress(client)).toContainText('收货人：周敏/13900000021')
    await page.reload()
    await expect(orderAddress(client)).toContainText('周敏')

    // Changed in the book, and not chosen again.
    await orderAddress(client).click()
    await expect(client.view.locator('[aria-current=true]')).toContainText('周敏')
    await row(client, '周敏').getByRole('button', { name: '编辑' }).click()
    await client.view.getByLabel('详细地址:').fill('江晖路9号')
    await client.view.getByRole('button', { name: '保存' }).click()
    await expect(row(client, '周敏')).toContainText('江晖路9号')
    await page.goBack()
    await expect(orderAddress(client)).toContainText('江晖路9号')

    await orderAddress(client).click()
    await row(client, '周敏').getByRole('button', { name: '删除' }).click()
    await expect(row(client, '周敏')).toBeHidden()
    await page.goBack()
    await expect(orderAddress(client)).toContainText('陈晓芸')
    await expect(page.getByText('原收货地址已删除，已换成默认地址')).toBeVisible()
  })

  for (const way of ['openApp', 'openBrowser'] as const) {
    test(`is a new one as soon as it was saved (${way})`, async ({ client, platform }) => {
      const { view } = client
      await client.signIn('kehu')
      await client[way]('Client/confirm_order')
      await orderAddress(client).click()
      await client.press('新建地址')
      await view.getByLabel('收货人:').waitFor()
      // Made by somebody else: nobody has asked for it here.
      const { addresses } = platform.customer(kehu)
      addresses.push({ ...addresses[0]!, id: '7999', consignee: '顾言' })
      await client.press('返回')
      await expect(row(client, '顾言')).toBeVisible()

      await client.press('新建地址')
      await fillAddress(client)
      await client.press('保存')
      await expect(orderAddress(client)).toContainText('沈青')
    })
  }

  test('is asked for where there is none', async ({ client, platform }) => {
    await client.signIn('kehu')
    platform.customer(kehu).addresses = []
    await client.openApp('Client/confirm_order')
    await expect(orderAddress(client)).toHaveText('添加收货地址')
  })

  for (const [asker, launch] of [
    ['Client/confirm_order', { promotionMainId: '' }],
    ['Client/order_info', { orderid: partPaidOrder }],
  ] as const) {
    test(`comes back to the page that asks in a phone browser (${asker})`, async ({ client, page }) => {
      await client.signIn('kehu')
      await client.openBrowser('Client/my_brisko')
      await client.openBrowser(asker, launch)
      await expect(orderAddress(client)).toContainText('陈晓芸')
      await orderAddress(client).click()
      await expect(row(client, '陈晓芸')).toContainText('使用中')
      await row(client, '周敏').getByRole('button', { name: '周敏' }).click()
      await expect(orderAddress(client)).toContainText('周敏')
      await page.reload()
      await expect(orderAddress(client)).toContainText('周敏')
      const { pathname, search } = new URL(page.url())
      expect(pathname).toBe(`/${asker}.html`)
      expect(Object.fromEntries(new URLSearchParams(search))).toMatchObject(launch)
      expect(decodeURIComponent(search)).not.toMatch(/周敏|139/)
      // The page stands in the browser's history only once.
      await page.goBack()
      await expect(page).toHaveURL(/my_brisko/)
    })
  }

  test('leads to the confirmation when a link opened it, and leaves no choice behind', async ({
    client,
    page,
  }) => {
    await client.signIn('kehu')
    for (const leave of [
      () => client.view.getByRole('button', { name: '返回' }).click(),
      () => row(client, '周敏').getByRole('button', { name: '周敏' }).click(),
    ]) {
      await client.openBrowser('Client/my_brisko')
      await client.openBrowser('Client/rec_address', { attName: '确认订单' })
      await leave()
      await expect(page).toHaveURL(/confirm_order/)
    }
    await expect(orderAddress(client)).toContainText('周敏')
    await client.openBrowser('Client/confirm_order')
    await expect(orderAddress(client)).toContainText('陈晓芸')
  })
})

test('an order carries the invoice title that was saved', async ({ client, platform, page }) => {
  // Without an answer nobody has forbidden it.
  platform.fail(IsAllowChoiceInvoice)
  await client.signIn('kehu')
  await client.openApp('Client/confirm_order')
  const line = client.view.locator('.van-cell', { hasText: '开具发票' })
  const sheet = client.view.getByRole('dialog', { name: '发票' })
  await expect(line).toContainText('此次不开具发票')
  await line.click()
  await client.press('需要', sheet)
  await client.press('添加新发票', sheet)
  await client.press('保存', sheet)
  await expect(page.getByText('公司名称必填!')).toBeVisible()
  await sheet.getByLabel('公司名称').fill('晓'.repeat(31))
  await sheet.getByLabel('纳税人识别号').fill('91330102MA2K')
  await client.press('保存', sheet)
  await expect(page.getByText('输入限制30字以内!')).toBeVisible()

  // Back asks before it costs what was typed.
  await page.goBack()
  await page.getByRole('button', { name: '继续填写' }).click()
  await sheet.getByLabel('公司名称').fill('晓芸软装')
  await client.press('保存', sheet)
  await expect(sheet.getByRole('button', { name: '晓芸软装', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  )
  await client.press('保存', sheet)
  await expect(line).toContainText('晓芸软装')
  expect(platform.customer(kehu).invoices.at(-1)).toMatchObject({ company: '晓芸软装' })

  // Who looks at it again, and confirms, changes nothing; nor does another default title.
  platform.customer(kehu).invoices[0]!.isDefault = true
  await line.click()
  await expect(sheet.getByRole('button', { name: '需要', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  )
  await client.press('保存', sheet)
  await expect(line).toContainText('晓芸软装')
  await line.click()
  await client.press('不需要', sheet)
  await client.press('需要', sheet)
  await client.press('保存', sheet)
  await expect(line).toContainText('晓芸软装')
  await line.click()
  await client.press('不需要', sheet)
  await client.press('保存', sheet)
  await expect(line).toContainText('此次不开具发票')
})

for (const open of ['openApp', 'openBrowser'] as const) {
  test(`a customer without a phone number binds one on the way to an order (${open})`, async ({
    client,
    platform,
    page,
  }) => {
    platform.state.accounts.find((one) => one.Account === 'kehu')!.customer!.LinkmanPhone = '0'
    await client.signIn('kehu')
    await client[open]('Client/confirm_order')
    await client.view.getByRole('button', { name: '提交订单' }).click()
    await client.view.getByLabel('手机号').fill('1391111222')
    await client.view.getByRole('button', { name: '获取验证码' }).click()
    await expect(page.getByText('手机格式不正确！')).toBeVisible()
    await client.view.getByLabel('手机号').fill('13911112222')
    await client.view.getByRole('button', { name: '获取验证码' }).click()
    await expect(client.view.getByRole('button', { name: /重新发送/ })).toBeDisabled()
    await client.view.getByLabel('验证码').fill('111111')
    await client.view.getByRole('button', { name: '绑定', exact: true }).click()
    await expect(page.getByText('验证码不正确')).toBeVisible()
    await client.view.getByLabel('验证码').fill('123456')
    await client.view.getByRole('button', { name: '绑定', exact: true }).click()
    await expect(client.view.getByRole('heading', { name: '确认订单' })).toBeVisible()
    expect(JSON.parse((await client.stored('customerInfo'))!)).toMatchObject({ LinkmanPhone: '13911112222' })
    expect(platform.sent(BindCustomerPhone)).toHaveLength(2)
  })
}

test.describe('the "mine" tab', () => {
  test('tells counts and unread messages', async ({ client, platform }) => {
    platform.answer(GetCountWithMine, {
      Result: true,
      BizData: { NotPaymentCount: 3, ReceiveCheckCount: 0, other: 9 },
    })
    platform.answer(GetisSuplierExistMessage, '0')
    await client.signIn('kehu')
    await client.openApp('Client/my_brisko')
    await expect(client.view.getByRole('button', { name: '3 待付款' })).toBeVisible()
    await expect(client.view.getByRole('button', { name: '待收货', exact: true })).toBeVisible()
    await expect(client.view.getByRole('img', { name: '有新消息' })).toBeHidden()
    await expect.poll(() => client.stored('MsCount')).toBe('0')
  })

  test('switches accounts after a cold start, and logs out', async ({ client }) => {
    await client.signIn('sanhe')
    await client.openApp('Client/my_brisko')
    await client.view.getByRole('button', { name: '设置' }).click()
    await client.view.getByRole('button', { name: '切换账号' }).click()
    const accounts = client.view.getByRole('dialog', { name: '请选择登录入口' })
    await expect(accounts.getByRole('listitem')).toHaveCount(2)
    await client.page.goBack()
    await client.view.getByRole('button', { name: '退出账号' }).click()
    await client.page.getByRole('button', { name: '退出', exact: true }).click()
    await expect(client.view.getByLabel('账号')).toBeVisible()
  })

  test.describe("in WeChat's browser", () => {
    test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) MicroMessenger/8.0' })

    test('binds the WeChat user to nobody but who is logged in, once', async ({ client, platform, page }) => {
      platform.state.weChatUsers.clear()
      await client.signIn('kehu')
      await client.openBrowser('Client/my_brisko', {
        code: 'wx-1',
        mid: '1002',
        cid: '7',
        systemUserId: '2004',
      })
      await page.getByRole('button', { name: '绑定', exact: true }).click()
      await expect(page.getByText('绑定成功')).toBeVisible()
      await page.reload()
      await expect(client.view.getByRole('heading', { name: 'kehu' })).toBeVisible()
      // By a code that WeChat gives for it: anybody may have put another one into the link.
      expect(platform.sent(WeixAuthorizeAfterLogin)).toMatchObject([
        { mid: '1001', cid: '1001', systemUserId: '2001', userType: '2', source: '1', code: 'sample' },
      ])
    })
  })
})
