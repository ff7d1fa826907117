/** What a supplier changes of the own account, each on a page of its own. */
export const accountFields = [
  { type: 'name', label: '姓名', name: 'Name' },
  { type: 'phone', label: '手机', name: 'Phone' },
  { type: 'email', label: '邮箱', name: 'Email' },
] as const

export type AccountField = (typeof accountFields)[number]['type']
