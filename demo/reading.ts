import { Refusal } from './platform.ts'

const two = (number: number) => String(number).padStart(2, '0')

/** A moment as the platform writes it: "2026-01-31 09:30:00". */
export function moment(at: number | Date): string {
  const date = new Date(at)
  return (
    [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-') +
    ' ' +
    [date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')
  )
}

/** Orders are numbered by their day: "DD20260131001001". */
export const orderNo = (at: number, rest: string): string =>
  `DD${moment(at).slice(0, 10).replaceAll('-', '')}${rest}`

/** As "12月24日 20:00". */
export const dayAndTime = (at: Date): string =>
  `${at.getMonth() + 1}月${at.getDate()}日 ${two(at.getHours())}:${two(at.getMinutes())}`

/** One page of a list by the numbers of a request, which come as texts or not at all. */
export function onePage<Row>(rows: readonly Row[], page: unknown, size: unknown, usualSize = 20): Row[] {
  const length = Number(size) || usualSize
  const first = (Math.max(1, Number(page) || 1) - 1) * length
  return rows.slice(first, first + length)
}

/** A list that travelled as JSON text within a record; no text is no list. */
export function readList<Item>(text: unknown): Item[] {
  if (Array.isArray(text)) return text as Item[]
  if (typeof text !== 'string' || !text.startsWith('[')) return []
  return JSON.parse(text) as Item[]
}

/** Refuses a record that lacks a field: the platform's own check sees only what a record travels in. */
export function need<Fields extends object>(
  record: Fields,
  fields: readonly (keyof Fields & string)[],
): void {
  const missing = fields.filter((field) => record[field] === undefined || record[field] === null)
  if (missing.length) throw new Refusal(`缺少参数 ${missing.join('、')}`)
}
