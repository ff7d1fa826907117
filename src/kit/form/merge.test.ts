/*
 * Runs three-way merges on a small order and checks the merged record and the rows in dispute.
 * Each case names only the fields in which the form and the record differ from a common base; the
 * full versions are built from these. Every result is then merged a second time, which must change
 * nothing. The last test covers a record that already holds what was sent from here.
 */
import { expect, test } from 'vitest'
import { changedNames, merge, type Shape, type Winner } from './merge.ts'

interface Line {
  id: string
  name: string
  count: number
  unit: string
  price?: number
  remark?: string
}
interface Order {
  remark?: string | null
  province: string
  city: string
  invoice?: { id: string; title: string } | null
  price: string
  lines: Line[]
}

/**
 * Province and city share a label, so they are merged as one row, while the empty label of the
 * order's price makes it follow the record. In an entry, a new price alone is no change, but it
 * shares its row with count: when the form sets the count of tea to 5 and others set its price to
 * 9, the form's row wins whole, with 5 and its own price of 10.
 */
const shape: Shape<Order> = {
  rows: { remark: '备注', province: '地区', city: '地区', invoice: '发票', price: '', lines: '商品' },
  tells: { invoice: (invoice) => invoice?.id },
  lists: {
    lines: {
      // Entries are matched by id, not by their place in the list.
      key: ({ id }) => id,
      name: ({ name }) => name,
      rows: { count: '数量', unit: '数量', price: '数量', remark: '备注' },
      tells: { price: () => '' },
    },
  },
}

const tea: Line = { id: 'tea', name: '茶', count: 1, unit: '盒', price: 10 }
const cup: Line = { id: 'cup', name: '杯', count: 2, unit: '个', price: 5 }
const pot: Line = { id: 'pot', name: '壶', count: 3, unit: '个', price: 50 }
const invoice = { id: '1', title: '甲公司' }
const order: Order = { remark: '', province: '浙江', city: '杭州', invoice, price: '100', lines: [tea, cup] }

/**
 * A field set to undefined here still overwrites the one in `order` when it is spread, unlike a
 * field left out.
 */
type Change = Partial<Order>
/** `value`: the expected changes of the record. `conflicts`: the rows that the user is asked about. */
type Case = [what: string, mine: Change, theirs: Change, value: Change, conflicts?: string[], winner?: Winner]

/**
 * Merged lists keep the record's order, and entries that only the form still has come last: with
 * tea removed by others and changed here, the result is cup, then tea.
 */
const cases: Case[] = [
  ['what only others have changed is theirs', {}, { remark: '急' }, { remark: '急' }],
  [
    'what only the form has changed stays, also when it was emptied',
    { invoice: null },
    {},
    { invoice: null },
  ],
  ['what is in no row follows the record', { price: '1' }, { price: '90' }, { price: '90' }],
  ['both said the same', { remark: '急' }, { remark: '急' }, { remark: '急' }],
  ['nothing has several forms', { remark: null }, { remark: undefined }, { remark: undefined }],
  ['both changed it', { remark: '急' }, { remark: '慢' }, { remark: '急' }, ['备注']],
  ['both changed it, and theirs counts', { remark: '急' }, { remark: '慢' }, { remark: '慢' }, [], 'theirs'],
  ['both changed it, and mine counts', { remark: '急' }, { remark: '慢' }, { remark: '急' }, [], 'mine'],
  [
    'one row is never half and half',
    { city: '宁波' },
    { province: '江苏', city: '南京' },
    { province: '浙江', city: '宁波' },
    ['地区'],
  ],
  [
    'only what counts is compared',
    { invoice: { id: '1', title: '甲' } },
    { invoice: { id: '2', title: '乙' } },
    { invoice: { id: '2', title: '乙' } },
  ],
  [
    'entries are merged one by one, and a new price is no dispute',
    { lines: [{ ...tea, count: 5 }, cup, pot] },
    {
      lines: [
        { ...tea, price: 9 },
        { ...cup, remark: '蓝色' },
      ],
    },
    { lines: [{ ...tea, count: 5 }, { ...cup, remark: '蓝色' }, pot] },
  ],
  [
    'an entry that both changed',
    { lines: [{ ...tea, count: 5 }, cup] },
    { lines: [{ ...tea, count: 7 }, cup] },
    { lines: [{ ...tea, count: 5 }, cup] },
    ['茶（数量）'],
  ],
  ['an entry that was taken out here', { lines: [cup] }, { remark: '急' }, { remark: '急', lines: [cup] }],
  ['one that others have taken out', { remark: '急' }, { lines: [cup] }, { remark: '急', lines: [cup] }],
  [
    'one that others have taken out, and the form has changed',
    { lines: [{ ...tea, count: 5 }, cup] },
    { lines: [cup] },
    { lines: [cup, { ...tea, count: 5 }] },
    ['茶'],
  ],
  [
    'one that was taken out here, and others have changed',
    { lines: [cup] },
    { lines: [{ ...tea, count: 5 }, cup] },
    { lines: [{ ...tea, count: 5 }, cup] },
    [],
    'theirs',
  ],
]

test.each(cases)('%s', (_, mine, theirs, value, conflicts = [], winner) => {
  const versions = { before: order, mine: { ...order, ...mine }, now: { ...order, ...theirs } }
  const merged = merge(shape, versions, winner)
  expect(merged.value).toEqual({ ...order, ...value })
  expect(merged.conflicts.map(({ row }) => row)).toEqual(conflicts)

  // Merging the result once more changes nothing: the same rows are in conflict.
  const again = merge(shape, { before: merged.before, mine: merged.value, now: versions.now })
  // Without a winner this holds because a disputed row keeps its old base. With '' as base, "急"
  // here and "慢" in the record, a base moved on to "慢" would make "急" look like an undisputed
  // change, and the question would be lost.
  expect(again.value).toEqual(merged.value)
  expect(again.conflicts).toEqual(merged.conflicts)
})

test('what was sent from here is no change by others, though somebody has typed on since', () => {
  const now = { ...order, remark: '急' }
  // The record differs from `before`, but equals `sent`, so the longer remark typed since isn't
  // disputed.
  const versions = { before: order, mine: { ...order, remark: '急，谢谢' }, now, sent: now }
  const { value, before, conflicts } = merge(shape, versions)
  expect({ value, conflicts }).toEqual({ value: versions.mine, conflicts: [] })
  // The base has moved on to the record's "急", so the words typed since still count as unsaved.
  expect(changedNames(shape, before, value)).toEqual(['remark'])
})
