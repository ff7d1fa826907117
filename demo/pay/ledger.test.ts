/*
 * Checks that stored balances and points equal the sums of their logged movements, before and
 * after an order is paid, voided and followed by a top-up and a card purchase. The steps share one
 * platform and build on each other, so their order matters.
 */
import { expect, test } from 'vitest'
import { customerOf } from '../customers/customer.ts'
import { SamplePlatform } from '../index.ts'
import { bookCard, prepareCard } from '../members/purchases.ts'
import { dueOf, voidOrder } from '../orders/books.ts'
import { moveToDeposit } from '../orders/surplus.ts'
import { payOrder } from './paying.ts'
import { depositMoved } from './payment.ts'
import { bookTopUp } from './topUps.ts'

test('what moved comes to what is there: deposits and points, whatever is paid and taken back', () => {
  const platform = new SamplePlatform()
  const { state } = platform
  // Returns the deposits and points that disagree with their logs; an empty list means the books
  // agree.
  const contradictions = () =>
    [...state.customers.values()].flatMap(({ Id, deposits, points }) => {
      const gained = state.pointLog
        .filter((one) => one.customer === Id)
        .reduce((sum, one) => sum + one.points, 0)
      return [
        ...deposits.filter(({ id, balance }) => !depositMoved(state, Id, id).eq(balance)),
        ...(gained === points ? [] : [`${Id}: ${points} points, ${gained} gained`]),
      ]
    })
  expect(contradictions()).toEqual([])

  const order = platform.order('9001002')
  const kehu = customerOf(state, 'C2001')
  // Copies the numbers, because kehu is the live object that the calls below change.
  const before = { points: kehu.points, balance: kehu.deposits[0]!.balance }
  // Two decimals, since payOrder refuses amounts with more; paying the whole due sum also settles
  // the points.
  const Money = dueOf(state, order).toFixed(2)
  payOrder(state, order, {
    PayList: [{ PayId: '1', PaymentType: 2, DepositCategoryId: '0', BankAccountId: '', Money, Remark: '' }],
  })
  expect(kehu.points).toBe(before.points + 139)
  expect(contradictions()).toEqual([])

  moveToDeposit(state, order, 0)
  voidOrder(state, order, '商家取消了订单', '许佳')
  // The empty object accepts whatever the second deposit holds, but the list must still have two.
  expect(kehu).toMatchObject({ points: before.points, deposits: [{ balance: before.balance + 557.2 }, {}] })
  bookTopUp(state, 'DRP_C2001_6102', 3, 500, 'topUp')
  bookCard(state, prepareCard(state, { manufacturer: '1001', customer: 'C2001' }, '1_7712', 99, 3), kehu)
  expect(contradictions()).toEqual([])
})
