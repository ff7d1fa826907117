/*
 * Defines how an invoice title is stored and converts it to the shape the client reads, with its
 * company under two names.
 */
import type * as Service from '../../src/platform/CustomerInvoice.ts'
import type { State } from '../state.ts'

export interface Invoice {
  id: string
  company: string
  taxCode: string
  bank: string
  account: string
  isDefault: boolean
}

/**
 * Searches the orders on each call, so the answer follows them without a flag to maintain.
 */
export const isInvoiceUsed = (state: State, { id }: Invoice) =>
  state.orders.some((order) => order.invoice === id)

export function invoiceData(state: State, invoice: Invoice): Service.CustomerInvoice {
  return {
    InvoiceIdStr: invoice.id,
    InvoiceName: invoice.company,
    CompanyName: invoice.company,
    TaxpayerCode: invoice.taxCode,
    BankName: invoice.bank,
    BankAccount: invoice.account,
    IsDefault: invoice.isDefault,
    IsExistsOrder: isInvoiceUsed(state, invoice),
  }
}
