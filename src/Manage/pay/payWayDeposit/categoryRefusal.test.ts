/*
 * Checks which payments a deposit category refuses, and in which words, at the limits of its
 * balance, its designated part and the part that any category may pay.
 */
import { expect, test } from 'vitest'
import { categoryRefusal } from './categoryRefusal.ts'

const tooMuchFree = '添加失败，非指定付款预存款总额不能大于￥30'
const noMoney = '添加失败，余额不足'

// With 100 designated and 30 free, 130 just passes and 150 is 20 too much. Paying 90 from a
// balance of 80 fails although 100 are designated.
test.each([
  // Designated, balance, unlimited part, amount.
  [100, 200, 30, '130', ''],
  [100, 200, 30, '150', tooMuchFree],
  [0, 50, 30, '20', ''],
  [0, 50, 30, '31', tooMuchFree],
  [100, 200, 0, '100', ''],
  [100, 200, 0, '120', '添加失败，付款金额不能大于100'],
  [100, 80, 30, '90', noMoney],
  // Exactly what may be paid is accepted, to the cent.
  [0.7, 0.8, 0.1, '0.8', ''],
])('designated %d of %d, free %d: paying %s says "%s"', (PayAmount, SurplusAmount, free, amount, said) => {
  const category = { DepositCategoryIdStr: '1', DepositCategoryName: '', PayAmount, SurplusAmount }
  expect(categoryRefusal({ ...category, IsDefault: false }, amount, free)).toBe(said)
})

test('without a chosen category nothing is paid', () => {
  expect(categoryRefusal(undefined, '1', 30)).toBe(noMoney)
})
