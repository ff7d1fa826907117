import { familiesOf } from '../../demo/goods/catalogue.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const poster = async ({ view }: Client) => view.getByRole('img', { name: /海报$/ }).waitFor()
const picked = JSON.stringify(
  familiesOf('1001')
    .slice(0, 5)
    .flatMap(({ products: [first] }) => (first ? [{ id: first.id, img: first.pictures[0] }] : [])),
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
  { page: 'Manage/forMaterialList' },
  {
    page: 'Manage/forMaterialList',
    name: 'share',
    after: async (client) => {
      await client.view.getByRole('radio').first().click()
      await client.view.getByRole('button', { name: '分享' }).click()
      await poster(client)
    },
  },
  { page: 'Manage/forShopQrcode', as: 'yuangong', after: poster },
  {
    page: 'Manage/forShopQrcode',
    name: 'salesmen',
    after: async ({ view }) => view.getByRole('dialog').getByRole('radio').first().waitFor(),
  },
  {
    page: 'Manage/forShopQrcode',
    name: 'chosen',
    after: async (client) => {
      const sheet = client.view.getByRole('dialog')
      await sheet.getByRole('radio').first().click()
      await sheet.getByRole('button', { name: '确认' }).click()
      await client.view.getByText('请选择关联业务员').first().waitFor({ state: 'hidden' })
      await client.view.getByRole('tab', { name: 'H5商城二维码' }).click()
      await poster(client)
    },
  },
  { page: 'Manage/forShopPromotionQrcode', after: poster },
  {
    page: 'Manage/forShopPromotionQrcode',
    name: 'levels',
    after: async (client) => {
      await poster(client)
      await client.view.getByRole('button', { name: /客户级别/ }).click()
    },
  },
  { page: 'Manage/DistributionTeamList', as: 'yuangong' },
  { page: 'Manage/DistributionTeamList', name: 'empty' },
  { page: 'Manage/DistributionTeamVerifyList', as: 'yuangong' },
  { page: 'Manage/DistriButionTeamCuInfo', as: 'yuangong', launch: { id: '9551' } },
  { page: 'Manage/DistriButionTeamCuInfo', name: 'member', as: 'yuangong', launch: { id: '9565' } },
  { page: 'Manage/DistributionRecruit', as: 'yuangong', after: poster },
  {
    page: 'Manage/DistributionRecruit',
    name: 'code',
    as: 'yuangong',
    after: async (client) => {
      await client.view.getByRole('tab', { name: '面对面招募' }).click()
      await client.view.getByRole('img', { name: '面对面招募海报' }).waitFor()
    },
  },
]
