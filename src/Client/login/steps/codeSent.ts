import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'

/** Waits until a code is on its way to the phone; false when the user has been told why it isn't. */
export async function codeSent(request: Promise<Settled>): Promise<boolean> {
  const { Result, Message } = await request
  toast(Message || (Result ? '验证码已发送' : '验证码发送失败，请稍后重试'))
  return Result
}
