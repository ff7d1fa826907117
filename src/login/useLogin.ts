import { shallowRef, watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { View } from '@/phone/view.ts'
import { Loginck, type AccountListItem } from '@/platform/accounts.ts'
import type { LoginEntryCode } from '@/platform/records.ts'
import type { AccountListReply } from '@/shared/login/accountList.ts'
import { chooseEntry } from '@/shared/login/chooseEntry.ts'
import { askedPage, enterHome, entryOf } from '@/shared/login/enterHome.ts'
import { logIn, type UserLogin } from '@/shared/login/login.ts'
import { storage } from '@/shared/session/storage.ts'

/** The login of the start page: first the accounts behind what was typed, then one of them. */
export function useLogin(view: View, launch: LaunchReader) {
  /** From the tap until a home stands there or the user has been told why not. */
  const isBusy = shallowRef(false)
  /** More than one account, from which the user picks. */
  const accounts = shallowRef<AccountListReply>()
  const isChoosing = shallowRef(false)
  const asked = askedPage(launch)
  let typed = { userName: '', password: '' }

  async function bindAccountList(userName: string, password: string, customermid: string) {
    if (isBusy.value) return
    isBusy.value = true
    typed = { userName, password }
    // What an earlier attempt found out belongs to another name.
    accounts.value = undefined
    const reply = await Loginck({
      userName,
      passWord: password,
      mid: customermid,
      islogoBefore: true,
      isStaff: false,
      userId: '',
    })
    // Without an answer the login goes on with what was typed.
    if (reply.failed || reply.empty) return login({ account: userName })
    if (!reply.Result) {
      isBusy.value = false
      return toast(reply.Message || '账号或密码不正确')
    }
    accounts.value = reply
    const [account, ...others] = reply.ReturnObj ?? []
    if (account && !others.length) return login({ account: account.Account })
    isChoosing.value = true
  }

  function choose(account: AccountListItem, entry?: LoginEntryCode) {
    // The list can still be tapped while it goes away.
    if (isLoggingIn) return
    void login({ account: account.Account, entry })
    isChoosing.value = false
  }

  let isLoggingIn = false
  async function login(login: Pick<UserLogin, 'account' | 'entry'>) {
    isLoggingIn = true
    const accountList = accounts.value && JSON.stringify(accounts.value)
    const entry =
      login.entry ??
      askedEntry(launch.text('switchEntry'), storage.get('LoginEntry')) ??
      entryOf(asked, location.origin)
    const home = await logIn(view, { ...typed, ...login, entry, accountList }, chooseEntry)
    isLoggingIn = false
    if (home) enterHome(view, home, asked)
    else isBusy.value = false
  }

  watch(isChoosing, (isOpen) => {
    if (!isOpen && !isLoggingIn) isBusy.value = false
  })

  return { isBusy, accounts, isChoosing, bindAccountList, choose }
}

/** `switchEntry` names the side to log in to again, or asks for the other one. */
function askedEntry(switchEntry: string, present: string | undefined): LoginEntryCode | undefined {
  if (switchEntry === 'Client' || switchEntry === 'Suplier') return switchEntry
  if (switchEntry !== 'true' || !present) return
  return present === 'Client' ? 'Suplier' : 'Client'
}
