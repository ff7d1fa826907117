import { proxyRefs, ref, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { AddDistriMember, GetDistriMemberInfo, GetDisMember } from '@/platform/Distribution.ts'
import { refuse } from '@/kit/form/refuse.ts'
import { useForm } from '@/kit/form/useForm.ts'
import { useLeaveGuard } from '@/kit/form/useLeaveGuard.ts'
import { visitedSeller } from '@/kit/session/seller.ts'
import { linkedBy } from '@/kit/login/steps/joinedMall.ts'
import { failureText as wordsOf } from '@/kit/sending/lostAnswer.ts'
import { storage } from '@/kit/session/storage.ts'
import { useLastKnown } from '@/kit/session/useLastKnown.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useApplication } from '../parts/useApplication.ts'
import { refusalOf, type Applicant } from './distributor.ts'

/** An application to become a distributor, of a visitor or of a customer. */
export function useDistributorForm() {
  const { view, session, launch } = usePage<'join_application'>()
  const { isGuest, customerId } = session
  const seller = visitedSeller(launch, session)
  const application = useApplication()
  /** The distributor whose link led here. */
  const disMemberId = launch.text('disMemberId')

  const own = isGuest ? undefined : storage.get('accountInfo')
  const { form, hasInput } = useForm((): Applicant => ({
    PhoneNumber: own?.Phone ?? '',
    PhoneCode: '',
    Name: own?.Name ?? '',
    IDCard: '',
    Account: '',
    BirthDay: '',
    WeChat: '',
    Email: '',
    QQ: '',
    Remark: '',
  }))
  const passwords = ref({ Password: '', again: '' })

  /** The applicant is a distributor already: leaving doesn't ask about typed text. */
  const isMember = shallowRef(false)
  const leave = useLeaveGuard(() => hasInput.value && !isMember.value)

  /** The id of a visitor's application, kept on the phone: the platform knows all visitors by one account. */
  const sent = useLastKnown('disApplication', '')
  /** Whether the form is open: not before it is known if the applicant has applied already. */
  const isOpen = shallowRef(false)
  async function lookBack(): Promise<void> {
    if (isGuest && (!sent.value || launch.flag('another'))) return void (isOpen.value = true)
    const asked = { mid: seller.mid, memberId: sent.value, customerId: isGuest ? '' : customerId }
    const [member, former] = await Promise.all([!isGuest && GetDisMember({}), GetDistriMemberInfo(asked)])
    const state = former.ReturnObj?.State
    const isAgreed = state === 1
    if ((member && member.BizData) || (isAgreed && !isGuest)) isMember.value = true
    // Shows the former application. From there a visitor can also apply for somebody else.
    else if (state === 0 || isAgreed) await showResult(former.ReturnObj?.IdStr)
    else isOpen.value = true
  }
  void lookBack()

  /** Opens the result page. The id goes as `personal`: whoever has it can read the application. */
  async function showResult(memberId?: string, isFirst = false): Promise<void> {
    leave()
    await view.open('join_DisResult', { isFirst, disMemberId }, { personal: { memberId } })
  }

  async function submit(): Promise<unknown> {
    const refusal = refusalOf(form.value, passwords.value)
    if (refusal) return refuse(refusal)
    const texts = Object.entries(form.value).map(([name, text]: [string, string]) => [name, text.trim()])
    const paramJson = {
      mid: seller.mid,
      affiDataId: seller.cid,
      memberId: application.id,
      disMemberId,
      InviterId: disMemberId ? '' : linkedBy('accountId', seller),
      customerId: isGuest ? '' : customerId,
      ...(Object.fromEntries(texts) as unknown as Applicant),
      Password: passwords.value.Password,
    }
    const reply = await application.send(() => AddDistriMember({ paramJson }))
    const state = reply.Result ? '' : String(reply.State ?? '')
    if (state === '1') return (isMember.value = true)
    if (!reply.Result && state !== '0') return toast(wordsOf(reply, '提交失败，请稍后重试'))
    if (reply.Result) sent.value = application.id
    await showResult(reply.Result ? application.id : undefined, reply.Result)
  }

  return proxyRefs({ form, passwords, isMember, isOpen, hasAccount: !isGuest, submit })
}
