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

/** A draft or unsent record on the phone. Photos make it too large for the key-value storage. */
export interface Kept<Kind extends KeptKind = KeptKind> {
  /** Account, kind, and the ids that the form was opened with. */
  key: string
  account: string
  kind: Kind
  input: KeptInputs[Kind]
  /** It was sent, but no answer says that it has arrived. */
  isUnsent: boolean
  at: number
  /** Until this time it counts as being sent. After that, the platform may have it although no answer came. */
  goesUntil?: number
}

const database = 'visits'

/** Undefined when the browser can't store anything: the open page still holds the input. */
const orUndefined = <T>(work: Promise<T>): Promise<T | undefined> =>
  work.catch((error: unknown) => void console.warn('A visit could not be kept on the phone', error))

const day = 24 * 3_600_000

/** How long a page that sends a record keeps others from sending it too, in ms. */
export const lockTime = 60_000

export const isGoing = ({ goesUntil = 0 }: Kept): boolean => goesUntil > Date.now()

export const keptVisits = {
  read: <Kind extends KeptKind>(key: string) =>
    orUndefined(within<Kept<Kind> | undefined>(database, 'readonly', (store) => store.get(key))),

  /** False when the phone has no room for it. */
  write: async (kept: Kept): Promise<boolean> =>
    (await orUndefined(
      within<IDBValidKey>(database, 'readwrite', (store) =>
        // A reactive record can't be stored as it is.
        store.put(JSON.parse(JSON.stringify(kept)), kept.key),
      ),
    )) !== undefined,

  remove: (key: string) => orUndefined(within(database, 'readwrite', (store) => store.delete(key))),

  /** The account's unsent records, the oldest first. */
  async unsent(account: string): Promise<Kept[]> {
    const all = (await orUndefined(within<Kept[]>(database, 'readonly', (store) => store.getAll()))) ?? []
    // Check-ins that were begun a day ago and never sent are deleted: nobody returns to them.
    const isLeft = ({ kind, isUnsent, at }: Kept) => kind === 'clockIn' && !isUnsent && at < Date.now() - day
    for (const one of all.filter(isLeft)) void keptVisits.remove(one.key)
    return all
      .filter((one) => one.isUnsent && one.account === account && !isGoing(one))
      .sort((one, other) => one.at - other.at)
  },
}
