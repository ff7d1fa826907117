import { storage, type SentPayment, type SentPresell, type Stored } from '@/kit/session/storage.ts'
import { maxRequestTime } from './lostAnswer.ts'
import type { PendingStore } from './SentOnce.ts'

/** The storage keys of pending requests, with what each holds. */
interface Noted {
  sentOrders: string
  sentPayments: SentPayment
  sentTransfers: string
  sentOutputs: string
  sentPresells: SentPresell
}

export interface StoredPending<Sent> extends PendingStore<Sent> {
  write(sent: Sent, until?: number): void
  until(): number
}

/** Remembers a request beyond the page, the app and the login. `about` names whose it is, or what it is for. */
export function pendingInStorage<Key extends keyof Noted>(
  key: Key,
  about: string,
): StoredPending<Noted[Key]> {
  type All = Record<string, Noted[Key]>
  const all = () => (storage.get(key) ?? {}) as All
  const keep = (notes: All) => storage.set(key, notes as Stored<Key>)
  const times = () => storage.get('sentUntil') ?? {}
  const timeKey = `${key}/${about}`
  return {
    read: () => all()[about],
    until: () => times()[timeKey] ?? 0,
    write(sent, until = Date.now() + maxRequestTime) {
      keep({ ...all(), [about]: sent })
      storage.set('sentUntil', { ...times(), [timeKey]: until })
    },
    erase(sent) {
      const { [about]: noted, ...others } = all()
      // Another tab may have sent one since: that one stays.
      if (JSON.stringify(noted) !== JSON.stringify(sent)) return
      keep(others)
      const { [timeKey]: _, ...otherTimes } = times()
      storage.set('sentUntil', otherTimes)
    },
  }
}
