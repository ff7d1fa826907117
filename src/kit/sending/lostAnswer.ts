import type { Settled } from '@/platform/call.ts'

/** Whether the platform has made a change; undefined when it can't be asked. */
export type Verify = () => Promise<boolean | undefined>

export const unsure = '没有收到回复，不确定是否成功，请检查网络后重试'

/** Longer than a server works at one request: what it hasn't made by then, in ms, it never will. */
export const maxRequestTime = 60_000

/** Whether it may still come. A clock that was set back holds nothing up. */
export const isOpen = (until: number): boolean => until > Date.now() && until - Date.now() <= maxRequestTime

/** Without an answer, or with an empty one, it may have been carried out all the same. */
export const isLost = ({ failed, empty }: Settled & { empty?: boolean }): boolean =>
  !!empty || (!!failed && failed !== 'session')

/** Why a change wasn't made, in the platform's words; `failure` where there are none. What may be made hasn't failed. */
export const failureText = (reply: Settled, failure: string): string =>
  isLost(reply) ? unsure : reply.Message || failure

/**
 * The reply to a change. No reply doesn't mean that nothing happened: then `look` asks the platform, and what it finds
 * counts. When it finds nothing, nobody knows. For changes that may be sent twice; what may not goes through `SentOnce`.
 */
export async function verifyIfLost<Reply extends Settled>(
  request: Promise<Reply>,
  look: Verify,
): Promise<Reply> {
  const reply = await request
  if (!isLost(reply)) return reply
  let isMade = await look()
  // A server that was too slow with its answer may still be at work.
  for (const pause of reply.failed === 'timeout' ? [4000, 8000] : [1000]) {
    if (isMade !== false) break
    await new Promise((resolve) => setTimeout(resolve, pause))
    isMade = await look()
  }
  if (isMade) return { ...reply, Result: true, Message: '', failed: undefined }
  return { ...reply, Message: unsure, failed: reply.failed ?? 'unreadable' }
}
