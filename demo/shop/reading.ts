import { Refusal } from '../platform.ts'

/** A moment as the platform writes it: "2026-01-31 09:30:00". */
export function moment(at: number | Date): string {
  const date = new Date(at)
  const two = (number: number) => String(number).padStart(2, '0')
  return (
    [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-') +
    ' ' +
    [date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')
  )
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
