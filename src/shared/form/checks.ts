/** A mobile number: 11 digits, the first a 1. */
export function checkMobile(text: string): boolean {
  return /^1\d{10}$/.test(text)
}

/** A whole number above zero. */
export function checkNum(text: string): boolean {
  return /^[1-9]\d*$/.test(text)
}

/** An amount of at most eight whole digits and two decimals. */
export function checkMoney(text: string): boolean {
  return /^(0|[1-9]\d{0,7})(\.\d{1,2})?$/.test(text)
}
