/*
 * Describes how a list of orders is narrowed down: the unset state, the choices for two numeric
 * fields, and the words for what is chosen. In both choice lists 0 means no restriction, as in
 * `noFilter`, so an unset choice becomes an empty text.
 */
import { wordsOf } from '@/kit/popup/filterWords.ts'
import type { SupplierOrderQuery } from '@/platform/SupplierOrder.ts'

export type SupplierOrderFilter = Pick<
  SupplierOrderQuery,
  'Search' | 'startTime' | 'endTime' | 'Payment' | 'LogisticsType'
>

export const noFilter: SupplierOrderFilter = {
  Search: '',
  startTime: '',
  endTime: '',
  Payment: 0,
  LogisticsType: 0,
}

export const payments = [
  { value: 0, text: '全部' },
  { value: 1, text: '待收款' },
  { value: 2, text: '部分收款' },
  { value: 3, text: '已收款' },
] as const

export const logistics = [
  { value: 0, text: '全部' },
  { value: 1, text: '已下单' },
  { value: 6, text: '部分签收' },
  { value: 7, text: '已签收' },
] as const

/** The filter in words, as it stands above the list. */
export function filterWords({
  Search,
  startTime,
  endTime,
  Payment,
  LogisticsType,
}: SupplierOrderFilter): string[] {
  // 0 is falsy, so "全部" is never returned; a value that isn't in the list gives '' too.
  const textOf = (options: readonly { value: number; text: string }[], chosen: number) =>
    (chosen && options.find(({ value }) => value === chosen)?.text) || ''
  // One date is enough: a start alone ends in "今天", an end alone begins with "不限".
  const period = (startTime || endTime) && `${startTime || '不限'}至${endTime || '今天'}`
  return wordsOf<SupplierOrderFilter>({
    Search,
    startTime: period,
    endTime: '',
    Payment: textOf(payments, Payment),
    LogisticsType: textOf(logistics, LogisticsType),
  })
}
