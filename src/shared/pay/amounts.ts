import { numCompare, numFixed, type Decimal } from '@/kit/format/decimal.ts'

/**
 * Yuan to whole fen, undefined for a text that begins with no number. The product is formed in double precision, as
 * the platform does it: 1.005 yuan are 100 fen on both sides.
 */
export function wholeFen(value: string | number | null | undefined): number | undefined {
  const yuan = parseFloat(String(value ?? ''))
  // "+ 0" takes the sign from a zero.
  return Number.isFinite(yuan) ? Math.round(yuan * 100) + 0 : undefined
}

/** An amount of a field or a record in fen; an empty one counts as 0. */
export const fenOf = (value: string | number | null | undefined) => wholeFen(value) ?? 0

/** "60", "33.5", "0.07" */
export const fenAsYuan = (fen: number) => String(fen / 100)

/** What is sent for a typed amount: its own text, or its whole fen where that is no plain amount. */
export function wholeFenText(typed: string): string {
  return /^\d+(\.\d\d?)?$/.test(typed) ? typed : fenAsYuan(fenOf(typed))
}

/** What is paid of the amount that was asked for: less where a part has been paid in the meantime. */
export const withinDue = (asked: Decimal, due: Decimal | undefined): string =>
  numFixed(due !== undefined && numCompare(asked, due) > 0 ? due : asked)

/**
 * Why an amount can't be paid, or "". Where nobody knows what is due, the platform alone decides. `name` is what the
 * page calls the amount.
 */
export function checkPrice(typed: string, due?: Decimal, name = '支付金额'): string {
  const amount = typed.trim()
  if (!amount) return `请输入${name}`
  if (!/^-?\d*\.?\d*$/.test(amount) || !/\d/.test(amount)) return `请输入正确的${name}`
  if (numCompare(amount, 0) <= 0) return `${name}必须大于0`
  if (/\.\d{3}/.test(amount)) return `${name}最多两位小数`
  if (due !== undefined && numCompare(amount, due) > 0) return `${name}不能大于待付金额￥${numFixed(due)}`
  return ''
}
