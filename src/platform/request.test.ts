// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { How } from './call.ts'

// Hoisted above the imports, so that the global settings exist before call.ts is loaded. Each
// server gets its own path, which lets a test tell from the address which one was chosen.
vi.hoisted(() => {
  const host = 'https://platform.example'
  const settings = { dataReqaddress: host + '/data', integralUrl: host + '/api', pcwebUrl: host + '/web' }
  Object.assign(globalThis, { settings })
})
const { ajax, handler, webService } = await import('./call.ts')
const { onSessionExpired } = await import('./sessionExpired.ts')

/**
 * One value of each kind that the encodings treat differently: a text, a boolean, a list of
 * objects and a missing value.
 */
const fields = { dbkey: 'db', isStaff: false, proinfojson: [{ pid: 7 }], mid: undefined }
const fetched = vi.fn<typeof fetch>()
const stored = new Map<string, string>()

beforeEach(() => {
  // An implementation that builds a new Response for each call, because a body can be read just
  // once.
  fetched.mockReset().mockImplementation(async () => new Response('{"Result":true}'))
  vi.stubGlobal('fetch', fetched)
  // Tests write to `stored` directly, so reading is enough here. As in a browser, a missing key
  // gives null.
  vi.stubGlobal('localStorage', { getItem: (key: string) => stored.get(key) ?? null })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
// Fake timers or a token left by one test would change how the next one's requests behave.
afterEach(() => {
  vi.useRealTimers()
  stored.clear()
})

/**
 * Makes one call and rebuilds the request from what fetch was given, so that method, path and body
 * are compared as they would be sent. The host is cut off.
 */
async function sent(call: (given: typeof fields) => Promise<unknown>) {
  await call(fields)
  const [url, init] = fetched.mock.lastCall!
  const request = new Request(url, init)
  return [request.method, request.url.slice('https://platform.example'.length), await request.text()]
}

it('sends texts in the address or a form, and keeps lists in a JSON body', async () => {
  // The list is percent-encoded JSON, and the undefined `mid` is still sent, as an empty text. In
  // the JSON body below it is missing, since JSON.stringify drops undefined, while false stays a
  // boolean.
  const query = 'dbkey=db&isStaff=false&proinfojson=%5B%7B%22pid%22%3A7%7D%5D&mid='
  const service = webService('S')
  expect(await sent(service.get('M'))).toEqual(['GET', `/data/S.asmx/M?${query}`, ''])
  expect(await sent(service.post('M'))).toEqual(['POST', '/data/S.asmx/M', query])
  expect(await sent(ajax('C').get('A'))).toEqual(['GET', `/api/C/A?${query}`, ''])
  expect(await sent(ajax('C').post('A'))).toEqual([
    'POST',
    '/api/C/A',
    '{"dbkey":"db","isStaff":false,"proinfojson":[{"pid":7}]}',
  ])
  // An address in the store goes before `pcwebUrl`, hence /own and not /web.
  stored.set('customWebUrl', 'https://platform.example/own')
  expect(await sent(handler('h'))).toEqual(['POST', '/own/Deduvazo/h.ashx', query])
})

it('gives the token to the REST API alone, also when there is none', async () => {
  // Headers.get gives "" for an empty header and null for an absent one. The test relies on that
  // difference: REST calls send the header even without a token, the others leave it out.
  const authorization = () => new Headers(fetched.mock.lastCall![1]!.headers).get('Authorization')
  await ajax('C').get('A')({})
  expect(authorization()).toBe('')
  stored.set('token', 'T 1')
  await ajax('C').get('A')({})
  expect(authorization()).toBe('T 1')
  await webService('S').get('M')({})
  expect(authorization()).toBeNull()
})

// Each row holds the answer, then how it is read as an envelope and as a bare record. No data is
// no success for an envelope, yet a bare record counts it as one. Null fields are dropped, but a
// null in a list stays, as dropping it would shift the elements after it.
it.each<[string, string | Response, object, object]>([
  [
    'a refusal',
    '{"Result":false,"Message":"库存不足","ReturnObj":1}',
    { Result: false, Message: '库存不足', ReturnObj: 1 },
    { Result: false, Message: '库存不足' },
  ],
  [
    'null as what is missing',
    '{"Result":true,"ReturnObj":{"List":null,"Row":[null,1]}}',
    { Result: true, Message: '', ReturnObj: { Row: [null, 1] } },
    { data: { ReturnObj: { Row: [null, 1] } } },
  ],
  ['no data', '', { Result: false, Message: '', empty: true }, { Result: true, Message: '' }],
  ['"null"', 'null', { Result: false, Message: '', empty: true }, { Result: true, Message: '' }],
  [
    'a web page',
    '<html>',
    { Result: false, Message: '', failed: 'unreadable' },
    { Result: false, failed: 'unreadable' },
  ],
  [
    'an error',
    new Response('{"Result":true}', { status: 502 }),
    { Result: false, Message: '网络异常，请稍后重试', failed: 'server' },
    { Result: false, failed: 'server' },
  ],
])('reads %s', async (_case, answer, envelope, bare) => {
  // Both calls below read the answer, so a prepared Response is cloned for each.
  fetched.mockImplementation(async () => (typeof answer === 'string' ? new Response(answer) : answer.clone()))
  expect(await webService('S').get('M')({})).toEqual(envelope)
  expect(await webService('S').get<object, unknown>('M', { reply: 'record' })({})).toMatchObject(bare)
})

it.each([
  ['库存不足<br/>最多订&nbsp;<b style="color:red">30</b>&#20214;', '库存不足\n最多订 30件'],
  ['满&yen;100减5，&ldquo;<5件&rdquo;不减', '满¥100减5，“<5件”不减'],
  ['满3件减5元，<5件不减，A&B照旧', '满3件减5元，<5件不减，A&B照旧'],
  ['/f.xlsx?a=1&timestamp=2&amp;copy=3', '/f.xlsx?a=1&timestamp=2&copy=3'],
  ['<p>一</p><p>二</p><script>alert(1)</script>', '一\n二'],
  ['{"Result":false,"Message":"<i>已下架</i>"}', '已下架'],
  ['[公告]今日不发货', '[公告]今日不发货'],
  ['<html><body><h1>502 Bad Gateway</h1></body></html>', ''],
  [
    'System.Data.SqlClient.SqlException (0x80131904): Timeout expired.\r\n   at Qorv.Order.Save() in D:\\src\\Order.cs:line 212',
    '系统出错，请稍后重试',
  ],
  ['保存失败：未将对象引用设置到对象的实例。', '保存失败'],
  ['System.Exception: 库存不足\r\n   在 Qorv.Order.Save() 位置 D:\\src\\Order.cs:行号 212', '库存不足'],
  ['请在 APP(手机) 中查看', '请在 APP(手机) 中查看'],
])('makes words of the message %s', async (Message, words) => {
  fetched.mockImplementation(async () => Response.json({ Result: false, Message }))
  expect((await webService('S').get('M')({})).Message).toBe(words)
  const record = webService('S').get<object, object>('M', { reply: 'record' })
  // The cleaned words stand in the outcome and in `data` too. Without a `Result`, as in the next
  // answer, the record is no refusal, but its message is still cleaned.
  expect(await record({})).toMatchObject({ Result: false, Message: words, data: { Message: words } })
  fetched.mockImplementation(async () => Response.json({ Message }))
  expect(await record({})).toMatchObject({ data: { Message: words } })
})

it.each([
  ['True', { Result: true, Message: '', data: 'True' }],
  ['', { Result: false, Message: '' }],
  ['False', { Result: false, Message: '' }],
  ['最多订<b>30</b>件', { Result: false, Message: '最多订30件' }],
  ['{"Result":true}', { Result: true, Message: '', data: '{"Result":true}' }],
  ['{"Result":false,"Message":"最多订30件"}', { Result: false, Message: '最多订30件' }],
  [
    '{"command":"Refresh","Message":"直播已结束"}',
    { Result: false, Message: '直播已结束', command: 'Refresh' },
  ],
  ['<!DOCTYPE html><title>502</title>', { Result: false, Message: '', failed: 'unreadable' }],
])('reads the text %s as an outcome', async (text, outcome) => {
  // `done` decides for plain texts; for a JSON record, `Result` does. "False" is a refusal without
  // words, and a record lacking `Result` is refused too but keeps its other fields, such as
  // `command`.
  fetched.mockImplementation(async () => new Response(text))
  expect(await webService('S').get('M', { reply: 'text', done: /^True$/ })({})).toEqual(outcome)
})

it.each([
  ['登录已失效，请重新登录', {}, true],
  ['登录信息已过期', { reply: 'record' }, true],
  ['登录已失效', { reply: 'text', verbatim: true }, true],
  // A coupon has expired, not the login.
  ['当前登录客户的优惠券已过期', {}, false],
  ['请重新登录', { anyone: true }, false],
] as const)('takes "%s" for an expired session (%o): %s', async (Message, how, isSo) => {
  // Hands the words back unchanged and counts how often an expiry is reported.
  const tell = vi.fn<(words: string) => string>((words) => words)
  onSessionExpired(tell)
  const call = webService('S').get('M', how as How)
  fetched.mockImplementation(async () => Response.json({ Result: false, Message }))
  expect((await call({})).failed).toBe(isSo ? 'session' : undefined)
  expect(tell).toHaveBeenCalledTimes(isSo ? 1 : 0)
  // Somebody has logged in meanwhile.
  fetched.mockImplementation(async () => {
    // The token changes between sending and answer, so the expiry belongs to a replaced session.
    // The count is cumulative: staying at 1 means that no second report was made.
    stored.set('token', 'new')
    return Response.json({ Result: false, Message })
  })
  await call({})
  expect(tell).toHaveBeenCalledTimes(isSo ? 1 : 0)
})

it('hands on what a server is to get back with its nulls', async () => {
  // By default the null would be dropped while parsing, leaving `BizData` as {}.
  fetched.mockImplementation(async () => new Response('{"Result":true,"BizData":{"Openid":null}}'))
  expect((await ajax('C').post('A', { intact: true })({})).BizData).toEqual({ Openid: null })
})

it('leaves alone what is no message', async () => {
  fetched.mockImplementation(async () => new Response('<html>&amp;</html>'))
  // With `verbatim` the text is returned before the check for web pages, which would otherwise
  // make this reply unreadable. In the envelope below, it keeps the entity in the message of a
  // success.
  const text = webService('S').get('M', { reply: 'text', verbatim: true })
  expect((await text({})).data).toBe('<html>&amp;</html>')
  fetched.mockImplementation(async () => new Response('{"Result":true,"Message":"a&amp;b"}'))
  expect((await ajax('C').get('A', { verbatim: true })({})).Message).toBe('a&amp;b')
})

it('settles when no answer comes in time', async () => {
  vi.useFakeTimers()
  // Like the real fetch, this one rejects when its signal is aborted; until then it stays pending.
  fetched.mockImplementation(
    (_url, init) =>
      new Promise((_resolve, reject) => init?.signal?.addEventListener('abort', () => reject(new Error()))),
  )
  const settled = vi.fn()
  // Not awaited, since the call can't settle before the fake clock is moved below.
  void webService('S').get('M', { timeout: 5000 })({}).then(settled)
  // Checks both sides of the limit: still pending at 4999 ms, settled at 5000. The async variant
  // also lets the promise callbacks run that follow the abort.
  await vi.advanceTimersByTimeAsync(4999)
  expect(settled).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(settled).toHaveBeenCalledWith({
    Result: false,
    Message: '请求超时，请稍后重试',
    failed: 'timeout',
  })
})
