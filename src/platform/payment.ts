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
  DepositCategoryName: string
  PayAmount: number
  SurplusAmount: number
  IsDefault: boolean
}

/** 1 offline transfer, 2 deposit, 3 WeChat Pay, 4 Alipay, 7 transfer between deposit categories. */
export type PaymentTypeCode = 1 | 2 | 3 | 4 | 7

export interface PayListEntry {
  PaymentType: PaymentTypeCode | `${PaymentTypeCode}`
  PayId: string | number
  BankAccountId: string
  DepositCategoryId: string
  Money: string
  Remark: string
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
  IdStr: string
  PaymentNo: string
  ProceeState: string
  Money: number
  CreateTime: string
  CreateTimeStr: string
  YeahMonth: string
  ProceedsInfoStr: string
  PaymentType: PaymentTypeCode
  PaymentTypeName: string
  PropaymentType: string
  DepositCategoryName: string
  BankAccountData?: BankAccount | BankAccount[]
  CheckTime?: string
  FileCount?: number
  Remark?: string
}
