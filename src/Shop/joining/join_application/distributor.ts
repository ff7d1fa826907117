import { checkMobile } from '@/kit/form/checks.ts'
import { formatDate } from '@/kit/format/date.ts'
import { refusalOfPassword } from '@/kit/login/newPassword.ts'

export interface Applicant {
  PhoneNumber: string
  PhoneCode: string
  Name: string
  IDCard: string
  Account: string
  BirthDay: string
  WeChat: string
  Email: string
  QQ: string
  Remark: string
}

/** Passwords are no part of the form, since that is stored for a reload. */
export interface Passwords {
  Password: string
  again: string
}

/** Why an application can't be sent; undefined when it can. Account and password are optional, but go together. */
export function refusalOf(
  { PhoneNumber, PhoneCode, Name, Account, BirthDay }: Applicant,
  { Password, again }: Passwords,
): string | undefined {
  if (!checkMobile(PhoneNumber)) return '手机号码格式不正确'
  if (!PhoneCode.trim()) return '请输入验证码'
  if (!Name.trim()) return '请输入真实姓名'
  if (Account.trim() || Password || again) {
    const refusal = Account.trim() ? refusalOfPassword(Password, again) : '账号不能为空'
    if (refusal) return refusal
  }
  return BirthDay > formatDate(new Date()) ? '出生年月日不能晚于今天' : undefined
}
