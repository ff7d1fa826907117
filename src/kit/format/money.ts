/*
 * Splits an amount rounded by `numFixed` into minus, whole part and decimals, so that the currency
 * sign can go between minus and digits.
 */
import { numFixed, type Decimal } from './decimal.ts'

/** Pages differ in the sign that their texts use. */
export type MoneySign = '￥' | '¥'

/** "￥1280.00", "-￥5.50" */
export function formatMoney(value: Decimal, sign: MoneySign = '￥'): string {
  const { minus, whole, decimals } = moneyParts(value)
  return `${minus}${sign}${whole}.${decimals}`
}

export function moneyParts(value: Decimal): { minus: '' | '-'; whole: string; decimals: string } {
  const text = numFixed(value)
  // "-5.50" gives "5" and "50".
  const [whole = '0', decimals = '00'] = text.replace('-', '').split('.')
  return { minus: text.startsWith('-') ? '-' : '', whole, decimals }
}
