import {
  kehu,
  orderInCategories,
  orderToPassOn,
  packedOrder,
  partPaidOrder,
  specialPriceOrder,
} from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

const as = 'yuangong'

export const shots: Shot[] = [
  { page: 'Manage/orderList', as: 'changjia' },
  {
    page: 'Manage/orderList',
    name: 'filters',
    as,
    after: ({ view }) => view.getByRole('button', { name: '筛选' }).click(),
  },
  { page: 'Manage/orderDetail', as: 'changjia', launch: { orderid: partPaidOrder } },
  { page: 'Manage/orderDetail', name: 'special', as, launch: { orderid: specialPriceOrder } },
  { page: 'Manage/orderLog', as, launch: { orderid: packedOrder } },
  { page: 'Manage/collectionRecord', as, launch: { orderid: partPaidOrder } },
  {
    page: 'Manage/collRecordDetail',
    as,
    before: ({ state }) => state.payments.forEach((payment, index) => (payment.id = String(index))),
    launch: { ProcessId: '3' },
  },
  {
    page: 'Manage/collectionRecord',
    name: 'void',
    as,
    launch: { orderid: partPaidOrder },
    after: ({ view }) => view.getByRole('button', { name: '作废' }).click(),
  },
  {
    page: 'Manage/orderDetail',
    name: 'price',
    as,
    launch: { orderid: partPaidOrder },
    after: ({ view }) => view.getByText('申请特批价', { exact: true }).click(),
  },
  {
    page: 'Manage/RetryPromotion',
    as: 'changjia',
    launch: { orderid: orderInCategories, cid: 'C2003', orderprice: '1004.00', OrderPriceOverSave: 'true' },
  },
  { page: 'Manage/RetryPromotion1', as: 'changjia', launch: { orderid: partPaidOrder, cid: kehu } },
  { page: 'Manage/CreateParentOrder', as: 'duoji', launch: { orderid: orderToPassOn } },
]
