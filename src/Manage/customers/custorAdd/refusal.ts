import type { CustomerForm } from '../form/customerForm.ts'
import { checkMobile } from '@/kit/form/checks.ts'

/** What a new customer has to have. */
export interface Needs {
  /** Whether licence, kind of customer, type of shop and main product are required, as in one firm's edition. */
  firm: boolean
  level: boolean
  account: boolean
  address: boolean
}

/** Why a customer can't be saved; undefined when they can. Photos and a first visit are asked about afterwards. */
export function newCustomerRefusal(form: CustomerForm, needs: Needs): string | undefined {
  const required: [value: string, label: string, isNeeded?: boolean][] = [
    [form.cusotmerName, '客户名称'],
    [form.linkManName, '客户姓名'],
    [form.linkManPhone, '手机号码'],
    [form.BusinessLicense, '营业执照编号', needs.firm],
    [form.Property.IdStr, '客户属性', needs.firm],
    [form.ShopType.IdStr, '门店类型', needs.firm],
    [form.MainProduct.IdStr, '主营产品', needs.firm],
    [form.level.IdStr, '客户级别', needs.level],
    [form.Account, '登录账号', needs.account],
    [form.pwd, '登录密码', needs.account],
  ]
  const empty = required.find(([value, , isNeeded = true]) => isNeeded && !value.trim())
  if (empty) return `*${empty[1]}不能为空`
  if (needs.address && ![form.privce, form.city, form.areaValue].every(Boolean)) return '所在地区不能为空'
  if (needs.address && !form.address.trim()) return '详细地址不能为空'
  if (needs.account && (form.pwd.length < 6 || form.pwd.length > 20)) return '密码长度在6到20位之间'
  if (!checkMobile(form.linkManPhone)) return '手机格式不正确'
  return undefined
}
