/*
 * Turns invoice titles into form values and checks these before they are sent. `useInvoiceTitles`
 * picks the check for a new or a changed title and shows the text that comes back.
 */
import type { CustomerInvoice, InvoiceForm } from '@/platform/CustomerInvoice.ts'

export const mostTitles = 10
const longest = 30

export function emptyForm(): InvoiceForm {
  return { CompanyName: '', TaxpayerCode: '', BankName: '', BankAccount: '', IsDefault: false }
}

/**
 * Absent fields become "" or false, and the keys keep one order: `useInvoiceTitles` finds a saved
 * title by comparing the JSON of two such forms.
 */
export function formOf(title: CustomerInvoice): InvoiceForm {
  const { CompanyName, TaxpayerCode, BankName, BankAccount, IsDefault } = title
  return {
    CompanyName: CompanyName ?? '',
    TaxpayerCode: TaxpayerCode ?? '',
    BankName: BankName ?? '',
    BankAccount: BankAccount ?? '',
    IsDefault: IsDefault === true,
  }
}

/** What the rows of the form are called. */
export const rowLabels: Record<keyof InvoiceForm, string> = {
  CompanyName: '公司名称',
  TaxpayerCode: '纳税人识别号',
  BankName: '开户银行',
  BankAccount: '银行账号',
  IsDefault: '设置默认',
}

/** Why a title can't be added; undefined when it can. `kept` counts the customer's titles. */
export function refusalOfNew(form: InvoiceForm, kept: number): string | undefined {
  if (!form.CompanyName) return '公司名称必填!'
  if (!form.TaxpayerCode) return '纳税人识别号必填!'
  if (kept >= mostTitles) return '最多十个发票数据!'
  return refusalOfChange(form)
}

export function refusalOfChange(form: InvoiceForm): string | undefined {
  const texts = [form.CompanyName, form.TaxpayerCode, form.BankName, form.BankAccount]
  // Spreading counts code points, so an emoji outside the basic plane is one character, not two.
  // 30 pass, 31 are refused.
  return texts.some((text) => [...text].length > longest) ? '输入限制30字以内!' : undefined
}
