import { kehu, packedOrder, partPaidOrder, specialPriceOrder, transferredOrder } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/my_order' },
  { page: 'Client/my_order', name: 'unpaid', launch: { attName: '待付款' } },
  { page: 'Client/my_order', name: 'shops', as: 'liancai' },
  { page: 'Client/order_info', launch: { orderid: partPaidOrder } },
  { page: 'Client/order_info', name: 'special', launch: { orderid: specialPriceOrder } },
  {
    page: 'Client/order_info',
    name: 'store',
    launch: { orderid: transferredOrder },
    before: ({ state }) => (state.isVarlen = true),
  },
  { page: 'Shop/order_info', as: 'kehu', launch: { orderid: partPaidOrder } },
  { page: 'Shop/order_info', name: 'shops', as: 'liancai', launch: { orderid: '9004002' } },
  { page: 'Client/orderLog', launch: { orderid: packedOrder } },
  { page: 'Client/varlenAddress', launch: { cid: kehu } },
]
