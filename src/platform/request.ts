import { beginWork } from '../phone/whenIdle.ts'
import { runsInApp } from '../phone/runsInApp.ts'
import { localStore } from '../phone/store.ts'
import { settings } from '../settings.ts'
import type { BareReply, CallDefinition, Failure, Settled } from './call.ts'
import { isSessionExpired, reportSessionExpired } from './sessionExpired.ts'
import { isServerError, isWebPage, readableText, recordIn } from './readable.ts'
import { mayAskForSession } from './sessionOwner.ts'

const messages: Record<Failure, string> = {
  timeout: '请求超时，请稍后重试',
  network: '网络异常，请稍后重试',
  server: '网络异常，请稍后重试',
  // No message: an unreadable reply counts as no data, and the page stays as it was.
  unreadable: '',
  session: '登录已失效',
}

/** Sends one call. It always settles; see `Settled`. */
export async function request<Reply extends Settled>(
  definition: CallDefinition,
  fields: Record<string, unknown>,
): Promise<Reply> {
  if (!definition.anyone && !mayAskForSession()) return failed(definition, 'session')
  const token = localStore.get('token')
  const abort = new AbortController()
  const timer = setTimeout(() => abort.abort(), definition.timeout)
  const endWork = beginWork()
  let text: string
  try {
    const response = await fetch(...form(definition, fields, abort.signal))
    text = await response.text()
    if (!response.ok) return failed(definition, 'server')
  } catch {
    if (abort.signal.aborted) return failed(definition, 'timeout')
    await pageGone()
    return failed(definition, 'network')
  } finally {
    clearTimeout(timer)
    endWork()
  }
  const reply = read<Reply>(definition, text)
  const refusal = refusalIn(reply, definition)
  if (definition.anyone || !isSessionExpired(refusal)) return reply
  // Reported only while the session that has sent this is the current one: a login may have replaced it meanwhile.
  const isNews = localStore.get('token') === token
  return failed(definition, 'session', isNews ? reportSessionExpired(refusal) : undefined)
}

/**
 * An iPhone's browser ends a page's requests as soon as its user leaves, and the page itself a moment later. What the
 * page does about a failure would lead them elsewhere.
 */
const pageGone = () => new Promise((resolve) => setTimeout(resolve, runsInApp() ? 0 : 500))

function refusalIn(reply: BareReply<unknown>, { verbatim }: CallDefinition): string {
  if (!reply.Result) return reply.Message
  const record = verbatim && typeof reply.data === 'string' ? recordIn(reply.data) : undefined
  return record?.Result === false ? String(record.Message) : ''
}

function failed<Reply extends Settled>(
  { name }: CallDefinition,
  failure: Failure,
  Message = messages[failure],
): Reply {
  console.warn(`${name}: ${failure}`)
  return { Result: false, Message, failed: failure } as Reply
}

function form(
  { server, path, verb, encoding, anyone, keepalive }: CallDefinition,
  fields: Record<string, unknown>,
  signal: AbortSignal,
) {
  const url = new URL(host(server) + path)
  const headers = new Headers()
  let body: BodyInit | undefined
  const texts = Object.entries(fields).map(([name, value]) => [name, asText(value)] as const)
  if (encoding === 'query') texts.forEach(([name, value]) => url.searchParams.append(name, value))
  else if (encoding === 'form') body = new URLSearchParams(texts.map(([name, value]) => [name, value]))
  else if (encoding === 'plainForm') {
    headers.set('Content-Type', 'application/x-www-form-urlencoded')
    body = texts.map((field) => field.join('=')).join('&')
  } else if (encoding === 'multipart') {
    body = new FormData()
    for (const [name, value] of Object.entries(fields)) {
      // A list of texts is sent as one field for each text.
      for (const one of isTexts(value) ? value : [value])
        body.append(name, one instanceof Blob ? one : asText(one))
    }
  } else {
    headers.set('Content-Type', 'application/json;charset=UTF-8')
    body = JSON.stringify(fields)
  }
  // A login mustn't carry the token of whoever was there before.
  if (server === 'rest' && !anyone) headers.set('Authorization', localStore.get('token') ?? '')
  if (server === 'pay') headers.set('Authorization', localStore.get('payToken') ?? '')
  return [url, { method: verb, headers, body, signal, keepalive }] as const
}

const isTexts = (value: unknown): value is string[] =>
  Array.isArray(value) && value.length > 0 && value.every((one) => typeof one === 'string')

function asText(value: unknown): string {
  if (value === undefined || value === null) return ''
  return typeof value === 'object' ? JSON.stringify(value) : String(value)
}

function host(server: CallDefinition['server']): string {
  if (server === 'data') return settings.dataReqaddress
  if (server === 'rest') return settings.integralUrl
  if (server === 'pay') return settings.payApiUrl
  if (server === 'erp') return settings.erpApiUrl
  return localStore.get('customWebUrl') || settings.pcwebUrl
}

/** The platform writes null for what a record hasn't, or leaves it out. Here it is always left out. */
function withoutNulls(this: unknown, _name: string, value: unknown): unknown {
  return value === null && !Array.isArray(this) ? undefined : value
}

function read<Reply extends Settled>(definition: CallDefinition, text: string): Reply {
  if (definition.reply === 'text') return readText(definition, text)
  if (text === '' || text === 'null') {
    const isBare = definition.reply === 'record'
    return { Result: isBare, Message: '', ...(isBare ? {} : { empty: true }) } as unknown as Reply
  }
  let reply: unknown
  try {
    reply = JSON.parse(text, definition.intact ? undefined : withoutNulls)
  } catch {
    return failed(definition, 'unreadable')
  }
  if (definition.reply === 'record') {
    const data = withWords(reply) as Partial<Settled> | undefined
    // A refusal comes in an envelope, even from a service without one. Its words also stay in `data`.
    const isRefused = data?.Result === false
    return { Result: !isRefused, Message: (isRefused && data.Message) || '', data } as unknown as Reply
  }
  if (!reply || typeof reply !== 'object') return failed(definition, 'unreadable')
  const isDone = (reply as Partial<Settled>).Result === true
  const { Message } = (isDone && definition.verbatim ? reply : withWords(reply)) as Partial<Settled>
  return {
    ...reply,
    Result: isDone,
    Message: typeof Message === 'string' ? Message : '',
  } as unknown as Reply
}

/** Makes the `Message` of a reply readable, where it has one. */
function withWords(reply: unknown): unknown {
  const { Message } = (reply ?? {}) as { Message?: unknown }
  return typeof Message === 'string' ? { ...(reply as object), Message: readableText(Message) } : reply
}

function readText<Reply extends Settled>(definition: CallDefinition, text: string): Reply {
  const { done, verbatim } = definition
  const answer = (data: string) =>
    ({ Result: true, Message: '', data: data || undefined }) as unknown as Reply
  if (verbatim) return answer(text)
  if (isWebPage(text)) return failed(definition, 'unreadable')
  const record = recordIn(text)
  const isRefused = record
    ? record.Result === false || (done && !record.Result)
    : done?.test(text.trim()) === false || isServerError(text)
  if (!isRefused) return answer(record ? text : readableText(text))
  const words = readableText(text)
  // "False" and numbers are no message, and neither is a "True" where `done` expects another word.
  return {
    ...record,
    Result: false,
    Message: /^(true|false|-?\d+)$/i.test(words) ? '' : words,
  } as unknown as Reply
}
