import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { BareReply, Call, CallDefinition, Settled } from '../src/platform/call.ts'

/** What arrives: texts, but for records and lists. */
export type Sent<Fields> = { [Name in keyof Fields]: Fields[Name] extends object ? Fields[Name] : string }

/** What a call answers: its envelope, or the bare data; "" is the empty reply. */
export type Answer<Reply extends Settled> =
  | (Reply extends BareReply<infer Data> ? ('data' extends keyof Reply ? Data : never) : never)
  | ('data' extends keyof Reply ? never : Omit<Reply, 'Message' | 'failed' | 'empty'> & { Message?: string })
  | ''

export interface Asked {
  /** The token that came in `Authorization`. */
  token: string
  headers: IncomingMessage['headers']
  /** The token of the login that this phone made last. It comes with every call, as a cookie. */
  login: string
  /** Leaves the token of a new login with the phone. */
  remember: (token: string) => void
}

export type Handler<Fields, Reply extends Settled> = (
  fields: Sent<Fields>,
  asked: Asked,
) => Answer<Reply> | Promise<Answer<Reply>>

interface Served {
  definition: CallDefinition
  handler: Handler<never, Settled>
  needs: readonly string[]
}

export interface LoggedRequest {
  name: string
  path: string
  fields: Record<string, unknown>
  token: string
}

/** Ends a request with a refusal whose words the client shows. */
export class Refusal extends Error {}

/** Nobody is logged in any more. Every call is told so in the same way, whatever it answers otherwise. */
export class LoginOver extends Refusal {
  constructor() {
    super('登录已失效，请重新登录')
  }
}

type Disturbance = (response: ServerResponse) => Promise<'answer' | 'done'>

/** Where the platform's servers stand beside the client, as the default settings expect them. */
const roots: Record<CallDefinition['server'], string> = {
  data: '/data',
  rest: '/api',
  pay: '/pay',
  web: '/web',
  erp: '/erp',
}

/**
 * Answers the typed calls of `src/platform` from memory. Whoever makes one says what each call does; it refuses
 * unknown methods, missing fields and wrong tokens as the real platform would, so that a mistaken client is noticed.
 */
export class Platform {
  readonly requests: LoggedRequest[] = []
  readonly tokens = new Set<string>()
  /** What was uploaded, by its path under the web host. */
  readonly files = new Map<string, Blob>()
  private readonly served = new Map<string, Served>()
  private readonly disturbances = new Map<string, Disturbance[]>()
  private readonly servers: Server[] = []

  /** `needs` names the fields that must not be empty. */
  serve<Fields, Reply extends Settled>(
    call: Call<Fields, Reply>,
    handler: Handler<Fields, Reply>,
    needs: readonly (keyof Fields & string)[] = [],
  ): void {
    this.served.set(`${call.verb} ${key(call)}`, {
      definition: call,
      handler: handler as unknown as Served['handler'],
      needs,
    })
  }

  /** Why a request isn't carried out, whatever it asks for; "" when it is. */
  protected refusalOf(_call: CallDefinition, _fields: object, _asked: Asked): string {
    return ''
  }

  // For tests: change how the next requests of a call are answered. `times` Infinity lasts until `calm`.

  /** The connection breaks without an answer. */
  fail(call: CallDefinition, times = 1): void {
    this.disturb(call, times, async (response) => {
      breakOff(response)
      return 'done'
    })
  }

  /** The answer comes late. */
  delay(call: CallDefinition, milliseconds: number, times = 1): void {
    this.disturb(call, times, async () => {
      await new Promise((resolve) => setTimeout(resolve, milliseconds))
      return 'answer'
    })
  }

  /** The request waits until the function that this returns is called. */
  hold(call: CallDefinition): () => void {
    let release = () => {}
    const released = new Promise<void>((resolve) => (release = resolve))
    this.disturb(call, 1, async () => {
      await released
      return 'answer'
    })
    return release
  }

  /** The request is carried out, but its answer gets lost. */
  loseAnswer(call: CallDefinition, times = 1): void {
    this.disturb(call, times, async (response) => {
      response.end = (() => breakOff(response)) as unknown as ServerResponse['end']
      return 'answer'
    })
  }

  /** Answers something else: a record as JSON, a text as it is. */
  answer<Fields, Reply extends Settled>(
    call: Call<Fields, Reply>,
    reply: Answer<Reply> | { Result: false; Message: string } | string,
    times = 1,
  ): void {
    this.disturb(call, times, async (response) => {
      response.end(typeof reply === 'string' ? reply : JSON.stringify(reply))
      return 'done'
    })
  }

  calm(): void {
    this.disturbances.clear()
  }

  /** What the client has sent for one call. */
  sent(call: CallDefinition): Record<string, unknown>[] {
    return this.requests.filter((request) => request.path === call.path).map((request) => request.fields)
  }

  private disturb(call: CallDefinition, times: number, how: Disturbance) {
    const list = this.disturbances.get(key(call)) ?? []
    if (Number.isFinite(times)) for (let count = 0; count < times; count++) list.push(how)
    else {
      const forever: Disturbance = (response) => {
        list.unshift(forever)
        return how(response)
      }
      list.push(forever)
    }
    this.disturbances.set(key(call), list)
  }

  /** False when the path is none of the platform's. */
  async handle(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
    const url = new URL(request.url ?? '/', 'http://localhost')
    const server = (Object.keys(roots) as CallDefinition['server'][]).find((name) =>
      url.pathname.startsWith(roots[name] + '/'),
    )
    if (!server) return false

    const path = url.pathname.slice(roots[server].length)
    const file = server === 'web' && this.files.get(path)
    if (file) {
      response.setHeader('Content-Type', file.type || 'application/octet-stream')
      // An uploaded file that is opened in the browser runs no scripts beside the client.
      response.setHeader('Content-Security-Policy', 'sandbox')
      response.setHeader('X-Content-Type-Options', 'nosniff')
      response.end(Buffer.from(await file.arrayBuffer()))
      return true
    }
    // Some methods are asked by both verbs.
    const verbs = [request.method, 'GET', 'POST', 'PUT', 'DELETE']
    const served = verbs.map((verb) => this.served.get(`${verb} ${server} ${path}`)).find(Boolean)
    if (server === 'web' && !served && !path.startsWith('/Deduvazo/')) return false
    const fields = await readFields(request, url)
    const token = request.headers.authorization ?? ''
    const name = path.slice(path.lastIndexOf('/') + 1)
    this.requests.push({ name, path, fields, token })
    response.setHeader('Content-Type', 'text/plain; charset=utf-8')
    response.setHeader('Cache-Control', 'no-store')

    const asked: Asked = {
      token,
      headers: request.headers,
      login: new RegExp(`\\b${loginCookie(request)}=([^;]*)`).exec(request.headers.cookie ?? '')?.[1] ?? '',
      remember: (token) =>
        response.setHeader(
          'Set-Cookie',
          `${loginCookie(request)}=${token}; Path=/; HttpOnly; SameSite=Strict`,
        ),
    }

    const disturbance = this.disturbances.get(`${server} ${path}`)?.shift()
    if (disturbance && (await disturbance(response)) === 'done') return true

    const refuse = (status: number, message: string) => {
      console.warn(`platform: ${request.method} ${url.pathname}: ${message}`)
      response.statusCode = status
      response.end(JSON.stringify({ Result: false, Message: message }))
      return true
    }
    if (!served) return refuse(404, `没有这个接口：${path}`)
    if (served.definition.verb !== request.method)
      return refuse(405, `${name} 只接受 ${served.definition.verb}`)
    const missing = served.needs.filter((field) => fields[field] === undefined || fields[field] === '')
    if (missing.length) return refuse(400, `${name} 缺少参数 ${missing.join('、')}`)
    if (server === 'rest' && !served.definition.anyone && !this.tokens.has(token)) {
      return refuse(200, new LoginOver().message)
    }
    const refusal = this.refusalOf(served.definition, fields, asked)
    if (refusal) return refuse(200, refusal)
    try {
      const reply = await served.handler(fields as never, asked)
      const text =
        served.definition.reply === 'text' || (reply as unknown) === ''
          ? String(reply ?? '')
          : JSON.stringify(reply)
      response.end(text)
      return true
    } catch (error) {
      if (error instanceof LoginOver) return refuse(200, error.message)
      if (error instanceof Refusal) {
        const { reply, done } = served.definition
        // Without an envelope only a text that may say no has a place for a refusal.
        if (reply !== 'envelope' && !done) return refuse(400, error.message)
        response.end(done ? error.message : JSON.stringify({ Result: false, Message: error.message }))
        return true
      }
      console.error(error)
      return refuse(500, `${name} 出错了`)
    }
  }

  /** Serves the platform, and what `rest` answers beside it, on loopback. */
  async listen(
    port: number,
    rest: (request: IncomingMessage, response: ServerResponse) => void,
  ): Promise<string> {
    const server = createServer((request, response) => {
      this.handle(request, response)
        .then((handled) => handled || rest(request, response))
        .catch((error: unknown) => {
          // Whoever sent what can't be read is told; all others are still served.
          console.warn(`platform: ${request.method} ${request.url}: ${error}`)
          response.statusCode = 400
          response.end()
        })
    })
    this.servers.push(server)
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject).listen(port, '127.0.0.1', resolve)
    })
    return `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  }

  async close(): Promise<void> {
    for (const server of this.servers) {
      server.closeAllConnections()
      await new Promise((resolve) => server.close(resolve))
    }
  }
}

/** Cookies don't tell ports apart, and the open mall has its own logins on another one. */
const loginCookie = ({ socket }: IncomingMessage) => `login${socket.localPort}`

/** Breaks the connection after the first bytes: a browser silently repeats a request that brought none at all. */
function breakOff(response: ServerResponse) {
  response.writeHead(200, { 'Content-Length': '1' }).flushHeaders()
  setImmediate(() => response.destroy())
}

function key({ server, path }: CallDefinition) {
  return `${server} ${path}`
}

async function readFields(request: IncomingMessage, url: URL): Promise<Record<string, unknown>> {
  const fields: Record<string, unknown> = Object.fromEntries(url.searchParams)
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk as Buffer)
  const body = Buffer.concat(chunks)
  const type = request.headers['content-type'] ?? ''
  if (type.startsWith('multipart/form-data')) {
    const form = await new Response(body, { headers: { 'content-type': type } }).formData()
    for (const [name, value] of form) fields[name] = value
  } else if (type.startsWith('application/json') && body.length) {
    for (const [name, value] of Object.entries(JSON.parse(body.toString()) as object)) {
      fields[name] = value !== null && typeof value === 'object' ? value : String(value ?? '')
    }
  } else for (const [name, value] of new URLSearchParams(body.toString())) fields[name] = value
  // Structured fields travel as JSON text, and their names say so.
  for (const [name, value] of Object.entries(fields)) {
    if (typeof value === 'string' && /json/i.test(name) && /^[[{]/.test(value))
      fields[name] = JSON.parse(value)
  }
  return fields
}
