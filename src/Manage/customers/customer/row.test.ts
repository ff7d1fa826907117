/*
 * Checks the pure functions that turn one customer into badges, figures, buttons and links. The
 * badge and button tables lay each case's changes over a shared customer and context, then compare
 * the joined result, so the order counts as well as the content.
 */
import { describe, expect, it } from 'vitest'
import type { CustomerListItem } from '@/platform/customerList.ts'
import { actionsOf, badgesOf, figuresOf, mapLink, visitLaunch, type RowContext } from './row.ts'

const context: RowContext = {
  pool: 1,
  hasMembers: true,
  hasAudits: false,
  isLocated: false,
  isStaff: true,
  isNewCrm: true,
  may: () => true,
}
const allButOrders = (control: string) => control !== 'IsCustomer_Order'
const customer: CustomerListItem = { Id: 'C1', CustomerName: '清河窗帘店', AccountType: 1, Recount: 1 }

describe('the badges of a customer', () => {
  // AuditState 9 is none of 0, 1 and 2, so it gets the last audit text, but only in the case that
  // turns hasAudits on.
  const full = {
    ...customer,
    CustomerLevel: '金牌客户',
    IsMember: true,
    MemberCardName: '银卡会员',
    IsCooperation: true,
    IsNotReadAssignmentCustomer: true,
    AuditState: 9 as const,
  }
  it.each<[string, Partial<RowContext>, Partial<CustomerListItem>, string]>([
    ['two pools', {}, {}, '金牌客户 正式客户 银卡会员 合作 上级分配'],
    ['the plain list', { pool: 0 }, { AccountType: 3 }, '金牌客户 银卡会员 注册客户 上级分配'],
    ['no member cards', { hasMembers: false }, { AccountType: 3 }, '金牌客户 注册客户 合作 上级分配'],
    ['audits', { hasAudits: true, pool: 0 }, {}, '金牌客户 银卡会员 审核不通过 上级分配'],
  ])('%s', (_, more, row, expected) => {
    const badges = badgesOf({ ...full, ...row }, { ...context, ...more })
    expect(badges.map(({ text }) => text).join(' ')).toBe(expected)
  })
})

it('shows what is missing as such, and of the last order only its day', () => {
  const row = { ...customer, ThisMonthGMV: 12.5, LastOrderTimeStr: '2026-12-01 09:30', StaffName: '许佳' }
  // The missing SKUProCount falls back to 0, while the missing LastVisitDayStr becomes "--".
  expect(figuresOf(row, 1).map(([, value]) => value)).toEqual(['￥12.50', '2026-12-01', '0件', '--', '许佳'])
  // A state of "0" is a truthy string, so figuresOf has to treat it as missing explicitly.
  expect(figuresOf({ ...customer, CustomerVisitState: '0' }, 2)[0]).toEqual(['跟进状态', '--'])
})

// IsBan matters in pool 0 alone: the first case sets it and still gets every button of pool 1.
it.each<[string, Partial<RowContext>, Partial<CustomerListItem>, string]>([
  ['own customers', { isLocated: true }, { IsBan: true }, 'call navigate visit order track'],
  ['own customers, no powers', { may: allButOrders }, {}, 'call visit track'],
  ['public ones', { pool: 2 }, {}, 'order claim assign'],
  ['public ones for a manufacturer', { pool: 2, isStaff: false }, {}, 'order assign'],
  ['disabled, in the plain list', { pool: 0, may: allButOrders }, { IsBan: true }, 'banned'],
])('offers what can be done with %s', (_, more, row, expected) => {
  expect(actionsOf({ ...customer, ...row }, { ...context, ...more }).join(' ')).toBe(expected)
})

// "0" and "null" are truthy strings too; a plain check for a value would open them as visits.
it.each([undefined, '', '0', 'null'])('opens a new visit where the latest plan is %j', (LastPlanId) => {
  expect(visitLaunch({ ...customer, LastPlanId })).toEqual({ type: 'customer', customerId: 'C1' })
})

it('hands the address to the map app without breaking its link', () => {
  // Left as they are, the & would begin a second dlat parameter and the # would cut off the rest
  // of the link.
  const row = { ...customer, Latitude: 30.2, Longitude: 120.1, Address1: '人民路1号&dlat=0#A座' }
  const link = new URL(mapLink(row, { latitude: 30, longitude: 120 }, 'android'))
  expect(link.searchParams.getAll('dlat')).toEqual(['30.2'])
  expect(link.searchParams.get('dname')).toBe(row.Address1)
  expect(new URL(mapLink(row, { latitude: 30, longitude: 120 }, 'ios')).searchParams.get('poiname')).toBe(
    row.Address1,
  )
})
