import type { Payment } from './payment.ts'

type WrittenPayment = Pick<Payment, 'customer' | 'kind' | 'type' | 'money'> &
  Partial<Pick<Payment, 'state' | 'remark' | 'deposit' | 'account'>> & { daysAgo: number }

/** Money that moved without an order. */
export const samplePayments: WrittenPayment[] = [
  { customer: 'C2001', kind: 1, type: 1, money: 20000, daysAgo: 12 },
  { customer: 'C2001', kind: 1, type: 1, money: 8000, daysAgo: 0.2, state: 1, remark: '对公转账，请查收' },
  { customer: 'C2001', kind: 2, type: 1, money: 1200, daysAgo: 40, remark: '展会补贴' },
  { customer: 'C2001', kind: 5, type: 2, money: 860.5, daysAgo: 31, remark: '三季度返点' },
  { customer: 'C2001', kind: 6, type: 2, money: 118, daysAgo: 20, remark: '一片窗帘有色差，退款' },
  { customer: 'C2001', kind: 4, type: 2, money: 60, daysAgo: 33, remark: '样布工本费' },
  { customer: 'C2001', kind: 1, type: 1, money: 3000, daysAgo: 60, state: 3, remark: '重复提交，已取消' },

  { customer: 'C2003', kind: 1, type: 1, money: 10000, daysAgo: 88, remark: '开春备货' },
  { customer: 'C2003', kind: 1, type: 1, money: 3000, daysAgo: 45, deposit: '6102', account: '6202' },
  { customer: 'C2003', kind: 1, type: 3, money: 500, daysAgo: 26 },
  { customer: 'C2003', kind: 5, type: 2, money: 386, daysAgo: 18, deposit: '6103', remark: '三季度返点' },
  { customer: 'C2003', kind: 4, type: 2, money: 96.8, daysAgo: 7, deposit: '6102', remark: '挂钩到货，补发' },
  { customer: 'C2003', kind: 4, type: 2, money: 2500, daysAgo: 15, remark: '样板间道具' },
  { customer: 'C2003', kind: 6, type: 2, money: 96.8, daysAgo: 9, deposit: '6102', remark: '挂钩缺货退款' },
  { customer: 'C2003', kind: 1, type: 1, money: 2000, daysAgo: 0.3, state: 1, remark: '对公转账，请查收' },
]
