/*
 * Builds four ticked cart entries for two customers, with entry filling in the fields they share.
 */
import type { CartEntry } from './cart.ts'

/** What the sample customers left there last time. */
export function sampleCart(): CartEntry[] {
  return [
    entry('8001', 'C2001', '1000101', '1000181', 12),
    entry('8002', 'C2001', '1000501', '1000581', 4),
    entry('8003', 'C2001', '1001101', '1001182', 2),
    entry('8004', 'C2002', '1000201', '1000282', 3),
  ]
}

function entry(id: string, customer: string, product: string, unit: string, count: number): CartEntry {
  // The time is read at the call, so entries are an hour (3,600,000 ms) old when made.
  return {
    id,
    customer,
    product,
    unit,
    count,
    isChecked: true,
    remark: '',
    inlocation: '',
    customSpecs: '',
    promotion: '',
    at: Date.now() - 3_600_000,
  }
}
