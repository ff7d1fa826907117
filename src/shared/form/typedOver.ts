/**
 * What a field takes of a text that is typed or pasted over the former one. Signs that stand there already may be typed
 * as well, and a text that is longer than it should be may keep its length.
 */
export function typedOver(
  former: string,
  typed: string,
  { most, digits }: { most: number; digits?: boolean },
): string {
  if (typed === former) return typed
  const fitting = digits
    ? [...typed].filter((sign) => /\d/.test(sign) || former.includes(sign)).join('')
    : typed
  if (fitting.length <= most || fitting.length <= former.length) return fitting
  return former.length >= most ? former : fitting.slice(0, most)
}
