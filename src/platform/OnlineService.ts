import { ajax, webService } from './call.ts'

// The controller, its actions and their fields are this project's choice.
const { get, post } = ajax('OnlineService')
const data = webService('QorvWebService')

/** `IsSupply`: whether the seller's side asks, and not the customer. */
interface Role {
  IsSupply: boolean
}

/** A talk between a customer and those who serve them, as one of both sees it. */
export interface Talk {
  IdStr: string
  Name: string
  HeadImgUrl: string
  /** What was said last. */
  Content: string
  CreateTime?: string
  NotReadCount: number
}

export const GetTalkList = post<Role & { PageIndex: number; PageCount: 20 }, Talk[]>('GetTalkList')

export interface TalkMessage {
  IdStr: string
  Content: string
  CreateTime?: string
  /** The asker's own words. */
  IsMine: boolean
}

/** The messages before `BeforeId`, or the latest ones (""); newest first. Marks them as read. */
export const GetTalkMessageList = get<
  Role & { TalkId: string; BeforeId: string; PageCount: 20 },
  TalkMessage[]
>('GetTalkMessageList')

/** `ClientId` is made by the sender: a message that arrives twice under one id is stored once. */
export const SendTalkMessage = post<
  Role & { TalkId: string; ClientId: string; Content: string },
  TalkMessage
>('SendTalkMessage')

/** `ReturnObj`: how many service messages are unread; `ReturnObj2`: whether the manufacturer offers the service. */
export const GetKefuNotReadMsgCount = data.get<
  {
    dbkey: string
    affidataId: string | undefined
    systemUserId: string | undefined
    isSupply: boolean
  },
  number,
  boolean
>('GetKefuNotReadMsgCount')
