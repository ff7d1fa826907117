import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Failure, Settled } from '@/platform/call.ts'
import { maxRequestTime } from './lostAnswer.ts'
import { SentOnce } from './SentOnce.ts'

const done: Settled = { Result: true, Message: '' }
const lost = (failed: Failure): Settled => ({ Result: false, Message: '网络异常，请稍后重试', failed })

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Awaits `work`, and lets half a minute pass for its timers. */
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

  // While it is unknown whether the first request arrived, a second one isn't sent.
  expect(await send('一号', lost('network'))).toMatchObject({ Result: false, Message: /不确定/ })
  expect(await send('二号', done)).toMatchObject({ Result: false, Message: /不确定/ })
  expect(made).toEqual(['一号'])
  // The first request turns out to have arrived: the next one changes what it has made.
  isReachable = true
  expect(await send('二号', done)).toEqual(done)
  expect(made).toEqual(['二号'])
  // A new request loses its answer, but what it has made is found at once.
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
  // After a timeout the server may still be at work: nothing is sent until it has had its time.
  expect(await send(done)).toMatchObject({ Result: false, Message: /还在确认/ })
  expect(requests).toBe(1)
  made.push('一号')
  expect(await send(done)).toEqual(done)
  expect(requests).toBe(1)

  // A request that never arrived is sent again once the server has had its time.
  made.length = 0
  await send(lost('timeout'))
  vi.advanceTimersByTime(maxRequestTime)
  expect(await send(done)).toEqual(done)
  expect(requests).toBe(3)
})
