import { numCompare, numRound, type Decimal } from '@/kit/format/decimal.ts'

export interface QuantityRule {
  /** Two decimals are allowed: the session's `IsSupportPointInput`. */
  decimals?: boolean
  min?: number
  max?: number
}

/**
 * Cleans a text while it is typed or pasted into a field for a quantity or a price: "¥ 1,500.00" becomes "1500.00".
 * With decimals at most two are kept; "12." may stand while the next digit is typed. Without them everything behind the
 * point is dropped, so that 2.5 never becomes 25.
 */
export function quantityText(text: string, decimals = false): string {
  text = text.replace(/[¥￥,，\s]/g, '')
  if (!decimals)
    return text
      .replace(/\..*/, '.')
      .replace(/[^\d.]/g, '')
      .replace(/^\./, '')
  while (text && !/^\d+(\.\d{0,2})?$/.test(text)) text = text.slice(0, -1)
  return text
}

/** The quantity that a finished text stands for, within its limits; undefined when it holds none. */
export function readQuantity(
  text: string,
  { decimals, min = 0, max = Infinity }: QuantityRule,
): number | undefined {
  const fitting = quantityText(text, decimals)
  return fitting ? withinLimits(fitting, min, max) : undefined
}

function withinLimits(value: Decimal, min: number, max: number): number {
  const number = numRound(value)
  if (numCompare(number, min) < 0) return min
  return number > max ? max : number
}
