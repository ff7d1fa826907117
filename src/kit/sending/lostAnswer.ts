import type { Settled } from '@/platform/call.ts'

/** Whether the platform has made a change; undefined when it can't be asked. */
export type Verify = () => Promise<boolean | undefined>

export const unsure = '没有收到回复，不确定是否成功，请检查网络后重试'

/** Longer than a server works at one request: what it hasn't made by then, in ms, it never will. */
export const maxRequestTime = 60_000

/** Whether a request may still be carried out. A clock that was set back doesn't prolong that. */
export const isOpen = (until: number): boolean => until > Date.now() && until - Date.now() <= maxRequestTime

/** Whether a change may have been made though nobody said so: the answer is missing or empty. */
export const isLost = ({ failed, empty }: Settled & { empty?: boolean }): boolean =>
  !!empty || (!!failed && failed !== 'session')

/**
 * Why a change wasn't made, in the platform's words; `failure` where there are none. After a lost answer: that nobody
 * knows.
 */
export const failureText = (reply: Settled, failure: string): string =>
  isLost(reply) ? unsure : reply.Message || failure

/**
 * Awaits the reply to a change. Without one, `verify` asks the platform whether the change was made, and that counts;
 * when it isn't found, nobody knows. For changes that may be sent twice; what may not goes through `SentOnce`.
 */
export async function verifyIfLost<Reply extends Settled>(
  request: Promise<Reply>,
  verify: Verify,
): Promise<Reply> {
  const reply = await request
  if (!isLost(reply)) return reply
  let isMade = await verify()
  // A server that was too slow with its answer may still be at work.
  for (const pause of reply.failed === 'timeout' ? [4000, 8000] : [1000]) {
    if (isMade !== false) break
    await new Promise((resolve) => setTimeout(resolve, pause))
    isMade = await verify()
  }
  if (isMade) return { ...reply, Result: true, Message: '', failed: undefined }
  return { ...reply, Message: unsure, failed: reply.failed ?? 'unreadable' }
}
