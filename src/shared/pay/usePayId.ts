import { GetOrderId } from '@/platform/confirmation.ts'
import { runStorage, storage } from '@/kit/session/storage.ts'

const keys = ['confirmPayid', 'confirmTranPayid', 'confirmCrPayid'] as const
export type PayIdKey = (typeof keys)[number]

/** After the answer to a payment from the deposit, whatever it says. */
export function endPayments(id: string): void {
  spendPayId(id)
  storage.empty(...keys, 'uploadCount')
  runStorage.remove('fromDeposData')
}

/** What was paid under this id keeps its vouchers. The next payment has others. */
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
    // What was sent already may have been booked: it is sent as the same again, in whatever way.
    const id = kept ?? storage.get('sentTransfers')?.[about] ?? (await GetOrderId({})).data
    if (!id) return
    storage.set(key, id)
    storage.set('payIds', { ...storage.get('payIds'), [own]: id })
  }
  let prepared = makePayId()
  /** The next payment begins on this page. */
  const renew = () => (prepared = makePayId())

  /** "" when there is none. */
  async function payId(): Promise<string> {
    await prepared
    // What was paid has given its id away, and another tab may be about to pay something else.
    if (!known() || known() !== storage.get(key)) await renew()
    return known() ?? ''
  }
  return { payId, renew }
}
