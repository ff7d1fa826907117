import { parseAddress, sideOf } from '@/phone/address.ts'
import type { LaunchReader } from '@/phone/launch.ts'
import type { Visit } from '@/phone/pages.ts'
import { linkSeller } from '@/kit/session/seller.ts'
import { isEntry } from '@/kit/session/visit.ts'
import { storage } from '@/kit/session/storage.ts'

/** A link to the open mall, with "" for what it doesn't say. */
export type SharedLink = Required<Visit>

export function readSharedLink(launch: Pick<LaunchReader, 'text'>): SharedLink {
  const text = (name: keyof SharedLink) => {
    const value = launch.text(name).trim()
    return value === 'null' || value === 'undefined' ? '' : value
  }
  const mid = text('mid')
  return {
    mid,
    cid: text('cid') || mid,
    disMemberId: text('disMemberId'),
    flagType: text('flagType'),
    pid: text('pid'),
    salesType: text('salesType'),
    categoryId: text('categoryId'),
    activityId: text('activityId'),
    staffId: text('staffId'),
    systemUserId: text('systemUserId'),
    contactor: text('contactor'),
    phone: text('phone'),
  }
}

/** Stores the link for the mall's pages, with its empty values, so that nothing of an earlier link stays. */
export function keepSharedLink(link: SharedLink): void {
  storage.set('TRshopParam', linkSeller(link.mid, link.cid))
  storage.set('TRstaffid', link.staffId)
  storage.set('TRsalesType', link.salesType)
  storage.set('TRpids', link.pid)
  storage.set('TRcategoryId', link.categoryId)
  storage.set('ActivityId', link.activityId)
  storage.set('TRlinkman', link.contactor)
  storage.set('TRphone', link.phone)
  storage.set('accountId', link.systemUserId)
}

/** The mall page that a shared link opens; undefined for the home. */
export function sharedPage({
  flagType,
  disMemberId,
  pid,
  categoryId,
  activityId,
}: SharedLink): string | undefined {
  const page = (name: string, fields: Record<string, string>) => `Shop/${name}?${new URLSearchParams(fields)}`
  if (flagType === '1') return page('join_DisIntroduction', { disMemberId })
  if (activityId) return page('proActivityinfo', { acId: activityId })
  if (pid && !pid.includes(',')) return page('ProductInfo_mobile', { Pid: pid })
  return pid || categoryId ? 'Shop/ProductList_mobile_shop' : undefined
}

/** The page on which an interrupted visit continues: see `resumeVisit`. */
export function resumedPage(launch: Pick<LaunchReader, 'text'>): string | undefined {
  const address = parseAddress(launch.text('topage'), 'Shop')
  if (!address || sideOf(address.page) !== 'Shop') return
  return isEntry(address.page) || address.page === 'Shop/login' ? undefined : address.page + address.query
}

const mallOnly = /^Shop\/(index2|attention_shop|imgShow|input_save_update)\b/

/** The ordering-side page that customers see in the app in place of a mall page; undefined for their home. */
export function customersPage(page: string, { pid, categoryId }: SharedLink): string | undefined {
  if (mallOnly.test(page)) return
  if (page.startsWith('Shop/join_')) return page
  if (!page.startsWith('Shop/ProductList_mobile_shop')) return page.replace('Shop', 'Client')
  const goods = { productIdStr: pid, CategoryId: categoryId, isinitproductlistpage: 'false' }
  return `Client/ProductList_mobile?${new URLSearchParams(goods)}`
}
