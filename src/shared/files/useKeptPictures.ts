import { watch } from 'vue'
import { within } from '@/phone/database.ts'
import type { useNewId } from '@/kit/sending/useNewId.ts'

/**
 * Keeps chosen pictures over a reload: they are too large for the storage that keeps typed text. Another visit of the
 * page begins without them.
 */
export function useKeptPictures<Value extends object>(
  database: string,
  { id, isKept }: ReturnType<typeof useNewId>,
  now: () => Value,
  restore: (kept: Value) => void,
): void {
  const inDatabase = <T>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest<T>) =>
    within<T>(database, mode, work).catch((error: unknown) => {
      console.warn('Pictures could not be kept on the phone', error)
      return undefined
    })

  async function read(): Promise<void> {
    const kept = await inDatabase<Value | undefined>('readonly', (store) => store.get(id))
    if (kept) restore(kept)
  }
  void (isKept ? read() : inDatabase('readwrite', (store) => store.clear()))
  watch(now, (value) => inDatabase('readwrite', (store) => store.put(value, id)))
}
