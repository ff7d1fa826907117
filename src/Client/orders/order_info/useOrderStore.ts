import { watch, type Ref } from 'vue'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { OrderEdits, OrderStore } from './orderEdits.ts'

/** Takes over the store that was chosen for an order. In a browser the answer waits in storage, with its order. */
export function useOrderStore(orderid: string, edits: Ref<OrderEdits | undefined>): void {
  const { view } = usePage()

  function readStore(): void {
    const text = view.inApp ? undefined : storage.get('storeInfoObj')
    if (!text || !edits.value) return
    const { orderid: owner, ...store } = JSON.parse(text) as OrderStore & { orderid?: string }
    if (owner === orderid) edits.value.store = store
  }

  view.on('functionVarlenAddress', (store) => edits.value && (edits.value.store = store))
  watch(edits, readStore, { immediate: true })
  useShownAgain(readStore)
}
