import { refusalOfPassword } from '@/kit/login/newPassword.ts'

export interface NewCustomer {
  account: string
  password: string
  /** May stay empty. */
  customerName: string
  linkName: string
}

/** Why somebody can't be registered like this; undefined when they can. */
export function refusalOfNew({ account, password, linkName }: NewCustomer): string | undefined {
  if (!account.trim()) return '账号不能为空'
  return refusalOfPassword(password) ?? (linkName.trim() ? undefined : '联系人不能为空')
}
