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

/** Of the whole document: what was sent before the pages were there, and what they then asked for. */
const ahead = new Map<string, Promise<Settled>>()
const asked = new Map<string, FirstCall[]>()

/** Whoever has touched the page may have changed what was answered before. */
let isBeginning = true
export function endBeginning(): void {
  isBeginning = false
  ahead.clear()
}

const keyOf = ({ server, path }: CallDefinition, fields: unknown) =>
  `${server} ${path} ${JSON.stringify(fields)}`

/** Sends what the page asked for when it started last, while its code is still on its way. */
export function sendFirstCalls(page: PageAddress): void {
  const calls = storage.get('firstCalls')?.[formatAddress(page)]
  if (!Array.isArray(calls)) return
  for (const { call, fields } of calls) {
    const key = keyOf(call, fields)
    if (!ahead.has(key)) ahead.set(key, request(call, fields))
  }
}

/**
 * For what a page shows first: asks as the call itself does, and the next start of the page sends the same before the
 * page's code is there. Only for calls that change nothing. An answer that was sent for ahead is taken once; when it
 * failed, or the page wants something else now, the page's own request brings it.
 */
export async function askFirst<Fields, Reply extends Settled>(
  page: PageAddress,
  call: Call<Fields, Reply>,
  fields: NoInfer<Fields>,
): Promise<Reply> {
  if (!isBeginning) return call(fields)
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
