import { webService } from './call.ts'
import type { CustomerListItem, CustomerListQuery, CustomerListSummary } from './customerList.ts'
import type { CityArea, Dealer, DepartmentNode, SalesArea, StaffItem } from './staff.ts'

const { get, post } = webService('QorvWebService')
const system = webService('QorvSystemWebService')
const orders = webService('QorvwebCustomrOrderService')

/** The areas below one; none below a leaf. "" and "0" stand for the top. */
export const GetArea = get<
  { dbkey: string; AreaParentId: string; ManufacturersId: string | undefined },
  SalesArea[]
>('GetArea', { reply: 'record' })

/** All sales areas that are cities, grouped by their first letter. */
export const GetAreaThreeList = get<
  { ManufacturersId: string | undefined; dbkey: string },
  Record<string, CityArea[]>
>('GetAreaThreeList', { reply: 'record' })

export const GetAreaThreeSearch = get<
  { ManufacturersId: string | undefined; dbkey: string; search: string; pageIndex: 1; pageSize: 200 },
  CityArea[]
>('GetAreaThreeSearch', { reply: 'record' })

/** The staff whose data the account may see. */
export const GetStaffDataByPower = get<{ dbkey: string; systemUserId: string; where: '' }, StaffItem[]>(
  'GetStaffDataByPower',
  { reply: 'record' },
)

/** The staff whose data the account may see, by a part of their name. Disabled accounts are left out. */
export const GetStaffDataByPowerNew = get<
  { dbkey: string; systemUserId: string; where: string; type: 1 },
  StaffItem[]
>('GetStaffDataByPowerNew', { reply: 'record' })

/** Everybody who works for a manufacturer or dealer. */
export const GetStaffData = get<
  { dbkey: string; ManufacturersId: string | undefined; where: '' },
  StaffItem[]
>('GetStaffData', { reply: 'record' })

/** Customers by a part of their name. */
export const GetCustomerDataList = get<
  {
    paramJson: {
      /** The top manufacturer. */
      ManufacturersId: string | undefined
      AffiDataId: string | undefined
      StaffId: string
      Search: string
      /** 0 all, 1 ordinary customers, 2 dealers. */
      Type: 0 | 1 | 2
      /** Every customer under the manufacturer, not only those of `AffiDataId`. */
      IsAllLevel: boolean
      PageIndex: number
      PageSize: number
    }
  },
  { Id: string; CustomerName: string }[]
>('GetCustomerDataList', { timeout: 10_000 })

/** Dealers; with a `StaffId` only those of this salesman. */
export const GetCustomerList = get<
  {
    dbkey: string
    ManufacturersId: string | undefined
    StaffId: string
    isManu: true
    SeachName: string
    isContainDisLevel: false
  },
  Dealer[]
>('GetCustomerList', { reply: 'record' })

export const GetCustomerPageListByJson = get<{ paramJson: CustomerListQuery }, CustomerListItem[]>(
  'GetCustomerPageListByJson',
  { reply: 'record', timeout: 30_000 },
)

/** How many customers a query finds: in all, in the current city and in other cities. */
export const GetCustomerListSummary = get<
  { paramJson: CustomerListQuery & { IsSum: true } },
  CustomerListSummary
>('GetCustomerPageListByJson', { reply: 'record', timeout: 30_000 })

/** What a customer pays of the usual price. */
export interface CustomerLevel {
  IdStr: string
  Name: string
  /** In percent. The name is this project's choice. */
  Discount?: number
}

/** The name is this project's choice. `isContainDisLevel`: with the levels of distributors. */
export const GetCustomerLevelList = get<
  { dbkey: string; ManufacturersId: string | undefined; isContainDisLevel: boolean },
  CustomerLevel[]
>('GetCustomerLevelList', { reply: 'record' })

/** The name is this project's choice. Adds a level (`levelId` ""), or changes one. */
export const SaveCustomerLevel = post<{
  dbkey: string
  ManufacturersId: string | undefined
  levelId: string
  LevelName: string
  Discount: string
  sysUserId: string | undefined
}>('SaveCustomerLevel')

/** The name is this project's choice. */
export const DeleteCustomerLevel = post<{
  dbkey: string
  ManufacturersId: string | undefined
  levelId: string
  sysUserId: string | undefined
}>('DeleteCustomerLevel')

export const GetDepartmentList = system.get<
  { mid: string | undefined; staffId: string | undefined },
  { menus: DepartmentNode[] }
>('GetDepartmentList', { reply: 'record' })

/** Keeps a sales area: a new one (`areaId` "") or its changed name. */
export const SaveAttributionArea = orders.post<{
  dbkey: string
  ManufacturersId: string | undefined
  areaId: string
  /** "" for an area of the top level. */
  ParentId: string
  AreaName: string
  LevelNum: number
  sysUserId: string | undefined
}>('SaveAttributionArea')

/** The name is this project's choice. */
export const DeleteAttributionArea = orders.post<{
  dbkey: string
  ManufacturersId: string | undefined
  areaId: string
  sysUserId: string | undefined
}>('DeleteAttributionArea')
