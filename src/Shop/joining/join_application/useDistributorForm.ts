import { proxyRefs, ref, shallowRef } from 'vue'
import { alert, toast } from '@/phone/dialogs.ts'
import { GetDisMember } from '@/platform/Distribution.ts'
import { AddDistriMember, GetDistriMemberInfo } from '@/platform/QorvwebCustomrOrderService.ts'
import { refuse } from '@/shared/form/refuse.ts'
import { useInput } from '@/shared/form/useInput.ts'
import { useLeaveGuard } from '@/shared/form/useLeaveGuard.ts'
import { visitedSeller } from '@/shared/login/seller.ts'
import { linkedBy } from '@/shared/login/steps/joinedMall.ts'
import { isLost, refusalOf as wordsOf } from '@/shared/sending/lostAnswer.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { useApplication } from '../parts/useApplication.ts'
import { refusalOf, type Applicant } from './distributor.ts'

/** An application to become a distributor, of a visitor or of a customer. */
export function useDistributorForm() {
  const { view, session, launch } = usePage()
  const { isGuest, customerId } = session
  const seller = visitedSeller(launch, session)
  const application = useApplication()

  const own = isGuest ? undefined : storage.get('accountInfo')
  const { form, hasInput } = useInput((): Applicant => ({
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

  /** Who applies is a distributor already: then nothing that was typed is of use. */
  const isMember = shallowRef(false)
  const leave = useLeaveGuard(() => hasInput.value && !isMember.value)
  if (!isGuest) void GetDisMember({}).then(({ BizData }) => (isMember.value ||= !!BizData))

  /** What was sent without an answer. With its password, it is kept nowhere. */
  let unanswered = ''

  async function submit(): Promise<unknown> {
    const refusal = refusalOf(form.value, passwords.value)
    if (refusal) return refuse(refusal)
    const disMemberId = launch.text('disMemberId')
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
    // The platform takes none twice, and says yes to the former one: nobody would hear that this one counts for nothing.
    const content = JSON.stringify([texts, passwords.value.Password])
    if (unanswered && unanswered !== content) {
      const { ReturnObj } = await GetDistriMemberInfo({ mid: seller.mid, memberId: application.id })
      if (ReturnObj) {
        await alert('上次提交的申请已经收到，正在审核。这次的修改没有提交，需要更正请联系商家。')
        return showResult(true)
      }
    }
    const reply = await application.send(() => AddDistriMember({ paramJson }))
    unanswered = isLost(reply) ? content : ''
    const state = reply.Result ? '' : String(reply.State ?? '')
    if (state === '1') return (isMember.value = true)
    if (!reply.Result && state !== '0') return toast(wordsOf(reply, '提交失败，请稍后重试'))
    await showResult(reply.Result)
  }

  async function showResult(isFirst: boolean): Promise<void> {
    leave()
    // By the id of an application one reads what it says.
    const memberId = isFirst ? application.id : undefined
    await view.open('join_DisResult', { isFirst }, { personal: { memberId } })
  }

  return proxyRefs({ form, passwords, isMember, hasAccount: !isGuest, submit })
}
