/*
 * Checks how many days there are and how they are worded.
 */
import { expect, test } from 'vitest'
import { monthDays } from './monthDays.ts'

test('the days of a month are written as in the whole report', () => {
  // Date counts months from 0, so this is January 2.
  const days = monthDays((day) => day * 2, String, new Date(2026, 0, 2))
  expect(days.map(({ day, text }) => `${day} ${text}`)).toEqual(['01月01日 2', '01月02日 4'])
})
