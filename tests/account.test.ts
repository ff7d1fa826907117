import {
  CheckForgetPwdCode,
  LoginByCode,
  ResetPwdByCode,
  SendRegisterCode,
  UpdateAccountPwd,
} from '../src/platform/Account.ts'
import {
  SMSRegisterByJson,
  JudgWeixinBind,
  LoginForAuthorized,
  LoginShop,
  UnWeixinBind,
  WeixAuthorizeAfterLogin,
} from '../src/platform/accounts.ts'
import { UpdateCustomerJson } from '../src/platform/profile.ts'
import { uploadAvatar } from '../src/platform/uploads.ts'
import { expect, test, type Client } from './client.ts'

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a stranger registers, and orders from then on (${way})`, async ({ client, page, platform }) => {
    // In a browser the seller's link says whose customer one becomes, and what one came for.
    if (way === 'openApp') await client.openApp()
    else await client.openBrowser('login', { mid: '1001', staffId: '3003', topage: 'Client/myCollection' })
    await client.press('立即注册')
    await client.press('下一步')
    await expect(page.getByText('手机格式不正确！')).toBeVisible()
    await client.view.getByLabel('请输入有效的手机号').fill('13912345678')
    await client.press('下一步')
    await page.getByRole('button', { name: '同意并继续' }).click()

    await expect(client.view.getByText('请输入13912345678收到的验证码')).toBeVisible()
    if (way === 'openApp') {
      // The code that was sent is still good.
      await client.press('返回')
      await client.press('下一步')
    }
    await expect(client.view.getByRole('button', { name: /重新发送\(1[12]\d\)/ })).toBeDisabled()
    await client.view.getByPlaceholder('请输入验证码').fill('111111')
    await client.press('下一步')
    await expect(page.getByText('验证码不正确')).toBeVisible()
    await client.view.getByPlaceholder('请输入验证码').fill('123456')
    await client.press('下一步')

    await client.view.getByLabel('请设置登录账号').fill('xiaoyu')
    await client.view.getByLabel('请设置登录密码').fill(' blank8 ')
    await client.view.getByLabel('请设置联系人名称').fill('周小雨')
    // An account that was made without an answer isn't made again.
    platform.loseAnswer(SMSRegisterByJson)
    await client.press('完成')
    await expect(page.getByText(way === 'openApp' ? '首页' : '我的收藏').first()).toBeVisible()
    await expect.poll(() => client.stored('userName')).toBe('xiaoyu')
    expect(platform.sent(SMSRegisterByJson)).toEqual([
      {
        paramJson: {
          recommandId: '',
          mid: '1001',
          affidataId: '1001',
          phone: '13912345678',
          phoneCode: '123456',
          password: ' blank8 ',
          account: 'xiaoyu',
          linkName: '周小雨',
          customerName: '',
          staffId: way === 'openApp' ? '' : '3003',
          source: 1,
        },
      },
    ])
    expect(platform.sent(SendRegisterCode)).toHaveLength(1)
  })

  test(`a forgotten password gives way to a new one (${way})`, async ({ client, page, platform }) => {
    await client[way]('login', { topage: 'Client/myCollection' })
    await client.press('忘记密码')
    const next = client.view.getByRole('button', { name: '下一步' })
    await expect(next).toBeDisabled()
    await client.view.getByLabel('请输入登录账号').fill('kehu')
    await client.view.getByLabel('请输入有效的手机号').fill('13800000000')
    await next.click()
    await expect(page.getByText('账号与手机号不匹配')).toBeVisible()
    const phone = platform.state.accounts.find(({ Account }) => Account === 'kehu')!.Phone!
    await client.view.getByLabel('请输入有效的手机号').fill(phone)
    await client.view.getByLabel('请输入有效的手机号').press('Enter')

    await expect(client.view.getByText(`请输入${phone}收到的验证码`)).toBeVisible()
    expect(page.url()).not.toContain(phone)
    await client.view.getByPlaceholder('请输入验证码').fill('123456')
    platform.fail(CheckForgetPwdCode)
    await client.press('下一步')
    await expect(page.getByText('网络异常')).toBeVisible()
    await client.press('下一步')

    await client.view.getByLabel('请输入新密码').fill('new-secret')
    await client.view.getByLabel('请确认新密码').fill('new-secre')
    await client.press('保存')
    await expect(page.getByText('两次输入的密码不一致')).toBeVisible()
    await client.view.getByLabel('请确认新密码').fill('new-secret')
    platform.loseAnswer(ResetPwdByCode)
    await client.press('保存')
    await page.getByRole('button', { name: '确认' }).click()

    await expect(client.view.getByLabel('账号', { exact: true })).toHaveValue('kehu')
    await expect(client.view.getByLabel('密码', { exact: true })).toHaveValue('')
    await client.view.getByLabel('密码', { exact: true }).fill('new-secret')
    await client.view.getByRole('checkbox').click()
    await client.press('登录')
    await expect(client.view.getByRole('heading', { name: '我的收藏' })).toBeVisible()
  })
}

test.describe('the settings', () => {
  const row = (client: Client, name: string | RegExp) => client.view.getByRole('button', { name })
  const red = Buffer.from(
    '<svg xmlns="http://www.w3.org/2000/svg" width="900" height="600"><path fill="red" d="M0 0h900v600H0z"/></svg>',
  )

  test('a birthday that was not saved can be chosen again, a saved one stays', async ({
    client,
    page,
    platform,
  }) => {
    await client.signIn('huiyuan')
    await client.openApp('Client/my_brisko')
    await client.view.getByRole('button', { name: '设置' }).click()
    await row(client, '个人信息').click()
    const choose = async () => {
      await row(client, /^生日时间/).click()
      await page.getByRole('button', { name: '确定' }).click()
      await page.getByRole('button', { name: '确认' }).click()
    }
    await row(client, /^生日时间/).click()
    await expect(page.getByText('生日只能填写一次，请慎重填写')).toBeVisible()
    await page.getByRole('button', { name: '取消' }).click()
    await client.rest()
    expect(platform.sent(UpdateCustomerJson)).toHaveLength(0)

    platform.answer(UpdateCustomerJson, 'False')
    await choose()
    await expect(page.getByText('保存失败')).toBeVisible()
    await expect(row(client, /^生日时间/)).not.toContainText('1990')
    await choose()
    await expect(row(client, /^生日时间/)).toContainText('1990-01-01')
    await expect(page.getByText('保存成功')).toBeVisible()
    const sent = { customerId: 'C2003', BirthDay: '1990-01-01', flag: 3, LinkmanName: '', address: '' }
    expect(platform.sent(UpdateCustomerJson)).toMatchObject([{ paramJson: sent }, { paramJson: sent }])
    await row(client, /^生日时间/).click()
    await expect(page.getByText('不能修改生日时间')).toBeVisible()
  })

  test('own data and picture are changed, and stay as they were when that fails', async ({
    client,
    page,
    platform,
  }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/user_account')
    const save = page.getByRole('button', { name: '保存' })
    await row(client, /^邮箱/).click()
    await page.getByPlaceholder('请输入邮箱').fill('wang@')
    await page.reload()
    await expect(page.getByPlaceholder('请输入邮箱')).toHaveValue('wang@')
    await save.click()
    await expect(page.getByText('邮箱格式不正确！')).toBeVisible()
    await page.getByPlaceholder('请输入邮箱').fill('wang@example.net')
    platform.fail(UpdateCustomerJson)
    await save.click()
    await expect(page.getByText(/不确定是否成功/)).toBeVisible()
    await save.click()
    await expect(row(client, /^邮箱/)).toContainText('wang@example.net')
    expect(platform.sent(UpdateCustomerJson)[0]).toMatchObject({
      paramJson: { Email: 'wang@example.net', LinkmanName: '陈晓芸', Position: '店长', BirthDay: '' },
    })

    // What the seller has changed meanwhile stays.
    platform.state.customers.get('C2001')!.position = '总经理'
    await row(client, /^QQ/).click()
    await page.getByPlaceholder('请输入QQ').fill('55501001')
    await save.click()
    await expect(row(client, /^职位/)).toContainText('总经理')
    expect(platform.state.customers.get('C2001')).toMatchObject({ qq: '55501001', position: '总经理' })

    const choosing = page.waitForEvent('filechooser')
    await row(client, '修改头像').click()
    await (await choosing).setFiles({ name: 'me.svg', mimeType: 'image/svg+xml', buffer: red })
    await expect(row(client, '修改头像').locator('img')).toHaveAttribute('src', /HeadImg\/C2001\/\d+\.jpg$/)
    expect(platform.sent(uploadAvatar)[0]).toMatchObject({
      category: '48',
      bussessId: 'C2001',
      manufacturersId: '1001,1001',
    })
  })

  test('a new password works at once', async ({ client, page, platform }) => {
    await client.signIn('kehu')
    await client.openApp('Client/accountSecurity')
    await row(client, '密码重置').click()
    await client.view.getByLabel('新密码:').fill('12345')
    await client.view.getByLabel('密码确认:').fill('12345')
    await client.press('保存')
    await expect(page.getByText('长度必须是6-20位字符')).toBeVisible()
    await client.view.getByLabel('新密码:').fill('new-secret')
    await client.view.getByLabel('密码确认:').fill('new-secret')
    await client.press('保存')
    await expect(client.view.getByText('账号与安全')).toBeVisible()
    expect(platform.sent(UpdateAccountPwd)).toEqual([{ SystemUserId: '2001', Password: 'new-secret' }])
    expect(await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }))).not.toContain(
      'new-secret',
    )
  })

  test('the code that leads to the app can be saved, and the agreements read', async ({ client, page }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/about_us')
    await expect(client.view.getByText('由安禾家居制造提供商品服务')).toBeVisible()
    const saving = page.waitForEvent('download')
    await client.press('保存二维码')
    await page.getByText('保存图片', { exact: true }).click()
    expect((await saving).suggestedFilename()).toBe('app-1001.svg')
    await client.press('隐私政策')
    await expect(page.frameLocator('iframe').getByText('这是示例平台的隐私政策')).toBeVisible()
  })

  test('WeChat is bound and let go', async ({ client, page, platform }) => {
    await client.signIn('kehu')
    await client.openApp('Client/systemSet')
    await row(client, /^微信绑定/).click()
    platform.answer(UnWeixinBind, '系统忙')
    await page.getByRole('button', { name: '解绑', exact: true }).click()
    await expect(page.getByText('解绑失败')).toBeVisible()
    await row(client, /^微信绑定 山月/).click()
    // Neither of the two has failed because its answer got lost.
    platform.loseAnswer(UnWeixinBind)
    platform.loseAnswer(WeixAuthorizeAfterLogin)
    await page.getByRole('button', { name: '解绑', exact: true }).click()
    await row(client, /^微信绑定 未绑定/).click()
    await page.getByRole('button', { name: '同意' }).click()
    await expect(row(client, /^微信绑定 山月/)).toBeVisible()
    expect(platform.sent(WeixAuthorizeAfterLogin)).toEqual([
      { mid: '1001', cid: '1001', code: 'weixin-app', systemUserId: '2001', userType: '2', source: '0' },
    ])
    expect(platform.sent(JudgWeixinBind)[0]).toMatchObject({ source: '0', affiDataId: '1001' })
  })
})

test.describe('in WeChat', () => {
  test.use({
    userAgent: 'Mozilla/5.0 (Linux; Android 14) Chrome/130.0 Mobile Safari/537.36 MicroMessenger/8.0',
  })

  test('an account is bound to the WeChat user, who comes back with a code', async ({
    client,
    page,
    platform,
  }) => {
    await client.openBrowser('Client/wxBindPage')
    await client.press('登录')
    await expect(page.getByText('账号不能为空')).toBeVisible()
    await client.view.getByLabel('账号').fill('huiyuan')
    await client.view.getByLabel('密码').fill('wrong')
    await client.press('登录')
    await expect(page.getByText('账号或密码不正确')).toBeVisible()
    await client.view.getByLabel('密码').fill('123456')
    await client.press('登录')

    await expect(client.view.getByText('2. 扫码关注公众号')).toBeVisible()
    await expect(client.view.getByText('huiyuan')).toBeVisible()
    await expect(client.view.getByAltText('公众号二维码')).toHaveAttribute('src', /qr\/code\?username=anhe/)
    // The sample code is another account's.
    await client.press('绑定微信账号')
    await expect(page.getByText('该微信被其他用户绑定')).toBeVisible()
    await expect(client.view.getByRole('button', { name: '绑定微信账号', exact: true })).toBeVisible()
    platform.state.weChatUsers.clear()
    await client.press('绑定微信账号')
    await expect(client.view.getByText('已绑定微信账号：山月')).toBeVisible()
    await page.reload()
    await expect(client.view.getByText('已绑定微信账号：山月')).toBeVisible()
    expect(platform.sent(WeixAuthorizeAfterLogin)).toHaveLength(2)
    expect(platform.sent(WeixAuthorizeAfterLogin)[1]).toEqual({
      mid: '1001',
      cid: '1001',
      code: 'sample',
      systemUserId: '2003',
      userType: '2',
      source: '1',
    })
    await client.press('解绑该微信账号')
    await expect(page.getByText('解绑成功')).toBeVisible()
    await expect(client.view.getByText('已绑定微信账号')).toBeHidden()
    // Whoever takes the phone next would bind themselves to this account.
    await client.openBrowser('login')
    await client.logIn()
    await expect(page).toHaveURL(/Client\/index/)
    await client.openBrowser('Client/wxBindPage')
    await expect(client.view.getByLabel('账号')).toHaveValue('')
    expect(platform.sent(LoginForAuthorized)[1]).toEqual({ userName: 'huiyuan', passWord: '123456' })
  })

  test('the mine page binds nobody to an account that has somebody, or to none', async ({
    client,
    page,
    platform,
  }) => {
    await client.signIn('kehu')
    await client.openBrowser('Client/my_brisko', { code: 'another' })
    await expect.poll(() => platform.sent(JudgWeixinBind)).toHaveLength(1)
    platform.state.weChatUsers.clear()
    // Nobody asked for this code here: whoever it stands for could log in from then on.
    await client.openBrowser('Client/my_brisko', { code: 'foreign' })
    await page.getByRole('button', { name: '取消' }).click()
    await client.openBrowser('Client/my_brisko', { code: 'foreign', proof: 'guessed' })
    await page.getByRole('button', { name: '绑定', exact: true }).click()
    await expect.poll(() => platform.sent(WeixAuthorizeAfterLogin)).toMatchObject([{ code: 'sample' }])
    await page.evaluate(() => localStorage.removeItem('accountInfo'))
    await client.openBrowser('Client/my_brisko', { code: 'stray' })
    await expect(client.view.getByLabel('账号')).toBeVisible()
    expect(platform.sent(WeixAuthorizeAfterLogin)).toHaveLength(1)
  })

  test("a scanned order's login takes nothing over from another session", async ({ client, page }) => {
    await client.signIn('huiyuan')
    await client.openBrowser('Client/loginBeer', { mid: '1001', orderId: '9001005' })
    const tokens: (string | undefined)[] = []
    page.on('request', (request) => {
      const { authorization } = request.headers()
      if (authorization) tokens.push(authorization)
    })
    await client.view.getByLabel('账号').fill('kehu')
    await client.view.getByLabel('密码').fill('123456')
    await client.press('登录')
    await expect(client.view.getByText('待出库商品清单')).toBeVisible()
    expect(tokens).toEqual([])
    expect(await client.stored('token')).toBeFalsy()
  })

  test('a scanned order asks for a login, which keeps no password', async ({ client, page, platform }) => {
    await client.openBrowser('Client/loginBeer', { mid: '1001', orderId: '9001005' })
    await client.view.getByLabel('账号').fill('kehu')
    await client.view.getByLabel('密码').fill('123456')
    platform.fail(LoginShop)
    await client.press('登录')
    await expect(page.getByText('网络异常，请尝试重新输入')).toBeVisible()
    expect(await client.stored('accountInfo')).toBeNull()
    await client.press('登录')
    await expect(client.view.getByText('待出库商品清单')).toBeVisible()
    expect(platform.sent(LoginByCode)[0]).toEqual({
      Account: 'kehu',
      Password: '123456',
      IsEncrypt: 'false',
      ManufacturersId: '1001',
      BillId: '9001005',
    })
    const kept = await page.evaluate(() => ({ ...localStorage }))
    expect(kept).toMatchObject({ dbName: 'anhe', IsShowReconciliation: 'true', IsCustomerVisit: 'false' })
    expect(JSON.stringify(kept)).not.toContain('123456')
    expect(kept.token).toBeUndefined()

    await expect(client.view.getByText('出库/发货记录').first()).toBeVisible()
    await client.press('返回')
    await expect(client.view.getByLabel('账号')).toHaveValue('')
    expect(page.url()).toContain('loginBeer.html?mid=1001&orderId=9001005')
  })
})
