import type { AddressData } from './address.ts'
import { webService } from './call.ts'
import type { AuditStateCode } from './customerDetail.ts'

const { get, post } = webService('QorvwebCustomrOrderService')

/** The customer's own record. */
export const GetCustomer = get<{ customerId: string; dbkey: string }, CustomerProfile>('GetCustomer', {
  reply: 'record',
})

/** The name is this project's choice. Sends a code to a phone number that a customer wants to bind. */
export const SendBindPhoneCode = post<{ mid: string | undefined; customerId: string; phone: string }>(
  'SendBindPhoneCode',
)

/** The name is this project's choice. Makes the number the customer's `LinkmanPhone`. */
export const BindCustomerPhone = post<{
  mid: string | undefined
  customerId: string
  phone: string
  phoneCode: string
}>('BindCustomerPhone')

/** The customer's own data. `flag` says which of it changes; the rest is sent empty, and stays as it is. */
export interface CustomerChange {
  customerId: string
  dbkey: string
  /**
   * 3 the birthday alone. The others are this project's choice: 1 name, phone number, QQ, e-mail and position, 2 the shop's
   * address, phone, fax and remark.
   */
  flag: 1 | 2 | 3
  LinkmanName: string
  linkphone: string
  QQ: string
  Email: string
  Position: string
  /** "YYYY-MM-DD" */
  BirthDay: string
  address: string
  fax: string
  CompanyPhone: string
  remark: string
  bank: ''
  bankAccount: ''
  BankAccountName: ''
  InvcoidTitle: ''
  TaxNumber: ''
}

export const UpdateCustomerJson = post<{ paramJson: CustomerChange }>('UpdateCustomerJson', {
  reply: 'text',
  done: /^True$/,
})

export const GetCustomerInfoSimple = get<
  { mid: string | undefined; customerId: string },
  { AuditState: AuditStateCode }
>('GetCustomerInfoSimple')

/** A customer's own record. */
export interface CustomerProfile {
  Id: string
  /** "" for the head office. */
  Account: string
  /** The file of the uploaded avatar; "" when there is none. */
  HeadImg: string
  HeadImgUrl: string
  LinkmanName: string
  LinkmanPhone: string
  Position: string
  Qq: string
  Email: string
  /** "2026-01-31", "" while not set. */
  BirthDayStr: string
  IsNoAllowUpdatePwd: boolean
  /** Element 0 is the default address. */
  ReceiveDefaultAddressData?: AddressData[]
}
