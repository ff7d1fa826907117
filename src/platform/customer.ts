import { ajax, ajaxtimeout, defineCall, type BareReply } from './call.ts'
import type { PaymentRecord, PaymentTypeCode, ReceiptStateCode } from './payment.ts'

const { get, post } = ajax('customer')

export const AddCustomerSuggestion = post<{
  Content: string
  Phone: string
  /** The id under which its pictures were uploaded. */
  AttachmentId: string
}>('AddCustomerSuggestion')

/** The customer's whole deposit, and whether they may top it up. */
export const Getdeposit = get<Record<string, never>, { Deposit: number; AllowRecharge: boolean }>(
  'Getdeposit',
)

/** The customer's balance in one category of the deposit. */
export interface DepositCategoryBalance {
  DepositCategoryIdStr: string
  DepositCategoryName: string
  /** Missing when the platform doesn't know it. */
  SurplusAmount?: number
  IsDefault: boolean
  /** It takes no top-ups. Only staff are told. */
  IsBanCharge?: boolean
}

/** The categories that can be topped up. */
export const GetDepositCustomerDetailByPageFlag = get<{ PageFlag: 'charge' }, DepositCategoryBalance[]>(
  'GetDepositCustomerDetailByPageFlag',
)

/** `BalanceState`: 1 with a balance, 2 without. `ChargeState`: 1 can be topped up, 2 can't. 0 asks for all. */
export interface DepositFilter {
  BalanceState: 0 | 1 | 2
  ChargeState: 0 | 1 | 2
}

export const GetCustomerDepositList = post<DepositFilter, DepositCategoryBalance[]>(
  'GetCustomerDepositList',
  { encoding: 'form' },
)

/** The category that payments and top-ups begin with. */
export const SetCustomerDefaultDepositCategory = defineCall<{ DepositCategoryId: string }, BareReply<string>>(
  {
    name: 'SetCustomerDefaultDepositCategory',
    server: 'rest',
    path: '/customer/SetCustomerDefaultDepositCategory',
    verb: 'POST',
    encoding: 'query',
    timeout: ajaxtimeout,
    reply: 'text',
  },
)

/** What narrows a list of payments. */
export interface PaymentFilter {
  PaymentType: PaymentTypeCode | 0
  /** "YYYY-MM-DD hh:mm", or "" for an open end. */
  StartTime: string
  EndTime: string
}

/** The customer's journal. `TabIndex`: 0 all, 1 and 2 top-ups, 3 orders, 4 other payments, 5 rebates, 6 refunds. */
export const GetCustomerPaymentList = post<
  PaymentFilter & { TabIndex: number; PageIndex: number; PageCount: 20 },
  PaymentRecord[]
>('GetCustomerPaymentList', { encoding: 'form' })

/**
 * The movements of the deposit. `TabIndex` counts other than in the journal: 0 all, 1 cash top-ups, 2 rebates, 3 orders,
 * 4 refunds, 5 other top-ups, 6 other payments.
 */
export const GetDepositRecordList = post<
  Omit<PaymentFilter, 'PaymentType'> & { TabIndex: number; PageIndex: number; PageCount: 20 },
  PaymentRecord[]
>('GetDepositRecordList', { encoding: 'form' })

/** The name is this project's choice. Payments by their state, 0 for all. */
export const GetCustomerProceedsList = post<
  PaymentFilter & {
    State: 0 | ReceiptStateCode
    /** Payments of one order; "" for all. */
    OrderId: string
    PageIndex: number
    PageCount: 20
  },
  PaymentRecord[]
>('GetCustomerProceedsList')

/**
 * The name is this project's choice. The points that an order has earned, or a top-up by its payment number; 0 where it
 * earns none.
 */
export const GetOrderIntegral = post<{ OrderId: string }, { Integral: number }>('GetOrderIntegral')

/** How many customers a superior has assigned that nobody has looked at yet. */
export const GetNotReadAssignmentCustomerCount = post<Record<string, never>, number>(
  'GetNotReadAssignmentCustomerCount',
)

/** Moves a customer: 1 to the public pool, 2 to the account itself, 3 to the salesman `StaffAccountId`. */
export type PoolActionType = 1 | 2 | 3

export const SetCustomerStaffAccount = post<{
  Type: PoolActionType
  CustomerId: string
  StaffAccountId: string
}>('SetCustomerStaffAccount')

/** A label that staff give to customers. */
export interface CustomerLabel {
  IdStr: string
  Lable: string
}

export const GetCustomerLableList = get<{ key: string }, CustomerLabel[]>('GetCustomerLableList')

/** A dealer who can take over customers. */
export interface AgencyItem {
  Id: string
  CustomerName: string
}

export const GetAgencyList = post<{ Search: string; PageIndex: number; PageCount: 16 }, AgencyItem[]>(
  'GetAgencyList',
)

/** How many more formal customers the dealer can take. */
export const CheckAssignmentAgency = get<{ agencyId: string }, number>('CheckAssignmentAgency')

/** The result for one of several customers. */
export interface AssignmentResult {
  Result: boolean
  /** Why it failed. */
  Message?: string
}

interface SeveralCustomers {
  /** Ids, joined by commas. */
  CusIds: string
}

export const AssignmentCustomer = post<SeveralCustomers & { agencyId: string }, AssignmentResult[]>(
  'AssignmentCustomer',
)

/** The name is this project's choice. Customers who signed up by themselves become formal ones. */
export const SetCustomersFormal = post<SeveralCustomers, AssignmentResult[]>('SetCustomersFormal')

/** The name is this project's choice. */
export const DeleteCustomers = post<SeveralCustomers, AssignmentResult[]>('DeleteCustomers')

/** The name and the fields are this project's choice. A disabled customer can't log in or order. */
export const SetCustomerBan = post<{ CustomerId: string; IsBan: boolean }>('SetCustomerBan')

/** The name and the fields are this project's choice. Whether a customer may have customers of its own. */
export const SetCustomerMultiLevel = post<{ CustomerId: string; IsMultiLevel: boolean }>(
  'SetCustomerMultiLevel',
)

/** The name and the fields are this project's choice. A new password for the login of a customer. */
export const UpdateCustomerPwd = post<{ CustomerId: string; Password: string }>('UpdateCustomerPwd')

/** Goods that were sold in a period. */
export interface CustomerSalesRow {
  ImgWebUrl: string
  /** The model. */
  code: string
  name: string
  count: number
  amount: number
}

export const customerSalesStatistics = post<
  {
    CustomerId: string
    AttributionAreaId: string
    startTime: string
    endTime: string
    /** A category of goods. */
    categorys: string
    pageSize: number
    pageIndex: number
    /** Sales to 0 all customers, 1 the account's own, 2 those without a salesman. */
    Type: number
  },
  /** The totals are shown as they come. */
  { items: CustomerSalesRow[]; totalAmount: number | string; totalCount: number }
>('customerSalesStatistics', { encoding: 'form' })
