import { usePage } from '@/shared/session/usePage.ts'

/** By which the platform knows whose messages are meant. */
export function useReader() {
  const { manufacturersId, customerId, dbkey } = usePage().session
  return { manufacturersId, customerId, dbkey }
}
