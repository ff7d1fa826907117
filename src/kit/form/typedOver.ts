import { mobileOf } from './checks.ts'

export interface TextRules {
  most?: number
  digits?: boolean
  /** A mobile number: its 11 digits, without the country. */
  mobile?: boolean
}

/**
 * Cuts typed or pasted text to a field's rules. Characters that the former text has are allowed, and so is its length.
 */
export function typedOver(
  former: string,
  typed: string,
  { mobile, most = mobile ? 11 : Infinity, digits }: TextRules,
): string {
  if (typed === former) return typed
  const text = mobile ? mobileOf(typed) : typed
  // `||`, not `??`: a component that leaves the prop `digits` out passes false.
  const fitting =
    digits || mobile ? [...text].filter((sign) => /\d/.test(sign) || former.includes(sign)).join('') : text
  if (fitting.length <= most || fitting.length <= former.length) return fitting
  return former.length >= most ? former : fitting.slice(0, most)
}
