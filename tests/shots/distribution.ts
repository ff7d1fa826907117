import { GetDistributionIncome } from '../../src/platform/Distribution.ts'
import type { Client } from '../client.ts'
import type { Shot } from '../shots.ts'

const as = 'fenxiao'
const poster = async ({ view }: Client) => view.getByRole('img', { name: /海报$/ }).waitFor()

export const shots: Shot[] = [
  { page: 'Client/my_brisko', name: 'distributor', as },
  { page: 'Client/DistributionCenter', as },
  { page: 'Client/DistributionCenter', name: 'other', as: 'kehu' },
  {
    page: 'Client/DistributionCenter',
    name: 'failed',
    as,
    before: (platform) => platform.fail(GetDistributionIncome, Infinity),
  },
  {
    page: 'Client/DistributionCenter',
    name: 'recruit',
    as,
    after: async (client) => {
      await client.view.getByRole('button', { name: '团队招募' }).click()
      await poster(client)
    },
  },
  {
    page: 'Client/DistributionCenter',
    name: 'share',
    as,
    after: async (client) => {
      await client.view.getByRole('button', { name: /^分享/ }).first().click()
      await poster(client)
    },
  },
  { page: 'Client/DistributionRuleDescription', as },
  { page: 'Client/DistributionCustomerList', as },
  {
    page: 'Client/DistributionCustomerList',
    name: 'help',
    as,
    after: async ({ view }) => {
      await view.getByRole('button', { name: '帮助说明' }).click()
      await view.getByRole('button', { name: '我知道了' }).waitFor()
    },
  },
  { page: 'Client/DistributionTeamList', as },
  { page: 'Client/DistributionTeamVerifyList', as },
  { page: 'Client/DistriButionTeamCuInfo', as, launch: { id: '9505' } },
  { page: 'Client/DistriButionTeamCuInfo', name: 'applicant', as, launch: { id: '9501' } },
  { page: 'Client/DistributionShopPromotion', as, after: poster },
  { page: 'Client/DistributionMoreProductList', as },
  {
    page: 'Client/DistributionMoreProductList',
    name: 'sales',
    as,
    after: async ({ view }) => {
      await view.getByRole('button', { name: '销量', exact: true }).click()
      await view.getByRole('option').first().waitFor()
    },
  },
  { page: 'Client/DistributionOrderList', as },
  { page: 'Client/DistributionOrderList', name: 'empty', as: 'sanhe-lc' },
  {
    page: 'Client/DistributionOrderList',
    name: 'filter',
    as,
    after: async ({ view }) => view.getByRole('button', { name: '分销订单' }).click(),
  },
  { page: 'Client/DistributionCategoryOrderList', as, launch: { group: 'WaitSureAmount' } },
  {
    page: 'Client/DistributionCategoryOrderList',
    name: 'dates',
    as,
    launch: { group: 'AccumulativeAmount' },
    after: async ({ view }) => view.getByRole('button', { name: '选择日期' }).click(),
  },
  { page: 'Client/DistributionOrderDetail', as, launch: { orderId: '9607' } },
  { page: 'Client/DistributionOrderDetail', name: 'unpaid', as, launch: { orderId: '9605' } },
]
