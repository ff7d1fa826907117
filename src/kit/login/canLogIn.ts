import { Loginck } from '@/platform/accounts.ts'

const accountsOf = (userName: string, passWord: string, mid: string) =>
  Loginck({ userName, passWord, mid, islogoBefore: true, isStaff: false, userId: '' })

/** Whether this is an account with its password; undefined when nobody could say. For changes without an answer. */
export async function canLogIn(userName: string, passWord: string, mid = ''): Promise<boolean | undefined> {
  const { Result, failed } = await accountsOf(userName, passWord, mid)
  return failed ? undefined : Result
}

/** The same for a registration. Somebody else may have had the name, and even the password, but not the proved phone. */
export async function isRegistered(
  account: string,
  phone: string,
  passWord: string,
  mid: string,
): Promise<boolean | undefined> {
  const { ReturnObj: accounts = [], failed } = await accountsOf(phone, passWord, mid)
  return failed ? undefined : accounts.some(({ Account }) => Account === account)
}
