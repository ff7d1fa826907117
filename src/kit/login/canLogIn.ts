import { Loginck } from '@/platform/accounts.ts'

const accountsOf = (userName: string, passWord: string, mid: string) =>
  Loginck({ userName, passWord, mid, islogoBefore: true, isStaff: false, userId: '' })

/**
 * Whether this name and password can log in; undefined when nobody could say. Verifies changes whose answer got lost.
 */
export async function canLogIn(userName: string, passWord: string): Promise<boolean | undefined> {
  const { Result, failed } = await accountsOf(userName, passWord, '')
  return failed ? undefined : Result
}

/**
 * Whether a registration whose answer got lost has made its account. Asks by the verified phone number: the name, and
 * even the password, may be somebody else's.
 */
export async function isRegistered(
  account: string,
  phone: string,
  passWord: string,
  mid: string,
): Promise<boolean | undefined> {
  const { ReturnObj: accounts = [], failed } = await accountsOf(phone, passWord, mid)
  return failed ? undefined : accounts.some(({ Account }) => Account === account)
}
