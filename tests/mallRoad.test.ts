import { GetWeixAuthorizeInfoByDistribution } from '../src/platform/accounts.ts'
import { Client, expect, test } from './client.ts'
import { fillAddress } from './newAddress.ts'
import { sendOrder } from './desk.ts'

const weixin = 'Mozilla/5.0 (Linux; Android 14) Chrome/130.0 Mobile MicroMessenger/8.0'

for (const way of ['a phone browser', 'WeChat, which refuses first', 'the app'] as const) {
  test(`from a salesman's link to a parcel, by way of ${way}`, async ({
    client: staff,
    page,
    platform,
    browser,
    site,
  }) => {
    test.slow()
    await staff.signIn('yuangong')
    await staff.openApp('Manage/shareProduct')
    await staff.view.locator('.goods-tick').filter({ hasText: '云绒全遮光窗帘' }).click()
    await staff.view.getByRole('button', { name: '分享', exact: true }).click()
    await staff.view
      .getByRole('dialog', { name: '分享商品' })
      .getByRole('button', { name: '微信好友' })
      .click()
    const sent = page.getByRole('dialog', { name: '微信' })
    const link = new URL((await sent.getByText('/Shop/share.html').textContent())!)
    await sent.getByRole('button', { name: '发送', exact: true }).click()

    const isInWeixin = way.startsWith('WeChat')
    const phone = await browser.newContext(isInWeixin ? { userAgent: weixin } : {})
    const client = new Client(await phone.newPage(), site, platform)
    const { view } = client
    platform.state.weChatUsers.clear()
    if (isInWeixin) platform.answer(GetWeixAuthorizeInfoByDistribution, { Result: false })
    if (way === 'the app') await client.openApp('Shop/share', Object.fromEntries(link.searchParams))
    else await client.page.goto(link.href)
    if (isInWeixin) await client.press('授权登录')

    // The visitor buys, for which one needs an account, and is back at the goods with it.
    await expect(view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()
    await client.press('立即购买')
    await client.page.getByRole('button', { name: '确认' }).click()
    await view.getByRole('checkbox', { name: /同意/ }).check()
    await client.press(isInWeixin ? '微信登录' : '手机快速注册')
    await view.getByLabel('请输入有效的手机号').fill('13912345678')
    await client.press('下一步')
    await view.getByLabel('收到的验证码').fill('123456')
    await client.press('下一步')
    await view.getByLabel('请设置登录账号').fill('xiaoyu')
    await view.getByLabel('请设置登录密码').fill('abc123')
    await view.getByLabel('请设置联系人名称').fill('周小雨')
    await client.press('完成')
    await client.press('进入商城')
    await expect(view.getByRole('heading', { name: '云绒全遮光窗帘', level: 2 })).toBeVisible()

    await client.press('立即购买')
    await client.press('添加收货地址')
    await client.press('新建地址')
    await fillAddress(client, '周小雨')
    await client.press('保存')
    await expect(view.getByText('收货人：周小雨')).toBeVisible()
    await client.press('提交订单')
    await client.page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
    await client.press('查看订单')
    await expect(view.getByRole('heading', { name: '待订单审核' })).toBeVisible()

    const newcomer = [...platform.state.customers.values()].find((one) => one.LinkmanName === '周小雨')!
    expect(newcomer).toMatchObject({ CompanyId: '1001', salesman: '3003' })
    const [order, ...others] = platform.state.orders.filter(({ customer }) => customer === newcomer.Id)
    expect(others).toEqual([])
    await sendOrder(browser, site, platform, order!.id)

    await client.page.reload()
    await expect(view.getByRole('heading', { name: '待收货' })).toBeVisible()
    await phone.close()
  })
}
