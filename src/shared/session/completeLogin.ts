import { Login } from '@/platform/Account.ts'
import type { LoginReply } from '@/platform/QorvWebService.ts'
import type { LoginEntryCode } from '@/platform/records.ts'
import { GetCustomWebUrlAjax } from './customWebUrl.ts'
import { getNonStandardCheckPower, getPackageSetting } from './featureSwitches.ts'
import { GetAPPInfo } from './storeReview.ts'
import { emptySessionStorage, storage } from './storage.ts'

export const networkText = '网络异常，请尝试重新输入'

/** How the REST API is told who logs in. */
export interface RestLogin {
  Account: string
  Password: string
  /** The password is in its encrypted form. */
  IsEncrypt: boolean
}

/**
 * What follows the web service's answer to a login, of users and guests alike: the REST login, and all that the
 * session keeps. Settles with the words of a refusal, which leaves the former session as it was.
 */
export async function completeLogin(
  reply: LoginReply,
  login: RestLogin,
  entry?: LoginEntryCode,
): Promise<string | undefined> {
  const { Result, Message: token, BizData, failed } = await Login({ ...login, UserStr: '' })
  if (failed) return networkText
  if (!Result) return token || networkText

  const { ManufacturersId: top } = reply.accountInfo
  await GetCustomWebUrlAjax(BizData?.ManufacturersId ?? top)
  emptySessionStorage()
  storage.set('token', token)
  storeReply(reply)
  if (entry !== undefined || !storage.get('LoginEntry')) storage.set('LoginEntry', entry ?? '')
  await askForSwitches(top)
}

function storeReply(reply: LoginReply) {
  const customer = reply.customerInfo
  storage.set('dbName', reply.dbName)
  storage.set('customerInfo', withoutPasswords(customer))
  storage.set('accountInfo', withoutPasswords(reply.accountInfo))
  storage.set('isAppProductShowMulti', String(reply.isAppProductShowMulti === true))
  storage.set('MenuInfo', reply.MenuPowerInfo ? JSON.stringify(reply.MenuPowerInfo) : '')
  storage.set('isOpenSearch', customer.IsOpenSearch ? 1 : 0)
  storage.empty(
    'AttachmentData',
    'confirmorderid',
    'confirmPayid',
    'confirmTranPayid',
    'confirmCrPayid',
    'uploadCount',
    'buyCart',
    'MsCount',
    'customerTitle',
    'disMemberInfo',
    'productCategory',
    'isMlogin',
    // The former account's, until the pay API is asked for a new one.
    'payToken',
  )
  storage.set('logoimgurl', customer.CompanyLogoImgWebUrl ?? '')
  storage.set('Manulogoimgurl', reply.ManuLogoImgWebUrl2 ?? '')
}

/** Records of the platform may carry the account's password; the phone's storage must not. */
export function withoutPasswords<Info extends object>(info: Info): Info {
  return Object.fromEntries(Object.entries(info).filter(([name]) => !/password|pwd/i.test(name))) as Info
}

/** One after the other: without the switches nothing else is asked. The home opens in every case. */
async function askForSwitches(top: string) {
  if (!(await getNonStandardCheckPower(top))) return
  if (!(await getPackageSetting(top))) return
  const review = GetAPPInfo(top).then((isReviewed) => {
    if (isReviewed !== undefined) storage.set('IsPublishApp', isReviewed)
  })
  await soon(review)
}

/** Opening the home ends what the start page still waits for, so that gets a moment, but no more. */
export async function soon(...work: Promise<unknown>[]): Promise<void> {
  await Promise.race([Promise.allSettled(work), new Promise((resolve) => setTimeout(resolve, 1500))])
}
