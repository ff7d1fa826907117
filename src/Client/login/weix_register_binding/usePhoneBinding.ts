/*
 * Sends a code to a phone number and then binds the number with that code. Both steps check the
 * number's format first and tell the customer the result in a toast. A successful bind also
 * updates the stored customer, so that other pages read the new number.
 */
import { toast } from '@/phone/dialogs.ts'
import { BindCustomerPhone, SendBindPhoneCode } from '@/platform/profile.ts'
import { checkMobile } from '@/kit/form/checks.ts'
import { useCodePause } from '@/kit/login/useCodePause.ts'
import { askProfile } from '@/shared/mine/profile.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Proves by a code that a phone number is the customer's, and makes it theirs. */
export function usePhoneBinding(typed: () => string) {
  const { session } = usePage()
  const { ParentmanufacturersId: mid, customerId } = session
  const { secondsLeft, restart } = useCodePause(typed)

  async function sendCode(phone: string): Promise<void> {
    if (!checkMobile(phone)) return toast('手机格式不正确！')
    const { Result, Message } = await SendBindPhoneCode({ mid, customerId, phone })
    toast(Message || (Result ? '验证码已发送' : '验证码发送失败，请稍后重试'))
    // The pause before the next code starts only when one was sent, so a failed request can be
    // repeated at once.
    if (Result) restart(phone)
  }

  /** True once the number is bound. */
  async function bind(phone: string, phoneCode: string): Promise<boolean> {
    const refusal = !checkMobile(phone) ? '手机格式不正确！' : !phoneCode ? '请输入验证码' : undefined
    if (refusal) {
      toast(refusal)
      return false
    }
    // If the answer to the binding is lost, the profile settles it: the number is bound if
    // LinkmanPhone already equals it.
    const { Result, Message } = await verifyIfLost(
      BindCustomerPhone({ mid, customerId, phone, phoneCode }),
      async () => {
        const { data } = await askProfile(session)
        return data && data.LinkmanPhone === phone
      },
    )
    toast(Message || (Result ? '绑定成功' : '绑定失败，请稍后重试'))
    const customer = storage.get('customerInfo')
    // Only the number changes in the stored customer; where none is stored, none is made.
    if (Result && customer) storage.set('customerInfo', { ...customer, LinkmanPhone: phone })
    return Result
  }

  return { secondsLeft, sendCode, bind }
}
