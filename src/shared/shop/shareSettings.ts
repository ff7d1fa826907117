import type { BareReply } from '@/platform/call.ts'
import { GetShareSettingsClient, GetShareSettingsSu, type ShareSettings } from '@/platform/sharing.ts'
import { AccountType } from '@/platform/records.ts'
import type { Session } from '@/kit/session/session.ts'

/** A seller's settings for what is shared, and for what customers see. */
export interface ClientShareSettings {
  contactor: string
  phone: string
  /** The salesman credited with a customer's shares. */
  staffId: string
  isShowPrice: boolean
  isShowMarkPrice: boolean
  isAllowShare: boolean
  IsShowAiShoppingGuideBtn: boolean
  AiShoppingGuideBtnName: string
  IsHideDefaultLogisticsCompany: boolean
}

/** Settings for shares on the ordering side. Without `data` if they didn't load: pages then stay as they are. */
export async function getShareSettingsClient(session: Session): Promise<BareReply<ClientShareSettings>> {
  const { data, ...reply } = await GetShareSettingsClient({
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    customerId: session.customerId,
    LogingType: session.LogingType,
    SystemUserId: session.SystemUserId,
  })
  return { ...reply, data: data && readShareSettings(data) }
}

/** Settings for shares on the supply side: those of the account, or of the member of staff that is named. */
export async function getShareSettingsSu(
  session: Session,
  staffId?: string,
): Promise<BareReply<ClientShareSettings>> {
  const { data, ...reply } = await GetShareSettingsSu({
    mid: session.ParentmanufacturersId,
    cid: session.manufacturersId,
    LogingType: staffId ? AccountType.staff : session.LogingType,
    SystemUserId: staffId || session.SystemUserId,
  })
  // Sellers share unless that is forbidden.
  return { ...reply, data: data && { ...readShareSettings(data), isAllowShare: !isOff(data.isAllowShare) } }
}

export function readShareSettings(given: ShareSettings): ClientShareSettings {
  return {
    contactor: given.contactor ?? '',
    phone: given.phone ?? '',
    staffId: given.staffId ?? '',
    // Prices show unless that is forbidden.
    isShowPrice: !isOff(given.isShowPrice),
    isShowMarkPrice: isOn(given.isShowMarkPrice),
    isAllowShare: isOn(given.isAllowShare),
    IsShowAiShoppingGuideBtn: isOn(given.IsShowAiShoppingGuideBtn),
    AiShoppingGuideBtnName: given.AiShoppingGuideBtnName ?? '',
    IsHideDefaultLogisticsCompany: isOn(given.IsHideDefaultLogisticsCompany),
  }
}

function isOn(flag: boolean | string | undefined): boolean {
  return flag === true || flag === 'true'
}

function isOff(flag: boolean | string | undefined): boolean {
  return flag === false || flag === 'false'
}
