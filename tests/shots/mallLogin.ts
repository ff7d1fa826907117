import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const phone = '13912345678'

async function openInWeChat(client: Client): Promise<void> {
  await client.page.addInitScript(() =>
    Object.defineProperty(navigator, 'userAgent', { value: 'Chrome/130.0 Mobile MicroMessenger/8.0' }),
  )
  await client.openBrowser('Shop/login')
  await client.view.getByRole('button', { name: '微信登录' }).waitFor()
}

async function comeFromWeChat(client: Client): Promise<void> {
  await openInWeChat(client)
  await client.view.getByRole('button', { name: '微信登录' }).click()
  await client.view.getByLabel('请输入有效的手机号').waitFor()
}

export const shots: Shot[] = [
  { page: 'Shop/login', name: 'WeChat', after: openInWeChat },
  { page: 'Shop/join_register_one' },
  { page: 'Shop/join_register_two', launch: { phone, sentAt: String(Date.now()) } },
  { page: 'Shop/join_register_three', launch: { phone, phoneCode: '123456' } },
  { page: 'Shop/newRegister' },
  {
    page: 'Shop/weix_register_one',
    before: ({ state }) => state.weChatUsers.clear(),
    after: comeFromWeChat,
  },
  { page: 'Shop/weix_register_two', launch: { phone, sentAt: String(Date.now()) } },
  { page: 'Shop/weix_register_three', as: 'kehu' },
  { page: 'Shop/weix_register_three', name: 'under review' },
  { page: 'Shop/weix_register_binding', as: 'kehu' },
]
