import type { DisMember } from '@/platform/Distribution.ts'
import type { ProductDetail } from '@/platform/goods.ts'
import { createQRCode, createSmallQRCode } from '@/platform/shareCodes.ts'
import { formatMoney } from '@/kit/format/money.ts'
import { saleView } from '@/shared/goodsSpec/sale.ts'
import type { Session } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'
import type { ProductPosterTexts } from './poster/productPoster.ts'
import { formatShareLink } from './shareLink.ts'
import type { ClientShareSettings } from '@/shared/shop/shareSettings.ts'

export interface SharedProduct {
  product: ProductDetail
  settings: ClientShareSettings | undefined
  /** Who earns on what the share sells. */
  distributor?: DisMember
}

/** The price that is made for sharing, with its unit. */
export function priceForOthers({
  ShareProductData: share,
  UnitName,
}: Pick<ProductDetail, 'ShareProductData'> & { UnitName?: string | null }): string {
  if (!share) return ''
  if (share.IsAllowSharePriceName) return share.SharePriceName
  return formatMoney(share.SharePrice, '¥') + (UnitName ? `/${UnitName}` : '')
}

/** The price that a share shows: the member's own, or the one for others. */
export function sharePrice(product: ProductDetail, { IsMember }: Pick<Session, 'IsMember'>): string {
  const { MemberPrice = 0, IsShowMemberPrice, UnitName } = product
  if (!IsMember || !IsShowMemberPrice) return priceForOthers(product)
  return formatMoney(MemberPrice, '¥') + (UnitName ? `/${UnitName}` : '')
}

/** Whether a share may show prices. Visitors see none, and so their shares have none. */
export const maySharePrice = (
  { isGuest }: Pick<Session, 'isGuest'>,
  settings?: ClientShareSettings,
): boolean => !isGuest && settings?.isShowPrice !== false

export function posterTexts(
  session: Session,
  { product, settings }: SharedProduct,
  isShowPrice: boolean,
): ProductPosterTexts {
  const { Name, ModelNum = '', SpeValue = '', MarketPrice, IsSalesPresell } = product
  const sale = IsSalesPresell ? saleView(product) : undefined
  const price = sharePrice(product, session)
  const marketPrice = MarketPrice && !product.IsShowMarkPrice ? formatMoney(MarketPrice, '¥') : ''
  return {
    pName: Name,
    pModelName: ModelNum,
    pSpecName: SpeValue,
    pPrice: `${marketPrice},${price}`,
    isShowPrice,
    isShowMarkPrice: settings?.isShowMarkPrice ?? false,
    PresellType: IsSalesPresell ? Number(product.PresellType) : undefined,
    presellTitle: product.PressllTitle || product.PromotionName,
    presellEndTime: sale?.PresellEndTime ? new Date(sale.PresellEndTime) : undefined,
    isEnd: Number(product.PresellState) !== 0,
    text: '长按识别二维码查看详情',
  }
}

/** Who is credited with what a share brings: for visitors, whoever sent the link that they came by. */
function credited({ isGuest, TRstaffid, SystemUserId }: Session, settings?: ClientShareSettings) {
  return {
    staffId: settings?.staffId || (isGuest ? TRstaffid : ''),
    accountId: (isGuest && storage.get('accountId')) || SystemUserId,
  }
}

/** The picture of the product's mini-program code. */
export async function createWechatCode(session: Session, shared: SharedProduct): Promise<string | undefined> {
  const { data } = await createSmallQRCode({
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    pid: shared.product.IdStr,
    appId: session.wechatAppId,
    page: 'pages/share/share',
    width: '',
    ...credited(session, shared.settings),
    disMemberId: shared.distributor?.IdStr,
    isNew: 1,
  })
  return data?.ReturnObj3
}

/** The picture of the code that opens the product in the open mall. */
export async function createMallCode(
  session: Session,
  { product, settings }: SharedProduct,
  companyLogoUrl: string,
): Promise<string | undefined> {
  const { data } = await createQRCode({
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    staffId: credited(session, settings).staffId,
    pid: product.IdStr,
    linkman: settings?.contactor ?? '',
    phone: settings?.phone ?? '',
    salesType: product.IsSalesPresell ? 1 : 0,
    companyLogoUrl,
  })
  return data?.shopQRImgWebUrl
}

/** Where the product opens for whoever gets the link. */
export function createShareHref(session: Session, { product, settings, distributor }: SharedProduct): string {
  const { staffId, accountId } = credited(session, settings)
  return formatShareLink(session.shareURL, {
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    contactor: settings?.contactor ?? '',
    systemUserId: accountId,
    phone: settings?.phone ?? '',
    staffId,
    pid: product.IdStr,
    salesType: distributor ? 2 : product.IsSalesPresell ? 1 : 0,
    disMemberId: distributor?.IdStr ?? '',
  })
}
