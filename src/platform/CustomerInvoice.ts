import { ajax } from './call.ts'
import type { CustomerInvoice } from './cart.ts'

const { get, post } = ajax('CustomerInvoice')

export interface InvoiceForm {
  CustomerId: string
  CompanyName: string
  TaxpayerCode: string
  BankName: string
  BankAccount: string
  IsDefault: boolean
}

export const IsAllowChoiceInvoice = get<Record<string, never>, boolean>('IsAllowChoiceInvoice')

export const GetCustomerInvoiceList = post<
  { CustomerId: string; PageIndex: number; PageCount: number },
  CustomerInvoice[]
>('GetCustomerInvoiceList')

export const AddCustomerInvoice = post<InvoiceForm>('AddCustomerInvoice')

export const UpdateCustomerInvoice = post<InvoiceForm & { InvoiceId: string }>('UpdateCustomerInvoice')
