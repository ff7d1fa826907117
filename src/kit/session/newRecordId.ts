/** A new id for a record, as long as those that the platform makes itself. */
export function newRecordId(): string {
  const [chance = 0] = crypto.getRandomValues(new Uint32Array(1))
  return Date.now() + String(chance % 100_000).padStart(5, '0')
}
