import { within } from '@/phone/database.ts'
import type { CompetitorInput } from './competitor.ts'
import type { VisitInput } from './visit.ts'

/** What a salesman writes at a customer's, by kind. */
export interface KeptInputs {
  /** A visit, with or without a check-in. */
  sign: VisitInput
  /** A visit whose check-in was made before. */
  summary: VisitInput
  /** A check-in alone. */
  clockIn: VisitInput
  competitor: CompetitorInput
}
export type KeptKind = keyof KeptInputs

/** What is not with the platform yet. Photos make it too large for the key-value storage. */
export interface Kept<Kind extends KeptKind = KeptKind> {
  /** The account, and what its page was opened for. */
  key: string
  account: string
  kind: Kind
  input: KeptInputs[Kind]
  /** It was sent, and the network let it down. */
  isUnsent: boolean
  at: number
  /** Until then somebody waited for the answer. What has gone may be with the platform without one. */
  goesUntil?: number
}

const database = 'visits'

/** A browser that keeps nothing has nothing to answer: the page itself still holds what was typed. */
const whereKept = <T>(work: Promise<T>): Promise<T | undefined> =>
  work.catch((error: unknown) => void console.warn('A visit could not be kept on the phone', error))

const day = 24 * 3_600_000

/** Whoever is at it says so again before that, in ms. */
export const lockTime = 60_000

export const isGoing = ({ goesUntil = 0 }: Kept): boolean => goesUntil > Date.now()

export const keptVisits = {
  read: <Kind extends KeptKind>(key: string) =>
    whereKept(within<Kept<Kind> | undefined>(database, 'readonly', (store) => store.get(key))),

  /** False when the phone has no room for it. */
  write: async (kept: Kept): Promise<boolean> =>
    (await whereKept(
      within<IDBValidKey>(database, 'readwrite', (store) =>
        // A reactive record can't be stored as it is.
        store.put(JSON.parse(JSON.stringify(kept)), kept.key),
      ),
    )) !== undefined,

  remove: (key: string) => whereKept(within(database, 'readwrite', (store) => store.delete(key))),

  /** Those that an account has still to send, the oldest first. */
  async unsent(account: string): Promise<Kept[]> {
    const all = (await whereKept(within<Kept[]>(database, 'readonly', (store) => store.getAll()))) ?? []
    // The app has ended with a check-in that was never sent: nobody comes back to it.
    const isLeft = ({ kind, isUnsent, at }: Kept) => kind === 'clockIn' && !isUnsent && at < Date.now() - day
    for (const one of all.filter(isLeft)) void keptVisits.remove(one.key)
    return all
      .filter((one) => one.isUnsent && one.account === account && !isGoing(one))
      .sort((one, other) => one.at - other.at)
  },
}
