import { sideOf, viewId, type Side } from '@/phone/address.ts'
import { reportChunkError } from '@/phone/dialogs.ts'
import type { Launch } from '@/phone/launch.ts'
import type { Door, PageName } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'
import { waiting } from '@/phone/waiting.ts'
import type { FloorItem } from '@/platform/floor.ts'
import { openTab, tabOf } from '@/kit/home/openTab.ts'
import { categoryPage } from '@/kit/home/tabs.ts'
import { openProductList } from '@/shared/steps/openProductList.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'
import { openDealerShop } from '@/shared/shop/openShop.ts'

/** Where a tile, a banner or a tab leads. */
export type Link =
  | { kind: 'none' }
  /** A page of the side that shows the link. */
  | { kind: 'page'; page: PageName; launch: Launch }
  | { kind: 'outside'; address: string }

/** The fields that decide where a tile, a banner or a tab leads. */
export type LinkTarget = Pick<FloorItem, 'Type' | 'ItemIdStr'> &
  Partial<Pick<FloorItem, 'LinkUrl' | 'IsNoLinkProduct' | 'IsNoLink' | 'Value1'>>

/** What decides where the same target leads to. */
export interface LinkPlace {
  /** The ordering side; false for the open mall. */
  useport: boolean
  /** Guests are shown goods, whatever else a link leads to. */
  onlyGoods?: boolean
  IsDeliver: boolean
  IsUseOldCategoryListStyle: boolean
  IsShowPackageStyleList: boolean
  /** The shop whose own decoration shows the link: its goods then stay within the shop. */
  storeFloodId?: string
}

export function linkPlaceOf(session: Session, side: Side | ''): LinkPlace {
  const isMall = side === 'Shop'
  return {
    useport: !isMall,
    onlyGoods: side === 'nologin',
    IsDeliver: session.IsDeliver,
    // The open mall has the older category page alone.
    IsUseOldCategoryListStyle: isMall || session.IsUseOldCategoryListStyle,
    IsShowPackageStyleList: storage.get('PackageSetting')?.IsShowPackageStyleList ?? true,
  }
}

type Resolve = (target: string, place: LinkPlace, kind: string | undefined) => Door

const goodsOf =
  (field: 'CategoryId' | 'BrandId' | 'LabelId' | 'Pid'): Resolve =>
  (target, { storeFloodId }) => {
    const value = field === 'Pid' ? '' : target
    return storeFloodId === undefined
      ? ['ProductList_mobile', { [field]: value }]
      : ['shopHomeProductList', { [field]: value, acId: storeFloodId }]
  }

/** Link types by their number. What is missing leads nowhere: live rooms and broadcasts among them. */
const pages = new Map<number, Resolve>([
  [1, (Pid) => ['ProductInfo_mobile', { Pid }]],
  [2, goodsOf('CategoryId')],
  [3, (acId) => ['proActivityinfo', { acId }]],
  [5, () => ['sellInAdvance']],
  [6, goodsOf('BrandId')],
  [7, goodsOf('LabelId')],
  [8, () => ['couponCenterList']],
  [9, (Pid, place) => [categoryPage(place), { Pid }]],
  [10, goodsOf('Pid')],
  [12, (Pid) => ['source_material', { Pid }]],
  [13, (name, _, kind) => [kind === 'info' ? 'article_list_details' : 'article_list', { name }]],
  [14, () => ['integral_shop']],
  [15, () => ['canvasMatch']],
  [17, (lefeId) => (lefeId ? ['caseCenterDetails', { lefeId }] : ['caseCenter'])],
  [
    18,
    (id, _, kind) => {
      if (!id) return ['wholeHousePackage']
      return kind === 'style' ? ['wholeHousePackage', { styleId: id }] : ['wholeHouseInfo', { houseId: id }]
    },
  ],
  [26, (storeId) => (storeId ? ['shopHome', { storeId }] : ['shopHomeList'])],
  [
    27,
    (id, { IsShowPackageStyleList }, kind) => {
      if (!id) return [IsShowPackageStyleList ? 'fixPricePackageCategory' : 'fixPricePackageList']
      return kind === 'style' ? ['fixPricePackageList', { categoryId: id }] : ['fixPricePackage', { wid: id }]
    },
  ],
  [
    28,
    (id, _, kind) => {
      if (!id) return ['linkagePackage']
      if (kind === 'stylelist') return ['linkagePackageCategory']
      return kind === 'style'
        ? ['linkagePackage', { categoryId: id }]
        : ['linkagePackageDetails', { wid: id }]
    },
  ],
  [29, () => ['merchantJoin']],
  [33, (cid) => ['shopHomeList', { cid }]],
  [34, (lid) => ['shopHomeList', { lid }]],
  [36, () => ['myMemberContent']],
  [38, () => ['user_my_savings']],
])

const outside = 4
/** The decoration can switch these links off one by one. */
const canBeOff = new Set([12, 13, 14, 15, 17, 18, 26, 27, 28])
const inOpenMall = new Set([1, 2, 3, outside, 5, 6, 7, 8, 9, 10, 12, 13, 15])

/** The link of one item, by its type and target. */
export function floorLink(item: LinkTarget, place: LinkPlace): Link {
  const link = linkOf(item, place)
  const isOther = link.kind === 'outside' || (link.kind === 'page' && link.page !== 'ProductList_mobile')
  return place.onlyGoods && isOther ? { kind: 'page', page: 'ProductList_mobile', launch: {} } : link
}

function linkOf(item: LinkTarget, place: LinkPlace): Link {
  const { Type, ItemIdStr, LinkUrl, Value1 } = item
  const isOff = item.IsNoLinkProduct || (item.IsNoLink && canBeOff.has(Type))
  if (isOff || (!place.useport && !inOpenMall.has(Type))) return { kind: 'none' }
  if (Type === outside) return LinkUrl ? { kind: 'outside', address: siteAddress(LinkUrl) } : { kind: 'none' }
  const resolve = pages.get(Type)
  if (!resolve || (Type === 26 && !place.IsDeliver)) return { kind: 'none' }
  const target = !ItemIdStr || Number(ItemIdStr) === 0 ? '' : ItemIdStr
  const [page, launch = {}] = resolve(target, place, Value1)
  return { kind: 'page', page, launch }
}

/** A typed address as a URL, always of http or https, so that it can't run a script. */
function siteAddress(typed: string): string {
  const [, scheme, rest] = /^(https?:)(.*)$/is.exec(typed) ?? []
  if (!scheme || rest === undefined) return 'http://' + typed
  return scheme.toLowerCase() + (rest.startsWith('//') ? rest : '//' + rest)
}

export async function openLink(view: View, link: Link): Promise<void> {
  if (link.kind === 'none') return
  if (link.kind === 'outside') {
    const code = await waiting.until(import('./openSite.ts')).catch(() => undefined)
    return code ? code.openSite(view, link.address) : reportChunkError()
  }
  const { page, launch } = link
  const tab = view.inApp ? tabOf(`${sideOf(view.page)}/${page}`) : undefined
  if (tab === 'Product') return openTab(view, tab, { Pid: String(launch.Pid ?? '') })
  if (tab && !Object.keys(launch).length) return openTab(view, tab)
  // Other tabs take no launch values: with some, the page opens in a view of its own.
  if (tab) return view.open(page, launch, { id: viewId(page, '?' + Object.values(launch).join()) })
  if (page === 'ProductList_mobile') return openProductList(view, launch)
  if (page === 'shopHome') return openDealerShop(view, String(launch.storeId))
  await view.open(page, launch)
}
