import { orderInCategories, paidOrder, partPaidOrder, urgentOrder } from '../../demo/samples.ts'
import type { Shot } from '../shots.ts'

/** The customer has announced a bank transfer for this part of the order. */
const announce =
  (part: number): Shot['before'] =>
  ({ state }) => {
    const money = state.orders.find(({ id }) => id === urgentOrder)!.sums.total * part
    const like = state.payments.find(({ kind, type }) => kind === 3 && type === 2)!
    state.payments.push({ ...like, id: '1', order: urgentOrder, type: 1, deposit: '', state: 1, money })
  }

export const shots: Shot[] = [
  { page: 'Client/order_pay', launch: { orderid: urgentOrder } },
  { page: 'Client/order_pay', name: 'categories', as: 'huiyuan', launch: { orderid: orderInCategories } },
  { page: 'Client/order_pay', name: 'paid', launch: { orderid: paidOrder } },
  { page: 'Client/order_pay', name: 'announced', launch: { orderid: urgentOrder }, before: announce(1) },
  { page: 'Client/order_pay', name: 'partly', launch: { orderid: urgentOrder }, before: announce(0.25) },
  { page: 'Client/order_info', name: 'announced', launch: { orderid: urgentOrder }, before: announce(1) },
  {
    page: 'Client/pay_way_deposit',
    as: 'huiyuan',
    launch: { orderid: orderInCategories, payAmount: '925.80', deposit: '11000', initpayway: 'false' },
  },
  {
    page: 'Client/pay_success',
    launch: {
      orderId: paidOrder,
      orderPayno: 'SK0009001004',
      ordermony: '936',
      paytype: 'offline',
      rest: '500',
    },
  },
  { page: 'Client/pay_fail', launch: { orderPayno: 'SK0009001004' } },
  { page: 'Client/pay_record', launch: { orderid: partPaidOrder } },
  { page: 'Client/QRCodePay', launch: { orderid: urgentOrder } },
  { page: 'Client/weixPay', launch: { orderid: urgentOrder, money: '1072' } },
]
