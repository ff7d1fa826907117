import { ajax } from './call.ts'

const { get, post } = ajax('CustomerInvoice')

/** The fields of an invoice title that customers fill in. */
export interface InvoiceForm {
  CompanyName: string
  TaxpayerCode: string
  BankName: string
  BankAccount: string
  IsDefault: boolean
}

/** An invoice title: the company that invoices are made out to. */
export interface CustomerInvoice extends InvoiceForm {
  InvoiceIdStr: string
  InvoiceName: string
  /** An order uses it: it can't be changed any more. */
  IsExistsOrder: boolean
}

export const IsAllowChoiceInvoice = get<Record<string, never>, boolean>('IsAllowChoiceInvoice')

export const GetCustomerInvoiceList = post<
  { CustomerId: string; PageIndex: number; PageCount: number },
  CustomerInvoice[]
>('GetCustomerInvoiceList')

export const AddCustomerInvoice = post<InvoiceForm & { CustomerId: string }>('AddCustomerInvoice')

export const UpdateCustomerInvoice = post<InvoiceForm & { CustomerId: string; InvoiceId: string }>(
  'UpdateCustomerInvoice',
)
