import { expect, test } from 'vitest'
import { confirmed, exclusively, noSalesmen, tapOne, withUsual, type Ticked } from './salesmen.ts'

const xu = { Id: '3003', Name: '许佳' }
const wu = { Id: '5002', Name: '吴敏' }
const he = { Id: '5003', Name: '何静' }
const list = [xu, wu, he]
const served = { names: '许佳', rowId: '3003', usual: xu, ids: [] }

test('somebody of several is always the usual one', () => {
  const taps = ['5002', '3003', '5003', '5002', '5003']
  const steps = taps.reduce<Ticked[]>(
    (all, id) => [...all, tapOne(all.at(-1)!, id, list)],
    [{ ids: ['3003'], usualId: '3003' }],
  )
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
  const several = { isMultiple: true, isExclusive: false }
  const two = confirmed(served, { ids: ['5002', '3003'], usualId: '5002' }, list, several)
  expect(two).toEqual({ names: '许佳,吴敏（默认）', rowId: '3003', usual: wu, ids: ['3003', '5002'] })
  // Nobody is ticked any more: the usual one stays on record.
  expect(confirmed(two, { ids: [], usualId: '' }, list, several)).toMatchObject({
    names: '',
    usual: wu,
    ids: [],
  })
  expect(exclusively(two)).toMatchObject({ names: '吴敏', ids: ['5002'] })

  // Who has left is in no list: somebody of the others takes their place.
  const left = { ids: ['9001'], usualId: '9001' }
  const heirs = tapOne(left, '5002', list)
  expect(heirs.usualId).toBe('5002')
  expect(confirmed(served, heirs, list, several)).toMatchObject({
    names: '吴敏（默认）',
    usual: wu,
    ids: ['5002'],
  })

  const one = { ids: ['5003'], usualId: '5003' }
  const exclusive = confirmed(two, one, list, { isMultiple: true, isExclusive: true })
  expect(exclusive).toEqual({ names: '何静', rowId: '3003', usual: he, ids: ['5003'] })
  const plain = confirmed(served, one, list, { isMultiple: false, isExclusive: true })
  expect(plain).toEqual({ names: '何静', rowId: '5003', usual: he, ids: [] })
})

test('the usual salesman is the first of several', () => {
  expect(withUsual(served).ids).toEqual(['3003'])
  expect(withUsual({ ...served, ids: ['5002'] }).ids).toEqual(['5002'])
  expect(withUsual(noSalesmen()).ids).toEqual([])
})
