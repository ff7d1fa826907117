/*
 * Runs `useNewest` in a bare effect scope, without a component: each call keeps a count of its
 * own, and stopping the scope makes the turns handed out before outdated.
 */
import { effectScope } from 'vue'
import { expect, test } from 'vitest'
import { useNewest } from './useNewest.ts'

test('only what was begun last counts, and nothing that was on its way when the page closed', () => {
  const page = effectScope()
  const [begin, beginOther] = page.run(() => [useNewest(), useNewest()])!
  const isFirst = begin()
  const isOther = beginOther()
  expect(isFirst()).toBe(true)
  const isSecond = begin()
  expect([isFirst(), isSecond(), isOther()]).toEqual([false, true, true])
  page.stop()
  expect([isFirst(), isSecond(), isOther()]).toEqual([false, false, false])
})
