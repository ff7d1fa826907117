import { settings } from '@/settings.ts'
import type { Session } from '@/kit/session/session.ts'

/** Whether the manufacturer has the edition that one firm ordered, with a CRM of its own. */
export function isZimo({ ParentmanufacturersId }: Pick<Session, 'ParentmanufacturersId'>): boolean {
  return !!ParentmanufacturersId && settings.zimoManufacturers.split(',').includes(ParentmanufacturersId)
}
