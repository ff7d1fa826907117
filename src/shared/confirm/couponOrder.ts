/*
 * Puts an order into the shape in which its coupons are looked up, and words what a coupon takes
 * off. The header is read from the last cart line, which carries the sums of the whole order,
 * while each line, gifts included, gets an entry of its own.
 */
import type { CartLine, CouponOrderHeader, CouponOrderLine } from '@/platform/cart.ts'
import type { OrderCoupon } from '@/platform/goods.ts'
import { formatDecimal, numSub } from '@/kit/format/decimal.ts'

/** An order as the list of its coupons sees it. */
export function couponOrderOf(
  lines: readonly CartLine[],
  { customerId, salePressId }: { customerId: string; salePressId: string },
): { header: CouponOrderHeader; lines: CouponOrderLine[] } | undefined {
  // An empty cart has no last line and so no order: callers must handle undefined.
  const order = lines.at(-1)
  if (!order) return
  return {
    header: {
      CustomerId: customerId,
      NewSumPrice: numSub(order.OldSumPrice, order.TotalDiscountPrice),
      PromotionOrderPrice: order.PromotionOrderPrice,
      OldSumPrice: order.OldSumPrice,
      CombinedPrice: order.CombinedPrice,
      IsParticipatePromotion: order.IsOrderParticipatePromotion,
    },
    lines: lines.map((line) => ({
      ProductId: line.ProductIdStr,
      Price: line.MarkPrice,
      OrderCount: line.Count,
      IsGift: line.IsGift,
      IsAcross: line.IsAcross,
      SalesPresellId: salePressId || 0,
      IsParticipatePromotion: line.IsParticipatePromotion,
      PromotionOrderPrice: line.ProductPromotionOrderPrice,
      CombinedPrice: line.ProductCombinedPrice,
      IsPromotionedChangePrice: line.IsPromotionedChangePrice,
    })),
  }
}

/** What a coupon does to this order: "满100元减10". */
export function couponRule({ Type, Threshold, Discount, CouponPrice }: OrderCoupon): string {
  // A type 3 coupon without a rate falls through and is worded as an amount off.
  if (Type === 3 && Discount) return `满${Threshold}元打${Discount}折`
  const off = formatDecimal(Number(CouponPrice))
  // With a threshold of 100 and 10.50 off this reads "满100元减10.5"; with 0 there is no condition to
  // name.
  return Threshold > 0 ? `满${Threshold}元减${off}` : `立减${off}`
}
