import type { PaymentRecord } from '@/platform/payment.ts'

/** What moves money out of the deposit, as the platform words it. */
const taking = ['订单付款', '其他付款', '作废扣减', '预存款调拨转出']
const bringing = [
  '现金充值',
  '其他充值',
  '返点',
  '退款',
  '结算退还',
  '转存充值',
  '作废转存',
  '预存款调拨转入',
]

/** "+" or "-" before the amount; "" where nobody says, or the amount has a sign of its own. */
export function signOf({ ProceedsInfoStr = '', Money }: Pick<PaymentRecord, 'ProceedsInfoStr' | 'Money'>) {
  const isOne = (kinds: readonly string[]) => kinds.some((kind) => ProceedsInfoStr.startsWith(kind))
  if (Money < 0) return ''
  return isOne(taking) ? '-' : isOne(bringing) ? '+' : ''
}
