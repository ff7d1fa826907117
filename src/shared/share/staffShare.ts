/*
 * Gets the codes and links with which a seller shares goods or the shop. The two code functions
 * ask the platform for a picture's address and throw a `PosterFault` when none comes, whose
 * message `usePosters` keeps for the user. `goodsHref` needs no request: it fills the link from
 * the session and settings.
 */
import { createQRCode, createSmallQRCode, type SmallQRCodeRequest } from '@/platform/shareCodes.ts'
import type { Session } from '@/kit/session/session.ts'
import { ownStaffId } from '@/kit/session/staff.ts'
import { PosterFault } from './shareForm.ts'
import { formatShareLink } from './shareLink.ts'
import type { ClientShareSettings } from '@/shared/shop/shareSettings.ts'

type Target = Pick<SmallQRCodeRequest, 'pid' | 'activityId' | 'category' | 'staffId' | 'isSupply'>

/** The picture of the mini-program code that a seller's poster carries. */
export async function createStaffCode(session: Session, target: Target): Promise<string> {
  // The order matters: a `staffId` in the target replaces the seller's own, while the account
  // stays the session's.
  const { data, failed } = await createSmallQRCode({
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    appId: session.wechatAppId,
    page: 'pages/share/share',
    width: '',
    staffId: ownStaffId(session),
    ...target,
    accountId: session.SystemUserId,
    isNew: 1,
  })
  if (data?.Result && data.ReturnObj3) return data.ReturnObj3
  // The platform's own message is used if the request itself went through; an empty one gives way
  // to the general text.
  throw new PosterFault((!failed && data?.Message) || '二维码生成出错')
}

interface MallTarget {
  /** "" for the whole shop. */
  pid: string
  salesType: 0 | 1
  staffId: string
  companyLogoUrl: string
}

/** The picture of the code that opens the open mall. */
export async function createMallPicture(
  session: Session,
  settings: ClientShareSettings | undefined,
  target: MallTarget,
): Promise<string> {
  const { data } = await createQRCode({
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    linkman: settings?.contactor ?? '',
    phone: settings?.phone ?? '',
    ...target,
  })
  // Both the flag and the address are needed, so a reply without a picture counts as failed too.
  if (data?.result && data.shopQRImgWebUrl) return data.shopQRImgWebUrl
  throw new PosterFault('二维码生成出错')
}

/** Where goods open for whoever gets the link. `pid` names one product or several, separated by commas. */
export const goodsHref = (
  session: Session,
  settings: ClientShareSettings | undefined,
  { pid, staffId, salesType = 0 }: { pid: string; staffId: string; salesType?: 0 | 1 },
): string =>
  formatShareLink(session.shareURL, {
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    contactor: settings?.contactor ?? '',
    systemUserId: session.SystemUserId,
    phone: settings?.phone ?? '',
    staffId,
    pid,
    salesType,
    disMemberId: '',
  })
