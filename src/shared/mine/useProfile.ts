/*
 * Loads the profile of the session's customer as a record that pages can renew or set.
 */
import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { askProfile } from './profile.ts'

/** The logged-in customer's record. */
export function useProfile() {
  const { session } = usePage()
  return useRecord(
    () => askProfile(session),
    ({ data }) => data,
  )
}
