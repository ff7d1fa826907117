import {
  GetisSuplierExistMessage,
  GetMessageGroupList,
  GetMessageList,
  GetNoticeData,
  SetMessageRead,
  type Message,
  type NoticeKind,
} from '../../src/platform/QorvSystemWebService.ts'
import type { Customer } from '../customers/customer.ts'
import type { Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { sampleNotices } from './sampleNotices.ts'

const hour = 3_600_000
/** Older ones have been read when the platform starts. */
const freshHours = 120

const kinds: [NoticeKind, name: string][] = [
  ['bill', '业务消息'],
  ['notice', '消息通知'],
  ['sys', '系统公告'],
]

const plain = (html: string) =>
  html
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()

/** What a customer is told: notices of the platform and the manufacturer, and what others did to the orders. */
export function serveMessages(platform: Platform, state: State): void {
  const { tenant, customer } = rights(state)

  function messages(owner: Customer, kind: NoticeKind): Message[] {
    const rows =
      kind === 'bill'
        ? state.orders
            .filter((order) => order.customer === owner.Id)
            .flatMap((order) =>
              order.log
                .filter(({ who }) => who !== owner.CustomerName)
                .map(({ at, title }, index) => ({
                  IdStr: `${order.id}${index}`,
                  at,
                  Title: title,
                  Content: `订单 ${order.no}，${order.lines.length}种商品`,
                  OrderId: order.id,
                })),
            )
        : sampleNotices
            .filter((one) => one.kind === kind && one.manufacturer === owner.CompanyId)
            .map(({ id, hoursAgo, title, text }) => ({
              IdStr: id,
              at: state.startedAt - hoursAgo * hour,
              Title: title,
              Content: plain(text),
            }))
    return rows
      .filter(({ at }) => at <= Date.now())
      .sort((one, other) => other.at - one.at)
      .map(({ at, ...row }) => ({
        ...row,
        CreateTime: moment(at),
        IsRead:
          at < state.startedAt - freshHours * hour || state.readMessages.has(`${owner.Id} ${row.IdStr}`),
      }))
  }
  const unread = (owner: Customer, kind: NoticeKind) => messages(owner, kind).filter(({ IsRead }) => !IsRead)

  platform.serve(
    GetisSuplierExistMessage,
    ({ customerId, dbkey, isSuppler }) => {
      if (isSuppler === 'true') return '2'
      const owner = customer(customerId ?? '', tenant(dbkey))
      return String(kinds.reduce((sum, [kind]) => sum + unread(owner, kind).length, 0))
    },
    ['manufacturersId', 'customerId', 'dbkey', 'userType'],
  )

  platform.serve(
    GetMessageGroupList,
    ({ customerId, dbkey }) => {
      const owner = customer(customerId, tenant(dbkey))
      return kinds.map(([Type, Name]) => {
        const newest = messages(owner, Type)[0]
        return {
          Type,
          Name,
          NotReadCount: unread(owner, Type).length,
          Title: newest?.Title ?? '',
          CreateTime: newest?.CreateTime ?? '',
        }
      })
    },
    ['manufacturersId', 'customerId', 'dbkey'],
  )

  platform.serve(
    GetMessageList,
    ({ customerId, dbkey, type, pageIndex }) =>
      onePage(messages(customer(customerId, tenant(dbkey)), type as NoticeKind), pageIndex, 20),
    ['manufacturersId', 'customerId', 'dbkey', 'type', 'pageIndex', 'pageSize'],
  )

  platform.serve(
    SetMessageRead,
    ({ customerId, dbkey, type, messageId }) => {
      const owner = customer(customerId, tenant(dbkey))
      for (const { IdStr } of unread(owner, type as NoticeKind)) {
        if (!messageId || messageId === IdStr) state.readMessages.add(`${owner.Id} ${IdStr}`)
      }
      return { Result: true }
    },
    ['manufacturersId', 'customerId', 'dbkey', 'type'],
  )

  platform.serve(
    GetNoticeData,
    ({ dbkey, NoticeId }) => {
      const { Id } = tenant(dbkey)
      const notice = sampleNotices.find(({ id, manufacturer }) => id === NoticeId && manufacturer === Id)
      if (!notice) return ''
      return {
        DataTable: [
          {
            Title: notice.title,
            CreateTime: moment(state.startedAt - notice.hoursAgo * hour),
            DescriptionWebUrl: notice.text,
          },
        ],
        Content: notice.about,
        DataList: notice.files && [
          notice.files.map(({ name, size }, index) => ({
            IdStr: `${notice.id}${index}`,
            SaveName: name,
            Size: size,
            ImgWebUrl: `/web/Upload/file/${name}`,
            ManufacturersId: Id,
          })),
        ],
      }
    },
    ['dbkey', 'NoticeId'],
  )
}
