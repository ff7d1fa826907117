import { type PaymentRecord, PaymentType } from '@/platform/payment.ts'
import { dayOf } from '@/kit/format/date.ts'
import { numFixed } from '@/kit/format/decimal.ts'

export interface Line {
  title: string
  value: string
  /** For the lines that stand out. */
  is?: 'state' | 'sum'
}

/** What differs between the pages that show a payment. */
export interface RecordWording {
  /** A deposit category has a line of its own only on bills. */
  isBill?: boolean
  /** "收款状态" */
  stateTitle?: string
  /** "付款金额" */
  moneyTitle?: string
  /** Which of the record's dates stand in the lines "提交日期" and "付款日期". */
  submittedAt?: 'CheckTime' | 'CreateTime'
  paidAt?: 'CreateTime' | 'LogTime'
}

/** The lines of a payment's page, from top to bottom. */
export function recordLines(
  record: PaymentRecord,
  {
    isBill,
    stateTitle = '收款状态',
    moneyTitle = '付款金额',
    submittedAt = 'CheckTime',
    paidAt = 'CreateTime',
  }: RecordWording = {},
): Line[] {
  const bank = Array.isArray(record.BankAccountData) ? record.BankAccountData[0] : record.BankAccountData
  const isTransfer = record.PaymentType === PaymentType.moved
  return [
    { title: stateTitle, value: record.ProceeState, is: 'state' },
    { title: moneyTitle, value: numFixed(record.Money), is: 'sum' },
    { title: '支付流水号', value: record.PaymentNo },
    { title: '支付方式', value: wayOfPaying(record) },
    ...(isBill && isTransfer ? [{ title: '预存款类目', value: record.DepositCategoryName }] : []),
    { title: '提交日期', value: dayOf(record[submittedAt]) },
    { title: '开户银行', value: bank?.BankName ?? '' },
    { title: '开户名称', value: bank?.Name ?? '' },
    { title: '开户账号', value: bank?.BankAccount ?? '' },
    { title: '付款日期', value: dayOf(record[paidAt]) },
  ]
}

function wayOfPaying(record: PaymentRecord): string {
  const { PropaymentType, DepositCategoryName, Remark } = record
  if (record.PaymentType === PaymentType.moved)
    return Remark ? `${PropaymentType}(${Remark})` : PropaymentType
  return PropaymentType === '预存款支付' && DepositCategoryName
    ? `${PropaymentType}·${DepositCategoryName}`
    : PropaymentType
}
