import { confirm } from '@/phone/dialogs.ts'
import { storage } from '@/kit/session/storage.ts'

/** Asks to agree, when a button is pressed and its agreement box isn't ticked: one tap agrees and goes on. */
export async function askToAgree(goesOn: string): Promise<boolean> {
  const isAgreed = await confirm('请先阅读并同意《服务协议》和《隐私政策》', { confirm: `同意并${goesOn}` })
  if (isAgreed) storage.set('agreementChecked', true)
  return isAgreed
}
