import { parseRecord } from '@/phone/parseRecord.ts'
import { GetAccountList } from '@/platform/Account.ts'
import type { AsmxReply } from '@/platform/call.ts'
import type { AccountListItem } from '@/platform/accounts.ts'
import { type AccountInfo, AccountType } from '@/platform/records.ts'
import { settings } from '@/settings.ts'
import { worksOnBothSides } from '@/kit/session/home.ts'
import { runStorage } from '@/kit/session/storage.ts'

export type AccountListReply = Pick<AsmxReply<AccountListItem[]>, 'Result' | 'ReturnObj' | 'State'>

/** "供" supplies, "订" orders, "主" is the manufacturer's main account. */
export function badgesOf(account: Pick<AccountListItem, 'Type' | 'IsMultiLevel'>): string[] {
  if (account.Type === AccountType.staff) return ['供']
  if (account.Type === AccountType.manufacturer && account.IsMultiLevel) return ['主']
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
export function otherAccounts(
  accountList: string | undefined,
  current: Pick<AccountInfo, 'Id' | 'Account'> | undefined,
  shopMode = false,
): OtherAccounts {
  const reply = parseRecord<AccountListReply>(accountList)
  const accounts = reply?.Result === true && Array.isArray(reply.ReturnObj) ? reply.ReturnObj : []
  const others = accounts.filter(
    ({ Id, Account }) => Account && Id !== current?.Id && Account !== current?.Account,
  )
  return {
    hasOthers: others.length > 0,
    rows: shopMode ? others.filter(({ Type }) => Type === AccountType.customer) : others,
    isOneManufacturer: reply?.State === true,
  }
}

/**
 * Asks for the accounts behind a phone number, and keeps them as a login does. A session outlives the list that its
 * login brought, and a login by account name brings that account alone. Undefined when nobody could say.
 */
export async function loadAccounts(phone: string | undefined): Promise<string | undefined> {
  if (!phone || phone === '0') return
  const { isCustomized, registerMid } = settings
  const { Result, BizData } = await GetAccountList({ Phone: phone, isCustomized, registerMid })
  if (!Result || !BizData) return
  const reply: AccountListReply = { Result, State: BizData.State, ReturnObj: BizData.List }
  const accountList = JSON.stringify(reply)
  runStorage.set('accountList', accountList)
  return accountList
}
