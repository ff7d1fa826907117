import type { Asked } from '../platform.ts'
import type { State } from '../state.ts'

/** What a code leads to. Short, so that the code stays coarse: who is called stands with the salesman. */
export function mallLink({ mallAddress }: State, { headers }: Asked, fields: Record<string, string>): string {
  const given = Object.entries(fields).filter(([, value]) => value)
  return `${mallAddress || `http://${headers.host}`}/Shop/share.html?${new URLSearchParams(given)}`
}
