import { useRecord } from '@/kit/page/useRecord.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { askProfile } from './profile.ts'

/** The customer's own record, as the platform keeps it. Pages without one keep what they show. */
export function useProfile() {
  const { session } = usePage()
  return useRecord(
    () => askProfile(session),
    ({ data }) => data,
  )
}
