/** A mobile number: 11 digits, the first a 1. */
export function checkMobile(text: string): boolean {
  return /^1\d{10}$/.test(text)
}

/** A mobile number in its digits alone, however an address book writes it. Other texts stay as they are. */
export function mobileOf(text: string): string {
  const digits = text.replace(/[^\p{L}\d]/gu, '').replace(/^(00)?86(?=1)/, '')
  return checkMobile(digits) ? digits : text
}

/** A whole number above zero. */
export function checkNum(text: string): boolean {
  return /^[1-9]\d*$/.test(text)
}

/** An amount of at most eight whole digits and two decimals. */
export function checkMoney(text: string): boolean {
  return /^(0|[1-9]\d{0,7})(\.\d{1,2})?$/.test(text)
}
