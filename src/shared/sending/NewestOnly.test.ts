/*
 * Value 1 goes out at once; 2, 3 and 4 replace each other while it runs, so only 4 follows.
 */
import { expect, it } from 'vitest'
import { NewestOnly } from './NewestOnly.ts'

it('of many values only the first and the newest are sent, one after the other', async () => {
  const sent: number[] = []
  const saves = new NewestOnly<number>(async (value) => {
    sent.push(value)
    await Promise.resolve()
  })
  for (const value of [1, 2, 3]) void saves.put(value)
  await saves.put(4)
  expect(sent).toEqual([1, 4])
})
