import { expect, type Client } from './client.ts'

/** From the login through all steps to a new password of "kehu", and back to the login. */
export async function resetPassword({ page, view }: Client): Promise<void> {
  await view.getByRole('button', { name: '忘记密码' }).click()
  await view.getByLabel('请输入登录账号').fill('kehu')
  await view.getByLabel('请输入有效的手机号').fill('13800000001')
  await view.getByRole('button', { name: '下一步' }).click()
  await view.getByLabel('收到的验证码').fill('123456')
  await view.getByRole('button', { name: '下一步' }).click()
  await view.getByLabel('请输入新密码').fill('654321')
  await view.getByLabel('请确认新密码').fill('654321')
  await view.getByRole('button', { name: '保存' }).click()
  await page.getByText('密码已重置').waitFor()
  await page.getByRole('dialog').getByRole('button').click()
  await expect(view.getByLabel('账号')).toHaveValue('kehu')
}
