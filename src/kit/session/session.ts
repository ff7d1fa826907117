import {
  type AccountInfo,
  AccountType,
  type AccountTypeCode,
  type CustomerInfo,
  type CustomerIsMember,
  type StockDisplay,
} from '@/platform/records.ts'
import { parseRecord } from '@/phone/parseRecord.ts'
import { settings } from '@/settings.ts'
import { ownTitles } from './customerTitle.ts'
import { siteAddresses, type SiteAddresses } from './siteAddresses.ts'
import { runStorage, storage } from './storage.ts'
import { wechatConfigOf } from './wechatConfig.ts'

/** Who uses a page, and what that allows. Made from storage for each page when it starts. */
export interface Session extends SiteAddresses, ReturnType<typeof wechatConfigOf> {
  /** The account. In many requests it is `sysUserId`. */
  SystemUserId: string | undefined
  /** The kind of account. */
  LogingType: AccountTypeCode | undefined
  /** The top manufacturer. */
  ParentmanufacturersId: string | undefined
  /** The owner: a manufacturer or dealer, or a multi-level customer on the supply side. */
  manufacturersId: string | undefined
  /** The tenant's database. */
  dbkey: string
  accountInfo: AccountInfo | undefined
  customerInfo: CustomerInfo | undefined
  /** The customer who is ordering, or who is ordered for: see `orderFor`. */
  customerId: string
  /** Staff place the order. */
  isStaffOrder: boolean
  /** A visitor, in the account that all visitors share. */
  isGuest: boolean
  /** The side that the login chose: "Client" or "Suplier". */
  loginEntry: string

  /** A customer who supplies customers of its own. */
  IsMultel: boolean
  /** Sees its own customers, visits and figures alone, not those of its team. */
  IsOrdinaryStaff: boolean
  /** A customer, or a dealer's staff. */
  isAccountDistributor: boolean
  /** The manufacturer, or its own staff. */
  isManufacturerStaff: boolean
  /** A second-level dealer: a multi-level customer on the supply side. */
  isSecAgency: boolean

  /** In lists a card stands for a product, and opens the choice. Otherwise each specification has one of its own. */
  isAppProductShowMulti: boolean
  /** Prices and orders show what loading costs. */
  IsLoadingFeePower: boolean
  /** The start page was opened as the mall of one manufacturer. */
  IsCustomMall: boolean
  /** A distributor, who earns by what others buy. */
  isDisUser: boolean
  /** False when the distributor is disabled. */
  DisUserState: boolean
  /** Multi-shop edition. */
  IsDeliver: boolean
  /** The words of the button that takes back a chosen specification. */
  ClearSpecText: string
  /** Buys at member prices. For staff: whether the customer does whom they order for. */
  IsMember: boolean
  /** What the manufacturer calls its member price, and its members. */
  MemberPriceName: string
  MemberPriceNameNew: string
  /** The manufacturer's own names for a product's brand and label; "" where it has none. */
  set_brandName: string
  set_labelName: string
  /** The manufacturer sells memberships, and has prices for members. */
  IsMemberCard: boolean
  /** Goods of some promotions are put on a list of their own. In the open mall they go into the cart. */
  hasShoppingLists: boolean
  /** Goods show how often they were sold, and can be sorted by it. */
  IsOrderCount: boolean
  /** Orders can be collected on a presale list first. */
  IsPresellOrder: boolean
  /** Whether buyers read how much is in stock, only whether there is any, or nothing. The platform answers by it. */
  StockDisplay: StockDisplay
  /** The prepaid deposit is kept apart by categories of goods. */
  IsOpenMultiDepositCategory: boolean
  /** The tab of categories shows the older page, without goods on it. */
  IsUseOldCategoryListStyle: boolean
  /** For staff: the membership of the customer whom they order for. */
  customerIsMember: CustomerIsMember
  /** A store is looking at this version of the app: nothing is saved to the album. */
  IsPublishApp: boolean

  /** Quantities have up to two decimals. Otherwise they are whole. */
  IsSupportPointInput: boolean
  /** A customer may have several salesmen. */
  IsCustomerMultipleStaff: boolean
  /** Customers have to hand in their shop's data and photos, which are reviewed. Only in the app. */
  IsCustomerPemba: boolean
  /** For lamps: each line of an order says where its lamp goes, and when it comes. */
  IsKovo: boolean
  /** Orders are inquiries, "提交咨询", and nothing is paid in the client. Shops answer by codes of their own. */
  TarnelDeliver: boolean
  /** Specifications that are switched off can still be chosen. */
  IsCanSelectNoActiveProductSpec: boolean
  /** Staff have pools of customers, tasks, and tracks of their visits. */
  isNewCrm: boolean
  /** Orders name the project that they are for. */
  IsOrderCertification: boolean
  /** Customers earn rebates by their turnover. Only a "no" hides deliverers and receipts, not a missing answer. */
  IsPerformanceRebate: boolean | undefined

  // Share links.
  shopParam: string
  ShareLoginType: string
  toWherePage: string | undefined
  TRstaffid: string
  TRsalesType: string
  TRpids: string
  TRcategoryId: string
  currURL: string
  TRlinkman: string
  TRphone: string
  wx_userInfo: string

  // The supplier's scan permit.
  suplierScanStartTime: number
  suplierScanOperationTime: number
  supplierQrCode: string
}

/** The kind of customer (`AccountType` of `customerInfo`) that visitors share. No kind of account (`Type`). */
const guestKind = 4
export const isVisitor = () => storage.get('customerInfo')?.AccountType === guestKind
/** Customers who are rewarded for what others buy through them, unless they are banned. */
export const isDistributor = () => storage.get('isDisUserType') === '2' && storage.get('isUseState') !== '2'

/**
 * Makes the session of a page from storage. `page` ("Manage/index") tells the side: on the supply side some values
 * differ.
 */
export function rebuildSession(page: string): Session {
  const onSupplySide = page.startsWith('Manage/')
  const session = { ...withoutAccount(), ...shareLink(), ...scanPermit() } as Session

  const account = storage.get('accountInfo')
  if (account) fillFromAccount(session, account, onSupplySide)
  if (session.IsDeliver || page.startsWith('Shop/')) {
    // The multi-shop edition and the open mall have no member prices and no member cards.
    session.IsMember = false
    session.IsMemberCard = false
  }
  session.hasShoppingLists = !page.startsWith('Shop/')
  session.dbkey = storage.get('dbName') ?? ''
  session.wx_userInfo = (session.manufacturersId && storage.wxUserInfo(session.manufacturersId)) || ''
  return Object.assign(
    session,
    wechatConfigOf(storage.get('weChatConfig')),
    siteAddresses(storage.get('customWebUrl') || settings.pcwebUrl, session),
  )
}

/**
 * Makes a page of the supply side order for one of its customers: goods, prices, cart, confirmation and payment are
 * then that customer's. Whoever opens such a page has stored the member state (`askMemberState`).
 */
export function orderFor(session: Session, cid: string): void {
  session.customerId = cid
  // `storage` may hold the answer for a former customer, or for another tab's.
  session.customerIsMember = parseRecord<CustomerIsMember>(runStorage.get(`member.${cid}`)) ?? {
    isMember: false,
    memberCardName: '',
  }
  session.isStaffOrder = true
  session.IsMember = session.customerIsMember.isMember && !session.IsDeliver
}

function withoutAccount() {
  return {
    SystemUserId: undefined,
    LogingType: undefined,
    ParentmanufacturersId: undefined,
    manufacturersId: undefined,
    accountInfo: undefined,
    customerInfo: undefined,
    customerId: '',
    isStaffOrder: false,
    isGuest: false,
    loginEntry: '',
    IsMultel: false,
    IsOrdinaryStaff: false,
    isAccountDistributor: false,
    isManufacturerStaff: false,
    isSecAgency: false,
    IsLoadingFeePower: false,
    IsDeliver: false,
    ClearSpecText: '',
    IsMember: false,
    ...ownTitles(),
    IsOrderCount: false,
    IsPresellOrder: false,
    StockDisplay: 'StockDisplay_None',
    IsOpenMultiDepositCategory: false,
    IsUseOldCategoryListStyle: false,

    IsCustomMall: storage.get('IsCustomMall') ?? false,
    isAppProductShowMulti: storage.get('isAppProductShowMulti') ?? true,
    isDisUser: storage.get('isDisUserType') === '2',
    DisUserState: storage.get('isUseState') !== '2',
    IsMemberCard: storage.get('IsMemberCard') ?? false,
    customerIsMember: storage.get('customerIsMember') ?? { isMember: false, memberCardName: '' },
    IsPublishApp: storage.get('IsPublishApp') ?? false,
    IsSupportPointInput: storage.get('IsSupportPointInput') ?? false,
    IsCustomerMultipleStaff: storage.get('IsCustomerMultipleStaff') ?? false,
    IsCustomerPemba: storage.get('IsCustomerPemba') ?? false,
    IsKovo: storage.get('IsKovo') ?? false,
    TarnelDeliver: storage.get('TarnelDeliver') ?? false,
    IsCanSelectNoActiveProductSpec: storage.get('IsCanSelectNoActiveProductSpec') ?? false,
    isNewCrm: storage.get('isNewCrm') ?? false,
    IsOrderCertification: storage.get('IsOrderCertification') ?? false,
    IsPerformanceRebate: storage.get('IsPerformanceRebate'),
  } satisfies Partial<Session>
}

function fillFromAccount(session: Session, account: AccountInfo, onSupplySide: boolean) {
  const { Type, ParentId, ManufacturersId } = account
  const entry = storage.get('LoginEntry') ?? ''
  const ownerIsTop = ParentId === ManufacturersId
  Object.assign(session, {
    accountInfo: account,
    ParentmanufacturersId: ManufacturersId,
    manufacturersId: ParentId,
    SystemUserId: account.Id,
    IsOrdinaryStaff: account.IsOrdinaryStaff ?? false,
    IsMultel: account.IsMultiLevel ?? false,
    LogingType: Type,
    isAccountDistributor: Type === AccountType.customer || (Type === AccountType.staff && !ownerIsTop),
    loginEntry: entry,
    isManufacturerStaff: Type === AccountType.manufacturer || (Type === AccountType.staff && ownerIsTop),
    IsDeliver: account.IsDeliver ?? false,
    ClearSpecText: account.ClearSpecText ?? '',
    IsOrderCount: account.IsOrderCount ?? false,
    IsPresellOrder: account.IsPresellOrder ?? false,
    StockDisplay: account.StockDisplay ?? 'StockDisplay_None',
    IsUseOldCategoryListStyle: storage.get('IsUseOldCategoryListStyle') ?? false,
    // A customer on the supply side sees no loading fee.
    IsLoadingFeePower:
      (account.IsLoadingFeePower ?? false) && !(Type === AccountType.customer && entry === 'Suplier'),
  } satisfies Partial<Session>)

  if (!session.isManufacturerStaff && entry !== 'Client') session.IsCustomerPemba = false
  session.isGuest = isVisitor()
  if (!onSupplySide) {
    session.customerInfo = storage.get('customerInfo')
    session.customerId = session.customerInfo?.Id ?? ''
    session.IsMember = session.customerInfo?.IsMember ?? false
  }
  if (onSupplySide) {
    session.IsOpenMultiDepositCategory = account.IsOpenMultiDepositCategory ?? false
    if (Type === AccountType.customer && session.IsMultel) {
      // The multi-level customer is the owner of customers of its own.
      session.isSecAgency = ownerIsTop
      session.manufacturersId = account.Id
    }
  }
}

function shareLink() {
  return {
    shopParam: storage.get('TRshopParam') ?? '',
    ShareLoginType: storage.get('ShareLoginType') ?? '',
    toWherePage: storage.get('toWherePage'),
    TRstaffid: storage.get('TRstaffid') ?? '',
    TRsalesType: storage.get('TRsalesType') ?? '',
    TRpids: storage.get('TRpids') ?? '',
    TRcategoryId: storage.get('TRcategoryId') ?? '',
    currURL: storage.get('currURL') ?? '',
    TRlinkman: storage.get('TRlinkman') ?? '',
    TRphone: storage.get('TRphone') ?? '',
  } satisfies Partial<Session>
}

function scanPermit() {
  const start = storage.get('suplierScanStartTime')
  return {
    suplierScanStartTime: start ?? 0,
    suplierScanOperationTime: start === undefined ? 0 : (storage.get('suplierScanOperationTime') ?? 0),
    supplierQrCode: start === undefined ? '' : (storage.get('supplierQrCode') ?? ''),
  } satisfies Partial<Session>
}
