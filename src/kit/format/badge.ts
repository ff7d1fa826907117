/** The text of a badge: "" for nothing, and no more than a badge can hold. */
export function badgeText(count: number | string | undefined): string {
  const number = Math.floor(Number(count))
  if (!(number > 0)) return ''
  return number > 99 ? '99+' : String(number)
}
