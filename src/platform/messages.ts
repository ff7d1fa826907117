import { webService } from './call.ts'
import type { AccountTypeCode } from './records.ts'

const { get, post } = webService('QorvSystemWebService')

/** How many messages someone has not read. */
export const GetisSuplierExistMessage = get<{
  manufacturersId: string | undefined
  customerId: string | undefined
  dbkey: string
  userType: AccountTypeCode | undefined
  isSuppler: boolean
}>('GetisSuplierExistMessage', { reply: 'text' })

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
  /** On the supply side the account's id. */
  customerId: string
  dbkey: string
  isSuppler: boolean
}

/**
 * The name and the fields are this project's choice. The kinds of messages, with the newest one and the number of
 * unread ones.
 */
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

/** The name and the fields are this project's choice. The types of a seller's notices. */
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

/** The name and the fields are this project's choice. A seller's own notices, newest first. */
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
