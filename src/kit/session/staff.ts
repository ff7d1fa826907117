import { AccountType } from '@/platform/records.ts'
import type { Session } from './session.ts'

type Asker = Pick<Session, 'LogingType' | 'SystemUserId'>

export const isStaff = ({ LogingType }: Pick<Session, 'LogingType'>): boolean =>
  LogingType === AccountType.staff

/** Staff see their own customers and dealers, and are credited with what they share; "" for the seller's other accounts. */
export const ownStaffId = (session: Asker): string => (isStaff(session) && session.SystemUserId) || ''
