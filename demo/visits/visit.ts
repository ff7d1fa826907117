import type { Reminder, VisitStateCode } from '../../src/platform/visits.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'

/** A salesman's visit to a customer, from its plan to what became of it. */
export interface Visit extends Reminder {
  id: string
  /** "" without a plan. */
  plan: string
  customer: string
  /** The account of the salesman. */
  staff: string
  state: VisitStateCode
  /** "2026-07-03 09:30": when it is planned. */
  planned: string
  /** When it was made. */
  made: string
  signedBack: string
  /** What was to be done. */
  task: string
  content: string
  visitState: string
  next: string
  address: string
  longitude: string
  latitude: string
  /** The salesman checked in at the customer's. */
  isClock: boolean
  /** The ids under which its photos came. */
  photoIds: string[]
}

export function newVisit(customer: string, staff: string, more: Partial<Visit> = {}): Visit {
  const id = more.id ?? freshId()
  return {
    id,
    plan: '',
    customer,
    staff,
    state: 0,
    planned: '',
    made: '',
    signedBack: '',
    task: '',
    content: '',
    visitState: '',
    next: '',
    address: '',
    longitude: '',
    latitude: '',
    isClock: false,
    photoIds: [id],
    isRemind: false,
    remindTime: '',
    intervalPlan: '30',
    unitPlan: '1',
    ...more,
  }
}

/** How far salesmen are with customers, in the manufacturer's words. */
export const visitStates = [
  { IdStr: '7501', CustomerVisitState: '初次接触' },
  { IdStr: '7502', CustomerVisitState: '待跟进' },
  { IdStr: '7503', CustomerVisitState: '有意向' },
  { IdStr: '7504', CustomerVisitState: '已报价' },
  { IdStr: '7505', CustomerVisitState: '已合作' },
  { IdStr: '7506', CustomerVisitState: '暂无意向' },
]

export const visitStateName = (id: string): string =>
  visitStates.find(({ IdStr }) => IdStr === id)?.CustomerVisitState ?? ''

/** A visit that is planned and not made yet. */
export const isOpenPlan = ({ plan, state }: Visit): boolean => plan !== '' && !state

/** The day of the last visit to a customer, and how far the visits have brought them. */
export function followUpOf({ salesVisits }: State, customer: string) {
  const made = salesVisits
    .filter((visit) => visit.customer === customer && visit.made)
    .sort((one, other) => other.made.localeCompare(one.made))
  return {
    LastVisitDayStr: made[0]?.made.slice(0, 10) ?? '',
    CustomerVisitState: visitStateName(made.find(({ visitState }) => visitState)?.visitState ?? ''),
  }
}
