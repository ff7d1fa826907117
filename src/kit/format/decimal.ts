import Big from 'big.js'

/** What servers and fields deliver as a number. Anything that is none counts as 0. */
export type Decimal = number | string | null | undefined

function big(value: Decimal): Big {
  try {
    return new Big(typeof value === 'string' ? value.trim() : (value ?? 0))
  } catch {
    return new Big(0)
  }
}

export function numAdd(a: Decimal, b: Decimal): number {
  return big(a).plus(big(b)).toNumber()
}

export function numSub(a: Decimal, b: Decimal): number {
  return big(a).minus(big(b)).toNumber()
}

export function numMulti(a: Decimal, b: Decimal): number {
  return big(a).times(big(b)).toNumber()
}

/** 0 when the divisor is 0. */
export function numDiv(a: Decimal, b: Decimal): number {
  const divisor = big(b)
  return divisor.eq(0) ? 0 : big(a).div(divisor).toNumber()
}

export function numSum(values: Iterable<Decimal>): number {
  let sum = new Big(0)
  for (const value of values) sum = sum.plus(big(value))
  return sum.toNumber()
}

/** Below 0, 0 or above 0, as `sort` expects it. */
export function numCompare(a: Decimal, b: Decimal): -1 | 0 | 1 {
  return big(a).cmp(big(b))
}

/** Halves go away from zero, as on a bill. */
export function numRound(value: Decimal, places = 2): number {
  return big(value).round(places, Big.roundHalfUp).toNumber()
}

/** With exactly so many decimals: "12.50". */
export function numFixed(value: Decimal, places = 2): string {
  const text = big(value).toFixed(places, Big.roundHalfUp)
  return Number(text) === 0 ? text.replace('-', '') : text
}

/** At most two decimals, without zeros at the end: "12.5". Anything but a number is returned as it came. */
export function formatDecimal<Value>(num: Value): Value extends number ? string : Value
export function formatDecimal(num: unknown): unknown {
  return typeof num === 'number' ? numFixed(num).replace(/\.?0+$/, '') : num
}
