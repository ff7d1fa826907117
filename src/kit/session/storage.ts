import type { Warehouse } from '@/platform/DeliverOrder.ts'
import type { ViewId } from '@/phone/address.ts'
import type { ViewEvents } from '@/phone/events.ts'
import { parseRecord } from '@/phone/parseRecord.ts'
import type { PushMessage } from '@/phone/push.ts'
import { localStore, sessionStore } from '@/phone/store.ts'
import type { FixPackageEntry, GiftEntry, LinkagePackageEntry, SaleEntry } from '@/platform/cart.ts'
import type { PresellCartLine } from '@/platform/PresellOrder.ts'
import type { CompetitorChoices } from '@/platform/competitors.ts'
import type { CustomerVisitStateEntry } from '@/platform/visits.ts'
import type {
  AccountInfo,
  CustomerInfo,
  CustomerIsMember,
  CustomerTitle,
  PackageSetting,
  WeChatConfig,
} from '@/platform/records.ts'
import type { FirstCall } from './firstCalls.ts'

export interface VisitChoices {
  states: CustomerVisitStateEntry[]
  competitors: CompetitorChoices
}

interface Kind<Value> {
  read: (text: string) => Value | undefined
  write: (value: Value) => string
}

const text: Kind<string> = { read: (text) => text, write: (value) => value }
/** The texts "true" and "false"; anything else reads as off. */
const flag: Kind<boolean> = { read: (text) => text === 'true', write: (value) => String(value === true) }
/** The same texts where it counts that nobody has answered yet: anything else reads as undefined. */
const answer: Kind<boolean> = {
  read: (text) => (text === 'true' || text === 'false' ? text === 'true' : undefined),
  write: String,
}
const number: Kind<number> = {
  read: (text) => (text !== '' && Number.isFinite(Number(text)) ? Number(text) : undefined),
  write: String,
}
function record<Value extends object>(): Kind<Value> {
  return { read: (text) => parseRecord<Value>(text), write: (value) => JSON.stringify(value) }
}

/** A single record counts as a list of one. */
function list<Row extends object>(): Kind<Row[]> {
  const { read, write } = record<Row | Row[]>()
  return { read: (text) => [read(text) ?? []].flat() as Row[], write }
}

/**
 * Everything the client keeps on the phone, under the keys that stored data already has. Some are written and never read
 * here, such as `MenuInfo`, `frompay` or `MsCount`: pages that the platform itself serves read them.
 */
const keys = {
  accountInfo: record<AccountInfo>(),
  customerInfo: record<CustomerInfo>(),
  dbName: text,
  token: text,
  payToken: text,
  LoginEntry: text,
  MenuInfo: text,
  customWebUrl: text,
  userName: text,
  isAppProductShowMulti: answer,
  isOpenSearch: number,
  logoimgurl: text,
  Manulogoimgurl: text,
  IsPublishApp: flag,
  IsCustomMall: flag,

  // Switches of the manufacturer. `Session` explains most of those without a comment.
  /** The manufacturer whose switches are stored. */
  switchesOf: text,
  /** Cases: rooms that others have furnished, with the goods in them. */
  IsLifeHouse: flag,
  /** Packages for a whole house; `IsFixPricePackage`: for a fixed price; `IsWHPackage`: combinations. */
  IsWholeHouse: flag,
  IsSupportPointInput: flag,
  IsFixPricePackage: flag,
  IsWHPackage: flag,
  /** With `isDownloadProductImg`: pictures, videos and files of products may be kept. */
  IsAllowDownLoadProductVideo: flag,
  /** Staff find the tools for promotions on their workplace. */
  IsPromotionTools: flag,
  IsOrderCertification: flag,
  IsPerformanceRebate: answer,
  /** Customers can be handed on to another salesman. */
  IsCustomerAssignment: flag,
  TarnelDeliver: flag,
  IsCustomerMultipleStaff: flag,
  IsMemberCard: flag,
  IsKovo: flag,
  IsCustomerPemba: flag,
  /** New customers need no account to log in with. */
  IsEmptyAccount: flag,
  IsCanSelectNoActiveProductSpec: flag,
  /** The home is drawn from edge to edge. */
  IsAllowHomeFullDisplay: flag,
  /** Shops show their logo, telephone and address. */
  IsShowShopInformation: flag,
  isNewCrm: flag,
  /** `isNewCrm` in the app: the newer list of customers, with visits. */
  IsCustomerVisit: flag,
  IsUseOldCategoryListStyle: flag,
  PackageSetting: record<PackageSetting>(),

  // Switches of the account.
  /** Read by pages that the platform itself serves. */
  IsShowAgreement: flag,
  /** Customers find their accounts with the seller under “我的”. */
  IsShowReconciliation: flag,
  /** The service can be called by telephone as well. */
  IsQuenbyKefu: flag,
  isDownloadProductImg: flag,
  /** Staff see what competitors offer a customer. */
  isShowCompetingGoods: flag,
  /** Staff plan and see visits. */
  isShowVisitRecords: flag,
  /** The supply side's home shows the visits of the month. */
  isShowStaffCheck: flag,
  isDisUserType: text,
  isDisCustomer: text,
  isUseState: text,

  weChatConfig: record<WeChatConfig>(),
  customerIsMember: record<CustomerIsMember>(),
  GetAllRegionList: record<Region[]>(),
  /** The push message that came before a login. */
  uni_push_data: record<PushMessage>(),

  // Permissions that were granted: "set".
  permissionCamera: text,
  permissionAlbum: text,
  permissionMap: text,
  permissionAudid: text,

  // What the user has chosen or agreed to.
  /** The customers that the supply side lists: "1" the public ones, otherwise one's own. */
  tabCustomerIndex: text,
  /** The tab of the visit plan: "0" today's visits, "1" the planned ones. */
  tabIndex: text,
  /** False: no personal recommendations. */
  privacySettingsOne: answer,
  agreementChecked: flag,
  /** The member agreement. "true" is a box that is NOT ticked. */
  checkBoxAgren: flag,
  /** The privacy terms that the app asks for at its first start. */
  privacyAccepted: flag,

  /** Payments of which the customer doesn't know the outcome, by customer and order. No login empties them. */
  sentPayments: record<Record<string, SentPayment>>(),
  /** The order that a customer sent without learning its outcome, by customer. No login empties it. */
  sentOrders: record<Record<string, string>>(),

  /** The id of money that was entered and has no answer, by customer and by what it is for. No login empties it. */
  sentTransfers: record<Record<string, string>>(),
  /** The id under which goods of an order left the warehouse without an answer, by order. No login empties it. */
  sentOutputs: record<Record<string, string>>(),
  /** The presale order that a customer sent and that has no answer, by customer. No login empties it. */
  sentPresells: record<Record<string, SentPresell>>(),

  /** Until when each pending request above may still be carried out, by its key and whose it is. */
  sentUntil: record<Record<string, number>>(),

  /** What the platform said last time of the account that is logged in. */
  lastKnown: record<{ whose: string; values: Record<string, unknown> }>(),

  /** What an owner's salesmen choose from, for visits where there is no network. */
  visitChoices: record<{ owner: string | undefined; choices: Partial<VisitChoices> }>(),

  // What one login leaves behind for the next; every login empties them.
  AttachmentData: text,
  confirmorderid: text,
  confirmPayid: text,
  confirmTranPayid: text,
  confirmCrPayid: text,
  /** The ids of all payments that were begun, by those keys and by what they pay. */
  payIds: record<Partial<Record<string, string>>>(),
  uploadCount: text,
  /** The notice that is being written. */
  createNoticeId: text,
  buyCart: text,
  MsCount: text,
  customerTitle: record<CustomerTitle>(),
  /** What pages asked for when they started last, by their addresses. */
  firstCalls: record<Record<string, FirstCall[]>>(),
  disMemberInfo: text,
  productCategory: text,
  /** The goods that were picked for a promotion picture, in the order in which that was done. */
  selectShareList: list<PickedGoods>(),

  // What one page hands to the next on the way to an order.
  saleData: list<SaleEntry>(),
  fixPackageList: list<FixPackageEntry>(),
  linkagePackageList: list<LinkagePackageEntry>(),
  dataJson: list<GiftEntry>(),
  /** The gifts chosen for the cart, and for shopping lists, while they aren't ordered. */
  basketGifts: record<Record<string, GiftEntry[]>>(),
  DeliveryDate: text,
  DeliveryRemarks: text,
  Deliverycomm: text,
  orderDeliveryId: text,
  /** The project that staff name for an order. */
  payCompanyNameText: text,
  frompay: text,
  /** What a customer searched for, the newest first. */
  searchHistory: record<{ customerId: string; texts: string[] }>(),
  // How far an order has come that staff change: see `openStaffOrder`.
  isAppver: flag,
  addproductJson: text,
  /** The store chosen for an order, on its way back to it in a browser. */
  storeInfoObj: record<ViewEvents['functionVarlenAddress'] & { orderid: string }>(),
  vrStorage: text,
  /** Other pages of the platform read it. */
  backpid: text,
  /** The address of a picture that is to be cut. */
  imageCropper: text,
  serviceKf: text,

  // What the link to the open mall said that was followed last; see `linkKeys`.
  /** The seller whose link it was: `mid` and `cid`, as a query. */
  TRshopParam: text,
  /** The salesman who is credited with what it brings. */
  TRstaffid: text,
  TRsalesType: text,
  /** Products, joined by commas. */
  TRpids: text,
  TRcategoryId: text,
  ActivityId: text,
  TRlinkman: text,
  TRphone: text,
  /** The account that shared it, or is behind a scanned code: it recommends the mall to who registers. */
  accountId: text,
  currURL: text,
  /** In the open mall: "false" a visitor, "true" somebody with an account. */
  ShareLoginType: text,
  /** The page of the open mall that a login was asked for, as a link. */
  toWherePage: text,

  // The supplier's scan permit.
  suplierScanStartTime: number,
  suplierScanOperationTime: number,
  supplierQrCode: text,
  /** The scan of a warehouse's code by which packages come in now: records of them are grouped by it. */
  OperationVoucherQrCodeId: text,
  /** The warehouse that was chosen last, for packages that come in. */
  RoomList: record<Warehouse>(),
}

/** Goods in a promotion picture. */
export interface PickedGoods {
  /** The address of their picture. */
  img: string
  /** A product, or one of its specifications. */
  id: string
}

/** A presale order on its way. */
export interface SentPresell {
  lines: PresellCartLine[]
  Remark: string
}

/** A payment on its way. */
export type SentPayment = NewPayment & {
  /** When it was sent. That tells it from others of the same order. */
  at: number
  /** The customer knows that nothing came of it yet. */
  isTold?: true
  /** The platform has said that it has the money, and the customer doesn't know that yet. */
  isBooked?: true
}

/** `by`: who tells the platform that the money was paid. */
export type NewPayment = {
  money: string
  /** How much of the order had been paid before, where that was known. */
  paid?: number
  /** What is left to pay of the order after it. */
  rest?: string
} & (
  | {
      /** The platform itself, which takes the money from the deposit. */
      by: 'platform'
      /** The id under which its vouchers are stored. */
      payId?: string
    }
  | {
      /** This client, with what it was given for WeChat or Alipay. */
      by: 'client'
      orderinfo: string
    }
  /** WeChat or Alipay, which were opened from a page of their own. */
  | { by: 'app' }
  /** The provider of business pay, who can be asked about it. */
  | { by: 'provider'; paymentId: string }
  /** WeChat or Alipay as well, for a member card. `paymentNo` finds what the money has bought. */
  | { by: 'card'; paymentNo: string }
)

/** A region of the address pickers. Areas have no `childs`. */
export interface Region {
  id: string
  value: string
  childs?: Region[]
}

export type StorageKey = keyof typeof keys
export type Stored<Key extends StorageKey> = (typeof keys)[Key] extends Kind<infer Value> ? Value : never

export const storage = {
  /** Undefined when there is no such key, or its text is no value of its kind. */
  get<Key extends StorageKey>(key: Key): Stored<Key> | undefined {
    const text = localStore.get(key)
    return text === null ? undefined : ((keys[key] as Kind<unknown>).read(text) as Stored<Key> | undefined)
  },
  set<Key extends StorageKey>(key: Key, value: Stored<Key>): void {
    localStore.set(key, (keys[key] as Kind<unknown>).write(value))
  },
  /** Keys are emptied, not removed: readers elsewhere tell the two apart. */
  empty(...names: StorageKey[]): void {
    for (const name of names) localStore.set(name, '')
  },
  remove(key: StorageKey): void {
    localStore.remove(key)
  },
  /** False when the phone couldn't store one of them: a reload would lose it. */
  isPersisted(...names: StorageKey[]): boolean {
    return names.every((name) => localStore.isPersisted(name))
  },
  /** The WeChat user whom an owner's shared links have signed in. */
  wxUserInfo(ownerId: string): string | undefined {
    return localStore.get('wx' + ownerId) ?? undefined
  },
  setWxUserInfo(ownerId: string, info: string | undefined): void {
    if (info) localStore.set('wx' + ownerId, info)
    else localStore.remove('wx' + ownerId)
  },
  forgetWxUsers(): void {
    for (const key of localStore.keys()) if (key.startsWith('wx')) localStore.remove(key)
  },
}

/** Values in the browser's `sessionStorage`, which all views share. A logout empties them. */
export type RunKey =
  /** Whose values these are: see `forgetOthers`. */
  | 'owner'
  /** The text of the login's account-list reply. */
  | 'accountList'
  /** The side whose mini program was asked for since the login. */
  | 'smallInfoOf'
  /** The page that a sign-in by WeChat was asked for, which WeChat doesn't hand back. */
  | 'askedPage'
  /** The random value by which this tab recognises WeChat's answer. */
  | 'askedWeix'
  /** The account that is being bound to a WeChat user: a `WxBindInfo` as JSON. The next person must not find it. */
  | 'wxBindInfo'
  /** The manufacturer about whom the login asked and had no answer yet. */
  | 'owed.IsUseOldCategoryListStyle'
  | 'owed.IsPublishApp'
  /** The view whose purchase is being confirmed. */
  | 'purchase'
  /** The order that can't be ordered again, as the order list said of it. */
  | 'HideAgainBuy'
  /** What was filled in for a payment from the deposit, and for which order. */
  | 'fromDeposData'
  | 'fromDeposOrder'
  /** What was filled in for a payment by bank, and for which order. */
  | 'fromTranData'
  | 'fromTranOrder'
  /** What was filled in for a top-up by bank. */
  | 'fromToupData'
  /** The goods and the remark of an order that is passed on to the own supplier. */
  | 'orderdetailJson'
  | 'orderRemark'
  /** Goods that were sent to the presale list without an answer: it may hold them already. Ids, joined by commas. */
  | 'unsurePresellGoods'
  /** The order whose goods were put into the cart again, until the cart comes. */
  | 'reordered'
  /** The cities that customers were looked for in, the newest last: a list as JSON. */
  | 'selectAddressMap'
  /** When the last login or registration was over. */
  | 'loginOverAt'
  /** The customer whose page was opened without naming them. */
  | 'cid'
  /** "closed": who is no member doesn't want to be invited again. */
  | 'memberInvitation'
  /** Whether a seller of the open mall shows visitors what goods cost: "true" or "false". */
  | `isShowPrice.${string}`
  /** Whether a customer whom staff order for is a member: a `CustomerIsMember` as JSON. */
  | `member.${string}`

export const runStorage = {
  get: (key: RunKey) => sessionStore.get('run.' + key) ?? undefined,
  set: (key: RunKey, value: string) => void sessionStore.set('run.' + key, value),
  remove: (key: RunKey) => sessionStore.remove('run.' + key),
}

/** A room with goods in it, what is chosen of a product, and the page on which the session expired. */
type ResumeKey = 'scene' | 'choice' | 'page'

/** What a user goes on with after logging in. The login leaves it alone, and the page takes it once. */
export const resumeState = {
  keep: (key: ResumeKey, value: object) => void sessionStore.set('unfinished.' + key, JSON.stringify(value)),
  read: <Value extends object>(key: ResumeKey): Value | undefined =>
    parseRecord<Value>(sessionStore.get('unfinished.' + key)),
  take<Value extends object>(key: ResumeKey): Value | undefined {
    const value = resumeState.read<Value>(key)
    sessionStore.remove('unfinished.' + key)
    return value
  },
}

/**
 * Stores the platform's message about distribution for this visit of the mall; "" removes it. Other pages of the
 * platform read it.
 */
export function keepDisMessage(message: string): void {
  if (message) sessionStore.set('DisMessage', message)
  else sessionStore.remove('DisMessage')
}

/** Values of one view, gone when it closes. */
export function viewStorage(id: ViewId) {
  return {
    get: (key: string) => sessionStore.get(`view.${id}.${key}`) ?? undefined,
    set: (key: string, value: string) => void sessionStore.set(`view.${id}.${key}`, value),
    remove: (key: string) => sessionStore.remove(`view.${id}.${key}`),
    keys: () => sessionStore.keys().flatMap((key) => key.split(`view.${id}.`, 2)[1] ?? []),
  }
}

/**
 * `storage` for one view: what it has read or written stays the same until `forget`, whatever other tabs write under
 * the same keys.
 */
export function isolatedStorage(id: ViewId) {
  const own = viewStorage(id)
  return {
    get<Key extends StorageKey>(key: Key): Stored<Key> | undefined {
      const text = own.get(key) ?? localStore.get(key) ?? ''
      own.set(key, text)
      return (keys[key] as Kind<unknown>).read(text) as Stored<Key> | undefined
    },
    set<Key extends StorageKey>(key: Key, value: Stored<Key>): void {
      storage.set(key, value)
      own.set(key, (keys[key] as Kind<unknown>).write(value))
    },
    empty(...names: StorageKey[]): void {
      storage.empty(...names)
      for (const name of names) own.set(name, '')
    },
    forget(...names: StorageKey[]): void {
      for (const name of names) own.remove(name)
    },
  }
}

/**
 * After another tab has logged out or in, drops what the former account typed and chose in this one. Comes before a page
 * reads any of that.
 */
export function forgetOthers(owner: string): void {
  const former = runStorage.get('owner')
  if (former === owner) return
  if (former !== undefined) emptySessionStorage()
  runStorage.set('owner', owner)
}

export function emptySessionStorage(): void {
  for (const key of sessionStore.keys()) if (/^(run|view|handover)\./.test(key)) sessionStore.remove(key)
}
