import { CheckForgetPwdCode, ResetPwdByCode, SendRegisterCode } from '../src/platform/Account.ts'
import { SMSRegisterByJson } from '../src/platform/QorvwebCustomrOrderService.ts'
import { expect, test, type Client } from './client.ts'

const press = (client: Client, name: string) => client.view.getByRole('button', { name, exact: true }).click()

for (const way of ['openApp', 'openBrowser'] as const) {
  test(`a stranger registers, and orders from then on (${way})`, async ({ client, page, platform }) => {
    if (way === 'openApp') await client.openApp()
    else await client.openBrowser('login', { mid: '1001', staffId: '3003' })
    await press(client, '立即注册')
    await press(client, '下一步')
    await expect(page.getByText('手机格式不正确！')).toBeVisible()
    await client.view.getByLabel('请输入有效的手机号').fill('13912345678')
    await press(client, '下一步')
    await page.getByRole('button', { name: '同意并继续' }).click()

    await expect(client.view.getByText('请输入13912345678收到的验证码')).toBeVisible()
    await expect(client.view.getByRole('button', { name: /重新发送\(1[12]\d\)/ })).toBeDisabled()
    await client.view.getByPlaceholder('请输入验证码').fill('111111')
    await press(client, '下一步')
    await expect(page.getByText('验证码不正确')).toBeVisible()
    await client.view.getByPlaceholder('请输入验证码').fill('123456')
    await press(client, '下一步')

    await client.view.getByLabel('请设置登录账号').fill('xiaoyu')
    await client.view.getByLabel('请设置登录密码').fill(' blank8 ')
    await client.view.getByLabel('请设置联系人名称').fill('周小雨')
    // An account that was made without an answer isn't made again.
    platform.loseAnswer(SMSRegisterByJson)
    await press(client, '完成')
    await expect(page.getByText('首页').first()).toBeVisible()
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
    await client[way]()
    await press(client, '忘记密码')
    const next = client.view.getByRole('button', { name: '下一步' })
    await expect(next).toBeDisabled()
    await client.view.getByLabel('请输入登录账号').fill('kehu')
    await client.view.getByLabel('请输入有效的手机号').fill('13800000000')
    await next.click()
    await expect(page.getByText('账号与手机号不匹配')).toBeVisible()
    const phone = platform.state.accounts.find(({ Account }) => Account === 'kehu')!.Phone!
    await client.view.getByLabel('请输入有效的手机号').fill(phone)
    await next.click()

    await expect(client.view.getByText(`请输入${phone}收到的验证码`)).toBeVisible()
    expect(page.url()).not.toContain(phone)
    await client.view.getByPlaceholder('请输入验证码').fill('123456')
    platform.fail(CheckForgetPwdCode)
    await press(client, '下一步')
    await expect(page.getByText('网络异常')).toBeVisible()
    await press(client, '下一步')

    await client.view.getByLabel('请输入新密码').fill('new-secret')
    await client.view.getByLabel('请确认新密码').fill('new-secre')
    await press(client, '保存')
    await expect(page.getByText('两次输入的密码不一致')).toBeVisible()
    await client.view.getByLabel('请确认新密码').fill('new-secret')
    platform.loseAnswer(ResetPwdByCode)
    await press(client, '保存')
    await page.getByRole('button', { name: '确认' }).click()

    await expect(client.view.getByLabel('账号', { exact: true })).toHaveValue('kehu')
    await expect(client.view.getByLabel('密码', { exact: true })).toHaveValue('')
    await client.view.getByLabel('密码', { exact: true }).fill('new-secret')
    await client.view.getByRole('checkbox').click()
    await press(client, '登录')
    await expect(page.getByText('首页').first()).toBeVisible()
  })
}
