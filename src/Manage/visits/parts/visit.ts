import { formatDateTime } from '@/kit/format/date.ts'
import type { ClockIn, Reminder, VisitConclusion, VisitDetail, VisitSummary } from '@/platform/visits.ts'
import type { Conflict } from '@/kit/form/merge.ts'
import { newRecordId } from '@/kit/session/newRecordId.ts'

/** A photo of a visit, on its way to the platform or there. */
export interface VisitPhoto {
  id: string
  /** Its address once it is sent, and until then the picture itself. */
  src: string
  isSent: boolean
  /** The picture itself, kept while it may have to be uploaded to another record. */
  taken?: string
  /** The platform didn't take it. */
  isRefused?: boolean
}

/** A visit as it is being written up. */
export interface VisitInput extends Reminder {
  /** Id of the summary: saved again under the same one, it isn't a second visit. */
  summaryId: string
  recordId: string
  /** Id of the visit's plan; "" without one. */
  visitId: string
  customerId: string
  customerName: string
  visitState: string
  visitStateName: string
  /** Date and time of the next visit. */
  visitTime: string
  content: string
  /** The record's text when the form was opened, and every text sent since. Any other is a colleague's. */
  knownContents?: string[]
  IsClock: boolean
  taskAddress: string
  Longitude: string
  Latitude: string
  /** The photo of the shop: one, or none. */
  storePhoto: VisitPhoto[]
  pictures: VisitPhoto[]
  /** Photos removed here, but not on the platform yet. */
  removed: VisitPhoto[]
}

export const mostPictures = 5

/** The record's reminder; without a record, the defaults of a new one. */
export const reminderOf = (record?: Reminder): Reminder => ({
  isRemind: record?.isRemind ?? false,
  remindTime: record?.remindTime ?? '',
  intervalPlan: record?.intervalPlan ?? '30',
  unitPlan: record?.unitPlan ?? '1',
})

export const newVisit = (about: Partial<VisitInput> = {}): VisitInput => ({
  summaryId: newRecordId(),
  recordId: '',
  visitId: '',
  customerId: '',
  customerName: '',
  visitState: '',
  visitStateName: '',
  visitTime: '',
  content: '',
  IsClock: false,
  taskAddress: '',
  Longitude: '',
  Latitude: '',
  storePhoto: [],
  pictures: [],
  removed: [],
  ...reminderOf(),
  ...about,
})

/** Whether anything was filled in. */
export const hasVisitInput = (visit: VisitInput): boolean =>
  !!(visit.content || visit.visitState || visit.visitTime || visit.isRemind || visit.IsClock) ||
  visit.pictures.length + visit.storePhoto.length > 0

/** Why a visit can't be saved yet; undefined when it can. Without a network a position has no address. */
export function visitRefusal(visit: VisitInput): string | undefined {
  if (visit.IsClock && !visit.taskAddress && !visit.Longitude) return '请完善定位信息'
  if (visit.IsClock && !visit.storePhoto.length) return '请上传门店照片'
  if (visit.isRemind && !visit.remindTime) return '请选择提醒时间'
  if (!visit.content) return '请填写拜访内容'
  if (!visit.visitState) return '请填写跟进状态'
  return undefined
}

export const clockInRefusal = ({ taskAddress, Longitude }: VisitInput): string | undefined =>
  taskAddress || Longitude ? undefined : '当前位置信息正在定位'

/** Whether somebody else has written up the visit since it was begun here. */
export const isWrittenByOthers = ({ knownContents }: VisitInput, { content }: VisitDetail): boolean =>
  !!content && !knownContents?.includes(content)

/** The rows in which a colleague has written something else meanwhile. */
export function conflictsOf(visit: VisitInput, now: VisitDetail): Conflict[] {
  if (!isWrittenByOthers(visit, now)) return []
  return [
    { row: '拜访内容', mine: visit.content, theirs: now.content },
    { row: '跟进状态', mine: visit.visitStateName, theirs: now.CustomerVisitState || '（空）' },
    { row: '下次拜访时间', mine: visit.visitTime || '（空）', theirs: now.nextTime || '（空）' },
  ].filter(({ mine, theirs }) => mine !== theirs)
}

export const summaryOf = (visit: VisitInput): VisitSummary => ({
  id: visit.summaryId,
  visitRecordId: visit.recordId,
  nextVisitTime: visit.visitTime,
  ci: '',
  content: visit.content,
  isRemind: visit.isRemind,
  remindTime: visit.remindTime,
  interval: visit.intervalPlan,
  unit: visit.unitPlan,
  customerId: visit.customerId,
  CustomerVisitStateId: visit.visitState,
})

export function conclusionOf(visit: VisitInput): VisitConclusion {
  const { id, ...summary } = summaryOf(visit)
  return {
    id,
    planId: visit.visitId,
    address: visit.taskAddress,
    longitude: visit.Longitude,
    latitude: visit.Latitude,
    IsClock: visit.IsClock,
    ...summary,
  }
}

export const clockInOf = (visit: VisitInput): ClockIn => ({
  planId: visit.visitId,
  address: visit.taskAddress,
  id: visit.recordId,
  longitude: visit.Longitude,
  latitude: visit.Latitude,
  customerId: visit.customerId,
})

/** "2024-06-02星期日09:30" */
export function withWeekday(time: string): string {
  const [day = '', clock = ''] = time.split(' ')
  const date = new Date(`${day}T00:00`)
  return `${day}星期${'日一二三四五六'[date.getDay()]}${clock}`
}

/** "30分钟" */
export const intervalText = ({ intervalPlan, unitPlan }: Pick<Reminder, 'intervalPlan' | 'unitPlan'>) =>
  intervalPlan + { 1: '分钟', 2: '小时', 3: '天' }[unitPlan]

/** When a draft was stored: "今天09:30", or for other days date and time. */
export function keptAt(at: number): string {
  const [day, clock] = formatDateTime(new Date(at)).split(' ')
  return formatDateTime(new Date()).startsWith(day!) ? `今天${clock}` : `${day} ${clock}`
}
