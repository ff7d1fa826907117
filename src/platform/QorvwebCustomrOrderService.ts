import type { CustomerIsMember } from './records.ts'
import { webService } from './call.ts'
import type { DeliveryMethod, OrderSubmission, ReceiveAddressData } from './cart.ts'
import type { Coupon } from './goods.ts'
import type { OrderDetail, OrderListQuery, OrderSummary } from './order.ts'
import type { CustomerDeposit } from './payment.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

export const GetMemberInfo = post<{ mId: string; customerId: string }, CustomerIsMember>('GetMemberInfo')

export const GetOrderSetting = get<{ mId: string; cId: string }, { IsOrderProject?: boolean }>(
  'GetOrderSetting',
)

/** A fresh id for an order or a payment. */
export const GetOrderId = get<Record<string, never>>('GetOrderId', { reply: 'text' })

/** On success `Message` holds the order's number, id, amount to pay and a sale flag, joined by commas. */
export const AddOrderByJson = post<{ paramJson: OrderSubmission }>('AddOrderByJson')

export const GetOrderListByJson = get<{ paramJson: OrderListQuery }, OrderSummary[]>('GetOrderListByJson', {
  reply: 'record',
})

/** Element 0 is the order. */
export const GetOrderOneData = get<{ customerId: string; orderId: string; dbkey: string }, OrderDetail[]>(
  'GetOrderOneData',
  { reply: 'record' },
)

export const GetOrder = get<{ orderId: string; dbkey: string }, { CustomerDepositList: CustomerDeposit[] }>(
  'GetOrder',
  {
    reply: 'record',
  },
)

/** `Result` true: the order may be paid. */
export const checkOrderRepeat = get<{ orderId: string; dbkey: string }>('checkOrderRepeat')

export const GetAddressList = get<{ customerId: string; dbkey: string }, ReceiveAddressData[]>(
  'GetAddressList',
  {
    reply: 'record',
  },
)

export const GetDeliveryMethodList = get<
  { mid: string | undefined; affiDataid: string | undefined },
  DeliveryMethod
>('GetDeliveryMethodList', { reply: 'record' })

/** Coupons that can be claimed for a product; product id 0 asks for those of all products. */
export const GetProductCouponList = post<
  { mid: string | undefined; affiDataId: string | undefined; customerId: string; productId: string },
  Coupon[]
>('GetProductCouponList')
