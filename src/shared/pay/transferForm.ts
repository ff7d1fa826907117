/** What a customer says of money that was paid by bank. */
export interface TransferForm {
  BankAccountId: string
  /** "YYYY-MM-DD", or "". */
  date: string
  remark: string
}

export const newTransfer: TransferForm = { BankAccountId: '', date: '', remark: '' }

/** `fromTranData`: account, remark and date. Only the remark may hold commas. */
export const writeTranData = ({ BankAccountId, remark, date }: TransferForm): string =>
  [BankAccountId, remark, date].join()

export function readTranData(text: string): TransferForm {
  const [BankAccountId = '', ...others] = text.split(',')
  const date = (others.pop() ?? '').slice(0, 10)
  return { BankAccountId, remark: others.join(), date: date === '0001-01-01' ? '' : date }
}

/** `fromToupData`: account, remark, date and amount. Only the remark may hold commas. */
export const writeToupData = ({ BankAccountId, remark, date }: TransferForm, money: string): string =>
  [BankAccountId, remark, date, money].join()

export function readToupData(text: string): TransferForm {
  const [BankAccountId = '', ...others] = text.split(',')
  return { BankAccountId, remark: others.slice(0, -2).join(), date: others.at(-2) ?? '' }
}
