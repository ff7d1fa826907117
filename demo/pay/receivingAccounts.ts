import type { ReceivingAccount } from '../../src/platform/payment.ts'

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

/** By manufacturer. */
export const receivingAccounts: Record<string, ReceivingAccount[]> = {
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

/** Where a transfer went; the first account for those that don't say. */
export function receivingAccount(manufacturer: string, id = ''): ReceivingAccount | undefined {
  const accounts = receivingAccounts[manufacturer] ?? []
  return accounts.find(({ IdStr }) => IdStr === id) ?? accounts[0]
}
