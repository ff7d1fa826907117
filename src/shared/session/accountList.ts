import type { AsmxReply } from '@/platform/call.ts'
import type { AccountListItem } from '@/platform/QorvWebService.ts'
import type { AccountInfo } from '@/platform/records.ts'
import { worksOnBothSides } from './home.ts'

export type AccountListReply = Pick<AsmxReply<AccountListItem[]>, 'Result' | 'ReturnObj' | 'State'>

/** "供" supplies, "订" orders, "主" is the manufacturer's main account. */
export function badgesOf(account: Pick<AccountListItem, 'Type' | 'IsMultiLevel'>): string[] {
  if (account.Type === 3) return ['供']
  if (account.Type === 1 && account.IsMultiLevel) return ['主']
  return worksOnBothSides(account) ? ['供', '订'] : []
}

export interface OtherAccounts {
  /** There is another account to switch to, whether or not it has a row. */
  hasOthers: boolean
  rows: AccountListItem[]
  /** All belong to one manufacturer, whose name says nothing then. */
  isOneManufacturer: boolean
}

/** The accounts of the same phone number beside the current one. The open mall lists only customers. */
export function bindAccountList(
  accountList: string | undefined,
  current: Pick<AccountInfo, 'Id' | 'Account'> | undefined,
  shopMode = false,
): OtherAccounts {
  const reply = parse(accountList)
  const accounts = reply?.Result === true && Array.isArray(reply.ReturnObj) ? reply.ReturnObj : []
  const others = accounts.filter(
    ({ Id, Account }) => Account && Id !== current?.Id && Account !== current?.Account,
  )
  return {
    hasOthers: others.length > 0,
    rows: shopMode ? others.filter(({ Type }) => Type === 2) : others,
    isOneManufacturer: reply?.State === true,
  }
}

function parse(text: string | undefined): AccountListReply | undefined {
  try {
    const value: unknown = JSON.parse(text ?? '')
    return value && typeof value === 'object' ? (value as AccountListReply) : undefined
  } catch {
    return undefined
  }
}
