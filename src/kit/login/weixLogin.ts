import { sideOf } from '@/phone/address.ts'
import { leaveTo } from '@/phone/device/leaveTo.ts'
import { toast } from '@/phone/dialogs.ts'
import type { View } from '@/phone/view.ts'
import {
  GetWebPageOauthCodeUrl,
  GetWeixAuthorizeInfoByDistribution,
  type WeixAuthorizeReply,
} from '@/platform/accounts.ts'
import { AccountType } from '@/platform/records.ts'
import { settings } from '@/settings.ts'
import { timestamp } from '@/kit/format/timestamp.ts'
import { newGuid } from '@/kit/sending/newGuid.ts'
import { runStorage } from '@/kit/session/storage.ts'
import type { IsWanted } from './completeLogin.ts'
import type { AskedPage } from './enterHome.ts'

type WeixAccount = Required<Pick<WeixAuthorizeReply, 'loginName' | 'loginPwd'>>

/** The mall that the start page was opened for, and who shared it. */
export interface Mall {
  mid: string
  cid: string
  staffId: string
}

/**
 * Opens WeChat's sign-in, which returns to `weix_register_one`: in the open mall to the mall's own, otherwise to the
 * ordering side's. `asked` is the page to open after the login; the mall has stored its own (`toWherePage`).
 */
export async function weixLoginByBrowser(
  { page }: Pick<View, 'page'>,
  { mid, cid, staffId }: Mall,
  asked?: AskedPage,
): Promise<void> {
  const para = [mid, cid, staffId, Date.now()].join(',')
  const side = sideOf(page) === 'Shop' ? 'Shop' : 'Client'
  await askWeixByBrowser({ mid, cid }, `${side}/weix_register_one.html?para=${para},`, {
    leaving: () => asked && runStorage.set('askedPage', JSON.stringify(asked)),
  })
}

/**
 * Opens WeChat's own sign-in (OAuth), for pages in WeChat's browser. It returns to `page` with a `code` that tells the
 * platform who the user is. `page` is an address that ends where a random value can follow, by which `takeWeixCode`
 * recognises the answer. False when it failed and the user has been told why.
 */
export async function askWeixByBrowser(
  { mid, cid }: Pick<Mall, 'mid' | 'cid'>,
  page: string,
  {
    leaving,
    inPlace = false,
    isWanted = () => true,
  }: {
    leaving?: () => void
    /** Going back from WeChat skips this page. */
    inPlace?: boolean
    isWanted?: IsWanted
  } = {},
): Promise<boolean> {
  const host = sideOf(page) === 'Shop' ? settings.ShopBaseUrl : settings.WeixRedirectUri
  const proof = newGuid()
  const redirect_uri = `${host}/${page}${proof}`
  const { data, failed, Message } = await GetWebPageOauthCodeUrl({ mid, cid, redirect_uri })
  if (!isWanted()) return true
  if (!failed && data?.Content) {
    leaving?.()
    runStorage.set('askedWeix', proof)
    if (leaveTo(timestamp(data.Content), inPlace)) return true
  }
  const isMisconfigured = !failed && !data?.Content
  toast(
    (isMisconfigured && Message) || `发起微信登录授权失败${isMisconfigured ? ',请检查微信公众号配置' : ''}`,
  )
  return false
}

/**
 * The `code` of WeChat's answer; "" when this page didn't ask for one: a link that brings a code would log somebody in
 * as whoever made it. It works once.
 */
export function takeWeixCode({ query, launch }: Pick<View, 'query' | 'launch'>): string {
  const proof = runStorage.get('askedWeix')
  runStorage.remove('askedWeix')
  return proof && query.includes(proof) ? launch.text('code') : ''
}

/** A page's query without the parameters that the sign-in at WeChat has added. */
export function withoutAnswer(query: string): string {
  const fields = new URLSearchParams(query)
  for (const name of ['code', 'state', 'time', 'proof']) fields.delete(name)
  return fields.size ? `?${fields}` : ''
}

/** Reads the mall from `para`, which `weixLoginByBrowser` has put into the address that WeChat returns to. */
export function mallOf(para: string): Mall {
  const [mid = '', cid = '', staffId = ''] = para.split(',')
  return { mid, cid: cid || mid, staffId }
}

/**
 * The account of the WeChat user who comes back with this code; a text says why it can't be found, and undefined that
 * there is none yet.
 */
export async function askWeixAccount(
  { mid, cid }: Mall,
  code: string,
): Promise<WeixAccount | string | undefined> {
  if (!code) return '微信没有授权登录'
  const { Result, data, failed } = await GetWeixAuthorizeInfoByDistribution({
    mid,
    cid,
    code,
    disMemberId: '',
    flagType: '',
  })
  if (failed) return '发起微信登录授权失败'
  if (!Result) return '微信授权已失效，请重新授权'
  if (!data) return '发起微信登录授权失败,请检查微信公众号配置'
  if (data.userType === AccountType.staff) return '该微信已绑定员工帐号，请用账号密码登录'
  const { loginName, loginPwd } = data
  return loginName && loginPwd ? { loginName, loginPwd } : undefined
}
