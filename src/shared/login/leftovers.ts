import { sessionChangesHere } from '@/platform/sessionOwner.ts'
import { emptySessionStorage, storage, unfinished } from '@/shared/session/storage.ts'

/** What an account leaves on the phone that the next one must not find. */
const purchase = [
  'AttachmentData',
  'confirmorderid',
  'confirmPayid',
  'confirmTranPayid',
  'confirmCrPayid',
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
  'houseSelectedItems',
  'dataJson',
  'basketGifts',
  'DeliveryDate',
  'DeliveryRemarks',
  'Deliverycomm',
  'orderDeliveryId',
  // The former account's, until the pay API is asked for a new one.
  'payToken',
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

/** Who was logged in, and what they searched, chose and were allowed. */
const person = [
  'userName',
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
  'customerIsMember',
  'isDisUserType',
  'isDisCustomer',
  'isUseState',
  'searchHistory',
  'storeInfoObj',
  'frompay',
  'vrStorage',
  'serviceKf',
  ...accountSwitches,
] as const

/** For a login: it goes first, since the new session may need the room. */
export function emptyLeftovers(): void {
  emptySessionStorage()
  storage.empty(...purchase)
}

/**
 * For a logout: only what was sent without an answer stays, by customer, so that nobody pays or orders twice.
 */
export function emptyAccount(): void {
  sessionChangesHere(true)
  emptyLeftovers()
  unfinished.take('scene')
  storage.empty(...person)
}
