let last = 0

/** Ids that no earlier start of the platform has given out: clients keep some of them. */
export function freshId(): string {
  last = Math.max(last + 1, Date.now() * 100)
  return String(last)
}
