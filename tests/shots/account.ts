import type { Shot } from '../shots.ts'

const phone = '13912345678'

export const shots: Shot[] = [
  { page: 'Client/join_register_one' },
  { page: 'Client/join_register_two', launch: { phone, sentAt: String(Date.now()) } },
  { page: 'Client/join_register_three', launch: { phone, phoneCode: '123456' } },
  { page: 'Client/forget_pwd_one' },
  { page: 'Client/forget_pwd_two', launch: { phone } },
  { page: 'Client/forget_pwd_three' },
  { page: 'Client/wxBindLogin' },
  {
    page: 'Client/wxBindPage',
    after: async ({ view }) => {
      await view.getByLabel('账号').fill('kehu')
      await view.getByLabel('密码').fill('123456')
      await view.getByRole('button', { name: '登录' }).click()
      await view.getByText('已绑定微信账号').waitFor()
    },
  },
  { page: 'Client/loginBeer', launch: { mid: '1001', orderId: '9001006' } },
  { page: 'Client/systemSet' },
  { page: 'Client/user_account', as: 'huiyuan' },
  {
    page: 'Client/user_account',
    name: 'edit',
    after: ({ view }) => view.getByText('职位').click(),
  },
  { page: 'Client/accountSecurity' },
  { page: 'Client/privacySettings' },
  { page: 'Client/user_password_update' },
  { page: 'Client/about_us' },
]
