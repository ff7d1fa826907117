import { within } from '../database.ts'
import { runsInApp } from '../runsInApp.ts'

/** Passwords that the phone remembers. */
export type SecretName =
  /** The login's remembered password, for the start page. */
  | 'Password'
  /** The account's password, which the pay API's sign-in asks for again. */
  | 'accountPassword'

/**
 * The protected store of the app: encrypted under a key that can't be exported. Pages in a phone browser store no
 * passwords.
 */
export interface Secrets {
  get(name: SecretName): Promise<string | undefined>
  set(name: SecretName, value: string): Promise<void>
  remove(...names: SecretName[]): Promise<void>
}

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

const database = 'secrets'
const keyEntry = 'key'

export const secrets: Secrets = {
  get: (name) =>
    whereKept(async () => {
      const sealed = await within<Sealed | undefined>(database, 'readonly', (store) => store.get(name))
      if (!sealed) return
      const data = await crypto.subtle.decrypt(cipher(name, sealed.iv), await protectionKey(), sealed.data)
      return new TextDecoder().decode(data)
    }),

  set: (name, value) =>
    whereKept(async () => {
      const iv = crypto.getRandomValues(new Uint8Array(12))
      const data = await crypto.subtle.encrypt(
        cipher(name, iv),
        await protectionKey(),
        new TextEncoder().encode(value),
      )
      await within(database, 'readwrite', (store) => store.put({ iv, data } satisfies Sealed, name))
    }),

  remove: (...names) =>
    whereKept(async () => {
      for (const name of names) await within(database, 'readwrite', (store) => store.delete(name))
    }),
}

/** Undefined where the browser has no protected store, or refuses it. */
async function whereKept<T>(work: () => Promise<T>): Promise<T | undefined> {
  if (!runsInApp() || !globalThis.crypto?.subtle || !globalThis.indexedDB) return
  try {
    return await work()
  } catch (error) {
    console.warn('The protected store did not answer', error)
    return
  }
}

/** The name is sealed with the value, so that no entry can take another's place. */
function cipher(name: SecretName, iv: Uint8Array<ArrayBuffer>): AesGcmParams {
  return { name: 'AES-GCM', iv, additionalData: new TextEncoder().encode(name) }
}

async function protectionKey(): Promise<CryptoKey> {
  const read = () => within<CryptoKey | undefined>(database, 'readonly', (store) => store.get(keyEntry))
  const kept = await read()
  if (kept) return kept
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ])
  // Two requests may both have found none: the first key that is added stays.
  await within(database, 'readwrite', (store) => store.add(made, keyEntry)).catch(() => {})
  const key = await read()
  if (!key) throw new Error('The key could not be kept')
  return key
}
