/*
 * Builds the menu of an account's own page from a single `Workplace` object. `workBlocks` writes
 * out all blocks in their final order, with `false` in place of an entry whose condition fails,
 * and then filters them: first the false ones, then entries that `isTaken` names by id, and last
 * the blocks left empty. It keeps no state, so a change of rights or edition shows only when it is
 * called again.
 */
import {
  Boxes,
  CalendarCheck,
  CalendarDays,
  ChartColumn,
  ChartNoAxesCombined,
  CircleDollarSign,
  ClipboardList,
  FileSearch,
  Footprints,
  Handshake,
  Images,
  Landmark,
  Megaphone,
  PackageCheck,
  PackageMinus,
  PackagePlus,
  PackageSearch,
  PiggyBank,
  QrCode,
  ReceiptText,
  ScanLine,
  Share2,
  Store,
  Ticket,
  Truck,
  Undo2,
  UserPlus,
} from '@lucide/vue'
import type { Component } from 'vue'
import type { PageLaunch, PlainPage } from '@/phone/pages.ts'
import type { ControlId } from '@/platform/powData.ts'
import { AccountType, type AccountTypeCode } from '@/platform/records.ts'
import { isStaff } from '@/kit/session/staff.ts'

type Opened<Name extends keyof PageLaunch> = { page: Name; launch: PageLaunch[Name] }

/**
 * The union ties `launch` to `page`: `barCodeScan` and `extensionGoods` must come with their
 * parameters, while a plain page can't have any.
 */
export type WorkEntry = (
  { page: PlainPage; launch?: undefined } | Opened<'barCodeScan'> | Opened<'extensionGoods'>
) & {
  text: string
  icon: Component
  /** Id of the entry in the check of rights, which may hide it. */
  id?: ControlId
  /** For a page that scans codes: why it needs the camera. */
  camera?: string
}

export interface WorkBlock {
  /**
   * Undefined for the first block, which holds the entries about money.
   */
  title?: string
  /**
   * Has at least one entry in what `workBlocks` returns.
   */
  entries: WorkEntry[]
}

/**
 * All that the menu depends on. An entry can need several of these at once: the ERP reports, for
 * instance, take both `hasErp` and `inApp`.
 */
export interface Workplace {
  LogingType: AccountTypeCode | undefined
  /** The multi-shop edition. */
  IsDeliver: boolean
  /**
   * Needed for the entries that scan codes, the whole block of packages and the ERP reports; in a
   * browser they are left out.
   */
  inApp: boolean
  /** The edition of one firm, with its own CRM. */
  isZimo: boolean
  /** The manufacturer's ERP provides sales reports. */
  hasErp: boolean
  /**
   * Not enough alone: the block also needs the right `PromotionTools` and an edition other than
   * the multi-shop one.
   */
  IsPromotionTools: boolean
  /**
   * Counts only together with `isZimo`, as both entries for visits stand in the CRM block.
   */
  isShowVisitRecords: boolean
  IsShowShopPromotion: boolean
  /** What the account may use, once the check has said so. */
  may: (id: ControlId) => boolean
  /**
   * Works the other way round from `may`: true hides the entry. It is asked only for entries with
   * an `id`, which are those of the first block.
   */
  isTaken: (id: ControlId) => boolean
}

const packageCamera = '为方便您使用包裹扫码功能，我们需要申请您设备的相机权限'
const orderCamera = '为方便您使用扫码查单功能，我们需要申请您设备的相机权限'

/**
 * Lets an entry be written as `condition && entry`. The condition has to be a real boolean,
 * because the filter at the end removes nothing but `false`.
 */
type Maybe = WorkEntry | false

/** What an account finds on its own page, in blocks. A block without entries isn't there. */
export function workBlocks(has: Workplace): WorkBlock[] {
  const { may, inApp, IsDeliver } = has
  // The package scans share one page and differ in `type`, which tells that page what a scan is
  // for.
  const scan = (text: string, icon: Component, type: PageLaunch['barCodeScan']['type']): WorkEntry => ({
    text,
    icon,
    page: 'barCodeScan',
    launch: { type },
    camera: packageCamera,
  })
  // Decides on the whole block before the single rights count. "招募分销员" has no right of its own, so
  // it appears whenever this is true.
  const promotes = has.IsPromotionTools && !IsDeliver && may('PromotionTools')
  // Each package entry needs its own right besides, so the block can still end up empty and
  // vanish. `packageReceipt_power` governs two entries, the single and the batch signing.
  const handlesPackages = IsDeliver && inApp && may('parcelOperationModal')
  const blocks: { title?: string; entries: Maybe[] }[] = [
    {
      entries: [
        { text: '客户预存款', icon: PiggyBank, page: 'forcustomerDepositList', id: 'customerDepostList' },
        { text: '收款确认', icon: CircleDollarSign, page: 'forProceedsList', id: 'OrderProceedsList' },
        { text: '收支明细', icon: ReceiptText, page: 'forPaymentList', id: 'OrderPayMentList' },
        { text: '收款账号', icon: Landmark, page: 'forGatheringAccount', id: 'AccountList' },
      ],
    },
    {
      title: '推广工具',
      entries: promotes
        ? [
            may('PromotionTools_VisitorMarketing') && {
              text: '访客营销',
              icon: Footprints,
              page: 'visitorMarketing',
            },
            may('PromotionTools_MementShareMarketing') && {
              text: '朋友圈营销',
              icon: Share2,
              page: 'extensionGoods',
              launch: { type: 'friend' },
            },
            may('PromotionTools_ProductPosterMarketing') && {
              text: '商品海报',
              icon: Images,
              page: 'extensionGoods',
              launch: { type: 'goods' },
            },
            may('PromotionTools_ActivityMarketing') && {
              text: '活动推广',
              icon: Megaphone,
              page: 'activityPromotion',
            },
            { text: '招募分销员', icon: UserPlus, page: 'DistributionTeamList' },
          ]
        : [],
    },
    {
      title: 'CRM管理',
      entries: has.isZimo
        ? [
            may('IsCrmReport') && { text: 'CRM看板', icon: ChartNoAxesCombined, page: 'crmReport' },
            has.isShowVisitRecords && { text: '客户拜访', icon: Handshake, page: 'myCustomerVisit' },
            has.isShowVisitRecords && { text: '计划拜访', icon: CalendarCheck, page: 'PlanToVisit' },
            may('IsTaskList') && { text: '任务列表', icon: ClipboardList, page: 'taskList' },
            { text: '我的日程', icon: CalendarDays, page: 'mySchedule' },
          ]
        : [],
    },
    {
      title: '常用功能',
      entries: [
        { text: '店铺二维码', icon: QrCode, page: 'forShopQrcode' },
        { text: '店铺信息', icon: Store, page: 'forCompanyInfo' },
        (has.LogingType === AccountType.customer || isStaff(has)) && {
          text: '商家信息',
          icon: Boxes,
          page: 'forSupplierInfo',
        },
        !IsDeliver && { text: '分享素材', icon: Share2, page: 'forMaterialList' },
        has.IsShowShopPromotion && { text: '店铺推广码', icon: Ticket, page: 'forShopPromotionQrcode' },
        inApp && !IsDeliver && { text: '扫码发货', icon: Truck, page: 'outboundScan', camera: packageCamera },
        has.hasErp && inApp && { text: 'ERP客户销量', icon: ChartColumn, page: 'erpCustom' },
        has.hasErp && inApp && { text: 'ERP业务员销量', icon: ChartColumn, page: 'erpSalesman' },
      ],
    },
    {
      title: '包裹功能',
      entries: handlesPackages
        ? [
            may('packageScanIn_power') && scan('扫码入库', PackagePlus, 'enter'),
            may('packageScanOut_power') && scan('扫码出库', PackageMinus, 'out'),
            may('packageReceipt_power') && scan('包裹签收', PackageCheck, 'signin'),
            may('packageSearch_power') && { text: '包裹查询', icon: PackageSearch, page: 'searchPackage' },
            may('packageRevoke_power') && scan('扫码回仓', Undo2, 'revoke'),
            may('packageReceipt_power') && {
              text: '批量签收',
              icon: ClipboardList,
              page: 'batchSigningForDelivery',
            },
            may('packageSuplierPermission') && {
              text: '供应商许可',
              icon: ScanLine,
              page: 'suplierScanPermission',
            },
          ]
        : [],
    },
    {
      title: '扫码查单',
      entries: [
        inApp &&
          may('packageScanCodeCheck_power') && {
            text: '扫码查单',
            icon: FileSearch,
            page: 'barCodeScanLookOrder',
            camera: orderCamera,
          },
      ],
    },
  ]
  // The false ones must go first: `false` has no `id`, so the second filter would keep it. In a
  // browser the last block is `[false]`, becomes `[]` and is dropped with its title; if `isTaken`
  // is true for `AccountList` alone, the first block keeps three of its four entries.
  return blocks
    .map(({ title, entries }) => ({
      title,
      entries: entries.filter((entry) => entry !== false).filter(({ id }) => !id || !has.isTaken(id)),
    }))
    .filter(({ entries }) => entries.length)
}
