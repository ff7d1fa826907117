import { AddCustomerSuggestion } from '@/platform/customer.ts'
import { GetOrderId } from '@/platform/confirmation.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { isLost, unsure } from '@/kit/sending/lostAnswer.ts'

/**
 * The id of the feedback being written, for files that are attached before it is sent; "" when the platform gave none.
 * All tries to send this feedback use the same id, also after a reload.
 */
export function useFeedbackId() {
  const own = useKeptValue('feedback', () => ({ id: '' }), { typed: true })
  let asked: Promise<string> | undefined

  async function ask(): Promise<string> {
    const { data: id = '' } = await GetOrderId({})
    own.value = { id }
    return id
  }
  return {
    feedbackId: async () => own.value.id || (asked ??= ask().finally(() => (asked = undefined))),
    /** The next feedback gets a new id. */
    forget: () => void (own.value = { id: '' }),
  }
}

/** Answers why it wasn't sent, "" when it was. */
export async function sendFeedback(Content: string, Phone: string, AttachmentId: string): Promise<string> {
  const reply = await AddCustomerSuggestion({ Content, Phone, AttachmentId })
  if (reply.Result) return ''
  return isLost(reply) ? unsure : reply.Message || '提交失败'
}
