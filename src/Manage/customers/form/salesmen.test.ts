/*
 * Checks how ticking, confirming and switching to exclusive change a customer's salesmen. The
 * tests chain the functions as pure steps, each taking the result of the one before, over one list
 * of three staff members. They fix which salesman is the usual one, in which order members stand,
 * and when the former salesmen can be restored.
 */
import { expect, test } from 'vitest'
import {
  confirmed,
  exclusively,
  idsOf,
  noSalesmen,
  tapOne,
  together,
  withRecorded,
  withUsual,
  type Ticked,
} from './salesmen.ts'

const xu = { Id: '3003', Name: '许佳' }
const wu = { Id: '5002', Name: '吴敏' }
const he = { Id: '5003', Name: '何静' }
const list = [xu, wu, he]
const served = { names: '许佳', rowId: '3003', usual: xu, members: [] }
const several = { isMultiple: true, isExclusive: false }

test('somebody of several is always the usual one', () => {
  const taps = ['5002', '3003', '5003', '5002', '5003']
  // Keeps each state, so the whole course can be compared; a tap starts from the latest one.
  const steps = taps.reduce<Ticked[]>(
    (all, id) => [...all, tapOne(all.at(-1)!, id, list)],
    [{ ids: ['3003'], usualId: '3003' }],
  )
  // Unticking 3003 passes the usual place to 5002, and unticking that passes it to 5003. With
  // nobody left, `usualId` is empty.
  expect(steps.map(({ ids, usualId }) => [ids.join(), usualId])).toEqual([
    ['3003', '3003'],
    ['3003,5002', '3003'],
    ['5002', '5002'],
    ['5002,5003', '5002'],
    ['5003', '5003'],
    ['', ''],
  ])
})

test('what a choice makes of the salesmen', () => {
  const two = confirmed(served, { ids: ['5002', '3003'], usualId: '5002' }, list, several)
  // Members follow the list, not the order of ticking. `rowId` stays 3003, since `usual` is saved
  // where several are allowed.
  expect(two).toEqual({ names: '许佳,吴敏（默认）', rowId: '3003', usual: wu, members: [xu, wu] })
  // Nobody is ticked any more: the usual one stays on record.
  expect(confirmed(two, { ids: [], usualId: '' }, list, several)).toMatchObject({
    names: '',
    usual: wu,
    members: [],
  })

  const one = { ids: ['5003'], usualId: '5003' }
  const exclusive = confirmed(exclusively(two), one, list, { isMultiple: true, isExclusive: true })
  // The choice moved from 5002 to 5003, so `former` is gone and the earlier two can't be restored.
  expect(exclusive).toEqual({ names: '何静', rowId: '3003', usual: he, members: [he] })
  const plain = confirmed(served, one, list, { isMultiple: false, isExclusive: true })
  // Without several salesmen `isExclusive` makes no difference: `rowId` follows the choice and
  // `members` stays empty.
  expect(plain).toEqual({ names: '何静', rowId: '5003', usual: he, members: [] })
})

test('who is exclusive for a moment has all salesmen again', () => {
  const two = confirmed(served, { ids: ['3003', '5002'], usualId: '5002' }, list, several)
  expect(exclusively(two)).toMatchObject({ names: '吴敏', members: [wu] })
  expect(together(exclusively(two))).toEqual(two)
  const looked = confirmed(exclusively(two), { ids: ['5002'], usualId: '5002' }, list, {
    isMultiple: true,
    isExclusive: true,
  })
  // Confirming the same usual salesman, 5002, keeps `former`, so both come back.
  expect(together(looked)).toEqual(two)
})

test('salesmen who are in no list stay until they are taken away', () => {
  const ma = { Id: '9001', Name: '马超' }
  const former = { names: '马超,许佳', rowId: '9001', usual: ma, members: [ma, xu] }
  const offered = withRecorded(list, former)
  const ticked = { ids: idsOf(former.members), usualId: '9001' }
  // 9001 was added at the end of the offered list, so he now stands behind 3003.
  expect(confirmed(former, ticked, offered, several)).toMatchObject({ usual: ma, members: [xu, ma] })
  const without = tapOne(ticked, '9001', offered)
  expect(confirmed(former, without, offered, several)).toMatchObject({ usual: xu, members: [xu] })
})

test('the usual salesman is the first of several', () => {
  expect(withUsual(served).members).toEqual([xu])
  // A list that has members is left alone, even if the usual salesman is not among them.
  expect(withUsual({ ...served, members: [wu] }).members).toEqual([wu])
  expect(withUsual(noSalesmen()).members).toEqual([])
})
