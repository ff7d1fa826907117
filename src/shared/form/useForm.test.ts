/*
 * Replaces the saved record under a form that has typed input, and checks field by field whether
 * the typed or the saved value stands. `disputed` is expected to name just the fields where
 * others' changes meet typed ones.
 */
import { expect, test } from 'vitest'
import { proxyRefs, shallowReactive, toRaw } from 'vue'
import { useForm } from './useForm.ts'

test('a form begins as it is saved, and keeps what is typed when the record comes anew', () => {
  const page = shallowReactive({ saved: { name: '', phone: '', tags: ['a'] } })
  const shown = proxyRefs(useForm(() => page.saved))
  page.saved = { name: '王芳', phone: '1', tags: ['a'] }
  expect(shown.form).toEqual(page.saved)
  expect(shown.hasInput).toBe(false)

  shown.form.name = '李雷'
  // Changes the array in place, which shows that the form holds its own copy of nested values.
  shown.form.tags.push('b')
  expect(page.saved.tags).toEqual(['a'])
  expect(shown.hasInput).toBe(true)

  page.saved = { name: '王芳', phone: '2', tags: ['a'] }
  // Only the phone was left untouched, so it alone follows the record from "1" to "2".
  expect(shown.form).toEqual({ name: '李雷', phone: '2', tags: ['a', 'b'] })

  // What was typed is saved, and becomes the record.
  page.saved = { ...toRaw(shown.form) }
  expect(shown.hasInput).toBe(false)
})

test('what others save in the place of typed fields is known, also after a reload; what is chosen together stays so', () => {
  const page = shallowReactive({ saved: { name: '王芳', province: '浙江', city: '杭州' } })
  const start = () => useForm(() => page.saved, { together: [['province', 'city']] })
  const first = start()
  Object.assign(first.form.value, { name: '李雷', city: '宁波' })
  expect(first.disputed()).toEqual({})

  // The second form starts fresh, as after a reload, and gets the typed values through `keep` and
  // `resume`.
  for (const own of [first, start()]) {
    // The first round leaves 江苏 and 南京 behind, so the record is set back before each.
    page.saved = { name: '王芳', province: '浙江', city: '杭州' }
    own.resume(first.keep())
    page.saved = { name: '王芳', province: '江苏', city: '南京' }
    expect(own.form.value).toEqual({ name: '李雷', province: '浙江', city: '宁波' })
    // Only the city was typed, yet the province is disputed with it as its pair. The name is
    // absent, since nobody else changed it.
    expect(own.disputed()).toEqual({ province: '江苏', city: '南京' })
  }
})

test('what was sent from here is no change by others, though one typed on before the answer came', () => {
  const page = shallowReactive({ saved: { name: '王芳', phone: '1' } })
  const own = useForm(() => page.saved)
  own.form.value.name = '李雷'
  own.markSent()
  own.form.value.name = '李雷雷'
  page.saved = { name: '李雷', phone: '1' }
  // The record now equals what was marked as sent, 李雷, though the form already says 李雷雷.
  expect(own.disputed()).toEqual({})
  page.saved = { name: '韩梅梅', phone: '1' }
  expect(own.disputed()).toEqual({ name: '韩梅梅' })
})
