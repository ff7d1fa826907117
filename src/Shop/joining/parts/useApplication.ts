import type { Settled } from '@/platform/call.ts'
import { isLost } from '@/shared/sending/lostAnswer.ts'
import { useNewId } from '@/shared/sending/useNewId.ts'

/**
 * Sends an application under an id that it has from the start, also after a reload. The platform takes none twice: by
 * asking once more one learns what became of one without an answer.
 */
export function useApplication() {
  const { id } = useNewId()
  async function send<Reply extends Settled>(request: () => Promise<Reply>): Promise<Reply> {
    const reply = await request()
    return isLost(reply) ? request() : reply
  }
  return { id, send }
}
