import type { CustomerDeposit } from '@/platform/payment.ts'
import { fenOf } from '@/shared/pay/amounts.ts'

/** Why one category of a customer's deposit can't pay this amount of an order, or "". Any may pay the unlimited part. */
export function categoryRefusal(
  category: CustomerDeposit | undefined,
  amount: string,
  unlimited: number,
): string {
  const money = fenOf(amount)
  if (!category || fenOf(category.SurplusAmount) < money) return '添加失败，余额不足'
  if (money - fenOf(category.PayAmount) <= fenOf(unlimited)) return ''
  return unlimited > 0
    ? `添加失败，非指定付款预存款总额不能大于￥${unlimited}`
    : `添加失败，付款金额不能大于${category.PayAmount}`
}
