import { proxyRefs, shallowRef } from 'vue'
import { isWeixinBrowser } from '@/phone/device/app.ts'
import { confirm, toast } from '@/phone/dialogs.ts'
import { GetWeixAuthorizeInfoByDistribution, type WeixAuthorizeReply } from '@/platform/accounts.ts'
import { AccountType } from '@/platform/records.ts'
import { chooseEntry } from '@/kit/login/chooseEntry.ts'
import { networkText, type IsWanted } from '@/kit/login/completeLogin.ts'
import { logInAsGuest } from '@/kit/login/guestLogin.ts'
import { enterHome } from '@/kit/login/enterHome.ts'
import { currentHome } from '@/kit/session/home.ts'
import { linkKeys } from '@/kit/login/leftovers.ts'
import { logIn } from '@/kit/login/login.ts'
import { askWeixByBrowser, takeWeixCode, withoutAnswer } from '@/kit/login/weixLogin.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { isVisitor } from '@/kit/session/session.ts'
import { keepDisMessage, resumeState, storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { customersPage, keepSharedLink, readSharedLink, resumedPage, sharedPage } from './sharedLink.ts'

type EntryState =
  | 'opening'
  /** Whoever is logged in is asked whether to go on. */
  | 'asking'
  /** The link names no seller. */
  | 'incomplete'
  /** WeChat's user hasn't let the seller know them: they may try again, or do without. */
  | 'unauthorized'
  /** Nobody could be logged in. */
  | 'closed'

/** WeChat's user, as far as the mall logs them in. */
type WeixAccount = Pick<WeixAuthorizeReply, 'loginName' | 'loginPwd'>

/** How long WeChat may take before one can go on without it. */
const slowAfter = 6000

const distributionRoles = ['DistributionCustomer', 'DistributionMember']

/**
 * From a shared link into the open mall: as the customer who is logged in there, as the one whom WeChat knows, or as a
 * visitor. `isSilent` asks nothing of WeChat's users who aren't known: they are visitors.
 */
export function useMallEntry(isSilent: boolean) {
  const { view, launch } = usePage<'share'>()
  const link = readSharedLink(launch)
  const { mid, cid, disMemberId, flagType } = link
  const resumed = resumedPage(launch)
  const page = resumed ?? sharedPage(link)
  const state = shallowRef<EntryState>('opening')
  /** The platform has answered, but got no user from WeChat. */
  const isRefused = shallowRef(false)
  /** Why visitors don't get in. */
  const reason = shallowRef('')
  /** The mall lets no visitors in: trying again doesn't help, only a login. */
  const needsLogin = shallowRef(false)
  const asksWeix = !view.inApp && isWeixinBrowser()
  /** WeChat is slow to answer: the page offers to go on without it. */
  const isSlow = shallowRef(false)
  let slow: ReturnType<typeof setTimeout> | undefined

  const begin = useNewest()
  /**
   * Returns a check for slow requests: false if the visitor has chosen something else, left, or logged in elsewhere.
   */
  function wanted() {
    const isNewest = begin()
    const present = () => storage.get('accountInfo')?.Id
    const before = present()
    return () => isNewest() && present() === before
  }

  async function start(): Promise<void> {
    if (!mid) return void (state.value = 'incomplete')
    const hasAnswer = launch.has('code')
    if (!asksWeix || hasAnswer) view.preloadRestart(page ?? 'Shop/index')
    if (!asksWeix) return enter()
    slow = setTimeout(() => (isSlow.value = true), slowAfter)
    const code = takeWeixCode(view)
    // Removes the used code from the address, so that a reload asks WeChat again.
    if (hasAnswer) history.replaceState(history.state, '', withoutAnswer(view.query))
    if (code) return enterByWeixCode(code)
    // A code that this page didn't ask for isn't used. Asking WeChat again by itself could loop forever.
    if (hasAnswer) return enterWithoutWeix()
    const isWanted = wanted()
    const back = `${view.page}.html${withoutAnswer(view.query)}&proof=`
    if (!(await askWeixByBrowser({ mid, cid }, back, { inPlace: true, isWanted }))) await enterWithoutWeix()
  }

  async function enterByWeixCode(code: string): Promise<void> {
    const isWanted = wanted()
    const reply = await GetWeixAuthorizeInfoByDistribution({ mid, cid, code, disMemberId, flagType })
    if (!isWanted()) return
    const { Result, data, failed } = reply
    isRefused.value = !failed && !Result
    if (failed || !Result || !data) {
      if (failed) toast('发起微信登陆授权失败')
      else if (Result) toast('发起微信登陆授权失败,请检查微信公众号配置')
      else toast('访问微信接口失败,请点击下方微信官方授权')
      return enterWithoutWeix()
    }
    const isStaff = data.userType === AccountType.staff
    storage.setWxUserInfo(cid, isStaff ? undefined : data.userInfo)
    if (isStaff) toast('该微信已绑定员工帐号', 3000)
    await enter(isStaff ? {} : data, data.DisMessage)
  }

  async function enterWithoutWeix(): Promise<void> {
    if (isSilent) await enter()
    else state.value = 'unauthorized'
  }

  async function enter(weix: WeixAccount & { role?: string } = {}, message = ''): Promise<void> {
    const isWanted = wanted()
    clearTimeout(slow)
    isSlow.value = false
    state.value = 'opening'
    if (ordersFrom(mid, cid)) {
      if (view.inApp) return openAmongOwn()
      nameCustomer(weix)
      // A dealer or supplier may have been on the supply side: the mall belongs to the ordering side.
      storage.set('LoginEntry', 'Client')
    } else {
      state.value = 'asking'
      if (!(await mayLeaveAccount())) return stay()
      state.value = 'opening'
      if (!(await logInAs(weix, isWanted))) {
        state.value = asksWeix && !isSilent ? 'unauthorized' : 'closed'
        return
      }
    }
    keepSharedLink(link)
    keepDisMessage(message)
    // Drops the page that an earlier visit wanted to open after a login.
    storage.empty('toWherePage')
    if (!resumed) for (const key of ['scene', 'choice'] as const) resumeState.take(key)
    storage.set('ShareLoginType', String(!isVisitor()))
    view.restart('Shop/index', undefined, page)
  }

  /**
   * In the app: opens the shared page among the customer's own pages. The mall has no tabs there, and would replace
   * them.
   */
  function openAmongOwn(): void {
    keepSharedLink(link)
    const own = page && customersPage(page, link)
    if (own && view.openerId) {
      view.close()
      void view.open(own, {}, { beside: true })
    } else {
      storage.set('LoginEntry', 'Client')
      enterHome(view, 'Client/indexAppmain', { topage: own ?? '', param: '' })
    }
  }

  /** Says why visitors don't get in. The platform's words are about account and password, which they never typed. */
  function tell(refusal: string): void {
    needsLogin.value = refusal !== networkText
    reason.value = needsLogin.value ? '这家商城需要登录后查看' : '网络异常，请稍后重试'
    if (asksWeix && !isSilent) toast(reason.value)
  }

  /** Logs in the WeChat user, or a visitor. False after a failure, which they have been told. */
  async function logInAs(
    { loginName: account, loginPwd: password }: WeixAccount,
    isWanted: IsWanted,
  ): Promise<boolean> {
    if (!account || !password) return logInAsGuest(cid, { isWanted, tell })
    const seller = { mid, cid }
    const login = { account, password, userName: '', entry: 'Client', seller, isWanted } as const
    return !!(await logIn(view, login, chooseEntry))
  }

  /** Doesn't follow the link: the user goes back to their own pages, still logged in. */
  function stay(): void {
    if (view.inApp && view.openerId) view.close()
    else view.restart(currentHome(view) ?? 'login')
  }

  void start()

  return proxyRefs({
    state,
    isRefused,
    reason,
    needsLogin,
    isSlow,
    /** Opens the link again, without the used WeChat code. */
    startAnew: () => view.restart(view.page + withoutAnswer(view.query)),
    enterAnyway: () => enter(),
    /** Opens the login. Afterwards the link is followed again. */
    logInByHand() {
      // A new account is credited to the link's sender. An account that is still logged in keeps its former link.
      if (!storage.get('accountInfo')) keepSharedLink(link)
      storage.set('toWherePage', view.page + view.query)
      void view.open('Shop/login', { mid, cid, staffId: link.staffId })
    },
    goHome: stay,
    forgetVisits() {
      storage.empty(...linkKeys, 'toWherePage')
      storage.setWxUserInfo(cid, undefined)
      keepDisMessage('')
      toast('已清除缓存')
    },
  })
}

/** Whether somebody is logged in who buys from this seller. Dealers and suppliers buy from the manufacturer. */
function ordersFrom(mid: string, cid: string): boolean {
  const account = storage.get('accountInfo')
  if (!account || account.ManufacturersId !== mid || isVisitor() || !storage.get('customerInfo')?.Id)
    return false
  return cid === (account.Type === AccountType.customer ? account.ParentId : mid)
}

/** Asks before a link logs out the present account. */
async function mayLeaveAccount(): Promise<boolean> {
  const account = storage.get('accountInfo')
  if (!account || isVisitor()) return true
  const name = account.Name || account.Account
  return confirm(`您已登录账号“${name}”。进入这家商城，需要先退出该账号。`, {
    confirm: '退出并进入',
    cancel: '暂不进入',
  })
}

/** Stores the WeChat user's login name as the account of a distributor or a distributor's customer. */
function nameCustomer({ loginName, role = '' }: WeixAccount & { role?: string }): void {
  const customer = storage.get('customerInfo')
  if (!customer || !loginName || !distributionRoles.includes(role)) return
  storage.set('customerInfo', { ...customer, Account: loginName })
}
