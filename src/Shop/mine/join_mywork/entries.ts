/*
 * Holds the menu entries of the customer's own page in three groups: money, own data and the mall.
 * An entry pairs a text and an icon component with a page, a named action in `does`, or both, so
 * code that reads them can't rely on a page being there.
 */
import {
  Building,
  ClipboardList,
  CreditCard,
  Heart,
  Info,
  Landmark,
  MapPin,
  MessageSquareText,
  Phone,
  PiggyBank,
  ReceiptText,
  Store,
  TicketPercent,
} from '@lucide/vue'
import type { MineEntry } from '@/shared/mine/menu.ts'

export const moneyEntries: readonly MineEntry[] = [
  { text: '我的订单', icon: ClipboardList, page: 'my_order' },
  { text: '我的预存款', icon: PiggyBank, page: 'user_my_savings' },
  { text: '付款记录', icon: CreditCard, page: 'user_pay_info' },
  { text: '收支明细', icon: ReceiptText, page: 'user_money_accounts' },
]

/**
 * The address entry has both a page and an action.
 */
export const ownEntries: readonly MineEntry[] = [
  { text: '我的收货地址', icon: MapPin, page: 'rec_address', does: 'addresses' },
  { text: '我的优惠券', icon: TicketPercent, page: 'couponList' },
  { text: '店铺信息', icon: Store, page: 'company_info' },
  { text: '收款账号', icon: Landmark, page: 'user_gathering_account' },
]

/**
 * The hotline has an action only and leads to no page.
 */
export const mallEntries: readonly MineEntry[] = [
  { text: '关注商城', icon: Heart, page: 'attention_shop' },
  { text: '消息通知', icon: MessageSquareText, page: 'messages' },
  { text: '供货商信息', icon: Building, page: 'user_supplier_info' },
  { text: '服务热线', icon: Phone, does: 'hotline' },
  { text: '关于', icon: Info, page: 'about_us' },
]
