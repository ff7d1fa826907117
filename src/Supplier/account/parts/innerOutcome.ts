import type { Settled } from '@/platform/call.ts'

/** The supplier calls answer yes to what they refuse, and say so within. */
export function innerOutcome(reply: Settled & { BizData?: Partial<Settled> }): Settled {
  const { Result, Message } = reply.BizData ?? {}
  if (!reply.Result) return reply
  return { ...reply, Result: Result !== false, Message: Message ?? '' }
}
