/*
 * Checks single lines of a payment's page, looked up by title, with each case changing a few
 * fields of one record.
 */
import { expect, test } from 'vitest'
import type { PaymentRecord } from '@/platform/payment.ts'
import { recordLines } from './recordLines.ts'

/**
 * `CheckTime` lies in the year 1, which has to come out as an empty 提交日期, while 付款日期 is taken from
 * `CreateTime`.
 */
const record = {
  Money: 5,
  PaymentType: 2,
  PropaymentType: '预存款支付',
  DepositCategoryName: '窗饰专款',
  Remark: '年底调整',
  CreateTime: '2026-03-09T08:05:00',
  CheckTime: '0001-01-01T00:00:00',
} as PaymentRecord
const bank = { Name: '安禾', BankName: '农商银行', BankAccount: '2010' }

test.each([
  ['the deposit names its category', {}, { 支付方式: '预存款支付·窗饰专款', 付款金额: '5.00' }],
  ['no date is no text', {}, { 提交日期: '', 付款日期: '2026-03-09' }],
  ['no bank', { BankAccountData: [] }, { 开户银行: '', 开户账号: '' }],
  ['a list of banks', { BankAccountData: [bank] }, { 开户银行: '农商银行', 开户账号: '2010' }],
  ['one bank', { BankAccountData: bank }, { 开户名称: '安禾' }],
  [
    'between categories',
    { PaymentType: 7, PropaymentType: '预存款调拨' } as const,
    { 支付方式: '预存款调拨(年底调整)', 预存款类目: '窗饰专款' },
  ],
])('%s', (_case, changes, lines) => {
  // The last case needs `isBill`: without it a transfer between categories has no 预存款类目 line.
  const shown = recordLines({ ...record, ...changes }, { isBill: true })
  const values = Object.fromEntries(shown.map(({ title, value }) => [title, value]))
  for (const [title, value] of Object.entries(lines)) expect(values[title]).toBe(value)
})
