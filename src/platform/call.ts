import { request } from './request.ts'

/** Why a request brought no reply. */
export type Failure =
  | 'timeout'
  | 'network'
  /** There was an answer, and it was an error of the server's. */
  | 'server'
  | 'unreadable'
  | 'session'

/** Every request settles: one that failed comes back as a refusal that carries this mark. */
export interface Settled {
  Result: boolean
  /** The server's words on a refusal, or what to say about a failed request. */
  Message: string
  failed?: Failure
}

/** The reply envelope of the web services. */
export interface AsmxReply<Obj = unknown, Obj2 = unknown, Obj3 = unknown> extends Settled {
  ReturnObj?: Obj
  ReturnObj2?: Obj2
  ReturnObj3?: Obj3
  State?: number | string | boolean
  /** The service answered the empty text: there is no data. */
  empty?: true
}

/** The reply envelope of the REST API. */
export interface RestReply<Data = unknown> extends Settled {
  BizData?: Data
  /** Stands beside the data in some lists. */
  TotalCount?: number
  /** A result code; the calls that have one say what it means. */
  State?: number
  RecordCount?: number
}

export interface PagedList<Row> {
  Items: Row[]
  RecordCount: number
}

/** A reply without an envelope: a list, a record or a text. There is no `data` when the reply is empty. */
export interface BareReply<Data> extends Settled {
  data?: Data
}

/** A call that answers a text. */
export interface TextReply extends BareReply<string> {
  /** What a refusal asks of the page: "Refresh" loads it anew. */
  command?: string
}

/** "erp": a manufacturer's own reports, outside the platform. */
export type Server = 'data' | 'rest' | 'pay' | 'web' | 'erp'
/** "plainForm": a form whose values stand there as they are, for a handler that doesn't decode them. */
export type Encoding = 'query' | 'form' | 'plainForm' | 'json' | 'multipart'
export type ReplyKind = 'envelope' | 'record' | 'text'

export interface CallDefinition {
  /** The last part of the path, by which tests and logs know the call. */
  name: string
  server: Server
  path: string
  verb: 'GET' | 'POST' | 'PUT' | 'DELETE'
  encoding: Encoding
  timeout: number
  reply: ReplyKind
  done?: RegExp
  verbatim?: true
  anyone?: true
  keepalive?: true
  intact?: true
}

export interface Call<Fields, Reply extends Settled> extends CallDefinition {
  (fields: Fields): Promise<Reply>
  /** Only for the type: what the demo platform reads and answers. */
  readonly types?: { fields: Fields; reply: Reply }
}

export function defineCall<Fields, Reply extends Settled>(definition: CallDefinition): Call<Fields, Reply> {
  const call = (fields: Fields) => request<Reply>(definition, fields as Record<string, unknown>)
  // A function's own `name` can't be assigned.
  return Object.defineProperties(
    call,
    Object.fromEntries(Object.entries(definition).map(([key, value]) => [key, { value, enumerable: true }])),
  ) as unknown as Call<Fields, Reply>
}

export interface How {
  /** In ms; 20 seconds unless a call says otherwise. */
  timeout?: number
  /** For calls that need no login: sent without the session's token, whoever is logged in. */
  anyone?: true
  /** It arrives also when its page is left at once. */
  keepalive?: true
  /** For a text with markup, or a success whose `Message` is data. All others arrive as words that can be shown. */
  verbatim?: true
  /** What it brings goes on to a server as it came, with its nulls. */
  intact?: true
}
export interface HowText extends How {
  reply: 'text'
  /** The answers that mean yes. Any other is a refusal, with its words in `Message` where it has any. */
  done?: RegExp
}
export interface HowBare extends How {
  reply: 'record' | 'text'
  done?: RegExp
}

export const ajaxtimeout = 20_000

/** For `done`: an empty answer means yes, and so does any single word but "0" and "false". */
export const unlessNo = /^(?!(0|false)$)\w*$/i

export interface WebServiceVerb {
  <Fields>(method: string, how: HowText): Call<Fields, TextReply>
  <Fields, Data>(method: string, how: How & { reply: 'record' }): Call<Fields, BareReply<Data>>
  <Fields, Obj = unknown, Obj2 = unknown, Obj3 = unknown>(
    method: string,
    how?: How,
  ): Call<Fields, AsmxReply<Obj, Obj2, Obj3>>
}

/**
 * The methods of one web service. Fields travel as text, records and lists among them as JSON text; GET puts
 * them in the address, POST in a form body.
 */
export function webService(service: string): { get: WebServiceVerb; post: WebServiceVerb } {
  const verb = (verb: 'GET' | 'POST') =>
    ((method: string, how: Partial<HowBare> = {}) =>
      defineCall({
        name: method,
        server: 'data',
        path: `/${service}.asmx/${method}`,
        verb,
        encoding: verb === 'GET' ? 'query' : 'form',
        timeout: ajaxtimeout,
        reply: 'envelope',
        ...how,
      })) as unknown as WebServiceVerb
  return { get: verb('GET'), post: verb('POST') }
}

export interface RestVerb {
  <Fields, Data = unknown>(
    action: string,
    how?: How & { encoding?: 'form' | 'query' },
  ): Call<Fields, RestReply<Data>>
}

/** The actions of one controller of the REST API, which carry the session's token. */
export function ajax(controller: string): Record<'get' | 'post' | 'put' | 'del', RestVerb> {
  const operation =
    (verb: CallDefinition['verb'], encoding: Encoding): RestVerb =>
    (action, how = {}) =>
      defineCall({
        name: action,
        server: 'rest',
        path: `/${controller}/${action}`,
        verb,
        encoding,
        timeout: ajaxtimeout,
        reply: 'envelope',
        ...how,
      })
  return {
    get: operation('GET', 'query'),
    post: operation('POST', 'json'),
    put: operation('PUT', 'json'),
    del: operation('DELETE', 'query'),
  }
}

/** A handler under the web host: form posts that answer JSON or a plain text. */
export function handler<Fields, Data = string>(
  file: string,
  {
    timeout = 60_000,
    reply = 'text',
    encoding = 'form',
    done,
    anyone,
  }: Partial<HowBare> & { encoding?: 'form' | 'multipart' } = {},
): Call<Fields, BareReply<Data>> {
  return defineCall({
    name: file,
    server: 'web',
    path: `/Deduvazo/${file}.ashx`,
    verb: 'POST',
    encoding,
    timeout,
    reply,
    done,
    anyone,
  })
}
