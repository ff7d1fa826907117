import type { Ref } from 'vue'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { OrderEdits } from './orderEdits.ts'

/** Takes over the store that was chosen for an order. In a browser the answer waits in storage, with its order. */
export function useOrderStore(orderid: string, edits: Ref<OrderEdits>): void {
  const { view } = usePage()

  function readStore(): void {
    const kept = view.inApp ? undefined : storage.get('storeInfoObj')
    if (!kept) return
    const { orderid: owner, ...store } = kept
    if (owner === orderid) edits.value.store = store
  }

  view.on('functionVarlenAddress', (store) => (edits.value.store = store))
  readStore()
  useShownAgain(readStore)
}
