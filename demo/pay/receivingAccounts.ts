/*
 * Tells which bank accounts a customer can transfer to, and which one a given transfer went to. A
 * customer with a dealer gets one account made up from that dealer's data; others get the fixed
 * list of their manufacturer.
 */
import type { ReceivingAccount } from '../../src/platform/payment.ts'
import { customerOf, type Customer } from '../customers/customer.ts'
import type { State } from '../state.ts'

const anhe: ReceivingAccount[] = [
  {
    IdStr: '6201',
    Name: '安禾家居制造有限公司',
    BankName: '萧山农商银行布艺园支行',
    BankAccount: '2010003300000001',
    IsBan: false,
  },
  {
    IdStr: '6202',
    Name: '安禾家居制造有限公司杭州分公司',
    BankName: '杭州银行钱江支行',
    BankAccount: '3301040160000000088',
    IsBan: false,
  },
  {
    IdStr: '6203',
    Name: '安禾家居制造有限公司',
    BankName: '工商银行临浦支行（已停用）',
    BankAccount: '1202090009900000012',
    IsBan: true,
  },
]

const ofManufacturers: Record<string, ReceivingAccount[]> = {
  1001: anhe,
  1002: [
    {
      IdStr: '6251',
      Name: '联采优选供应链有限公司',
      BankName: '建设银行城北支行',
      BankAccount: '33050161000000000021',
      IsBan: false,
    },
  ],
}

/**
 * Derived from the dealer's id without its first letter, so "C2001" gives the IdStr "632001" each
 * time.
 */
const ofDealer = ({ Id, CustomerName }: Customer): ReceivingAccount => ({
  IdStr: `63${Id.slice(1)}`,
  Name: CustomerName,
  BankName: '杭州银行钱江支行',
  BankAccount: `330104016000000${Id.slice(1)}`,
  IsBan: false,
})

/** The accounts of whoever a customer buys from: the manufacturer, or another customer. */
export function receivingAccounts(
  state: State,
  { CompanyId, dealer }: Pick<Customer, 'CompanyId' | 'dealer'>,
): ReceivingAccount[] {
  // A manufacturer without a list gives an empty array, not an error.
  return dealer ? [ofDealer(customerOf(state, dealer))] : (ofManufacturers[CompanyId] ?? [])
}

/** Where a transfer went; the first account for those that don't say. */
export function receivingAccount(state: State, customer: Customer, id = ''): ReceivingAccount | undefined {
  const accounts = receivingAccounts(state, customer)
  // An id that isn't in the list also falls back to the first account; the result is undefined
  // only when there are none.
  return accounts.find(({ IdStr }) => IdStr === id) ?? accounts[0]
}
