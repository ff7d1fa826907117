import { findProduct } from '../../demo/goods/catalogue.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const poster = async ({ view }: Client) => view.getByRole('img', { name: /海报$/ }).waitFor()
const picked = JSON.stringify(
  ['1000101', '1002001', '1003001', '1004001', '1005001'].map((id) => ({
    id,
    img: findProduct(id)?.pictures[0],
  })),
)

export const shots: Shot[] = [
  {
    page: 'Manage/extensionGoods',
    launch: { type: 'goods' },
    after: async ({ view }) => {
      for (const index of [0, 2, 3]) await view.locator('.pick button').nth(index).click()
      await view.getByRole('button', { name: /^已选/ }).click()
    },
  },
  {
    page: 'Manage/extensionGoods',
    name: 'specifications',
    launch: { type: 'friend' },
    after: ({ view }) => view.getByRole('button', { name: '多规格' }).click(),
  },
  {
    page: 'Manage/extensionGoods',
    name: 'categories',
    launch: { type: 'friend' },
    after: async ({ view }) => {
      await view.getByRole('button', { name: '全部类别' }).click()
      await view.getByRole('radio').nth(1).click()
    },
  },
  { page: 'Manage/friendvertising', stored: { selectShareList: picked }, after: poster },
]
