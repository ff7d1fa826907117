import { GetOrderId } from '@/platform/QorvwebCustomrOrderService.ts'
import { storage } from '@/shared/session/storage.ts'

export type PayIdKey = 'confirmPayid' | 'confirmTranPayid' | 'confirmCrPayid'

/**
 * The id of the payment being made, under which its vouchers are kept. One that has no answer yet stays, also for the
 * next start of the page; `belongsElsewhere` tells those that another payment was sent with.
 */
export function usePayId(key: PayIdKey, belongsElsewhere: (id: string) => boolean = () => false) {
  async function CreatePayOrderId(): Promise<void> {
    const kept = storage.get(key)
    if (kept && !belongsElsewhere(kept)) return
    const { data } = await GetOrderId({})
    if (data) storage.set(key, data)
  }
  let prepared = CreatePayOrderId()

  return {
    /** "" after an answer: the next payment begins anew. */
    async payId(): Promise<string> {
      await prepared
      return storage.get(key) ?? ''
    },
    /** The next payment begins on this page. */
    renew: () => (prepared = CreatePayOrderId()),
  }
}
