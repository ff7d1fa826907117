import { AccountType } from '@/platform/records.ts'
import type { Session } from './session.ts'

type Asker = Pick<Session, 'LogingType' | 'SystemUserId'>

export const isStaff = ({ LogingType }: Pick<Session, 'LogingType'>): boolean =>
  LogingType === AccountType.staff

/**
 * The account's id if it is one of staff, otherwise "". Staff see their own customers and dealers, and are credited
 * with what they share.
 */
export const ownStaffId = (session: Asker): string => (isStaff(session) && session.SystemUserId) || ''
