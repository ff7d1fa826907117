import { orderInCategories, paidOrder, partPaidOrder, urgentOrder } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

export const shots: Shot[] = [
  { page: 'Client/order_pay', launch: { orderid: urgentOrder } },
  { page: 'Client/order_pay', name: 'categories', as: 'huiyuan', launch: { orderid: orderInCategories } },
  { page: 'Client/order_pay', name: 'paid', launch: { orderid: paidOrder } },
  {
    page: 'Client/pay_way_deposit',
    as: 'huiyuan',
    launch: { orderid: orderInCategories, payAmount: '925.80', deposit: '11000', initpayway: 'false' },
  },
  {
    page: 'Client/pay_success',
    launch: { orderId: paidOrder, orderPayno: 'SK0009001004', ordermony: '936', paytype: 'offline' },
  },
  { page: 'Client/pay_fail', launch: { orderPayno: 'SK0009001004' } },
  { page: 'Client/pay_record', launch: { orderid: partPaidOrder } },
  { page: 'Client/QRCodePay', launch: { orderid: urgentOrder } },
  { page: 'Client/weixPay', launch: { orderid: urgentOrder, money: '1072' } },
]
