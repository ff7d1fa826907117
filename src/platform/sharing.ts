import { webService } from './call.ts'

const { get, post } = webService('QorvWebService')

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
  /** Others are part of it. */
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
      /** Those that are part of this one; "" for the rest. */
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
