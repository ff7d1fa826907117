import type { LoginEntryCode } from '@/platform/records.ts'

/** `switchEntry` names the side to log in to again, or asks for the other one. */
export function askedEntry(switchEntry: string, present: string | undefined): LoginEntryCode | undefined {
  if (switchEntry === 'Client' || switchEntry === 'Suplier') return switchEntry
  if (switchEntry !== 'true' || !present) return
  return present === 'Client' ? 'Suplier' : 'Client'
}
