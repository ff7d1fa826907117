import { whereTo } from '@/phone/device/destination.ts'

export type ScannedCode =
  | { kind: 'product'; Pid: string }
  | { kind: 'page'; address: string }
  /** A barcode, a model or a name: what the goods are searched by. */
  | { kind: 'words'; text: string }
  /** An address that has nothing to do with the platform's goods. */
  | { kind: 'foreign' }

/**
 * What a code from anywhere leads to. Of addresses only the product that they name is read, whatever host they are
 * of; nothing is opened but pages of this client.
 */
export function readScannedCode(text: string, origin: string): ScannedCode {
  const code = text.trim()
  const destination = /^[a-z][a-z\d+.-]*:/i.test(code) ? whereTo(code, origin, []) : undefined
  if (!destination) return { kind: 'words', text: code }
  if (destination.kind === 'refused') return { kind: 'foreign' }
  const Pid = productIn(new URL(destination.address, origin))
  if (Pid) return { kind: 'product', Pid }
  return destination.kind === 'page' ? destination : { kind: 'foreign' }
}

/** Links of the app, of the open mall and of shares name the product each in their way, some behind the "#". */
function productIn({ searchParams, hash }: URL): string | undefined {
  for (const fields of [searchParams, new URLSearchParams(hash.slice(hash.indexOf('?') + 1))]) {
    for (const [name, value] of fields) {
      if (/^pids?$/i.test(name) && /^\w+$/.test(value)) return value
    }
  }
}
