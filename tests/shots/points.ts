import { GetMemberPointHome } from '../../src/platform/MemberPoint.ts'
import type { Shot } from '../shots.ts'

const goods = { shopId: '88001' }

export const shots: Shot[] = [
  { page: 'Client/integral_shop' },
  { page: 'Client/integral_shop', name: 'gift', as: 'huiyuan' },
  { page: 'Client/integral_shop', name: 'closed', as: 'liancai' },
  {
    page: 'Client/integral_shop',
    name: 'failed',
    before: (platform) => platform.fail(GetMemberPointHome, Infinity),
  },
  {
    page: 'Client/integral_shop',
    name: 'labels',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '分类' }).click()
      await view.getByRole('button', { name: '餐厨' }).click()
    },
  },
  {
    page: 'Client/integral_shop',
    name: 'interval',
    after: async ({ view }) => {
      await view.getByRole('button', { name: '区间' }).click()
      await view.getByRole('option', { name: '不限' }).waitFor()
    },
  },
  { page: 'Client/integral_detail', launch: goods },
  { page: 'Client/integral_detail', name: 'gone', launch: { shopId: '1' } },
  { page: 'Client/integral_confirmation', launch: goods },
  { page: 'Client/integral_success', launch: { orderId: '89100', orderNo: 'JF2026120045' } },
  { page: 'Client/integtal_exchange_records' },
  { page: 'Client/integtal_exchange_records', name: 'empty', as: 'huiyuan' },
  { page: 'Client/integral_order_detail', launch: { orderId: '8999' } },
  {
    page: 'Client/integral_record',
    after: async ({ view }) => view.getByRole('button', { name: /累计/ }).first().click(),
  },
  { page: 'Client/integral_rule' },
  { page: 'Client/PullnewCustomerList' },
  { page: 'Client/PullnewCustomerList', name: 'empty', as: 'huiyuan' },
  { page: 'Client/PullnewOrder', launch: { shopId: '2601', PointNmuber: '285' } },
]
