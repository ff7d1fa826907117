import { checkMobile } from '@/kit/form/checks.ts'

/** The texts of their profile that people can change at any time. */
export type OwnField = 'LinkmanName' | 'Position' | 'LinkmanPhone' | 'Qq' | 'Email'

export const ownFields: { name: OwnField; label: string; kind?: 'tel' | 'digit' | 'email' }[] = [
  { name: 'LinkmanName', label: '昵称' },
  { name: 'Position', label: '职位' },
  { name: 'LinkmanPhone', label: '手机', kind: 'tel' },
  { name: 'Qq', label: 'QQ', kind: 'digit' },
  { name: 'Email', label: '邮箱', kind: 'email' },
]

/** The name's label on pages that don't call it "昵称". */
export const nameLabel = '姓名'
export const namedFields = ownFields.map((field) =>
  field.name === 'LinkmanName' ? { ...field, label: nameLabel } : field,
)

/** Why a text can't stand there; undefined when it can. */
export function refusalOf(name: OwnField, text: string, nameLabel = '昵称'): string | undefined {
  if (name === 'LinkmanName' && !text) return `${nameLabel}不能为空`
  if (name === 'LinkmanPhone' && !checkMobile(text)) return '手机格式不正确！'
  if (name === 'Qq' && text && !/^\d{5,12}$/.test(text)) return 'QQ格式不正确！'
  if (name === 'Email' && text && !/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text)) return '邮箱格式不正确！'
  return undefined
}
