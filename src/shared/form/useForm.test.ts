import { expect, test } from 'vitest'
import { shallowRef } from 'vue'
import { useForm } from './useForm.ts'

test('a form begins as it is saved, and keeps what is typed when the record comes anew', () => {
  const saved = shallowRef({ name: '', phone: '', tags: ['a'] })
  const { form, hasInput } = useForm(() => saved.value)
  saved.value = { name: '王芳', phone: '1', tags: ['a'] }
  expect(form.value).toEqual(saved.value)
  expect(hasInput.value).toBe(false)

  form.value.name = '李雷'
  form.value.tags.push('b')
  expect(saved.value.tags).toEqual(['a'])
  expect(hasInput.value).toBe(true)

  saved.value = { name: '王芳', phone: '2', tags: ['a'] }
  expect(form.value).toEqual({ name: '李雷', phone: '2', tags: ['a', 'b'] })
})
