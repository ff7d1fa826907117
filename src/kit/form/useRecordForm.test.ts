/*
 * Runs the form of `useRecordForm` without a page, against a record held in memory. Dialogs, view
 * and kept value are mocked: questions are collected in `asked` and answered with `answer`, and
 * input goes to the map `kept`. `open` builds a record and a form on it, `put` plays the platform
 * by writing `stored`, and `renew` brings that back into the record. Closing one form and opening
 * another imitates a reload, since `kept` and `stored` outlive both.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, shallowReactive, shallowRef } from 'vue'
import type { Settled } from '@/platform/call.ts'
import { type Edited, useRecordForm } from './useRecordForm.ts'

const asked: string[] = []
let answer: boolean | undefined
const kept = new Map<string, object>()
vi.mock('@/phone/dialogs.ts', () => ({
  toast: () => undefined,
  decide: async (text: string) => {
    asked.push(text)
    return answer
  },
}))
vi.mock('@/phone/view.ts', () => ({ useView: () => ({ onBack: () => () => undefined }) }))
vi.mock('@/kit/session/useKeptValue.ts', () => ({
  useKeptValue: (name: string, start: () => object) => {
    const value = shallowRef(kept.get(name) ?? start())
    return {
      get value() {
        return value.value
      },
      set value(now) {
        // The round trip through JSON cuts the tie to the form's live objects, and drops
        // properties that are undefined.
        value.value = JSON.parse(JSON.stringify(now))
        kept.set(name, value.value)
      },
    }
  },
}))

interface Person {
  name: string
  phone: string
}
const done: Settled = { Result: true, Message: '' }
const lost: Settled = { Result: false, Message: '网络异常，请稍后重试', failed: 'network' }

/** A record as the platform has it, and as the page knows it. */
let stored: Person
let record: Edited<Person>
function open(start = { name: '王芳', phone: '1' } as Person | undefined) {
  const state = shallowReactive({ value: start, failure: '' })
  record = Object.assign(state, {
    renew: async () => {
      // A new object each time: `shallowReactive` notices only the replacement, and the form tells
      // an outdated record by its identity.
      state.value = { ...stored }
      return true
    },
  })
  const scope = effectScope()
  const own = scope.run(() =>
    useRecordForm(record, {
      read: (person) => ({ name: person?.name ?? '', phone: person?.phone ?? '' }),
      rows: { name: '姓名', phone: '电话' },
    }),
  )!
  return { ...own, state, close: () => scope.stop() }
}
const put = async (fields: Person) => {
  stored = { ...fields }
  return done
}

beforeEach(() => {
  stored = { name: '王芳', phone: '1' }
  kept.clear()
  asked.length = 0
  answer = undefined
})

test('only what was typed is changed, and a dispute outlasts renewals, a reload and a question that was left', async () => {
  const first = open()
  first.form.value.name = '李雷'
  stored = { name: '韩梅梅', phone: '2' }
  await record.renew()
  expect(first.form.value).toEqual({ name: '李雷', phone: '2' })
  // The watcher that keeps the input runs with the next flush; closing first would stop it, and
  // the second form would find nothing kept.
  await nextTick()
  first.close()

  const second = open(undefined)
  second.state.value = { ...stored }
  expect(second.form.value).toEqual({ name: '李雷', phone: '2' })
  // `answer` is still undefined, so `settle` gives up before `put` is called, and the input stays.
  expect(await second.save(put)).toBe(false)
  answer = true
  expect(await second.save(put)).toBe(true)
  expect(asked).toHaveLength(2)
  expect(asked[0]).toContain('姓名：韩梅梅，您填写的是李雷')
  expect(stored).toEqual({ name: '李雷', phone: '2' })
  expect(second.hasInput.value).toBe(false)
})

test('what was emptied stays so over a reload, and what is typed while it is saved stays', async () => {
  const first = open()
  first.form.value.phone = ''
  await nextTick()
  first.close()
  const second = open(undefined)
  second.state.value = { ...stored }
  expect(second.form.value.phone).toBe('')
  // The name is typed after `save` has copied the fields: 王芳 is sent, and 李雷 counts as a change
  // against that.
  const saving = second.save(async (fields) => {
    second.form.value.name = '李雷'
    return put(fields)
  })
  expect(await saving).toBe(true)
  await record.renew()
  expect(second.form.value).toEqual({ name: '李雷', phone: '' })
  expect(second.hasInput.value).toBe(true)
  expect(asked).toEqual([])
})

test('after a lost answer the record says whether it was saved', async () => {
  const own = open()
  own.form.value.name = '李雷'
  // `put` stores the name, but `lost` overwrites its reply; only the renewed record shows that the
  // save arrived.
  expect(await own.save(async (fields) => ({ ...(await put(fields)), ...lost }))).toBe(true)
  own.form.value.name = '李'
  expect(await own.save(async () => lost)).toBe(false)
  expect(own.form.value.name).toBe('李')
  // The save without an answer arrives late: that isn't a change by others, so nobody is asked.
  own.form.value.name = '李明'
  stored = { name: '李', phone: '1' }
  expect(await own.save(put)).toBe(true)
  expect(asked).toEqual([])
  expect(stored.name).toBe('李明')
}, 20_000)

test('a new record that got lost is found by the same draft or content, and never taken for another', async () => {
  const made: Person[] = []
  const editor = shallowRef<string>()
  const own = effectScope().run(() =>
    useRecordForm(undefined, {
      read: () => ({ name: '', phone: '' }),
      rows: { name: '姓名', phone: '电话' },
      id: () => editor.value,
      find: async ({ name }) => {
        const index = made.findIndex((one) => one.name === name)
        // The first record gets the id "0", which is truthy as text, so it isn't mistaken for
        // none.
        return index < 0 ? '' : String(index)
      },
    }),
  )!
  const send = (reply: Settled) => (fields: Person, id: string) => {
    made[id ? Number(id) : made.length] = { ...fields }
    return Promise.resolve(reply)
  }
  // Going from undefined to "" makes the form begin anew at once, so a name typed before this
  // would be dropped.
  editor.value = ''
  own.form.value.name = '李雷'
  expect(await own.save(send(lost))).toBe(true)
  own.forget()
  own.form.value.name = '韩梅梅'
  expect(await own.save(send(done))).toBe(true)
  expect(made.map(({ name }) => name)).toEqual(['李雷', '韩梅梅'])
})
