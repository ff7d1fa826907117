import { webService } from './call.ts'
import type { AccountTypeCode, WeChatConfig } from './records.ts'

const { get, post } = webService('QorvWebService')
const system = webService('QorvSystemWebService')

/** A background that posters are drawn on. */
export interface MaterialPoster {
  ImgWebUrl: string
  ImgName: string
  /** It says everything itself: only the code is drawn on it. */
  IsOnlyQRCode?: boolean
}

export const GetMaterialPosterList = post<
  {
    mid: string | undefined
    affidataId: string | undefined
    /** 1 for goods, 2 for promotions. */
    type: 1 | 2
  },
  MaterialPoster[]
>('GetMaterialPosterList', { reply: 'record' })

/** A promotion as its seller makes it known. */
export interface ActivityPromotionItem {
  Id: string
  Name: string
  /** 1 running, 2 not started, 3 over. */
  State: number
  StateName: string
  ImgWebUrl?: string
  /** It has sub-promotions. */
  HasSon?: boolean
  ActivityTimeStr: string
  BeginTimeStr: string
  EndTimeStr: string
}

export const GetActivityPromotionJsonList = get<
  {
    paramJson: {
      mid: string | undefined
      affidataId: string | undefined
      pageSize: number
      /** Lists the sub-promotions of this one; "" for all that are no sub-promotion. */
      promotionMainId: string
      pageIndex: number
    }
  },
  ActivityPromotionItem[]
>('GetActivityPromotionJsonList')

/** The name and the fields are this project's choice. Somebody shared goods. */
export const AddShareRecord = post<{
  mid: string | undefined
  affidataId: string | undefined
  SystemUserId: string | undefined
  pid: string
  /** From where: 0 a computer, 1 the app of customers, 2 of staff, 3 and 4 the malls in WeChat, 5 the mini program. */
  shareSource: '0' | '1' | '2' | '3' | '4' | '5'
  /** 1 a presale. */
  salesType: 0 | 1
}>('AddShareRecord')

export const GetSmallInfo = system.get<{ mid: string; affidataId: string }, WeChatConfig>('GetSmallInfo')

/** What a viewer's shares say and show. Flags may be truth values or the texts "true" and "false". */
export interface ShareSettings {
  contactor?: string
  phone?: string
  /** The salesman credited with the viewer's shares. */
  staffId?: string
  isShowPrice?: boolean | string
  isShowMarkPrice?: boolean | string
  isAllowShare?: boolean | string
  IsShowAiShoppingGuideBtn?: boolean | string
  AiShoppingGuideBtnName?: string
  IsHideDefaultLogisticsCompany?: boolean | string

  // On the supply side: the background of shop shares.
  /** A file in the owner's folder. */
  shopShareBgImg?: string
  shopShareBgImgWebUrl?: string
  /** The platform's own, a path under the web host. */
  shopShareDefaultBgImg?: string
}

/** The name and the fields are this project's choice. The share settings of the ordering side. */
export const GetShareSettingsClient = get<
  {
    mid: string | undefined
    cid: string | undefined
    customerId: string
    LogingType: AccountTypeCode | undefined
    SystemUserId: string | undefined
  },
  ShareSettings
>('GetShareSettingsClient', { reply: 'record' })

/** The share settings of the supply side, of the account or of one of its staff. */
export const GetShareSettingsSu = get<
  {
    mid: string | undefined
    cid: string | undefined
    LogingType: AccountTypeCode | undefined
    SystemUserId: string | undefined
  },
  ShareSettings
>('GetShareSettingsSu', { reply: 'record' })

/** A salesman sent products to somebody who had looked at them. */
export const AddVisitReturnRecord = post<{
  mid: string | undefined
  affidataId: string | undefined
  customerId: string
  /** Products, separated by commas. */
  pids: string
}>('AddVisitReturnRecord')

/** The name and the fields are this project's choice. WeChat's browser lets a page share once its address is signed. */
export const GetWeixinJsConfig = get<
  { mid: string | undefined; cid: string | undefined; url: string },
  { appId: string; timestamp: number; nonceStr: string; signature: string }
>('GetWeixinJsConfig', { reply: 'record' })
