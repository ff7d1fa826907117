import type { Coupon } from '@/platform/goods.ts'

/** 3 is a rate off the price. */
const isRate = ({ Type, Discount }: Pick<Coupon, 'Type' | 'Discount'>) => Number(Type) === 3 && !!Discount

/** At most two short offers: "满100元减10". */
export function couponTips(coupons: readonly Coupon[]): string[] {
  return coupons.map(tip).filter(Boolean).slice(0, 2)
}

function tip(coupon: Coupon): string {
  const { Threshold = 0, NominalValue = 0, Discount } = coupon
  if (Threshold < 0 || !(isRate(coupon) || NominalValue)) return ''
  if (Threshold === 0) return isRate(coupon) ? `打${Discount}折` : `立减${NominalValue}`
  return isRate(coupon) ? `满${Threshold}元打${Discount}折` : `满${Threshold}元减${NominalValue}`
}

/** What a coupon is worth: an amount in yuan, or a rate. */
export function couponValue({
  NominalValue,
  Discount,
}: Pick<Coupon, 'NominalValue' | 'Discount'>): { amount: number } | { rate: string } {
  return NominalValue > 0 || !Discount ? { amount: NominalValue || 0 } : { rate: `${Discount}折` }
}

export const couponCondition = ({ Threshold }: Pick<Coupon, 'Threshold'>): string =>
  Threshold > 0 ? `满${Threshold}可用` : '无门槛'

export const isClaimed = ({ LeadQty }: Coupon): boolean => LeadQty >= 1

/** How many the customer holds, where it is more than one. */
export const couponCount = (coupon: Coupon): string =>
  isClaimed(coupon) && coupon.MaxQty > 1 ? `${coupon.MaxQty}张` : ''
