import type { PageLaunch } from '@/phone/pages.ts'
import type { ControlId } from '@/platform/powData.ts'
import type { CustomerListItem } from '@/platform/customerList.ts'
import { formatMoney } from '@/kit/format/money.ts'

/** What a list shows, and what its user may do there. */
export interface RowContext {
  /** 0 the plain list, 1 the user's own customers, 2 the public pool. */
  pool: 0 | 1 | 2
  hasMembers: boolean
  hasAudits: boolean
  /** Whether the phone's location is known. */
  isLocated: boolean
  isStaff: boolean
  isNewCrm: boolean
  may: (control: ControlId) => boolean
}

export interface Badge {
  text: string
  kind?: 'good' | 'warn' | 'new'
}

function auditBadge(state: number | undefined): Badge {
  if (state === 0) return { text: '审核通过', kind: 'good' }
  return { text: state === 1 ? '待完善' : state === 2 ? '待审核' : '审核不通过', kind: 'warn' }
}

export function badgesOf(row: CustomerListItem, { pool, hasMembers, hasAudits }: RowContext): Badge[] {
  const { CustomerLevel, AccountType, MemberCardName } = row
  const level: Badge | false = !!CustomerLevel && { text: CustomerLevel }
  const member: Badge | false = hasMembers &&
    !!row.IsMember &&
    !!MemberCardName && { text: MemberCardName, kind: 'warn' }
  const registered: Badge | false = AccountType === 3 && { text: '注册客户' }
  const audit = hasAudits && auditBadge(row.AuditState)
  const assigned: Badge | false = !!row.IsNotReadAssignmentCustomer && { text: '上级分配', kind: 'new' }
  const badges: (Badge | false)[] = pool
    ? [
        level,
        registered || { text: '正式客户' },
        audit,
        member,
        !!row.IsCooperation && { text: '合作', kind: 'good' },
        assigned,
      ]
    : [level, member, registered, audit, assigned]
  return badges.filter((badge) => badge !== false)
}

const none = '--'

/** The figures of a row, by name. The plain list has none. */
export function figuresOf(row: CustomerListItem, pool: RowContext['pool']): [name: string, value: string][] {
  if (pool === 0) return []
  if (pool === 2) {
    const state = row.CustomerVisitState
    return [
      ['跟进状态', !state || String(state) === '0' ? none : state],
      ['手机号', row.LinkmanPhone || none],
      ['创建时间', row.CreateTimeStr || none],
    ]
  }
  return [
    ['本月GMV', formatMoney(row.ThisMonthGMV ?? 0)],
    ['最后1次下单', row.LastOrderTimeStr?.split(' ')[0] || none],
    ['下单商品数量', `${row.SKUProCount ?? 0}件`],
    ['最新跟进时间', row.LastVisitDayStr || none],
    ['所属业务员', row.StaffName || none],
  ]
}

export const actionNames = {
  call: '打电话',
  navigate: '导航',
  visit: '拜访',
  order: '代下单',
  banned: '已禁用',
  track: '访问轨迹',
  claim: '领取客户',
  assign: '指派业务员',
}
export type RowAction = keyof typeof actionNames

/** The buttons of a row, from the left. */
export function actionsOf(row: CustomerListItem, context: RowContext): RowAction[] {
  const { pool, isLocated, may } = context
  const order = may('IsCustomer_Order') && 'order'
  const actions: (RowAction | false)[] =
    pool === 0
      ? [row.IsBan ? 'banned' : order]
      : pool === 1
        ? [
            'call',
            isLocated && 'navigate',
            may('IsCustomerVisitPower') && 'visit',
            order,
            context.isNewCrm && 'track',
          ]
        : [
            isLocated && 'navigate',
            order,
            may('IsLeapCustomer') && context.isStaff && 'claim',
            may('IsAssignStaff') && 'assign',
          ]
  return actions.filter((action) => action !== false)
}

/** Whether a map app could lead there. */
export const hasPlace = ({ Latitude, Longitude, Address1 }: CustomerListItem): boolean =>
  !!Latitude && !!Longitude && !!Address1

/** The visit page of a customer: its latest plan, or a new visit. */
export function visitLaunch({ Id, LastPlanId }: CustomerListItem): PageLaunch['visitingTask'] {
  const hasPlan = !!LastPlanId && !['0', 'null'].includes(String(LastPlanId))
  // The latest plan may be deleted by now: then the visit is saved without it.
  return hasPlan
    ? { type: 'visit', visitId: LastPlanId, customerId: Id }
    : { type: 'customer', customerId: Id }
}

/** The link by which the map app shows the customer, or on Android the way there. */
export function mapLink(
  { Latitude, Longitude, Address1 = '' }: CustomerListItem,
  from: { latitude: number; longitude: number },
  system: 'ios' | 'android',
): string {
  if (system === 'ios') {
    const name = encodeURIComponent(Address1)
    return `iosamap://viewMap?sourceApplication=myapp&poiname=${name}&lat=${Latitude}&lon=${Longitude}&dev=0`
  }
  // The map app takes the name unencoded: only characters that would break the link are encoded.
  const name = Address1.replace(/[%&#+]/g, encodeURIComponent)
  return (
    `androidamap://route?sourceApplication=myapp&slat=${from.latitude}&slon=${from.longitude}&sname=我的位置` +
    `&dlat=${Latitude}&dlon=${Longitude}&dname=${name}&dev=0&t=0`
  )
}
