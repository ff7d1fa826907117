import { webService } from './call.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

/** Which ways of paying a seller offers. */
export interface PayMethodSwitches {
  isAppAlPay: boolean
  isAppWxPay: boolean
  isWebWxPay: boolean
  isWebAlPay: boolean
  isOffPayment: boolean
  isBalancePayment: boolean
  isWxBusinessPay: boolean
  isPartPay: boolean
}

/** An order's share of one deposit category; id "0" can be paid from any. */
export interface CustomerDeposit {
  DepositCategoryIdStr: string
  DepositCategoryName?: string
  PayAmount: number
  SurplusAmount: number
  IsDefault: boolean
}

/** `moved`: between categories of the deposit. */
export const PaymentType = { transfer: 1, deposit: 2, wechat: 3, alipay: 4, moved: 7 } as const

export type PaymentTypeCode = (typeof PaymentType)[keyof typeof PaymentType]

/** How a payment stands that its seller confirms. */
export const ReceiptState = { open: 1, received: 2, cancelled: 3, void: 4 } as const

export type ReceiptStateCode = (typeof ReceiptState)[keyof typeof ReceiptState]

/** Where a customer's money is paid out, and to whom its invoices go. */
export interface CustomerBankAccount {
  AccountName: string
  BankName: string
  BankAccount: string
  InvoiceTitle: string
  TaxpayerCode: string
}

/** What a customer ordered and paid in one month. */
export interface AccountStatement {
  /** Owed from before. */
  OpeningMoney: number
  OrderMoney: number
  PaidMoney: number
  ClosingMoney: number
  Items?: {
    /** The number of the order or the payment. */
    BillNo: string
    Title: string
    /** "YYYY-MM-DD hh:mm:ss" */
    CreateTime?: string
    /** Below 0: it was paid. */
    Money: number
  }[]
}

/** One of the seller's bank accounts. */
export interface ReceivingAccount extends BankAccount {
  IdStr: string
  /** It takes no money any more. */
  IsBan: boolean
}

export interface PayListEntry {
  PaymentType: PaymentTypeCode | `${PaymentTypeCode}`
  PayId: string | number
  BankAccountId: string
  DepositCategoryId: string
  Money: string
  Remark: string
  /** The field is this project's choice. The day of a bank transfer, "YYYY-MM-DD" or "". */
  PayDate?: string
}

export interface CombPayRequest {
  Sence: string
  ManufacturersId: string
  AffidataId: string
  CustomerId: string
  AuthorizerAppid: string
  Code: string
  OrderId: string
  PayList: PayListEntry[]
  /** The staff user who records a customer's payment. */
  SysUserId?: string
}

export interface BankAccount {
  Name: string
  BankName: string
  BankAccount: string
}

/** A movement of a customer's money. */
export interface PaymentRecord {
  /** Movements of the deposit have none. */
  IdStr?: string
  PaymentNo: string
  ProceeState: string
  Money: number
  CreateTime: string
  CreateTimeStr: string
  YeahMonth?: string
  ProceedsInfoStr: string
  PaymentType: PaymentTypeCode
  PaymentTypeName: string
  PropaymentType: string
  DepositCategoryName: string
  BankAccountData?: BankAccount | BankAccount[]
  CheckTime?: string
  LogTime?: string
  FileCount?: number
  Remark?: string
}

/** Where the customer's transfers go. */
export const GetBankAccountDataList = get<{ customerId: string; dbkey: string }, ReceivingAccount[]>(
  'GetBankAccountDataList',
  { reply: 'record' },
)

/** The bank accounts of a seller, for its staff. */
export const GetBankAccountSuDataList = get<
  { dbkey: string; ManufacturersId: string | undefined },
  ReceivingAccount[]
>('GetBankAccountSuDataList', { reply: 'record' })

/** The name is this project's choice. */
export const GetCustomerBankAccount = get<{ customerId: string; dbkey: string }, CustomerBankAccount>(
  'GetCustomerBankAccount',
  { reply: 'record' },
)

/** The name is this project's choice. */
export const SaveCustomerBankAccount = post<CustomerBankAccount & { customerId: string; dbkey: string }>(
  'SaveCustomerBankAccount',
)

/** The name is this project's choice. `month` is "YYYY-MM". */
export const GetAccountStatement = get<
  { customerId: string; dbkey: string; month: string },
  AccountStatement
>('GetAccountStatement', { reply: 'record' })

/** `firstThreshold` is what a first top-up has to come to, in yuan; 0 is any amount. */
export const CheckDepositRecharge = get<
  { manufacturersId: string | undefined; customerId: string; depositCategoryId: string; money: number },
  { firstThreshold: number }
>('CheckDepositRecharge')

/** Element 0 is the record of a payment. */
export const GetProcessDetail = get<{ ProceedsDataId: string; dbkey: string }, PaymentRecord[]>(
  'GetProcessDetail',
  { reply: 'record' },
)
