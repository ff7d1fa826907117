import { Loginck } from '@/platform/accounts.ts'

/** Whether this is an account with its password; undefined when nobody could say. For changes without an answer. */
export async function canLogIn(userName: string, passWord: string, mid = ''): Promise<boolean | undefined> {
  const asked = { userName, passWord, mid, islogoBefore: true, isStaff: false, userId: '' }
  const { Result, failed } = await Loginck(asked)
  return failed ? undefined : Result
}
