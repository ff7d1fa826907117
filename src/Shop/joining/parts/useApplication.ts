import type { Settled } from '@/platform/call.ts'
import { isLost } from '@/kit/sending/lostAnswer.ts'
import { useNewId } from '@/kit/sending/useNewId.ts'

/**
 * Sends an application under an id that it has from the start, also after a reload. Under the same id the platform keeps
 * what was sent last, so one without an answer can be sent again, as it was or corrected.
 */
export function useApplication() {
  const { id } = useNewId()
  async function send<Reply extends Settled>(request: () => Promise<Reply>): Promise<Reply> {
    const reply = await request()
    return isLost(reply) ? request() : reply
  }
  return { id, send }
}
