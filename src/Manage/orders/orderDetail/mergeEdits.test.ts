/*
 * Checks how a form's changes merge into an order that somebody else saved meanwhile. Each row
 * lays our changes and theirs over the same starting order, then compares the merged order and the
 * conflicts, told in words.
 */
import { expect, test } from 'vitest'
import type { CustomerInvoice } from '@/platform/CustomerInvoice.ts'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'
import { mergeEdits } from './mergeEdits.ts'
import type { StaffEdits } from './staffEdits.ts'

const line = (IdStr: string, OrderCount: number, Remark = '') =>
  ({ IdStr, PName: `窗帘${IdStr}`, OrderCount, UnitId: 'U', UnitName: '套', Remark }) as StaffOrderLine
const edits = (more: Partial<StaffEdits> = {}) =>
  ({ remark: '', payMethodId: '1', lines: [line('a', 1), line('b', 1)], ...more }) as StaffEdits

// After the name come our changes, the platform's present state, the merged order and the
// conflicts. Lines are matched by `IdStr`, quantity and remark apart: line a takes our 5 and their
// 加急. A line that only we have goes last; a removed one returns only if we had changed it, and is
// then reported.
test.each<[string, Partial<StaffEdits>, Partial<StaffEdits>, Partial<StaffEdits>, string[]]>([
  [
    'what others changed stays',
    { remark: '急' },
    { payMethodId: '2' },
    { remark: '急', payMethodId: '2' },
    [],
  ],
  [
    'what both wrote is asked about',
    { remark: '急' },
    { remark: '缓' },
    { remark: '急' },
    ['订单备注（现为“缓”）'],
  ],
  ['both may agree', { payMethodId: '2' }, { payMethodId: '2' }, { payMethodId: '2' }, []],
  [
    'each line is by itself',
    { lines: [line('a', 5), line('b', 1), line('new', 2)] },
    { lines: [line('a', 1, '加急'), line('b', 7), line('c', 3)] },
    { lines: [line('a', 5, '加急'), line('b', 7), line('c', 3), line('new', 2)] },
    [],
  ],
  [
    'one that both changed, and one that is gone',
    { lines: [line('a', 5), line('b', 2)] },
    { lines: [line('a', 4)] },
    { lines: [line('a', 5), line('b', 2)] },
    ['窗帘a（现为4套）', '窗帘b（已被移除）'],
  ],
])('%s', (_, mine, now, value, both) => {
  expect(mergeEdits(edits(), edits(mine), edits(now))).toEqual({ value: edits(value), both })
})

// Invoices compare by `InvoiceIdStr`, so ours counts as unchanged and the platform's own object is
// kept.
test('another spelling is no other invoice', () => {
  const title = { InvoiceIdStr: '1', CompanyName: '安和' } as CustomerInvoice
  const now = edits({ invoice: { ...title, CompanyName: '安和公司' } })
  expect(
    mergeEdits(edits({ invoice: title }), edits({ invoice: title, remark: '急' }), now).value.invoice,
  ).toBe(now.invoice)
})
