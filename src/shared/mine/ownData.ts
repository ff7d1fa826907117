/*
 * Turns edits of a customer's data into the one record shape that the platform takes for changes.
 * Each builder starts from blank fields, fills in its own group and sets the `flag` that goes with
 * that group.
 */
import type { CustomerDetail } from '@/platform/customerDetail.ts'
import type { CustomerChange, CustomerProfile } from '@/platform/profile.ts'
import type { OwnField } from '@/shared/mine/contactFields.ts'

interface Who {
  customerId: string
  dbkey: string
}

/**
 * Spread first in each builder, so that the fields named after it win and the rest go out as "".
 */
const nothing = {
  LinkmanName: '',
  linkphone: '',
  QQ: '',
  Email: '',
  Position: '',
  BirthDay: '',
  address: '',
  fax: '',
  CompanyPhone: '',
  remark: '',
  bank: '',
  bankAccount: '',
  BankAccountName: '',
  InvcoidTitle: '',
  TaxNumber: '',
} as const

export function birthdayChange({ customerId, dbkey }: Who, BirthDay: string): CustomerChange {
  return { ...nothing, customerId, dbkey, BirthDay, flag: 3 }
}

/**
 * A text left out is sent as "", so callers pass all five, also those that didn't change.
 */
export function contactChange(
  { customerId, dbkey }: Who,
  {
    LinkmanName = '',
    LinkmanPhone: linkphone = '',
    Qq: QQ = '',
    Email = '',
    Position = '',
  }: Partial<Pick<CustomerProfile, OwnField>>,
): CustomerChange {
  return { ...nothing, customerId, dbkey, LinkmanName, linkphone, QQ, Email, Position, flag: 1 }
}

export function shopChange(
  { customerId, dbkey }: Who,
  { Address: address = '', CompanyPhone = '', Fax: fax = '', Remark: remark = '' }: CustomerDetail,
): CustomerChange {
  return { ...nothing, customerId, dbkey, address, CompanyPhone, fax, remark, flag: 2 }
}
