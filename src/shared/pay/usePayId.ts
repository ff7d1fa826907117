import { GetOrderId } from '@/platform/confirmation.ts'
import { runStorage, storage } from '@/kit/session/storage.ts'

const keys = ['confirmPayid', 'confirmTranPayid', 'confirmCrPayid'] as const
export type PayIdKey = (typeof keys)[number]

/** Ends a payment from the deposit, whatever the answer was: its id and form are dropped. */
export function endPayments(id: string): void {
  spendPayId(id)
  storage.empty(...keys, 'uploadCount')
  runStorage.remove('fromDeposData')
}

/** Drops the id of a booked payment, which keeps its vouchers. The next payment gets another. */
export function spendPayId(id: string): void {
  const open = Object.entries(storage.get('payIds') ?? {})
  storage.set('payIds', Object.fromEntries(open.filter(([, one]) => one !== id)))
  for (const key of keys) if (storage.get(key) === id) storage.empty(key, 'uploadCount')
}

/**
 * The id of the payment being made, under which its vouchers are kept. One that has no answer yet stays, also for the
 * next start of the page. `about` tells what it pays: other money has another id, whichever is paid first.
 */
export function usePayId(key: PayIdKey, about: string) {
  const own = `${key}/${about}`
  const known = () => storage.get('payIds')?.[own]

  async function makePayId(): Promise<void> {
    const kept = known()
    if (kept && kept === storage.get(key)) return
    storage.empty(key, 'uploadCount')
    // A payment that got no answer may have been booked: it keeps its id, in whatever way it is sent again.
    const id = kept ?? storage.get('sentTransfers')?.[about] ?? (await GetOrderId({})).data
    if (!id) return
    storage.set(key, id)
    storage.set('payIds', { ...storage.get('payIds'), [own]: id })
  }
  let prepared = makePayId()
  /** Prepares the id of the next payment on this page. */
  const renew = () => (prepared = makePayId())

  /** "" when there is none. */
  async function payId(): Promise<string> {
    await prepared
    // The id may have been spent by a payment, or replaced by one in another tab.
    if (!known() || known() !== storage.get(key)) await renew()
    return known() ?? ''
  }
  return { payId, renew }
}
