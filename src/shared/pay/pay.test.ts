/*
 * Exercises the payment arithmetic without a page or a network. Amounts are first read and checked
 * as typed, then the shares of deposit categories decide whether an order can be paid, which
 * amounts are proposed, what a field settles on and what is finally sent. The cases lean on edges
 * where rounding, an exhausted balance or the free part changes the answer.
 */
import { describe, expect, test } from 'vitest'
import type { CustomerDeposit } from '@/platform/payment.ts'
import { checkPrice, wholeFen } from './amounts.ts'
import {
  proposedAmounts,
  settledAmount,
  refusalByShares,
  payingCategories,
  toPayList,
  unlimitedAmount,
} from './categories.ts'

/**
 * The name doubles as the id, except that 不限 gets "0", the id under which the code looks for the
 * part any category may pay.
 */
const share = (name: string, PayAmount: number, SurplusAmount: number): CustomerDeposit => ({
  DepositCategoryIdStr: name === '不限' ? '0' : name,
  DepositCategoryName: name,
  PayAmount,
  SurplusAmount,
  IsDefault: false,
})

test.each([
  [1.005, 100],
  [2.675, 268],
  [-0.005, 0],
  ['12.5 元', 1250],
  ['', undefined],
  ['abc', undefined],
])('%s yuan are %s fen', (yuan, fen) => {
  // In doubles 1.005 * 100 falls just below 100.5 and rounds down. For -0.005, Math.round gives
  // -0, which toBe tells apart from 0, so this row fails if the sign isn't removed.
  expect(wholeFen(yuan)).toBe(fen)
})

test.each([
  ['100.00', ''],
  ['0.01', ''],
  ['', '请输入支付金额'],
  ['.', '请输入正确的支付金额'],
  ['1e2', '请输入正确的支付金额'],
  ['0.00', '支付金额必须大于0'],
  ['-5', '支付金额必须大于0'],
  ['1.005', '支付金额最多两位小数'],
  ['100.01', '支付金额不能大于待付金额￥100.00'],
])('paying "%s" of 100: %s', (typed, refusal) => {
  expect(checkPrice(typed, '100')).toBe(refusal)
})

describe('which ways an order can be paid', () => {
  const money = { isPartPay: false, amount: '80.00', deposit: '80.00' }
  // A and C are short, C by one fen. B has nothing bound to it, and 不限 is skipped despite its
  // empty balance. A part payment ignores the single shares and compares the amount with the whole
  // deposit.
  const short = [share('A', 50, 20), share('B', 0, 0), share('不限', 10, 0), share('C', 30, 29.99)]
  const blocked = '指定预存款订单金额含指定预存款支付，请使用预存款支付'
  test.each([
    ['deposit', { ...money, shares: [] }, ''],
    ['other', { ...money, shares: [] }, ''],
    ['deposit', { ...money, shares: short }, '指定预存款A,C,余额不足'],
    ['deposit', { ...money, shares: short, isPartPay: true }, ''],
    ['deposit', { ...money, shares: short, isPartPay: true, amount: '80.01' }, '预存款余额不足'],
    ['other', { ...money, shares: [share('A', 50, 100)] }, blocked],
    ['other', { ...money, shares: [share('A', 50, 100)], isPartPay: true }, blocked],
    ['other', { ...money, shares: [share('A', 0, 100), share('不限', 80, 0)] }, ''],
  ] as const)('%s, %o: %s', (method, order, refusal) => {
    expect(refusalByShares(method, order)).toBe(refusal)
  })
})

describe('the amounts that are proposed', () => {
  const A = share('A', 50, 100)
  const B = share('B', 30, 100)
  // With 20 free, A has 50 to spare beyond its bound 50, so it takes 70 and leaves B its own 30.
  // With 40 free, C gives all of its 15 and D takes the remaining 25. A negative balance counts as
  // 0 and uses up nothing of the amount.
  test.each([
    ['a balance that is too small', [share('A', 50, 80), share('B', 30, 20)], '80', ['50', '20']],
    ['the free part goes to the first', [A, B, share('不限', 20, 0)], '100', ['70', '30']],
    ['a part of it is paid', [A, B, share('不限', 20, 0)], '60', ['60', '0']],
    [
      'no room in the first',
      [share('C', 0, 15), share('D', 0, 100), share('不限', 40, 0)],
      '40',
      ['15', '25'],
    ],
    [
      'never above what is paid',
      [share('C', 0, 15), share('D', 0, 100), share('不限', 40, 0)],
      '30',
      ['15', '15'],
    ],
    ['a balance below zero', [share('A', 50, -5), B], '80', ['0', '30']],
    ['fen', [share('A', 33.5, 40), share('B', 0.07, 1)], '33.57', ['33.5', '0.07']],
  ])('%s', (_name, shares, amount, proposed) => {
    expect(proposedAmounts(payingCategories(shares), unlimitedAmount(shares), amount)).toEqual(proposed)
  })

  test('a category without a bound amount gets a field only where a part is free', () => {
    const empty = share('E', 0, 70)
    expect(payingCategories([A, empty])).toEqual([A])
    expect(payingCategories([A, empty, share('不限', 5, 0)])).toEqual([A, empty])
  })
})

test.each([
  ['10', false, '50'],
  ['90', false, '80'],
  ['', false, '0'],
  ['-5', false, '0'],
  ['10', true, '10'],
  ['60.50', false, '60.50'],
  ['60.004', false, '60'],
])(
  '"%s" typed for a share of 50 with 80 in the deposit, part payment %s: %s',
  (typed, isPartPay, becomes) => {
    // The share sets a floor of 50 and the balance a ceiling of 80; part payment drops the floor
    // to 0. A plain amount such as "60.50" keeps its own text.
    expect(settledAmount(typed, share('A', 50, 80), isPartPay)).toBe(becomes)
  },
)

describe('what is sent for several categories', () => {
  const A = share('A', 50, 100)
  const B = share('B', 30, 100)
  // The total is checked before the free part. With 80 and 19.5, A exceeds its bound 50 by 30; B
  // staying under its 30 doesn't offset that, so 30 is over the 20.5 allowed.
  test.each([
    ['70', '30', '100.00', 20, ''],
    ['60', '0', '60.00', 20, ''],
    ['50', '20', '80.00', 0, '支付金额需等于￥80.00'],
    ['50', '31', '80.00', 0, '支付金额不能大于￥80.00'],
    ['80', '20', '100.00', 20, '非指定付款预存款总额不能大于￥20'],
    ['80', '19.5', '99.50', 20.5, '非指定付款预存款总额不能大于￥20.5'],
    ['60', '20', '80.00', 0, '请按照指定类目金额填写'],
  ])('%s and %s for %s, %s of it free: %s', (a, b, amount, unlimited, refused) => {
    const payments = [
      { category: A, amount: a },
      { category: B, amount: b },
    ]
    expect(toPayList(payments, { amount, unlimited, remark: '' }).refused).toBe(refused)
  })

  test('the money that leaves is the money that was checked', () => {
    const payments = [
      { category: share('A', 0, 100), amount: '50.004' },
      { category: share('B', 0, 100), amount: '50.0' },
      { category: share('C', 0, 100), amount: '0' },
    ]
    const { entries, refused } = toPayList(payments, {
      amount: '100.00',
      unlimited: 100,
      remark: '第一批,加急',
    })
    expect(refused).toBe('')
    // "50.004" counts as 5000 fen in the total and is sent as "50", so both agree. The category
    // with 0 gets no entry.
    expect(entries.map((entry) => entry.Money)).toEqual(['50', '50.0'])
    expect(entries[0]).toEqual({
      PaymentType: 2,
      PayId: 0,
      BankAccountId: '',
      DepositCategoryId: 'A',
      Money: '50',
      Remark: '第一批,加急',
    })
  })
})
