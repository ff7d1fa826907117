/*
 * Holds the answers of the order list's filter panel and the choices it offers, and reads them in
 * two ways: filterWords puts them into words for people, staffQuery into the request for one page
 * of orders. Empty strings, a person with an empty id, ChangeOrderState 0 and CustomizeMethod -1
 * mean that nothing is filtered, and noFilter collects these. firstFilter starts from noFilter and
 * adds the staff member's own id where there is one.
 */
import { OrderPayment, type OrderStateCode } from '@/platform/order.ts'
import type { StaffOrderQuery } from '@/platform/staffOrder.ts'
import type { Person } from '@/shared/people/lists.ts'
import type { Session } from '@/kit/session/session.ts'
import { wordsOf } from '@/kit/popup/filterWords.ts'
import { ownStaffId } from '@/kit/session/staff.ts'

const nobody: Person = { id: '', name: '' }

export interface StaffOrderFilter {
  orderno: string
  customer: Person
  staff: Person
  staffDelivery: Person
  StartDateText: string
  EndDateText: string
  /** "" for all. */
  paymentText: string
  ordertypeText: string
  ChangeOrderState: 0 | 1 | 2
  /**
   * Here -1 stands for all, because 0 is a choice of its own that reads "--".
   */
  CustomizeMethod: -1 | 0 | 1 | 2
  area: Person
}

export const noFilter: StaffOrderFilter = {
  orderno: '',
  customer: nobody,
  staff: nobody,
  staffDelivery: nobody,
  StartDateText: '',
  EndDateText: '',
  paymentText: '',
  ordertypeText: '',
  ChangeOrderState: 0,
  CustomizeMethod: -1,
  area: nobody,
}

/** The panel's first answers, also after "重置": staff begin with the orders of their own customers. */
export function firstFilter(
  session: Pick<Session, 'LogingType' | 'SystemUserId' | 'accountInfo'>,
): StaffOrderFilter {
  // The fallback also replaces an empty name, so that the words above the list still show this
  // filter.
  const own = { id: ownStaffId(session), name: session.accountInfo?.Name || '我的客户' }
  // Without an own id the name is dropped too. Otherwise the words would name a person by whom the
  // query doesn't filter.
  return { ...noFilter, staff: own.id ? own : nobody }
}

const all = { value: '', text: '全部' }
/**
 * Each text is its own value, so filterWords can show a chosen one without looking it up.
 */
const named = (texts: string[]) => [all, ...texts.map((text) => ({ value: text, text }))]
export const payments = named(Object.values(OrderPayment))
export const orderTypes = named(['普通', '预售', '特批', '分销', '转单', '定制'])
export const transfers = [
  { value: 0, text: '全部' },
  { value: 1, text: '是' },
  { value: 2, text: '否' },
] as const
export const customized = [
  { value: -1, text: '全部' },
  { value: 0, text: '--' },
  { value: 1, text: '是' },
  { value: 2, text: '否' },
] as const

/** The filter in words, as it stands above the list. */
export function filterWords(filter: StaffOrderFilter): string[] {
  const { StartDateText: from, EndDateText: to } = filter
  // One end is enough to show the period: a start of "2026-03-01" alone gives "2026-03-01至".
  // EndDateText stays empty because the period already stands under StartDateText. CustomizeMethod
  // is compared with 0 since its 0 is a real choice and must give words, while -1 gives false.
  return wordsOf<StaffOrderFilter>({
    orderno: filter.orderno && `“${filter.orderno}”`,
    customer: filter.customer.name,
    staff: filter.staff.name,
    staffDelivery: filter.staffDelivery.name && `${filter.staffDelivery.name}配送`,
    StartDateText: (from || to) && `${from}至${to}`,
    EndDateText: '',
    paymentText: filter.paymentText,
    ordertypeText: filter.ordertypeText && `${filter.ordertypeText}订单`,
    ChangeOrderState: ['', '转单订单', '非转单订单'][filter.ChangeOrderState],
    CustomizeMethod:
      filter.CustomizeMethod >= 0 &&
      `是否特定：${customized.find(({ value }) => value === filter.CustomizeMethod)?.text}`,
    area: filter.area.name,
  })
}

export function staffQuery(
  session: Pick<Session, 'dbkey' | 'manufacturersId' | 'SystemUserId'>,
  filter: StaffOrderFilter,
  state: OrderStateCode | 0,
  pageIndex: number,
): StaffOrderQuery {
  // Persons go in by id alone; their names serve only filterWords.
  return {
    dbkey: session.dbkey,
    ManufacturersId: session.manufacturersId,
    sysUserId: session.SystemUserId,
    state,
    orderno: filter.orderno,
    customerId: filter.customer.id,
    staffId: filter.staff.id,
    staffDeliveryId: filter.staffDelivery.id,
    StartDate: filter.StartDateText,
    endDate: filter.EndDateText,
    Payment: filter.paymentText,
    OrderType: filter.ordertypeText,
    ChangeOrderState: filter.ChangeOrderState,
    CustomizeMethod: filter.CustomizeMethod,
    areaId: filter.area.id,
    pagesize: 20,
    pageIndex,
  }
}
