import { GetProductCouponList } from '../../src/platform/coupons.ts'
import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/couponList' },
  {
    page: 'Client/couponList',
    name: 'expired',
    after: ({ view }) => view.getByRole('tab', { name: '已过期' }).click(),
  },
  {
    page: 'Client/couponList',
    name: 'empty',
    before: ({ state }) => state.customers.forEach((customer) => (customer.coupons = [])),
  },
  {
    page: 'Client/couponCenterList',
    before: ({ state }) => state.customers.forEach((customer) => customer.coupons.splice(1)),
  },
  {
    page: 'Client/couponCenterList',
    name: 'refused',
    before: (platform) => platform.fail(GetProductCouponList, 3),
  },
]
