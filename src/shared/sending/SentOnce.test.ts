import { expect, it } from 'vitest'
import type { Settled } from '@/platform/call.ts'
import { SentOnce } from './SentOnce.ts'

const done: Settled = { Result: true, Message: '' }
const lost: Settled = { Result: false, Message: '请求超时，请稍后重试', failed: 'timeout' }

it('makes one thing of several tries, however late its existence shows', async () => {
  const made: string[] = []
  let isReachable = false
  const sending = new SentOnce(async (sent: string) =>
    isReachable ? (made.includes(sent) ? { at: made.indexOf(sent) } : 'missing') : 'unknown',
  )
  const send = (text: string, reply: Settled) =>
    sending.send(text, async (known) => {
      made[known?.at ?? made.length] = text
      return reply
    })

  // Nobody knows, and until somebody does nothing else is sent.
  expect(await send('一号', lost)).toMatchObject({ Result: false, Message: /不确定/ })
  expect(await send('二号', done)).toMatchObject({ Result: false, Message: /不确定/ })
  expect(made).toEqual(['一号'])
  // What was typed since then corrects it.
  isReachable = true
  expect(await send('二号', done)).toEqual(done)
  expect(made).toEqual(['二号'])
  // The next one is another one, and is found at once.
  expect(await send('三号', lost)).toMatchObject({ Result: true })
  expect(await send('四号', done)).toEqual(done)
  expect(made).toEqual(['二号', '三号', '四号'])
})
