/*
 * Puts values under two interleaved keys and records what the queue sends.
 */
import { expect, it } from 'vitest'
import { InTurn } from './InTurn.ts'

it('of many values under one key only the first and the newest are sent, one after the other', async () => {
  const sent: string[] = []
  const saves = new InTurn<string>(async (value) => {
    sent.push(value)
    await Promise.resolve()
  })
  for (const count of [1, 2, 3]) for (const row of ['茶', '杯']) void saves.put(`${row}${count}`, row)
  await saves.put('茶4', '茶')
  // 茶1 leaves within its own put; 茶4 replaces 茶3 and queues behind 杯3.
  expect(sent).toEqual(['茶1', '杯3', '茶4'])
})
