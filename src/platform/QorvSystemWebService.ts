import type { AccountTypeCode, CustomerTitle, WeChatConfig } from './records.ts'
import type { DepartmentNode } from './staff.ts'
import { webService } from './call.ts'

const { get, post } = webService('QorvSystemWebService')

/** A manufacturer's own web host; none when it has none. */
export const GetCustomWebUrl = post<{ manufacturersId: string }>('GetCustomWebUrl', {
  timeout: 30_000,
  anyone: true,
  reply: 'text',
})

/** Which versions the app stores are reviewing. */
export interface StoreReview {
  IsPublishAndroid: boolean
  VersionAniord: string
  IsVerify: boolean
  VersionIOS: string
}

export const GetAPPInfo = get<{ mid: string }, StoreReview>('GetAPPInfo', { reply: 'record', anyone: true })

export const GetIOSAppIsHiddenScanCode = get<{ affidataId: string; version: string }>(
  'GetIOSAppIsHiddenScanCode',
)

export const GetSmallInfo = get<{ mid: string; affidataId: string }, WeChatConfig>('GetSmallInfo')

/** How many messages someone has not read. */
export const GetisSuplierExistMessage = get<{
  manufacturersId: string | undefined
  customerId: string | undefined
  dbkey: string
  userType: AccountTypeCode | undefined
  isSuppler: boolean
}>('GetisSuplierExistMessage', { reply: 'text' })

/** The name and the fields are this project's choice. How the manufacturer calls some fields and prices; "" where it has no name of its own. */
export const GetCustomerTitle = get<{ mid: string }, CustomerTitle>('GetCustomerTitle', {
  anyone: true,
})

/** The name and the fields are this project's choice. The newest version of the app, and where its store offers it. */
export const GetAppVersion = get<
  { mid: string; systemUserId: string | undefined; system: 'ios' | 'android' },
  { Version?: string; DownloadUrl?: string }
>('GetAppVersion', { reply: 'record' })

/** "sys" is a notice of the platform, whose files lie on its own host; "notice" one of the seller; "bill" is about an order. */
export type NoticeKind = 'sys' | 'notice' | 'bill'

export interface NoticeFile {
  IdStr: string
  SaveName: string
  /** In bytes. */
  Size: number
  ImgWebUrl: string
  ManufacturersId: string
}

export interface Notice {
  /** Element 0 is the notice. */
  DataTable?: { Title: string; CreateTime: string; /** Rich text. */ DescriptionWebUrl: string }[]
  /** The name of its type. */
  Content?: string
  /** Element 0 are its files. */
  DataList?: NoticeFile[][]
}

export const GetNoticeData = get<{ dbkey: string; NoticeId: string }, Notice>('GetNoticeData', {
  reply: 'record',
})

export interface MessageGroup {
  Type: NoticeKind
  Name: string
  NotReadCount: number
  /** Of the newest message; "" where there is none. */
  Title: string
  CreateTime: string
}

interface Reader {
  manufacturersId: string | undefined
  /** On the supply side the account. */
  customerId: string
  dbkey: string
  isSuppler: boolean
}

/** The name and the fields are this project's choice. What somebody's messages are about, and how many are unread. */
export const GetMessageGroupList = get<Reader, MessageGroup[]>('GetMessageGroupList', { reply: 'record' })

export interface Message {
  IdStr: string
  Title: string
  /** A sentence in plain text. */
  Content: string
  CreateTime: string
  IsRead: boolean
  /** The order that a message of the kind "bill" is about. */
  OrderId?: string
}

/** The name and the fields are this project's choice. The messages of one kind, newest first. */
export const GetMessageList = get<Reader & { type: NoticeKind; pageIndex: number; pageSize: 20 }, Message[]>(
  'GetMessageList',
  { reply: 'record' },
)

/** The name and the fields are this project's choice. Without a `messageId` all of that kind are read. */
export const SetMessageRead = post<Reader & { type: NoticeKind; messageId: string }>('SetMessageRead')

export interface NoticeType {
  IdStr: string
  Name: string
}

/** The name and the fields are this project's choice. What the owner's notices are about. */
export const GetNoticeTypeList = get<{ dbkey: string; manufacturersId: string | undefined }, NoticeType[]>(
  'GetNoticeTypeList',
  { reply: 'record' },
)

export interface NoticeQuery {
  dbkey: string
  manufacturersId: string | undefined
  title: string
  /** "2026-01-31", or "". */
  startDate: string
  endDate: string
  noticeTypeId: string
  /** 2 all, 1 those in force, 0 those that were taken back. */
  state: '0' | '1' | '2'
  pageIndex: number
  pageSize: 20
}

export interface ListedNotice {
  IdStr: string
  Title: string
  TypeName: string
  CreateTime: string
  /** False: readers don't see it any more. */
  IsUse: boolean
}

/** The name and the fields are this project's choice. The owner's own notices, newest first. */
export const GetNoticeList = get<NoticeQuery, ListedNotice[]>('GetNoticeList', { reply: 'record' })

/** The fields are this project's choice. The same id again changes that notice. */
export const SaveNotice = post<{
  dbkey: string
  manufacturersId: string | undefined
  sysUserId: string | undefined
  NoticeId: string
  Title: string
  NoticeTypeId: string
  Content: string
  IsSendCustomer: boolean
  IsSendStaff: boolean
}>('SaveNotice')

export const GetDepartmentList = get<
  { mid: string | undefined; staffId: string | undefined },
  { menus: DepartmentNode[] }
>('GetDepartmentList', { reply: 'record' })
