import { toast } from '@/phone/dialogs.ts'
import type { CustomerListQuery } from '@/platform/customerList.ts'
import {
  GetCustomerLevelList,
  GetCustomerList,
  GetCustomerPageListByJson,
  GetStaffDataByPowerNew,
} from '@/platform/people.ts'
import type { Session } from '@/kit/session/session.ts'
import { ownStaffId } from '@/kit/session/staff.ts'

type Asker = Pick<Session, 'dbkey' | 'manufacturersId' | 'SystemUserId' | 'LogingType' | 'IsOrdinaryStaff'>

/**
 * The staff id for figures of visits and customers, and the lists behind them: ordinary staff's own, or "" for all whom
 * the account may see.
 */
export const countedStaffId = (session: Asker): string => (session.IsOrdinaryStaff ? ownStaffId(session) : '')

/** A query for all customers that the account may see. */
export const customerQuery = (session: Asker, more: Partial<CustomerListQuery> = {}): CustomerListQuery => ({
  dbkey: session.dbkey,
  ManufacturersId: session.manufacturersId,
  CustomerId: '',
  isCoo: '',
  StaffId: ownStaffId(session),
  areaId: '',
  leveId: '',
  SeachName: '',
  pagesize: 20,
  pageindex: 1,
  startDate: '',
  endDate: '',
  isCRM: true,
  orderBy: '',
  type: 0,
  ...more,
})

export interface Person {
  id: string
  name: string
  note?: string
  /** A customer's salesman. */
  salesman?: string
}

/** Loads what a `PersonPicker` offers; undefined when the request failed. */
export type LoadPeople = (search: string) => Promise<Person[] | undefined>

/** The customers whose name matches; the first fifty, since a search narrows them. */
export const findCustomers =
  (session: Asker, more: Partial<CustomerListQuery> = {}): LoadPeople =>
  async (SeachName) => {
    const paramJson = customerQuery(session, { SeachName, pagesize: 50, ...more })
    const { Result, data = [] } = await GetCustomerPageListByJson({ paramJson })
    if (!Result) return
    return data.map(({ Id, CustomerName, Address, StaffName }) => ({
      id: Id,
      name: CustomerName,
      note: Address,
      salesman: StaffName,
    }))
  }

/** Dealers, with their level and address. */
export const dealersOf =
  (session: Asker): LoadPeople =>
  async (SeachName) => {
    const { dbkey, manufacturersId } = session
    const { Result, data = [] } = await GetCustomerList({
      dbkey,
      ManufacturersId: manufacturersId,
      StaffId: ownStaffId(session),
      isManu: true,
      SeachName,
      isContainDisLevel: false,
    })
    if (!Result) return
    return data.map(({ Id, CustomerName, CustomerLevel, Address }) => ({
      id: Id,
      name: CustomerName,
      note: [CustomerLevel, Address || '暂无地址'].filter(Boolean).join(' · '),
    }))
  }

/** The salesmen whom the account may see. */
export const findStaff =
  ({ dbkey, SystemUserId = '' }: Asker): LoadPeople =>
  async (where) => {
    const reply = await GetStaffDataByPowerNew({ dbkey, systemUserId: SystemUserId, where, type: 1 })
    return reply.Result ? (reply.data ?? []).map(({ Id, Name }) => ({ id: Id, name: Name })) : undefined
  }

/** The levels of customers as the chips of a filter, the first for all; undefined when they didn't come. */
export async function loadLevelChips(
  { dbkey, manufacturersId }: Asker,
  { isContainDisLevel = false } = {},
): Promise<{ value: string; text: string }[] | undefined> {
  const {
    data = [],
    Result,
    Message,
  } = await GetCustomerLevelList({
    dbkey,
    ManufacturersId: manufacturersId,
    isContainDisLevel,
  })
  if (!Result) return void toast(Message)
  return [{ value: '', text: '全部' }, ...data.map(({ IdStr, Name }) => ({ value: IdStr, text: Name }))]
}
