/*
 * Pins the rules behind a customer's page: its tabs, summary, order filter and tags, the review,
 * and what keeps a change from being saved. They are plain functions, so nothing is mounted or
 * sent here. The tabs, the decisions and the refusals run through tables whose rows spread a small
 * change over a full starting value, so a row shows just what matters to it.
 */
import { describe, expect, it } from 'vitest'
import { auditDecision, auditText, type AuditInput } from './audit.ts'
import { newCustomerForm, type CustomerForm } from '../form/customerForm.ts'
import { allOrders, isNarrowed, markedState, orderTags } from './orderFilter.ts'
import { changeRefusal, type Needs } from './refusal.ts'
import { customerSummary } from './summary.ts'
import { customerTabs, firstTab, type CustomerTabContext } from './tabs.ts'

describe('the tabs of a customer', () => {
  // `isShowCompetingGoods` is left undefined on purpose of the first row: only false hides that
  // tab, so it is still expected there.
  const full: CustomerTabContext = {
    isCrm: true,
    isZimo: true,
    isShowVisitRecords: true,
    isShowCompetingGoods: undefined,
  }
  it.each<[string, Partial<CustomerTabContext>, string, string]>([
    ['all of them', {}, '订单信息 拜访信息 基本信息 竞品信息', 'visits'],
    ['in a browser', { isCrm: false }, '拜访信息 基本信息 竞品信息', 'data'],
    ['other editions', { isZimo: false, isShowVisitRecords: undefined }, '订单信息 基本信息', 'orders'],
    [
      'accounts without visits',
      { isShowVisitRecords: false, isShowCompetingGoods: false },
      '订单信息 基本信息',
      'orders',
    ],
  ])('%s', (_, more, texts, first) => {
    const context = { ...full, ...more }
    expect(
      customerTabs(context)
        .map(({ text }) => text)
        .join(' '),
    ).toBe(texts)
    // Every row asks for the visits with "yes", yet gets them only if `isShowVisitRecords` is
    // true. Undefined isn't enough, and without `isCrm` the answer is "data" before "yes" is
    // looked at.
    expect(firstTab(context, 'yes')).toBe(first)
  })
})

it('sums up a customer by what was sold to them, or by how far one has come', () => {
  const customer = { ThisMonthGMV: 12.5, LinkmanPhone: '13800000001', CustomerVisitState: '' }
  // The salesman's name switches to the sales figures. Amounts that are missing read as 0, days
  // that are missing as "--".
  expect(customerSummary({ ...customer, StaffName: '许佳' }).map(([, value]) => value)).toEqual([
    '￥12.5',
    '￥0',
    '0件',
    '--',
    '--',
    '许佳',
  ])
  // The same customer without a salesman. The empty state and the absent creation time both become
  // "--".
  expect(customerSummary(customer)).toEqual([
    ['跟进状态', '--'],
    ['手机号', '13800000001'],
    ['创建时间', '--'],
  ])
})

it('marks a quick state, and leaves the mark for states that have none', () => {
  expect(markedState('3', '0')).toBe('3')
  // State 4 has no button, so the mark stays on 3. The next line builds on that: 4 differs from
  // the marked 3, which counts as narrowed.
  expect(markedState('4', '3')).toBe('3')
  expect(isNarrowed({ ...allOrders, OrderState: '4' }, '3')).toBe(true)
  // "全部", 0 and the empty text all mean that nothing was chosen, so only the state is left, and
  // its button shows it.
  expect(isNarrowed({ ...allOrders, Payment: '全部', OrderState: '3' }, '3')).toBe(false)
})

it('tags an order in the order that people know', () => {
  const order = { IdStr: '1', OrderNo: 'DD1', OrderStateName: '', NewSumPrice: 1, PaymentStateName: '' }
  // The "0" is a text and would count as true; it is turned into a number first, so the tag "分销"
  // isn't expected.
  const tags = { IsChangeOrder: true, IsSpecial: true, WType: 3, DistributionCommissionGrantId: '0' }
  expect(orderTags({ ...order, CreateTimeStr: '', ...tags })).toEqual(['特批价', '转单', '组合套餐'])
})

describe('the review of a customer', () => {
  const reasons = [
    { IdStr: '5551', Name: '店招看不清' },
    { IdStr: '5552', Name: '地址不符' },
  ]
  const sent = (flag: 0 | 1, auditReasonIds = '', otherReason = '') => ({ flag, auditReasonIds, otherReason })
  // The id "0" stands for a reason in the reviewer's own words. It isn't in the list of reasons,
  // so it doesn't appear among the ids sent. Words without that tick don't count as a reason, as
  // the last row shows.
  it.each<[string, Partial<AuditInput>, object]>([
    ['passes, whatever is ticked', { isPassed: true, ticked: ['5551', '0'] }, sent(1)],
    ['names reasons in the order of the list', { ticked: ['5552', '5551'] }, sent(0, '5551,5552')],
    ['takes a reason of its own', { ticked: ['0'], other: ' ' }, sent(0, '', ' ')],
    ['needs the words for it', { ticked: ['0', '5551'] }, { refusal: '其他不能为空' }],
    ['needs a reason that is ticked', { other: '照片不清' }, { refusal: '至少选择一项原因' }],
  ])('%s', (_, input, expected) => {
    expect(auditDecision({ isPassed: false, ticked: [], other: '', ...input }, reasons)).toEqual(expected)
  })

  // State 0 has to keep its empty text and not fall back to "待完善", as 1 and 5 do, which have no
  // text of their own.
  it.each([
    [0, ''],
    [1, '待完善'],
    [2, '待审核'],
    [9, '审核不通过'],
    [5, '待完善'],
  ])('state %i reads "%s"', (state, text) => expect(auditText(state)).toBe(text))
})

describe('a change can not be saved', () => {
  const edition = { IsCustomerPemba: true, IsCustomerMultipleStaff: false, ParentmanufacturersId: '1001' }
  const choice = { IdStr: '1', Name: '' }
  const complete: CustomerForm = {
    ...newCustomerForm(edition),
    area: choice,
    privce: '33',
    city: '3301',
    areaValue: '330102',
    address: '富春路298号',
    BusinessLicense: '913301',
    Property: choice,
    ShopType: choice,
    MainProduct: choice,
  }
  // One city with a district and one without any: with `areaValue` "0" the first is refused and
  // the second accepted.
  const regions = [
    {
      id: '33',
      value: '浙江省',
      childs: [{ id: '3301', value: '杭州市', childs: [{ id: '330102', value: '上城区' }] }],
    },
    { id: '44', value: '广东省', childs: [{ id: '4419', value: '东莞市', childs: [] }] },
  ]
  const all: Needs = { area: true, address: true, firm: true }

  // The row without a sales area lacks the address too, and so shows that the first rule broken is
  // the one reported. A region code of "0" counts as not chosen, just like an empty one.
  it.each<[string, Partial<CustomerForm>, Partial<Needs>, string | undefined]>([
    ['never when all is there', {}, {}, undefined],
    [
      'without a sales area, first of all',
      { area: { IdStr: '', Name: '' }, address: '' },
      {},
      '请选择所属区域',
    ],
    ['without a district where there are some', { areaValue: '0' }, {}, '所在地区不能为空'],
    ['but with a city that has no districts', { privce: '44', city: '4419', areaValue: '0' }, {}, undefined],
    ['without a province', { privce: '0' }, {}, '所在地区不能为空'],
    ['without an address', { address: '' }, {}, '详细地址不能为空'],
    ['where nobody asks for one', { address: '', privce: '' }, { address: false }, undefined],
    ['without the type of the shop', { ShopType: { IdStr: '' } }, {}, '请选择门店类型'],
    ['which other editions do not ask for', { ShopType: { IdStr: '' } }, { firm: false }, undefined],
  ])('%s', (_, change, needs, refusal) => {
    expect(changeRefusal({ ...complete, ...change }, { ...all, ...needs }, regions)).toBe(refusal)
  })
})
