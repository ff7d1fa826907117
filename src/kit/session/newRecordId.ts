/** A new id that the platform takes for a record: as long as its own, and made without it. */
export function newRecordId(): string {
  const [chance = 0] = crypto.getRandomValues(new Uint32Array(1))
  return Date.now() + String(chance % 100_000).padStart(5, '0')
}
