import { formatAddress, type PageAddress } from '@/phone/address.ts'
import type { Call, CallDefinition, Settled } from '@/platform/call.ts'
import { request } from '@/platform/request.ts'
import { storage } from './storage.ts'

/** A call as the phone keeps it. */
export interface FirstCall {
  call: CallDefinition
  fields: Record<string, unknown>
}

const mostPages = 8
const mostCalls = 16

/** Prefetched answers by call, and the calls of this document's pages by address. */
const ahead = new Map<string, Promise<Settled>>()
const asked = new Map<string, FirstCall[]>()

/** After the first tap the user may have changed what a prefetched answer says. */
let isUntouched = true
export function dropPrefetched(): void {
  isUntouched = false
  ahead.clear()
}

const keyOf = ({ server, path }: CallDefinition, fields: unknown) =>
  `${server} ${path} ${JSON.stringify(fields)}`

/** Repeats the calls of the page's last start while its code is still loading. */
export function prefetchFirstCalls(page: PageAddress): void {
  const calls = storage.get('firstCalls')?.[formatAddress(page)]
  if (!Array.isArray(calls)) return
  for (const { call, fields } of calls) {
    const key = keyOf(call, fields)
    if (!ahead.has(key)) ahead.set(key, request(call, fields))
  }
}

/**
 * For what a page shows first: makes the call, and lets the page's next start make it before the code has loaded. Only
 * for calls that change nothing. A prefetched answer is used once; if it failed, or the page asks for something else by
 * now, a new request goes.
 */
export async function withPrefetch<Fields, Reply extends Settled>(
  page: PageAddress,
  call: Call<Fields, Reply>,
  fields: NoInfer<Fields>,
): Promise<Reply> {
  if (!isUntouched) return call(fields)
  remember(formatAddress(page), { call: { ...call }, fields: fields as Record<string, unknown> })
  const key = keyOf(call, fields)
  const sent = ahead.get(key)
  ahead.delete(key)
  const reply = await sent
  return reply && !reply.failed ? (reply as Reply) : call(fields)
}

function remember(address: string, call: FirstCall) {
  const key = keyOf(call.call, call.fields)
  const others = (asked.get(address) ?? []).filter((one) => keyOf(one.call, one.fields) !== key)
  const calls = [...others, call].slice(0, mostCalls)
  asked.set(address, calls)
  const former = Object.entries(storage.get('firstCalls') ?? {}).filter(([page]) => page !== address)
  storage.set('firstCalls', Object.fromEntries([[address, calls], ...former].slice(0, mostPages)))
}
