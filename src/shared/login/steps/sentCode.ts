import { toast } from '@/phone/dialogs.ts'
import type { RestReply } from '@/platform/call.ts'
import { codePause } from '../useCodePause.ts'

/** Waits until a code is on its way to the phone; undefined when the user has been told why it isn't. */
export async function codeSent<Data>(
  request: Promise<RestReply<Data>>,
): Promise<RestReply<Data> | undefined> {
  const reply = await request
  toast(reply.Message || (reply.Result ? '验证码已发送' : '验证码发送失败，请稍后重试'))
  return reply.Result ? reply : undefined
}

/** Sends codes for a first step. Whoever comes back to it and goes on keeps the code that they have. */
export class SentCode<Data> {
  private last: { to: string; sentAt: number; data: Data | undefined } | undefined

  /** `to` is all that was typed. */
  async send(to: string, ask: () => Promise<RestReply<Data>>) {
    const isFresh = this.last?.to === to && Date.now() - this.last.sentAt < codePause
    if (isFresh) return this.last
    const reply = await codeSent(ask())
    return reply && (this.last = { to, sentAt: Date.now(), data: reply.BizData })
  }
}
