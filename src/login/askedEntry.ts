import type { LoginEntryCode } from '@/platform/records.ts'

/** The side to log in to: the one that `switchEntry` names, or with "true" the other one. */
export function askedEntry(switchEntry: string, present: string | undefined): LoginEntryCode | undefined {
  if (switchEntry === 'Client' || switchEntry === 'Suplier') return switchEntry
  if (switchEntry !== 'true' || !present) return
  return present === 'Client' ? 'Suplier' : 'Client'
}
