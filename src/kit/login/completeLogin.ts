import { toast } from '@/phone/dialogs.ts'
import { Login } from '@/platform/Account.ts'
import { sessionChangesHere } from '@/platform/sessionOwner.ts'
import type { LoginReply } from '@/platform/accounts.ts'
import type { LoginEntryCode } from '@/platform/records.ts'
import { findWebHost } from './customWebUrl.ts'
import { loadCustomFeatures, getPackageSetting } from './featureSwitches.ts'
import { loadFlag } from './loadFlag.ts'
import { emptyLeftovers, emptyStanding } from './leftovers.ts'
import { endPermit } from '@/kit/session/permit.ts'
import { storeTitles } from '@/kit/session/customerTitle.ts'
import { isSameUser } from '@/kit/session/pageBeforeLogin.ts'
import { isVisitor } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'

export const networkText = '网络异常，请尝试重新输入'

/** How the REST API is told who logs in. */
interface RestLogin {
  Account: string
  Password: string
  /** The password is in its encrypted form. */
  IsEncrypt: boolean
}

/** False once the user has left the page that logs in: nobody is logged in behind their back. */
export type IsWanted = () => boolean

interface CompletionOptions {
  /** The answer of the REST login, where that was sent in advance. */
  answer?: ReturnType<typeof askForToken>
  isWanted?: IsWanted
  /** Gets the reason of a refusal; by default it is shown as a toast. */
  tell?: (reason: string) => void
}

/** The REST login. Callers who are sure of the account send it in advance. */
export const askForToken = (login: RestLogin) => Login({ ...login, UserStr: '' })

/**
 * Completes the login of a user or guest after the web service's answer: logs in to the REST API, and stores the
 * session. False when the user has been told why there is no session; a refusal leaves the former one as it was.
 */
export async function completeLogin(
  reply: LoginReply,
  login: RestLogin,
  entry?: LoginEntryCode,
  { answer = askForToken(login), isWanted = () => true, tell = toast }: CompletionOptions = {},
): Promise<boolean> {
  const { Result, Message: token, BizData, failed } = await answer
  if (!isWanted()) return false
  if (failed || !Result) {
    tell((!failed && token) || networkText)
    return false
  }

  const { ManufacturersId: top } = reply.accountInfo
  sessionChangesHere(true)
  const isBack = isSameUser(reply.accountInfo.Id)
  if (isBack) storage.empty('payToken')
  else emptyLeftovers(reply.accountInfo)
  // The permit to bring packages into a warehouse stays only when the same account logs in again.
  if (storage.get('accountInfo')?.Id !== reply.accountInfo.Id) endPermit()
  storage.set('token', token)
  storeReply(reply)
  // Removes the former user's name and searches at once: a visitor may leave during the requests below.
  if (isVisitor() && !isBack) emptyStanding()
  if (entry !== undefined || !storage.get('LoginEntry')) storage.set('LoginEntry', entry ?? '')
  if (!storage.isPersisted(...identity)) {
    // The phone hasn't stored everything: the home would start with half a session, or a mixture of two.
    storage.empty(...identity)
    sessionChangesHere(false)
    toast('手机没有保存登录信息。请允许本应用保存数据，或清理存储空间后重试。')
    return false
  }
  // The former manufacturer's host must not be used until `findWebHost` has an answer.
  storage.empty('customWebUrl')
  const titles = storeTitles(top)
  await Promise.all([findWebHost(BizData?.ManufacturersId ?? top), askForSwitches(top)])
  await waitBriefly(titles)
  return true
}

const identity = ['token', 'accountInfo', 'customerInfo', 'dbName', 'LoginEntry'] as const

function storeReply(reply: LoginReply) {
  const customer = reply.customerInfo
  storage.set('dbName', reply.dbName)
  storage.set('customerInfo', withoutPasswords(customer))
  storage.set('accountInfo', withoutPasswords(reply.accountInfo))
  storage.set('isAppProductShowMulti', reply.isAppProductShowMulti === true)
  storage.set('MenuInfo', reply.MenuPowerInfo ? JSON.stringify(reply.MenuPowerInfo) : '')
  storage.set('isOpenSearch', customer.IsOpenSearch ? 1 : 0)
  storage.set('logoimgurl', customer.CompanyLogoImgWebUrl ?? '')
  storage.set('Manulogoimgurl', reply.ManuLogoImgWebUrl2 ?? '')
}

/** Removes passwords from a record of the platform, before it is stored on the phone. */
export function withoutPasswords<Info extends object>(info: Info): Info {
  return Object.fromEntries(Object.entries(info).filter(([name]) => !/password|pwd/i.test(name))) as Info
}

/**
 * Asks for the manufacturer's switches one after the other, and stops where one has no answer. The home opens in any
 * case.
 */
async function askForSwitches(top: string) {
  if (!(await loadCustomFeatures(top))) return
  if (!(await getPackageSetting(top))) return
  await waitBriefly(loadFlag('IsPublishApp', top))
}

/** Waits for what the home should start with, but no longer than 700 ms. */
export async function waitBriefly(...work: Promise<unknown>[]): Promise<void> {
  await Promise.race([Promise.allSettled(work), new Promise((resolve) => setTimeout(resolve, 700))])
}
