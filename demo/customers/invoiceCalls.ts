/*
 * Lets a customer's invoice titles be listed, added and changed. Each of these calls finds the
 * customer through the asking account; adding and changing then validate the form with read and
 * store it with keep, which also ensures that a new default replaces the old one.
 */
import * as Service from '../../src/platform/CustomerInvoice.ts'
import { Refusal, type Asked, type Platform, type Sent } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import type { Customer } from './customer.ts'
import { invoiceData, isInvoiceUsed, type Invoice } from './invoice.ts'

/**
 * Caps how many titles a customer may hold and is also handed to onePage for the list.
 */
const most = 10

/** The titles that a customer's invoices are made out to. */
export function serveInvoices(platform: Platform, state: State): void {
  const { manufacturer, customer, account } = rights(state)
  const owner = (customerId: string, asked: Asked) => customer(customerId, account(asked))

  platform.serve(Service.IsAllowChoiceInvoice, (_, asked) => ({
    Result: true,
    BizData: !manufacturer(account(asked).ManufacturersId).flags.IsDeliver,
  }))

  platform.serve(
    Service.GetCustomerInvoiceList,
    ({ CustomerId, PageIndex, PageCount }, asked) => ({
      Result: true,
      BizData: onePage(owner(CustomerId, asked).invoices, PageIndex, PageCount, most).map((invoice) =>
        invoiceData(state, invoice),
      ),
    }),
    ['CustomerId'],
  )

  platform.serve(
    Service.AddCustomerInvoice,
    (form, asked) => {
      const own = owner(form.CustomerId, asked)
      // With nine titles a tenth is still accepted; with ten the call is refused.
      if (own.invoices.length >= most) throw new Refusal('最多十个发票数据!')
      keep(own, { ...read(form), id: freshId() })
      return { Result: true }
    },
    ['CustomerId', 'CompanyName', 'TaxpayerCode'],
  )

  platform.serve(
    Service.UpdateCustomerInvoice,
    (form, asked) => {
      const own = owner(form.CustomerId, asked)
      // The search covers this customer's own titles, so an id belonging to someone else counts as
      // not existing.
      const known = own.invoices.find(({ id }) => id === form.InvoiceId)
      if (!known) throw new Refusal('发票信息不存在')
      if (isInvoiceUsed(state, known)) throw new Refusal('该发票消息已被使用，不可进行修改！')
      // Reusing the id makes keep replace the title where it stands instead of appending another.
      keep(own, { ...read(form), id: known.id })
      return { Result: true }
    },
    ['CustomerId', 'InvoiceId', 'CompanyName', 'TaxpayerCode'],
  )
}

function read(form: Sent<Service.InvoiceForm>): Omit<Invoice, 'id'> {
  const texts = [form.CompanyName, form.TaxpayerCode, form.BankName ?? '', form.BankAccount ?? '']
  // Spreading counts characters by code point, so a rare character stored as two units counts
  // once. Thirty pass, thirty-one don't.
  if (texts.some((text) => [...text].length > 30)) throw new Refusal('输入限制30字以内!')
  const [company = '', taxCode = '', bank = '', account = ''] = texts
  return { company, taxCode, bank, account, isDefault: form.IsDefault === 'true' }
}

function keep(own: Customer, invoice: Invoice) {
  // The others lose their mark before the new default is stored, so two can't both carry it.
  if (invoice.isDefault) for (const other of own.invoices) other.isDefault = false
  const known = own.invoices.some(({ id }) => id === invoice.id)
  own.invoices = known
    ? own.invoices.map((one) => (one.id === invoice.id ? invoice : one))
    : [...own.invoices, invoice]
}
