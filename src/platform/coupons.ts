import { webService } from './call.ts'
import type { CouponOrderHeader, CouponOrderLine } from './cart.ts'
import type { Coupon, OrderCoupon } from './goods.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

/** Coupons that can be claimed for a product; product id 0 asks for those of all products. */
export const GetProductCouponList = post<
  { mid: string | undefined; affiDataId: string | undefined; customerId: string; productId: string },
  Coupon[]
>('GetProductCouponList')

/** The name is this project's choice. The customer's coupons beside an order that is being confirmed. */
export const GetOrderCouponList = post<
  {
    affiDataId: string | undefined
    orderJson: CouponOrderHeader
    order_productJson: CouponOrderLine[]
    isSupply: boolean
  },
  OrderCoupon[]
>('GetOrderCouponList')

/** The name and the fields are this project's choice. What a customer holds: 0 unused, 1 used, 2 expired. */
export const GetCustomerCouponList = get<
  {
    mid: string | undefined
    affiDataId: string | undefined
    customerId: string
    state: 0 | 1 | 2
    pageIndex: number
    pageSize: 20
  },
  Coupon[]
>('GetCustomerCouponList')

/** The name is this project's choice. Claims a coupon. */
export const LeadCoupon = post<{
  mid: string | undefined
  affiDataId: string | undefined
  customerId: string
  couponId: string
}>('LeadCoupon')
