import { secrets } from '@/phone/device/secrets.ts'
import { sessionChangesHere } from '@/platform/sessionOwner.ts'
import type { AccountInfo } from '@/platform/records.ts'
import { emptySessionStorage, resumeState, storage } from '@/kit/session/storage.ts'
import { linkSeller } from '@/kit/session/seller.ts'

/** What an account leaves on the phone that the next one must not find. */
const purchase = [
  'AttachmentData',
  'confirmorderid',
  'confirmPayid',
  'confirmTranPayid',
  'confirmCrPayid',
  'payIds',
  'createNoticeId',
  'uploadCount',
  'buyCart',
  'MsCount',
  'customerTitle',
  'firstCalls',
  'disMemberInfo',
  'productCategory',
  'selectShareList',
  'saleData',
  'fixPackageList',
  'linkagePackageList',
  'dataJson',
  'basketGifts',
  'DeliveryDate',
  'DeliveryRemarks',
  'Deliverycomm',
  'orderDeliveryId',
  'payCompanyNameText',
  'addproductJson',
  // The former account's, until the pay API is asked for a new one.
  'payToken',
  // The mini program of the former account's seller.
  'weChatConfig',
  'ShareLoginType',
] as const

/** What a link to the open mall left behind: who sent it, and what it showed. */
export const linkKeys = [
  'TRshopParam',
  'TRstaffid',
  'TRsalesType',
  'TRpids',
  'TRcategoryId',
  'ActivityId',
  'TRlinkman',
  'TRphone',
  'accountId',
] as const

export const accountSwitches = [
  'IsShowAgreement',
  'IsShowReconciliation',
  'IsQuenbyKefu',
  'isDownloadProductImg',
  'isShowCompetingGoods',
  'isShowVisitRecords',
  'isShowStaffCheck',
] as const

/** What a login says of its user, the name that they typed for it, and what they searched for. */
const standing = [
  'userName',
  'isDisUserType',
  'isDisCustomer',
  'isUseState',
  'customerIsMember',
  'searchHistory',
  ...accountSwitches,
] as const

/** Who was logged in, and what they chose and were allowed. */
const person = [
  'dbName',
  'LoginEntry',
  'MenuInfo',
  'customWebUrl',
  'accountInfo',
  'customerInfo',
  'token',
  'isOpenSearch',
  'isAppProductShowMulti',
  'logoimgurl',
  'storeInfoObj',
  'frompay',
  'vrStorage',
  'serviceKf',
  'toWherePage',
  'RoomList',
] as const

type Seller = Pick<AccountInfo, 'ManufacturersId' | 'ParentId'>

/**
 * Removes what the former account has left on the phone, to make room for the session of a login. What a shared link
 * has stored stays if the login is at its seller: the goods, and who sent it.
 */
export function emptyLeftovers(next?: Seller): void {
  emptySessionStorage()
  storage.empty(...purchase)
  const isOfLink = next && storage.get('TRshopParam') === linkSeller(next.ManufacturersId, next.ParentId)
  if (!isOfLink) storage.empty(...linkKeys)
}

/**
 * Removes the former user's name, distributor state and searches. For the login of visitors, which doesn't replace
 * them.
 */
export const emptyStanding = () => storage.empty(...standing)

/**
 * Ends a session: removes all that belongs to the account. Only what was sent without an answer stays, by customer, so
 * that nobody pays or orders twice.
 */
export async function emptyAccount(): Promise<void> {
  sessionChangesHere(true)
  emptyLeftovers()
  for (const key of ['scene', 'page'] as const) resumeState.take(key)
  storage.empty(...person, ...standing)
  storage.forgetWxUsers()
  await secrets.remove('Password', 'accountPassword')
}
