import { shallowRef } from 'vue'
import { type ReceiptAction } from './receiptStates.ts'
import { decide, toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import { CancelFuncNew, CancelLogNew } from '@/platform/staffOrder.ts'
import { GetProcessDetail } from '@/platform/payment.ts'
import { failureText, isLost, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** A payment that is to be cancelled, because nobody has confirmed it, or voided. */
export interface ReceiptDecision {
  proceedsId: string
  action: ReceiptAction
  /** Whose payment it is, and its sum. */
  about: string
}

/** The state in which a payment can be cancelled or voided. */
const stateFor: Record<ReceiptAction, string> = { 取消: '待确认', 作废: '已收款' }

/**
 * Cancels and voids what customers have paid. `asksForDeposit`: the money of a voided payment can go to the deposit;
 * undefined when nobody could say.
 * `ReceiptSheet` asks for the remark.
 */
export function useReceiptDecision(
  asksForDeposit: () => boolean | Promise<boolean | undefined>,
  show: () => Promise<unknown>,
) {
  const { session } = usePage()
  const decision = shallowRef<ReceiptDecision>()

  async function send(request: Promise<Settled>, { proceedsId, action }: ReceiptDecision): Promise<boolean> {
    const presentState = async () => {
      const { data } = await GetProcessDetail({ ProceedsDataId: proceedsId, dbkey: session.dbkey })
      return data?.[0]?.ProceeState
    }
    const reply = await verifyIfLost(request, async () => {
      const state = await presentState()
      return state === undefined ? undefined : state === `已${action}`
    })
    const state = reply.Result || isLost(reply) ? undefined : await presentState()
    /** Somebody else has decided about it meanwhile. */
    const isOver = !!state && state !== stateFor[action]
    const refusal = failureText(reply, `${action}失败`)
    toast(reply.Result ? `${action}成功` : isOver ? `${refusal}。当前状态：${state}` : refusal)
    await show()
    return reply.Result || isOver
  }

  /** True when there is nothing left to decide: until then the remark stays. */
  async function determine(remark: string): Promise<boolean> {
    const subject = decision.value
    if (!subject) return true
    const { dbkey, SystemUserId: sysUserId, LogingType: userType } = session
    const fields = { dbkey, proceedsId: subject.proceedsId, sysUserId, userType, remark }
    if (subject.action === '取消') return send(CancelLogNew(fields), subject)
    const question = '作废后是否把金额退到预存款余额?'
    const asks = await asksForDeposit()
    if (asks === undefined) {
      toast('作废失败')
      return false
    }
    const isDeposit = asks && (await decide(question, { confirm: '退到预存款', cancel: '不退，只作废' }))
    // Nobody answered: the payment stays as it is.
    if (isDeposit === undefined) return false
    return send(CancelFuncNew({ ...fields, isDeposit }), subject)
  }

  return { decision, determine }
}
