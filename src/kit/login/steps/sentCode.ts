import { toast } from '@/phone/dialogs.ts'
import type { RestReply } from '@/platform/call.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { codePause } from '@/kit/login/useCodePause.ts'

/** Awaits the request that sends a code, and tells the user how it went. Undefined when no code was sent. */
export async function codeSent<Data>(
  request: Promise<RestReply<Data>>,
): Promise<RestReply<Data> | undefined> {
  const reply = await request
  toast(reply.Message || (reply.Result ? '验证码已发送' : '验证码发送失败，请稍后重试'))
  return reply.Result ? reply : undefined
}

/**
 * Sends the verification code of a registration or a new password. `to` is all that was typed: going back and on again
 * with the same input sends no second code.
 */
export function useSentCode<Data>() {
  const last = useKeptValue('lastCode', (): { to: string; sentAt: number; data?: Data } => ({
    to: '',
    sentAt: 0,
  }))

  return async (to: string, ask: () => Promise<RestReply<Data>>) => {
    const isFresh = last.value.to === to && Date.now() - last.value.sentAt < codePause
    if (isFresh) return last.value
    const reply = await codeSent(ask())
    return reply && (last.value = { to, sentAt: Date.now(), data: reply.BizData })
  }
}
