import { ajax, ajaxtimeout, defineCall, type RestReply } from './call.ts'
import type { DepositCategoryBalance } from './customer.ts'
import type { PaymentRecord, PaymentTypeCode, ReceiptStateCode } from './payment.ts'

const { post } = ajax('customer')

/** A customer's deposit, whole and by category. */
export interface SuDeposit {
  CustomerName: string
  Deposit: number
  DepositCustomerDetail?: DepositCategoryBalance[]
}

export const GetSuDepositCustomerDetail = defineCall<{ customerId: string }, RestReply<SuDeposit>>({
  name: 'GetSuDepositCustomerDetail',
  server: 'rest',
  path: '/customer/GetSuDepositCustomerDetail',
  verb: 'POST',
  encoding: 'query',
  timeout: ajaxtimeout,
  reply: 'envelope',
})

export interface CustomerDepositRow {
  Id: string
  CustomerName: string
  CustomerLevel: string
  Deposit: number
}

/** The name is this project's choice. The deposits of all customers whom the account serves. */
export const GetSuDepositCustomerList = post<
  {
    /** Only the customers of this salesman. */
    StaffId: string
    CustomerId: string
    LevelId: string
    AreaId: string
    PageIndex: number
    PageCount: 20
  },
  CustomerDepositRow[]
>('GetSuDepositCustomerList')

/** What a movement of the deposit was for ("摘要"). */
export type DepositSummaryCode = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 10 | 11 | 16 | 17

/** What narrows a list of the money of all customers; "" and 0 narrow nothing. */
export interface SuPaymentFilter {
  /** Only the customers of this salesman. */
  StaffId: string
  PaymentNo: string
  OrderNo: string
  CustomerId: string
  /** Only the customers of this dealer. */
  DealerId: string
  PaymentType: PaymentTypeCode | 0
  /** "YYYY-MM-DD", or "" for an open end. */
  StartTime: string
  EndTime: string
}

export interface SuPaymentRecord extends PaymentRecord {
  IdStr: string
  CustomerName: string
}

/** A payment that its seller confirms. */
export interface SuReceipt extends SuPaymentRecord {
  State: ReceiptStateCode
  /** Its money can go to the deposit when it is voided. */
  IsOrderPriceOverSave: boolean
}

/** The name is this project's choice. Payments by their state, 0 for all. */
export const GetSuProceedsList = post<
  SuPaymentFilter & { State: 0 | ReceiptStateCode; PageIndex: number; PageCount: 20 },
  SuReceipt[]
>('GetSuProceedsList')

/** The name is this project's choice. The movements of the customers' money. */
export const GetSuPaymentList = post<
  SuPaymentFilter & { Summary: 0 | DepositSummaryCode; PageIndex: number; PageCount: 20 },
  SuPaymentRecord[]
>('GetSuPaymentList')

/** What staff put into a customer's deposit, or take out of it. */
export interface DepositEntry {
  /** An id from `GetOrderId`. The same one never counts twice, and is the id of the payment's record. */
  Id: string
  CustomerId: string
  Money: string
  /** "" where deposits have no categories. */
  DepositCategoryId: string
  /** "YYYY-MM-DD" */
  PayDate: string
  Summary: DepositSummaryCode
  /** Where a cash top-up went. */
  BankAccountId: string
  Remark: string
}

/** The result of an entry. An id that was sent before gets the result of the first time. */
export interface DepositEntered {
  PaymentNo: string
  Amount: number
}

/** The name is this project's choice. */
export const AddDepositTopup = post<DepositEntry, DepositEntered>('AddDepositTopup')

/** The name is this project's choice. */
export const AddDepositCutMoney = post<DepositEntry, DepositEntered>('AddDepositCutMoney')
