import { GetFacoritesProductList } from '../../src/platform/QorvLifehouseWebService.ts'
import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/myCollection' },
  {
    page: 'Client/myCollection',
    name: 'cases',
    after: async ({ view }) => {
      await view.getByRole('tab', { name: '案例' }).click()
      await view.getByText('六人餐桌上的一盏黑吊灯').waitFor()
      await new Promise((resolve) => setTimeout(resolve, 500))
    },
  },
  {
    page: 'Client/myCollection',
    name: 'share',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '分享' }).nth(1).click()
      await view.getByRole('img', { name: /海报/ }).waitFor()
    },
  },
  { page: 'Client/myCollection', name: 'empty', as: 'huiyuan' },
  {
    page: 'Client/myCollection',
    name: 'failed',
    before: (platform) => platform.fail(GetFacoritesProductList, Infinity),
  },
  { page: 'Client/myTracks' },
  { page: 'Client/myTracks', name: 'empty', as: 'huiyuan' },
]
