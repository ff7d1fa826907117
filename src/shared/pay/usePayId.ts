import { GetOrderId } from '@/platform/QorvwebCustomrOrderService.ts'
import { runStorage, storage } from '@/shared/session/storage.ts'

export type PayIdKey = 'confirmPayid' | 'confirmTranPayid' | 'confirmCrPayid'

/** After the answer to a payment from the deposit, whatever it says. */
export function endPayments(): void {
  storage.empty('confirmPayid', 'confirmTranPayid', 'confirmCrPayid', 'uploadCount')
  runStorage.remove('fromDeposData')
}

/** What was paid under this id from the deposit keeps its vouchers. The next payment has others. */
export function spendPayId(id: string | undefined): void {
  if (id && id === storage.get('confirmPayid')) storage.empty('confirmPayid', 'uploadCount')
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

  /** "" when there is none. */
  async function payId(): Promise<string> {
    await prepared
    // Another tab may have begun to pay something else, and what was paid has given its id away.
    if (!isOwn() || !storage.get(key)) await renew()
    return storage.get(key) ?? ''
  }
  return { payId, renew }
}
