import { toast } from '@/phone/dialogs.ts'
import { LoginShop, type LoginReply } from '@/platform/accounts.ts'
import { networkText } from './completeLogin.ts'

/** The web service's login. Undefined when `tell` has said why there is no account to go on with. */
export async function askForAccount(
  userName: string,
  passWord: string,
  refusedText: string,
  tell: (reason: string) => void = toast,
): Promise<LoginReply | undefined> {
  const { data, failed } = await LoginShop({ userName, passWord, isLogin: true, appCid: '' })
  if (data?.scuess !== 'true') {
    tell(failed ? networkText : data?.Message || refusedText)
    return
  }
  if (!data.accountInfo) {
    tell(networkText)
    return
  }
  // Not every account has a customer behind it.
  return { ...data, customerInfo: data.customerInfo ?? { Id: '' } }
}
