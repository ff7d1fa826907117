import { decide } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import type { Settled } from '@/platform/call.ts'
import { IsUnloadingCharge, UpdateProceedJson } from '@/platform/staffOrder.ts'
import { numCompare } from '@/kit/format/decimal.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import type { Session } from '@/kit/session/session.ts'

export type RefundReply = Awaited<ReturnType<typeof IsUnloadingCharge>>

/** The question about money that was paid too much or isn't confirmed; undefined when there is none. */
export function refundQuestion(
  { Result, State, ReturnObj = 0, ReturnObj2, ReturnObj3 }: RefundReply,
  hasCategories: boolean,
  /** After an approved change, open payments are asked about in any case. */
  isApproved = false,
): string | undefined {
  const lines = (hasCategories && ReturnObj3) || []
  if (Result && (ReturnObj2 || isApproved)) {
    const question = `系统检测到有${State}笔付款记录未确认收款，是否自动确认收款并且将余额¥${ReturnObj}转存到预存款类目?`
    return [question, ...lines].join('\n')
  }
  if (!ReturnObj2 || numCompare(ReturnObj, 0) <= 0) return undefined
  return [`是否将余额￥${ReturnObj}转存到预存款账号?`, ...lines].join('\n')
}

/**
 * Asks whether money that was paid too much goes to the customer's deposit: "none" when there is none, "left" when nobody
 * answered. Both answers settle the payments that are open, so the customer's next one, which may have come while the
 * question stood there, is asked about as well. `answer` is for a page that asks by a sheet of its own.
 */
export async function askRefund(
  { dbkey, manufacturersId, IsOpenMultiDepositCategory }: Session,
  orderId: string,
  operation: 2 | 7,
  {
    isApproved,
    answer,
  }: { isApproved?: boolean; answer?: (reply: RefundReply) => Promise<boolean | undefined> } = {},
): Promise<'yes' | 'no' | 'none' | 'left' | 'failed'> {
  let asked: string | undefined
  for (let isMoved = false; ;) {
    const reply = await waiting.until(IsUnloadingCharge({ dbkey, orderId, operation, manufacturersId }))
    // Without an answer the caller has to stop: money that is due to the customer could be lost.
    if (reply.failed || reply.empty) return 'failed'
    const question = refundQuestion(reply, IsOpenMultiDepositCategory, isApproved)
    if (!question) return 'none'
    if (question === asked) return isMoved ? 'yes' : 'no'
    const title = asked ? '付款记录有变化' : '提示'
    const answered = await (answer?.(reply) ?? decide(question, { title, confirm: '转存', cancel: '不转存' }))
    if (answered === undefined) return 'left'
    isMoved = answered
    asked = question
  }
}

/** Settles what `askRefund` asked about after a change: the money goes to the customer's deposit, or stays where it is. */
export function settleRefund(
  session: Session,
  orderId: string,
  decision: { isDeposit: boolean; depositCategoryId?: string },
): Promise<Settled> {
  const { dbkey, manufacturersId, SystemUserId: sysUserId, LogingType: userType } = session
  const who = { dbkey, ManufacturersId: manufacturersId, orderId, sysUserId, userType }
  const isMoved = async () => {
    const reply = await IsUnloadingCharge({ dbkey, orderId, operation: 2, manufacturersId })
    if (reply.failed || reply.empty) return undefined
    return !reply.Result && numCompare(reply.ReturnObj ?? 0, 0) <= 0
  }
  return verifyIfLost(UpdateProceedJson({ ...who, ...decision }), isMoved)
}
