import { within } from '@/phone/database.ts'
import type { VisitInput } from './visit.ts'

/** "sign": with or without a check-in; "summary": of a visit whose check-in was made before. */
export type VisitKind = 'sign' | 'summary'

/** A visit that is not with the platform yet. Photos make it too large for the key-value storage. */
export interface KeptVisit {
  /** The account, and what its page was opened for. */
  key: string
  account: string
  kind: VisitKind
  input: VisitInput
  /** It was sent, and the network let it down. */
  isDue: boolean
  at: number
}

const database = 'visits'

/** A browser that keeps nothing has nothing to answer: the page itself still holds what was typed. */
const whereKept = <T>(work: Promise<T>): Promise<T | undefined> =>
  work.catch((error: unknown) => void console.warn('A visit could not be kept on the phone', error))

export const keptVisits = {
  read: (key: string) =>
    whereKept(within<KeptVisit | undefined>(database, 'readonly', (store) => store.get(key))),

  /** False when the phone has no room for it. */
  write: async (visit: KeptVisit): Promise<boolean> =>
    (await whereKept(
      within<IDBValidKey>(database, 'readwrite', (store) =>
        // A reactive record can't be stored as it is.
        store.put(JSON.parse(JSON.stringify(visit)), visit.key),
      ),
    )) !== undefined,

  remove: (key: string) => whereKept(within(database, 'readwrite', (store) => store.delete(key))),

  /** Those that an account has still to send, the oldest first. */
  async due(account: string): Promise<KeptVisit[]> {
    const all = await whereKept(within<KeptVisit[]>(database, 'readonly', (store) => store.getAll()))
    return (all ?? [])
      .filter((one) => one.isDue && one.account === account)
      .sort((one, other) => one.at - other.at)
  },
}
