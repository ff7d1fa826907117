import { GetOrderId } from '@/platform/QorvwebCustomrOrderService.ts'
import { runStorage, storage } from '@/shared/session/storage.ts'

export type PayIdKey = 'confirmPayid' | 'confirmTranPayid' | 'confirmCrPayid'

/** After the answer to a payment from the deposit, whatever it says. */
export function endPayments(): void {
  storage.empty('confirmPayid', 'confirmTranPayid', 'confirmCrPayid', 'uploadCount')
  runStorage.remove('fromDeposData')
}

/**
 * The id of the payment being made, under which its vouchers are kept. One that has no answer yet stays, also for the
 * next start of the page. `about` tells what it pays: other money gets another id, without the vouchers of this one.
 */
export function usePayId(key: PayIdKey, about = '') {
  async function makePayId(): Promise<void> {
    if (storage.get(key) && isOwn()) return
    storage.empty(key, 'uploadCount')
    storage.set('payIdOwners', { ...storage.get('payIdOwners'), [key]: about })
    // What was sent already may have been booked: it is sent as the same again, in whatever way.
    const id = storage.get('sentTransfers')?.[about] ?? (await GetOrderId({})).data
    if (id) storage.set(key, id)
  }
  const isOwn = () => (storage.get('payIdOwners')?.[key] ?? '') === about
  let prepared = makePayId()
  /** The next payment begins on this page. */
  const renew = () => (prepared = makePayId())

  /** "" when there is none. After an answer about the deposit the next payment begins with the choice of its way. */
  async function payId(): Promise<string> {
    await prepared
    // Another tab may have begun to pay something else.
    if (!isOwn() || (key !== 'confirmPayid' && !storage.get(key))) await renew()
    return storage.get(key) ?? ''
  }
  return { payId, renew }
}
