import { storage, type SentPayment, type Stored } from '@/shared/session/storage.ts'
import type { Note } from './SentOnce.ts'

/** What is kept so, each under a key of its own. */
interface Noted {
  sentOrders: string
  sentPayments: SentPayment
  sentTransfers: string
  sentOutputs: string
}

/** A note that outlives the page, the app and the login. `about` names whose it is, or what it is for. */
export function lastingNote<Key extends keyof Noted>(key: Key, about: string): Note<Noted[Key]> {
  type All = Record<string, Noted[Key]>
  const all = () => (storage.get(key) ?? {}) as All
  const keep = (notes: All) => storage.set(key, notes as Stored<Key>)
  return {
    read: () => all()[about],
    write: (sent) => keep({ ...all(), [about]: sent }),
    erase(sent) {
      const { [about]: noted, ...others } = all()
      // Another tab may have sent one since: that one stays.
      if (JSON.stringify(noted) === JSON.stringify(sent)) keep(others)
    },
  }
}
