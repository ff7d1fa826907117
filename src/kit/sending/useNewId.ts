import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'

/** The id of a record that the page makes. A reload keeps it: something may have been sent under it. */
export function useNewId(make = newRecordId): { id: string; isKept: boolean } {
  const kept = useKeptValue('id', () => ({ id: '' }), { typed: true })
  const isKept = !!kept.value.id
  if (!isKept) kept.value = { id: make() }
  return { ...kept.value, isKept }
}
