import { GetWeixAuthorizeInfoByDistribution, LoginShop } from '../../src/platform/accounts.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const link = { mid: '1001', cid: '1001' }
/** The app has no page of its own for WeChat's users. */
const inWeChat =
  (page: string) =>
  async (client: Client): Promise<void> => {
    await client.page.addInitScript(() =>
      Object.defineProperty(navigator, 'userAgent', { value: 'Chrome/130.0 Mobile MicroMessenger/8.0' }),
    )
    await client.openBrowser(page, link)
    await client.view.getByText('接受授权').waitFor()
  }

export const shots: Shot[] = [
  {
    page: 'Shop/share',
    name: 'refused',
    before: (platform) => platform.answer(GetWeixAuthorizeInfoByDistribution, { Result: false }),
    after: inWeChat('Shop/share'),
  },
  { page: 'Shop/share', name: 'incomplete' },
  {
    page: 'Shop/share',
    name: 'closed',
    launch: link,
    before: (platform) => platform.answer(LoginShop, { Result: false, Message: '系统维护中' }),
  },
  { page: 'Shop/share', name: 'other account', as: 'yuangong', launch: link },
  {
    page: 'Shop/openShop',
    before: (platform) => platform.answer(GetWeixAuthorizeInfoByDistribution, ''),
    after: inWeChat('Shop/openShop'),
  },
  { page: 'Shop/autoLogin', launch: link },
]
