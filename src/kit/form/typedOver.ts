import { mobileOf } from './checks.ts'

export interface TextRules {
  most?: number
  digits?: boolean
  /** A mobile number: its 11 digits, without the country. */
  mobile?: boolean
}

/**
 * What a field takes of a text that is typed or pasted over the former one. Signs that stand there already may be typed
 * as well, and a text that is longer than it should be may keep its length.
 */
export function typedOver(
  former: string,
  typed: string,
  { mobile, most = mobile ? 11 : Infinity, digits }: TextRules,
): string {
  if (typed === former) return typed
  const text = mobile ? mobileOf(typed) : typed
  // A part that leaves `digits` out hands on false.
  const fitting =
    digits || mobile ? [...text].filter((sign) => /\d/.test(sign) || former.includes(sign)).join('') : text
  if (fitting.length <= most || fitting.length <= former.length) return fitting
  return former.length >= most ? former : fitting.slice(0, most)
}
