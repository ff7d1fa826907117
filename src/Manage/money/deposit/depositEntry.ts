import type { DepositSummaryCode } from '@/platform/staffMoney.ts'
import { checkPrice } from '@/shared/pay/amounts.ts'

/** What staff fill in about money that goes into a deposit, or out of it. */
export interface EntryForm {
  money: string
  /** "" for the customer's default category. */
  category: string
  /** "YYYY-MM-DD" */
  date: string
  /** "摘要"; undefined until it is chosen. */
  summary?: DepositSummaryCode
  /** Where a cash top-up went: id and number. */
  account: { id: string; number: string }
  remark: string
}

/** The kind of a top-up that names a bank account. */
export const cash: DepositSummaryCode = 1

/** Keeps only the digits and points of a typed amount. */
export const digitsOf = (typed: string) => typed.replace(/[^\d.]/g, '')

/** Why an entry can't be saved, or "". `needs`: whether a category and an account have to be chosen. */
export function entryRefusal(
  { money, category, date, summary, account }: EntryForm,
  name: string,
  needs: { category: boolean; account: boolean },
): string {
  const wrong = checkPrice(money, undefined, name)
  if (wrong) return wrong
  if (needs.category && !category) return '请选择预存款类目'
  if (!date) return '请选择日期'
  if (!summary) return '请选择摘要'
  return needs.account && summary === cash && !account.id ? '请选择收款账号' : ''
}
