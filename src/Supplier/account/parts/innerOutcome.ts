import type { Settled } from '@/platform/call.ts'

/** The true result of a supplier call: refusals stand inside a successful reply. */
export function innerOutcome(reply: Settled & { BizData?: Partial<Settled> }): Settled {
  const { Result, Message } = reply.BizData ?? {}
  if (!reply.Result) return reply
  return { ...reply, Result: Result !== false, Message: Message ?? '' }
}
