import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Failure, Settled } from '@/platform/call.ts'
import { maxRequestTime } from './lostAnswer.ts'
import { SentOnce } from './SentOnce.ts'

const done: Settled = { Result: true, Message: '' }
const lost = (failed: Failure): Settled => ({ Result: false, Message: '网络异常，请稍后重试', failed })

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** What comes of it, however long that takes. */
async function soon<Value>(work: Promise<Value>): Promise<Value> {
  await vi.advanceTimersByTimeAsync(30_000)
  return work
}

it('makes one thing of several tries, however late its existence shows', async () => {
  const made: string[] = []
  let isReachable = false
  const sending = new SentOnce(async (sent: string) =>
    isReachable ? (made.includes(sent) ? { at: made.indexOf(sent) } : 'missing') : 'unknown',
  )
  const send = (text: string, reply: Settled) =>
    soon(
      sending.send(text, async (known) => {
        made[known?.at ?? made.length] = text
        return reply
      }),
    )

  // Nobody knows, and until somebody does nothing else is sent.
  expect(await send('一号', lost('network'))).toMatchObject({ Result: false, Message: /不确定/ })
  expect(await send('二号', done)).toMatchObject({ Result: false, Message: /不确定/ })
  expect(made).toEqual(['一号'])
  // What was typed since then corrects it.
  isReachable = true
  expect(await send('二号', done)).toEqual(done)
  expect(made).toEqual(['二号'])
  // The next one is another one, and is found at once.
  expect(await send('三号', lost('network'))).toMatchObject({ Result: true })
  expect(await send('四号', done)).toEqual(done)
  expect(made).toEqual(['二号', '三号', '四号'])
})

it('a server that is too slow gets nothing twice', async () => {
  let requests = 0
  const made: string[] = []
  const sending = new SentOnce(async (sent: string) => (made.includes(sent) ? sent : 'missing'))
  const send = (reply: Settled) =>
    soon(
      sending.send('一号', async (known) => {
        if (known) return done
        requests++
        return reply
      }),
    )

  expect(await send(lost('timeout'))).toMatchObject({ Result: false, Message: /不确定/ })
  // It isn't there yet, and may come all the same.
  expect(await send(done)).toMatchObject({ Result: false, Message: /还在确认/ })
  expect(requests).toBe(1)
  made.push('一号')
  expect(await send(done)).toEqual(done)
  expect(requests).toBe(1)

  // Another one never arrives.
  made.length = 0
  await send(lost('timeout'))
  vi.advanceTimersByTime(maxRequestTime)
  expect(await send(done)).toEqual(done)
  expect(requests).toBe(3)
})
