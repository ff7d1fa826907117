import type { AuditStateCode } from './customerDetail.ts'

/** 0 all that the account may see, 1 its own, 2 those without a salesman, 3 all others, 4 those that a task can be about. */
export type CustomerPoolType = 0 | 1 | 2 | 3 | 4

/** 1 all, 2 in the current city, 3 in other cities. */
export type CustomerAreaScope = 1 | 2 | 3

/** 3 signed up by phone and not yet made formal, 4 a visitor; any other a formal customer. */
export type CustomerAccountType = number

/** One customer as the supply side's lists deliver them. */
export interface CustomerListItem {
  Id: string
  CustomerName: string
  CustomerLevel?: string
  AccountType: CustomerAccountType
  IsMember?: boolean
  MemberCardName?: string
  AuditState?: AuditStateCode
  /** A superior has assigned them, and nobody has looked yet. */
  IsNotReadAssignmentCustomer?: boolean
  IsCooperation?: boolean
  Address?: string
  /** The street, for the way there. */
  Address1?: string
  Latitude?: number
  Longitude?: number
  LinkmanPhone?: string
  ThisMonthGMV?: number
  LastOrderTimeStr?: string
  SKUProCount?: number
  LastVisitDayStr?: string
  StaffName?: string
  LastPlanId?: string
  CustomerVisitState?: string
  CreateTimeStr?: string
  IsBan?: boolean
  /** Supplies customers of its own. */
  IsMultiLevel?: boolean
  IsExistsOrder?: boolean
  /** Of the whole query, the same on every row. */
  Recount: number
}

/** The filters of a list of customers; what is left out filters nothing. */
export interface CustomerListQuery {
  dbkey: string
  ManufacturersId: string | undefined
  CustomerId: string
  isCoo: '' | '0' | '1'
  /** Only the customers of this salesman. */
  StaffId: string
  /** The name is this project's choice. Only the customers of this department's salesmen. */
  SearchDepartmentId?: string
  areaId: string
  leveId: string
  customerLabel?: string
  SeachName: string
  pagesize: number
  pageindex: number
  startDate: string
  endDate: string
  cooStartDate?: string
  cooEndDate?: string
  MemberEndBeginDate?: string
  MemberEndEndDate?: string
  MemberState?: '0' | '1' | '2'
  MemberCardId?: string
  isCRM: true
  orderBy: CustomerSortKey
  AreaName?: string
  AreaType?: CustomerAreaScope
  /** True: the numbers of customers in place of their rows. */
  IsSum?: boolean
  type: CustomerPoolType
  PropertyId?: string
  ShopTypeId?: string
  MainProductId?: string
  AuditState?: string
}

export interface CustomerListSummary {
  totalQty: number
  cityQty: number
  otherQty: number
}

/**
 * The orders of a list of customers. The keys are this project's choice: the server takes any other text for the
 * default order.
 */
export const customerSorts = [
  { value: '', text: '综合' },
  { value: 'LastVisitTime asc', text: '拜访时间升序' },
  { value: 'LastVisitTime desc', text: '拜访时间降序' },
  { value: 'ThisMonthGMV asc', text: '本月GMV升序' },
  { value: 'ThisMonthGMV desc', text: '本月GMV降序' },
  { value: 'SKUProCount asc', text: '下单商品数升序' },
  { value: 'SKUProCount desc', text: '下单商品数降序' },
  { value: 'LastOrderTime asc', text: '最后一次下单时间升序' },
  { value: 'LastOrderTime desc', text: '最后一次下单时间降序' },
] as const
export type CustomerSortKey = (typeof customerSorts)[number]['value']
