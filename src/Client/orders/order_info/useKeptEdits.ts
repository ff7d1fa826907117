import { parseRecord } from '@/phone/parseRecord.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { viewStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { carryOver, type OrderEdits } from './orderEdits.ts'

interface Kept {
  orderid: string
  edits: OrderEdits
  before: OrderEdits
}

/**
 * In a browser the way to another page and back loads this one anew. What was being changed about an order waits for it
 * in the meantime.
 */
export function useKeptEdits(orderid: string) {
  const { view } = usePage()
  const stored = viewStorage(view.id)
  // The page was still there.
  useShownAgain(() => stored.remove('edits'))

  return {
    keep(edits: OrderEdits, before: OrderEdits): void {
      if (!view.inApp) stored.set('edits', JSON.stringify({ orderid, edits, before } satisfies Kept))
    },
    /** Upon the order as it is now. */
    take(now: OrderEdits): OrderEdits {
      const kept = parseRecord<Kept>(stored.get('edits'))
      stored.remove('edits')
      return kept?.orderid === orderid ? carryOver(kept.edits, kept.before, now) : now
    },
  }
}
