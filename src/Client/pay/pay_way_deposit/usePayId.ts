import { GetOrderId } from '@/platform/QorvwebCustomrOrderService.ts'
import { storage } from '@/shared/session/storage.ts'

/** The id of the payment being made. One that has no answer yet stays, also for the next start of the page. */
export function usePayId() {
  async function CreatePayOrderId(): Promise<void> {
    if (storage.get('confirmPayid')) return
    const { data } = await GetOrderId({})
    if (data) storage.set('confirmPayid', data)
  }
  const prepared = CreatePayOrderId()

  /** "" after an answer: the next payment begins anew. */
  return async function payId(): Promise<string> {
    await prepared
    return storage.get('confirmPayid') ?? ''
  }
}
