import { toast } from '@/phone/dialogs.ts'
import { LoginShop, type LoginReply } from '@/platform/accounts.ts'
import { networkText } from './completeLogin.ts'

/** The web service's login. Undefined when the user has been told why there is no account to go on with. */
export async function askForAccount(
  userName: string,
  passWord: string,
  refusedText: string,
): Promise<LoginReply | undefined> {
  const { data, failed } = await LoginShop({ userName, passWord, isLogin: true, appCid: '' })
  if (data?.scuess !== 'true') {
    toast(failed ? networkText : data?.Message || refusedText)
    return
  }
  if (!data.accountInfo) {
    toast(networkText)
    return
  }
  // Not every account has a customer behind it.
  return { ...data, customerInfo: data.customerInfo ?? { Id: '' } }
}
