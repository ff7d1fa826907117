/*
 * Defines the sample coupon offers and finds one by its id.
 */
import type { CouponOffer } from './coupon.ts'

/**
 * Later spreads win: defaults, then value, then the last argument. Unless stated, an offer belongs
 * to 1001, fits all goods and runs from 20 days ago to 40 days ahead.
 */
const coupon = (
  id: string,
  name: string,
  value: Partial<CouponOffer>,
  { manufacturer = '1001', ...more }: Partial<CouponOffer> = {},
): CouponOffer => ({
  id,
  manufacturer,
  name,
  type: 1,
  threshold: 0,
  nominal: 0,
  discount: 0,
  from: -20,
  to: 40,
  families: [],
  ...value,
  ...more,
})

/**
 * 7505 ended 10 days ago, so it serves as the expired case.
 */
export const couponOffers: CouponOffer[] = [
  coupon('7501', '冬季焕新券', { threshold: 1000, nominal: 50 }),
  coupon('7502', '老客立减券', { nominal: 10 }),
  coupon(
    '7503',
    '窗帘专享券',
    { type: 3, threshold: 500, discount: 9.5 },
    { families: ['10001', '10002', '10005'] },
  ),
  coupon('7504', '满额大礼券', { threshold: 20000, nominal: 800 }),
  coupon('7505', '秋季回馈券', { threshold: 300, nominal: 20 }, { from: -90, to: -10 }),
  coupon('7506', '床品尝新券', { threshold: 300, nominal: 30 }, { families: ['10021', '10022', '10026'] }),
  coupon('7551', '联采满减券', { threshold: 500, nominal: 25 }, { manufacturer: '1002' }),
]

export const findCoupon = (id: string): CouponOffer | undefined => couponOffers.find((one) => one.id === id)
