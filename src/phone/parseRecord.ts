/**
 * The record or list that a text holds as JSON; undefined when it holds none. What was kept on the phone may come from a
 * former version of the client, so its fields are as sure as whoever wrote them.
 */
export function parseRecord<Value extends object>(text: string | null | undefined): Value | undefined {
  try {
    const value: unknown = JSON.parse(text ?? '')
    return value && typeof value === 'object' ? (value as Value) : undefined
  } catch {
    return undefined
  }
}
