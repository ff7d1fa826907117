/*
 * Prepares the texts about money and quantities for a placed order and its lines. The amounts come
 * from the order as the platform stored it; the rows explain the total, which orderTotal works out
 * separately. Lines and the summary of quantities share one rounding, so their figures agree.
 */
import type { OrderDetail, OrderLine } from '@/platform/order.ts'
import { formatDecimal, numFixed, numMulti, numRound, numSum } from '@/kit/format/decimal.ts'
import { orderTotal } from '../orderTotal.ts'

const variablePackage = 4

export interface OrderAmounts {
  rows: { name: string; sum: string }[]
  /** What the order comes to: "128.00". */
  total: string
  /** The price that was approved in its place. */
  special?: string
}

/** How the sum of a placed order comes about. */
export function orderAmounts(order: OrderDetail, hasLoadingFee: boolean): OrderAmounts {
  const { OldSumPrice, NewSumPrice, PrivilegePrice, CouponPrice, DistributionPrice } = order
  const points = order.PointDeductionPrice ?? 0
  // One line of this kind is enough to leave out the coupon row for the whole order.
  const hasCoupon = !order.ProductDetailList?.some(({ ActivityTpye }) => ActivityTpye === variablePackage)

  // Two kinds of discount share one row: 5 and 3 show as -¥8.00.
  const discount = numSum([numRound(PrivilegePrice), DistributionPrice])
  // Rows whose condition doesn't hold are falsy at first, and the filter removes them.
  return {
    rows: [
      { name: '总额：', sum: `¥${numFixed(OldSumPrice)}` },
      hasLoadingFee && { name: '装车费：', sum: `¥${numFixed(order.LoadingFeePrice)}` },
      { name: '活动优惠：', sum: `-¥${numFixed(discount)}` },
      hasCoupon && { name: '优惠券抵扣：', sum: `-¥${numFixed(CouponPrice)}` },
      order.IsShowPointDeduction && { name: '积分抵扣：', sum: `-¥${numFixed(points)}` },
    ].filter((row) => !!row),
    total: orderTotal(order),
    special: order.IsSpecial ? numFixed(NewSumPrice) : undefined,
  }
}

const count = ({ OrderCount }: OrderLine): number => numRound(OrderCount)

/**
 * Lines are counted as kinds, quantities are added up: two lines of 3 and 5 give 2 kinds and a
 * quantity of 8.
 */
export function countText(lines: readonly OrderLine[]): string {
  return `共${lines.length}种商品，数量:${formatDecimal(numSum(lines.map(count)))}`
}

/** What a line of a placed order says about its quantity and prices. */
export function lineTexts(line: OrderLine) {
  const { IsGift, Price, UnitName } = line
  const per = UnitName ? `/${UnitName}` : ''
  // OldPrice is multiplied by Conversion to compare with Price: 12 times 1.00 against a Price of
  // 10 gives ¥12.00 as the former price. The formatted texts are compared, so a difference that
  // formatting drops shows nothing.
  const former = numFixed(numMulti(line.Conversion, line.OldPrice))
  return {
    note: IsGift ? '【赠品】' : '',
    tag: IsGift ? '' : line.PoromtionRuleName,
    quantity: `数量:${formatDecimal(count(line))}${UnitName ?? ''}${line.MinUnitConversionText ?? ''}`,
    price: `进货价:¥${numFixed(Price)}${per}`,
    formerPrice: IsGift || former === numFixed(Price) ? '' : `¥${former}${per}`,
    sum: numMulti(Price, count(line)),
  }
}
