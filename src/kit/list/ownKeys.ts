/** Unique keys for rows that have no id of their own: the second of two equal ones gets a number. */
export function ownKeys<Row>(rows: readonly Row[], keyOf: (row: Row) => string): string[] {
  const met = new Map<string, number>()
  return rows.map((row) => {
    const key = keyOf(row)
    const before = met.get(key) ?? 0
    met.set(key, before + 1)
    return before ? `${key}.${before}` : key
  })
}
