const entries = 'entries'

/** Runs one request on an IndexedDB database, for what is too large for the key-value storage, or too secret. */
export async function within<T>(
  database: string,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => IDBRequest<T> | IDBRequest,
): Promise<T> {
  const opened = await open(database)
  const ended = new AbortController()
  let isLeft = false
  try {
    return await new Promise<T>((resolve, reject) => {
      const transaction = opened.transaction(entries, mode)
      const request = work(transaction.objectStore(entries))
      transaction.oncomplete = () => resolve(request.result as T)
      transaction.onabort = () => reject(transaction.error ?? request.error)
      // Safari freezes a page that is left in the middle of a write, and then no other page can write.
      const leave = () => {
        try {
          transaction.abort()
          isLeft = true
        } catch {
          // Too late to abort: everything is written already.
        }
      }
      addEventListener('pagehide', leave, { signal: ended.signal })
    })
  } catch (error) {
    if (!isLeft) throw error
  } finally {
    ended.abort()
    opened.close()
  }
  // The write was aborted when the page was left: it is repeated once the browser restores the page.
  await new Promise((resolve) => addEventListener('pageshow', resolve, { once: true }))
  return within(database, mode, work)
}

function open(database: string) {
  return new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open(database, 1)
    request.onupgradeneeded = () => request.result.createObjectStore(entries)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}
