import { curtainLine, urgentOrder } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/confirm_order' },
  {
    page: 'Client/confirm_order',
    name: 'coupons',
    after: async ({ view }) => {
      await view.getByText('优惠券', { exact: true }).click()
      await view.getByText('可用优惠券').first().waitFor()
    },
  },
  {
    page: 'Client/confirm_order',
    name: 'gifts',
    before: ({ state }) => state.cart.forEach((entry) => (entry.count = entry.id === curtainLine ? 24 : 2)),
    after: ({ view }) => view.getByRole('button', { name: '选择赠品' }).click(),
  },
  {
    page: 'Client/submit_order',
    launch: { orderId: urgentOrder, orderNo: 'DD20261223001001', money: '1304.48' },
  },
]
