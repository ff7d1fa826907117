/*
 * Builds the lists of icon entries for the customer's own page: orders by state, functions, what
 * visitors see, and the remaining settings. An entry is plain data that names a page to open or,
 * through `does`, an action left to whoever shows the list. The functions depend on switches that
 * the caller passes in, and useMine builds that list again when they change. A badge is only a key
 * here; the numbers come separately, in the counts that useMine returns.
 */
import {
  BadgeCheck,
  Building,
  CalendarClock,
  CircleArrowUp,
  ClipboardCheck,
  CreditCard,
  FileSpreadsheet,
  Footprints,
  Gift,
  GraduationCap,
  Handshake,
  Headset,
  Heart,
  IdCard,
  Landmark,
  MapPin,
  MessageSquareText,
  Package,
  PackageCheck,
  Phone,
  PiggyBank,
  ReceiptText,
  Share2,
  Store,
  TicketPercent,
  Truck,
  Wallet,
} from '@lucide/vue'
import type { Component } from 'vue'
import type { LaunchOf, PlainPage } from '@/phone/pages.ts'

export interface MineEntry {
  text: string
  icon: Component
  /** The page that it opens. */
  page?: PlainPage
  /**
   * Handed to the opened page along with `page`; the order entries use it to say which state was
   * tapped.
   */
  launch?: LaunchOf<'my_order' | 'DistributionMoreProductList'>
  /** What it does in place of opening a page. */
  does?: 'addresses' | 'hotline' | 'update' | 'school'
  /** The key of the count on its badge. */
  count?: string
}

/**
 * The label doubles as the `attName` that the order page receives, so rewording a label also
 * changes what that page is told. Without `count` the entry has no badge key, as for 已完成.
 */
const orders = (text: string, icon: Component, count?: string): MineEntry => ({
  text,
  icon,
  page: 'my_order',
  launch: { attName: text },
  count,
})

export const orderEntries: readonly MineEntry[] = [
  orders('待付款', Wallet, 'NotPaymentCount'),
  orders('待订单审核', ClipboardCheck, 'OrderCheckCount'),
  orders('待发货', Package, 'ShipmentsCheckCount'),
  orders('待收货', Truck, 'ReceiveCheckCount'),
  orders('已完成', PackageCheck),
]

/** What decides which functions a customer has. */
export interface MineSwitches {
  /**
   * Swaps two functions: true brings 店铺关注, false brings 优惠券.
   */
  IsDeliver: boolean
  IsPresellOrder: boolean
  IsShowReconciliation: boolean
  hasKefu: boolean
  canJoinAsMerchant: boolean
  isDistributor: boolean
}

export function functionEntries(has: MineSwitches): MineEntry[] {
  // `shown` is local to this list: the return type leaves it out.
  const entries: (MineEntry & { shown?: boolean })[] = [
    { text: '资料认证', icon: BadgeCheck, page: 'dataAuthentication' },
    { text: '预存款', icon: PiggyBank, page: 'user_my_savings' },
    { text: '账单', icon: ReceiptText, page: 'user_money_accounts' },
    { text: '付款记录', icon: CreditCard, page: 'user_pay_info' },
    {
      text: '对账单',
      icon: FileSpreadsheet,
      page: 'accountStatement',
      shown: has.IsShowReconciliation,
    },
    { text: '收款账号', icon: Landmark, page: 'user_gathering_account' },
    {
      text: '优惠券',
      icon: TicketPercent,
      page: 'couponList',
      count: 'NoUseCouponCount',
      shown: !has.IsDeliver,
    },
    {
      text: '在线客服',
      icon: Headset,
      page: 'onlineService',
      count: 'kefuMsgSum',
      shown: has.hasKefu,
    },
    { text: '我的足迹', icon: Footprints, page: 'myTracks' },
    { text: '我的收藏', icon: Heart, page: 'myCollection' },
    { text: '店铺关注', icon: Store, page: 'shopHomeFollow', shown: has.IsDeliver },
    { text: '积分商城', icon: Gift, page: 'integral_shop' },
    { text: '分销', icon: Share2, page: 'DistributionCenter', shown: has.isDistributor },
    { text: '意见反馈', icon: MessageSquareText, page: 'user_feedback' },
    { text: '预售单', icon: CalendarClock, page: 'preSaleOrderList', shown: has.IsPresellOrder },
    { text: '商家加盟', icon: Handshake, page: 'merchantJoin', shown: has.canJoinAsMerchant },
  ]
  // An entry without `shown` counts as true and stays, and the order is kept. With IsDeliver true,
  // 优惠券 has `shown` false and drops out, while 店铺关注 stays.
  return entries.filter(({ shown = true }) => shown)
}

/** The functions that visitors see: a tap on one leads to the login. */
export const visitorEntries = (IsDeliver: boolean): readonly Omit<MineEntry, 'count'>[] => [
  ...(IsDeliver ? [] : [{ text: '优惠券', icon: TicketPercent }]),
  { text: '我的足迹', icon: Footprints },
  { text: '我的收藏', icon: Heart },
  { text: '收货地址', icon: MapPin },
]

/**
 * `as const` keeps `does` the literal 'school'; as a plain string it wouldn't fit MineEntry.
 */
export const otherEntries = (hasSchool: boolean): readonly MineEntry[] => [
  ...(hasSchool ? [{ text: '商学院', icon: GraduationCap, does: 'school' } as const] : []),
  { text: '商家信息', icon: Building, page: 'user_supplier_info' },
  { text: '我的信息', icon: IdCard, page: 'company_info' },
  { text: '收货地址', icon: MapPin, does: 'addresses' },
  { text: '服务热线', icon: Phone, does: 'hotline' },
  { text: '检查更新', icon: CircleArrowUp, does: 'update' },
]
