import type { OrderDetail } from '@/platform/order.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { viewStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { OrderEdits } from './orderEdits.ts'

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
    keep(edits: OrderEdits): void {
      if (!view.inApp) stored.set('edits', JSON.stringify({ orderid, edits }))
    },
    /** None when they are those of another order, or the order's lines are others by now. */
    take(order: OrderDetail): OrderEdits | undefined {
      const text = stored.get('edits')
      if (!text) return
      stored.remove('edits')
      const kept = JSON.parse(text) as { orderid: string; edits: OrderEdits }
      const ids = (lines: OrderEdits['lines']) => lines.map(({ IdStr }) => IdStr).join()
      const isSame = kept.orderid === orderid && ids(kept.edits.lines) === ids(order.ProductDetailList)
      return isSame ? kept.edits : undefined
    },
  }
}
