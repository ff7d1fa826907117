import { secrets } from '@/phone/device/secrets.ts'
import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import type { LoginReply } from '@/platform/accounts.ts'
import type { AccountInfo, LoginEntryCode } from '@/platform/records.ts'
import { askForAccount } from './askForAccount.ts'
import { completeLogin, type IsWanted, waitBriefly } from './completeLogin.ts'
import { loadFlag } from './loadFlag.ts'
import { accountSwitches } from './leftovers.ts'
import { hasBothSides, homeOf, usualEntry, worksOnBothSides } from '@/kit/session/home.ts'
import { isOfSeller, type Seller } from '@/kit/session/seller.ts'
import { signInToPay } from '@/kit/session/payToken.ts'
import { runStorage, storage } from '@/kit/session/storage.ts'

export interface UserLogin {
  account: string
  password: string
  /** What the user typed: a name or a phone number. It is remembered. */
  userName: string
  /** The side that was chosen already. */
  entry?: LoginEntryCode
  /** The text of the account list that the account was picked from. */
  accountList?: string
  /** In the open mall: only who buys from this seller. */
  seller?: Seller
  isWanted?: IsWanted
}

/** Asks the user of a multi-level account for the side; undefined when they'd rather not say. */
type ChooseEntry = () => Promise<LoginEntryCode | undefined>

/** Logs in to one account. Answers its home, or undefined when the user has been told why there is none. */
export async function logIn(
  view: View,
  { account, password, userName, accountList, ...login }: UserLogin,
  chooseEntry: ChooseEntry,
): Promise<string | undefined> {
  const { isWanted = () => true } = login
  const reply = await askForAccount(account, password, '登录失败，请检查账号和密码', (reason) => {
    if (isWanted()) toast(reason)
  })
  if (!reply || !isWanted()) return

  const { accountInfo, customerInfo } = reply
  // Checked before the login ends the current visit.
  if (login.seller && !isOfSeller(accountInfo, login.seller)) {
    toast('该账号不是本商城的客户，请换一个账号登录，或快速注册')
    return
  }
  let entry: LoginEntryCode | undefined = usualEntry(accountInfo)
  if (login.entry && hasBothSides(accountInfo, customerInfo.Id)) entry = login.entry
  else if (worksOnBothSides(accountInfo)) entry = await chooseEntry()
  if (entry === undefined) return

  const rest = { Account: account, Password: password, IsEncrypt: false }
  if (!(await completeLogin(reply, rest, entry, { isWanted }))) return
  storeAccountSwitches(reply)
  if (accountList) runStorage.set('accountList', accountList)
  storage.set('userName', userName)
  await Promise.all([
    waitBriefly(loadFlag('IsUseOldCategoryListStyle', accountInfo.ManufacturersId)),
    keepPassword(view, accountInfo, password, reply.dbName),
  ])
  return homeOf(accountInfo, entry)
}

function storeAccountSwitches({ accountInfo, customerInfo }: LoginReply) {
  for (const name of accountSwitches) storage.set(name, accountInfo[name] === true)
  const distributor = String(customerInfo.DicCustomerUser ?? '')
  storage.set('isDisUserType', distributor)
  storage.set('isDisCustomer', distributor)
  storage.set('isUseState', String(customerInfo.DisUseState ?? ''))
}

/**
 * Stores the password after a login or a change of it. A browser has no protected store: there the pay API's token is
 * fetched at once, while the password is at hand.
 */
export async function keepPassword(
  view: View,
  { Account }: AccountInfo,
  password: string,
  dbName: string,
): Promise<void> {
  if (!view.inApp) {
    const token = signInToPay(Account, password, dbName)
    view.outlast(token)
    return waitBriefly(token)
  }
  await Promise.all([secrets.set('Password', password), secrets.set('accountPassword', password)])
}
