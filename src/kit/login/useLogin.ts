import { computed, onUnmounted, shallowRef, watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import { Loginck, type AccountListItem } from '@/platform/accounts.ts'
import { AccountType, type LoginEntryCode } from '@/platform/records.ts'
import type { AccountListReply } from './accountList.ts'
import { chooseEntry } from './chooseEntry.ts'
import { logIn, type UserLogin } from './login.ts'
import type { Seller } from '@/kit/session/seller.ts'

/**
 * A login by name and password: first the accounts behind what was typed, then one of them. `askedEntry` is the side to
 * log in to, and `enter` opens what comes after it. With a `seller` only who buys there gets in.
 */
export function useLogin(
  view: View,
  askedEntry: () => LoginEntryCode | undefined,
  enter: (home: string) => void,
  seller?: Seller,
) {
  /** From the tap until a home stands there or the user has been told why not. */
  const isBusy = shallowRef(false)
  let isLeft = false
  onUnmounted(() => (isLeft = true))
  /** More than one account, from which the user picks. */
  const accounts = shallowRef<AccountListReply>()
  /** In the open mall only customer accounts are offered, if there are any. */
  const choices = computed(() => {
    const all = accounts.value?.ReturnObj ?? []
    const customers = seller ? all.filter(({ Type }) => Type === AccountType.customer) : []
    return customers.length ? customers : all
  })
  const isChoosing = shallowRef(false)
  let typed = { userName: '', password: '' }

  async function tryLogin(userName: string, password: string, customermid: string) {
    if (isBusy.value) return
    isBusy.value = true
    typed = { userName, password }
    // The accounts of an earlier attempt may belong to another name.
    accounts.value = undefined
    const reply = await Loginck({
      userName,
      passWord: password,
      mid: customermid,
      islogoBefore: true,
      isStaff: false,
      userId: '',
    })
    if (isLeft) return
    // Without an answer the login goes on with what was typed.
    if (reply.failed || reply.empty) return login({ account: userName })
    if (!reply.Result) {
      isBusy.value = false
      return toast(reply.Message || '账号或密码不正确')
    }
    accounts.value = reply
    const [account, ...others] = choices.value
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
    const entry = login.entry ?? askedEntry()
    const isWanted = () => !isLeft
    const home = await logIn(view, { ...typed, ...login, entry, accountList, seller, isWanted }, chooseEntry)
    isLoggingIn = false
    if (home) enter(home)
    else isBusy.value = false
  }

  watch(isChoosing, (isOpen) => {
    if (!isOpen && !isLoggingIn) isBusy.value = false
  })

  return { isBusy, accounts, choices, isChoosing, tryLogin, choose }
}
