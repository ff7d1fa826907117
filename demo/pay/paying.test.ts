/*
 * Tests which amounts an order accepts, and whose accounts a customer is shown to pay to. Each
 * test starts from a new SamplePlatform, so changes to a customer or an order don't reach the
 * other.
 */
import { expect, test } from 'vitest'
import Big from 'big.js'
import { kehu, unpaidOrder } from '../samples.ts'
import { SamplePlatform } from '../index.ts'
import { customerOf } from '../customers/customer.ts'
import { amountRefusal, payOrder } from './paying.ts'
import { receivingAccounts } from './receivingAccounts.ts'

test('who pays whole orders only may pay what is left beside an announced transfer, in any way', () => {
  const { state, order } = unpaid()
  const refusals = () => ['180', '680', '1180.01'].map((money) => amountRefusal(state, order, Big(money)))
  const [tooLittle, tooMuch] = ['付款金额不足，待付1180.00元', '付款金额不能大于待付金额1180.00元']
  expect(refusals()).toEqual([tooLittle, tooLittle, tooMuch])
  // Lifted just for the transfer: without it, payOrder would refuse 500 of 1180 as too little.
  customerOf(state, kehu).isPartPay = true
  const transfer = {
    PayId: '1',
    PaymentType: 1,
    DepositCategoryId: '',
    BankAccountId: '6201',
    Remark: '',
  } as const
  payOrder(state, order, { PayList: [{ ...transfer, Money: '500' }] })
  customerOf(state, kehu).isPartPay = false
  // The open transfer leaves the due sum at 1180 but counts towards the whole: 680 + 500 reaches
  // it, 180 + 500 doesn't, and 1180.01 is still above it.
  expect(refusals()).toEqual([tooLittle, '', tooMuch])
})

function unpaid() {
  const platform = new SamplePlatform()
  customerOf(platform.state, kehu).isPartPay = false
  return { state: platform.state, order: platform.order(unpaidOrder) }
}

test('customers pay to the account of whom they buy from', () => {
  const { state } = new SamplePlatform()
  const payeesOf = (customer: string) =>
    receivingAccounts(state, customerOf(state, customer)).map(({ Name }) => Name)
  expect(payeesOf('C2102')).toEqual(['南城经销中心'])
  expect(payeesOf(kehu)).toContain('安禾家居制造有限公司')
})
