import type { CartLine } from '@/platform/cart.ts'
import type { ConfirmTotals } from '@/platform/confirmation.ts'
import { numCompare, numFixed, numMulti, numSub, numSum } from '@/kit/format/decimal.ts'
import { atLeastACent } from '@/shared/orders/orderTotal.ts'
import { specialPrice, type GrantedPrices } from '@/shared/orders/specialPrice.ts'

/** All sums of an order that is being confirmed. */
export interface OrderTotals {
  /** Lines, and the sum of their quantities. */
  lineCount: number
  quantity: number
  /** Before discounts. */
  goodsPrice: number
  TotalLoadingFee: number
  TotalDiscountPrice: number
  CouponPrice: number
  DistributionPrice: number
  DeductionPrice: number
  /** After all discounts, without the loading fee. */
  netGoods: number
  /** What the order costs without a special price: "128.00". */
  usual: string
  /** The special price for these goods, or "". */
  special: string
  /** What is to be paid: "128.00". */
  payable: string
  /** Discounts had left nothing to pay, so it costs a cent. */
  isRaised: boolean
}

interface Terms extends Partial<GrantedPrices> {
  /** The account pays loading fees. */
  IsLoadingFeePower: boolean
  /** The presale of reserved goods: then the server's own sum counts, not that of the lines. */
  salePressId?: string
}

/**
 * Calculates the sums of an order from its lines, and from `changed` after another coupon or other points. Each line
 * repeats what holds for the whole order; the last one counts.
 */
export function orderTotals(lines: readonly CartLine[], terms: Terms, changed?: ConfirmTotals): OrderTotals {
  const order = lines.at(-1)
  const goodsPrice = numSum(lines.map(({ Count, OldPrice }) => numMulti(Count, OldPrice)))
  const { OldSumPrice = 0, TotalLoadingFee = 0 } = order ?? {}
  const { TotalDiscountPrice = 0, DistributionPrice = 0, PointDeduction } = changed ?? order ?? {}
  const CouponPrice = changed?.CouponPrice ?? 0
  const DeductionPrice = PointDeduction?.DeductionPrice ?? 0

  const isReserved = numCompare(terms.salePressId, 0) > 0
  const before = changed && !isReserved ? numFixed(goodsPrice) : OldSumPrice
  const fee = changed && !terms.IsLoadingFeePower ? 0 : terms.loadingFee || TotalLoadingFee
  const off = numSum([TotalDiscountPrice, CouponPrice, DistributionPrice, DeductionPrice])
  const netGoods = numSub(before, off)
  const sum = numSum([netGoods, fee])
  const usual = atLeastACent(sum)
  const special = specialPrice(terms, netGoods)

  return {
    lineCount: lines.length,
    quantity: numSum(lines.map(({ Count }) => Count)),
    goodsPrice,
    TotalLoadingFee: TotalLoadingFee ?? 0,
    TotalDiscountPrice: TotalDiscountPrice ?? 0,
    CouponPrice,
    DistributionPrice: DistributionPrice ?? 0,
    DeductionPrice,
    netGoods,
    usual,
    special,
    payable: special || usual,
    isRaised: special ? special === '0.01' : numCompare(numFixed(sum), 0) <= 0,
  }
}
