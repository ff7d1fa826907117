import { atWork } from '../workingHours.ts'
import type { PresellBooking } from './presellOrder.ts'

const hour = 3_600_000

/** Those of the login "kehu", newest first. */
export function samplePresellOrders(): PresellBooking[] {
  const now = Date.now()
  const goods = (product: string, count: number, remark = '') => ({ product, unit: '', count, remark })
  return [
    {
      id: '9701004',
      no: 'YS2026120004',
      customer: 'C2001',
      state: 1,
      at: atWork(now - 3 * hour),
      remark: '春节前到货即可，到货前请来电。',
      lines: [goods('1000101', 12, '样板间用，请同一批次'), goods('1003901', 24), goods('1000201', 6)],
    },
    {
      id: '9701003',
      no: 'YS2026120003',
      customer: 'C2001',
      state: 1,
      at: atWork(now - 27 * hour),
      remark: '',
      lines: [goods('1003901', 40)],
    },
    {
      id: '9701002',
      no: 'YS2026120002',
      customer: 'C2001',
      state: 2,
      at: atWork(now - 9 * 24 * hour),
      remark: '分两批发货',
      lines: [goods('1000201', 20, '先发一半'), goods('1001201', 30)],
    },
    {
      id: '9701001',
      no: 'YS2026120001',
      customer: 'C2001',
      state: 3,
      at: atWork(now - 20 * 24 * hour),
      remark: '',
      lines: [goods('1002101', 5)],
    },
  ]
}
