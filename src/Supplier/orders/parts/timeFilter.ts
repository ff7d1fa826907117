import type { TimeType } from '@/platform/SupplierOrder.ts'

export interface TimeFilter {
  TimeType: TimeType
  start: string
  end: string
  Search: string
}

/** `TimeType` of the tab "其他", where a start and an end date are chosen. */
export const otherTime = 0
export const timeTabs: { name: TimeType; text: string }[] = [
  { name: 1, text: '本日' },
  { name: 2, text: '本周' },
  { name: 3, text: '本月' },
  { name: otherTime, text: '其他' },
]

export const today = (): TimeFilter => ({ TimeType: 1, start: '', end: '', Search: '' })
