import { usePage } from '@/kit/session/usePage.ts'

/** Tells the platform whose messages are meant: a customer's, or those of somebody on the supply side. */
export function useReader() {
  const { session, side } = usePage()
  const { manufacturersId, customerId, SystemUserId = '', dbkey } = session
  const isSuppler = side === 'Manage'
  return { manufacturersId, customerId: isSuppler ? SystemUserId : customerId, dbkey, isSuppler }
}
