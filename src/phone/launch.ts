import type { LaunchName } from './pages.ts'
import { parseRecord } from './parseRecord.ts'
import { sessionStore } from './store.ts'

/** What a page is started with. Records and lists never stand in the address: it is short, and it is logged. */
export type Launch = Record<string, string | number | boolean | object | null | undefined>

const handoverField = 'handover'

/** The page's launch parameters, whichever way they came. */
export class LaunchReader<Name extends string = LaunchName> {
  private readonly fields: URLSearchParams
  private readonly handover: Record<string, unknown>

  constructor(query: string) {
    this.fields = new URLSearchParams(query)
    const key = this.fields.get(handoverField)
    const handover =
      key === null ? {} : parseRecord<Record<string, unknown>>(sessionStore.get(handoverKey(key)))
    this.handover = handover ?? {}
    this.isForgotten = !handover
  }

  /** What was handed over with the address is gone: a logout has forgotten it. */
  readonly isForgotten: boolean

  /** A value that one of the client's own pages has handed over. Links can't set it. */
  handed(name: Name): unknown {
    return this.handover[name]
  }

  has(name: Name): boolean {
    return name in this.handover || this.fields.has(name)
  }

  /** "" when it was not given. */
  text(name: Name): string {
    const value = this.handover[name] ?? this.fields.get(name) ?? ''
    return typeof value === 'object' ? JSON.stringify(value) : String(value)
  }

  number(name: Name): number | undefined {
    const text = this.text(name).trim()
    const value = Number(text)
    return text !== '' && Number.isFinite(value) ? value : undefined
  }

  flag(name: Name): boolean {
    return this.text(name) === 'true'
  }

  record<T extends object>(name: Name): T | undefined {
    const value = this.handover[name]
    if (value && typeof value === 'object') return value as T
    return parseRecord<T>(this.text(name))
  }
}

/**
 * The query for launch values. Equal values give equal queries, by which an open view knows whether it already shows
 * what is asked for.
 */
export function launchQuery(launch: Launch = {}, personal: Launch = {}): string {
  const fields = new URLSearchParams()
  const handover: Launch = { ...personal }
  for (const [name, value] of Object.entries(launch)) {
    if (value === undefined || value === null) continue
    if (typeof value === 'object') handover[name] = value
    else fields.set(name, String(value))
  }
  if (Object.keys(handover).length) {
    const text = JSON.stringify(handover)
    const key = digest(text)
    if (sessionStore.get(handoverKey(key)) !== text) sessionStore.set(handoverKey(key), text)
    fields.set(handoverField, key)
  }
  const query = fields.toString()
  return query && '?' + query
}

export function joinQueries(first: string, second: string): string {
  return first && second ? `${first}&${second.slice(1)}` : first || second
}

/** Forgets what was handed over with an address, once no view uses it. */
export function forgetHandover(query: string): void {
  const key = new URLSearchParams(query).get(handoverField)
  if (key !== null) sessionStore.remove(handoverKey(key))
}

function handoverKey(key: string) {
  return 'handover.' + key
}

function digest(text: string) {
  let low = 0xdeadbeef
  let high = 0x41c6ce57
  for (let index = 0; index < text.length; index++) {
    const code = text.charCodeAt(index)
    low = Math.imul(low ^ code, 2654435761)
    high = Math.imul(high ^ code, 1597334677)
  }
  return (high >>> 0).toString(36) + (low >>> 0).toString(36)
}
