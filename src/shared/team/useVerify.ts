import { shallowRef } from 'vue'
import { confirm, toast } from '@/phone/dialogs.ts'
import { GetDistriMemberInfo, VerifyDistriMember } from '@/platform/Distribution.ts'
import { failureText, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Accepts (1) or refuses (2) somebody who wants to join a team. */
export function useVerify() {
  const { session } = usePage()
  const { ParentmanufacturersId: mid, SystemUserId: sysUserId } = session
  const isSending = shallowRef(false)
  const { waitFor } = useWaiting()

  /** True when it is settled. */
  async function verify(memberId: string, Name: string, state: 1 | 2): Promise<boolean> {
    if (isSending.value) return false
    // The two answers stand close together, and nobody can take one back.
    if (state === 2 && !(await confirm(`拒绝${Name}的申请？`, { confirm: '拒绝' }))) return false
    isSending.value = true
    const sent = verifyIfLost(VerifyDistriMember({ mid, memberId, sysUserId, state }), async () => {
      const { ReturnObj } = await GetDistriMemberInfo({ mid, memberId })
      return ReturnObj && Number(ReturnObj.State) === state
    })
    const reply = await waitFor(sent)
    isSending.value = false
    toast(reply.Result ? (state === 1 ? '已同意' : '已拒绝') : failureText(reply, '提交失败，请稍后重试'))
    return reply.Result
  }
  return { isSending, verify }
}
