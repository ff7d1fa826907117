/*
 * Drives `useRecord` in a bare effect scope, with replies that the tests release by hand. Each
 * request leaves its resolver in a list, so a test can answer late or out of order and look at the
 * state in between. The dialogs are mocked, so a toast is only recorded.
 */
import { effectScope } from 'vue'
import { expect, test, vi } from 'vitest'
import { toast } from '@/phone/dialogs.ts'
import { useRecord } from './useRecord.ts'

vi.mock('@/phone/dialogs.ts', () => ({ toast: vi.fn() }))

interface Answer {
  Result: boolean
  Message: string
  empty?: boolean
  data?: string
}
const found = (data?: string): Answer => ({ Result: true, Message: '', data })
const refused: Answer = { Result: false, Message: '没有权限' }

/**
 * `at` counts requests from 0. Request 0 is the one `useRecord` sends during setup, as `immediate`
 * is true by default.
 */
function record() {
  const answers: ((answer: Answer) => void)[] = []
  const ask = () => new Promise<Answer>((answer) => answers.push(answer))
  const shown = effectScope().run(() => useRecord(ask, ({ data }) => data))!
  const answer = async (at: number, reply: Answer) => {
    answers[at]!(reply)
    // A timer fires after the pending promise callbacks, so `load` has handled the reply before
    // the test goes on.
    await new Promise((done) => setTimeout(done))
  }
  return { shown, answer }
}

test('an answer that makes no sense has failed, and can be asked for again', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  const shown = effectScope().run(() =>
    useRecord(
      async () => found('A'),
      () => JSON.parse(''),
    ),
  )!
  await vi.waitFor(() => expect(shown).toMatchObject({ state: 'failed', failure: '加载失败，请稍后重试' }))
  expect(logged).toHaveBeenCalledOnce()
})

test('what was refused has failed, and what is not there is missing', async () => {
  for (const [reply, state, failure] of [
    [found('A'), 'ready', ''],
    [found(), 'missing', ''],
    [{ ...refused, empty: true }, 'missing', ''],
    [refused, 'failed', '没有权限'],
  ] as const) {
    const { shown, answer } = record()
    expect(shown.state).toBe('loading')
    await answer(0, reply)
    expect(shown).toMatchObject({ state, failure })
  }
})

test('a record stays when it cannot be refreshed, and goes for another one', async () => {
  const { shown, answer } = record()
  await answer(0, found('A'))
  void shown.refresh()
  expect(shown).toMatchObject({ value: 'A', state: 'ready' })
  await answer(1, refused)
  expect(shown).toMatchObject({ value: 'A', state: 'ready' })
  expect(toast).toHaveBeenCalledWith('没有权限')
  // Sends request 2; `set` then raises the count, so its reply is dropped.
  void shown.renew()
  shown.set('B')
  await answer(2, found('A'))
  expect(shown.value).toBe('B')
  void shown.restart()
  expect(shown).toMatchObject({ value: undefined, state: 'loading' })
  // Requests 3 and 4 are now open. 4 is answered first and 3, being older, changes nothing.
  void shown.restart()
  await answer(4, found('C'))
  await answer(3, found('A'))
  expect(shown.value).toBe('C')
})

test('a request that was overtaken answers what the newest one does', async () => {
  const { shown, answer } = record()
  // Requests 1 and 2, as 0 stays unanswered. The overtaken `load` returns `latest`, the promise of
  // request 2, so `first` settles only with that one.
  const [first, second] = [shown.renew(), shown.renew()]
  await answer(1, found('A'))
  await answer(2, found('B'))
  expect(await Promise.all([first, second])).toEqual([true, true])
  const [third, fourth] = [shown.renew(), shown.renew()]
  await answer(3, found('C'))
  await answer(4, refused)
  expect(await Promise.all([third, fourth])).toEqual([false, false])
})

test('what a tap decides by is waited for, and asked for once more', async () => {
  const { shown, answer } = record()
  const first = shown.ensureLoaded()
  await answer(0, refused)
  await answer(1, found())
  // The answer has no record, and that counts as loaded.
  expect(await first).toBe(true)
  void shown.restart()
  // Waits for request 2, sent by `restart`; its refusal makes `ensureLoaded` send request 3 by
  // itself.
  const second = shown.ensureLoaded()
  await answer(2, refused)
  await answer(3, refused)
  expect(await second).toBe(false)
  expect(toast).toHaveBeenLastCalledWith('没有权限')
})
