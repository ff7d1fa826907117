import type { Asked } from '../platform.ts'
import type { State } from '../state.ts'

/**
 * The address in a share code. It is short, so that the code stays coarse: name and phone of the contact are looked up
 * later.
 */
export function mallLink({ mallAddress }: State, { headers }: Asked, fields: Record<string, string>): string {
  const given = Object.entries(fields).filter(([, value]) => value)
  return `${mallAddress || `http://${headers.host}`}/Shop/share.html?${new URLSearchParams(given)}`
}
