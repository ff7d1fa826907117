import { curtain, presale, shopGoods } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/ProductInfo_mobile', launch: { Pid: curtain } },
  { page: 'Client/ProductInfo_mobile', name: 'member', as: 'huiyuan', launch: { Pid: curtain } },
  { page: 'Client/ProductInfo_mobile', name: 'presale', launch: { Pid: presale } },
  {
    page: 'Client/ProductInfo_mobile',
    name: 'share',
    launch: { Pid: presale },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '分享', exact: true }).click()
      await view.getByRole('img', { name: /海报$/ }).waitFor()
    },
  },
  {
    page: 'Client/ProductInfo_mobile',
    name: 'guesses',
    as: 'huiyuan',
    launch: { Pid: curtain },
    after: async ({ view }) => {
      const guesses = view.getByRole('region', { name: '猜你喜欢' })
      await guesses.getByRole('article').nth(3).scrollIntoViewIfNeeded()
    },
  },
  { page: 'Client/ProductInfo_mobile', name: 'shops', as: 'liancai', launch: { Pid: shopGoods } },
]
