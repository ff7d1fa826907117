/*
 * Pins down what `orLook` makes of a reply and a look-up's result: a plain refusal stands even if
 * the thing exists, and an empty reply becomes a success once it does.
 */
import { expect, test } from 'vitest'
import type { Settled } from '@/platform/call.ts'
import { orLook, unsure } from './lostAnswer.ts'

const refused: Settled = { Result: false, Message: '余额不足' }
const unreadable: Settled = { Result: false, Message: '', failed: 'unreadable' }
const empty = { Result: false, Message: '', empty: true }

test.each<[Settled, isMade: boolean | undefined, outcome: Partial<Settled>]>([
  [refused, true, refused],
  [empty, true, { Result: true, Message: '' }],
  [unreadable, undefined, { Result: false, Message: unsure }],
  // Somebody waits for a word, also when the platform had none.
  [unreadable, false, { Result: false, Message: unsure }],
  [empty, false, { Result: false, Message: unsure, failed: 'unreadable' }],
])('%o, and made %s', async (reply, isMade, outcome) => {
  // Only the fields named in a row are compared, so the `unreadable` rows leave `failed`
  // unchecked.
  expect(await orLook(Promise.resolve(reply), async () => isMade)).toMatchObject(outcome)
})
