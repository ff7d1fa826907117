/*
 * Answers the calls about messages: how many are unread, a summary of each kind, a paged list,
 * marking as read, and the content of one notice. Except for that last call, each one turns its
 * dbkey, customerId and isSuppler into a Reader, for whom messages() builds the rows afresh from
 * the order logs or the notices. The messages themselves aren't stored; state.readMessages holds
 * just which reader has read which id. A message must therefore get the same id each time it is
 * built, or it would turn unread again.
 */
import {
  GetisSuplierExistMessage,
  GetMessageGroupList,
  GetMessageList,
  GetNoticeData,
  SetMessageRead,
  type Message,
  type NoticeKind,
} from '../../src/platform/messages.ts'
import { customerOf, type Customer } from '../customers/customer.ts'
import { attachmentsOf } from '../files/attachments.ts'
import type { Account } from '../login/account.ts'
import type { Order } from '../orders/order.ts'
import type { Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import type { State } from '../state.ts'
import { atWork } from '../workingHours.ts'

const hour = 3_600_000
/** Older ones have been read when the platform starts. */
const freshHours = 120

const kinds: [NoticeKind, name: string][] = [
  ['bill', '业务消息'],
  ['notice', '消息通知'],
  ['sys', '系统公告'],
]

/**
 * Tags turn into a space and not into nothing, so that the words of neighbouring paragraphs or
 * table cells don't run together. The runs of spaces this leaves shrink to one.
 */
const plain = (html: string) =>
  html
    .replace(/<[^>]*>/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()

interface Asking {
  customerId?: string
  dbkey: string
  isSuppler: string
}

/** Somebody who gets messages. */
interface Reader {
  id: string
  company: string
  group: 'customers' | 'staff'
  /** What others did to an order that is this reader's business. */
  entriesOf: (order: Order) => Order['log']
}

/** What customers and sellers are told: notices of the platform and the manufacturer, and what others did to orders. */
export function serveMessages(platform: Platform, state: State): void {
  const { tenant, customer, user } = rights(state)

  const buyer = ({ Id, CompanyId, CustomerName }: Customer): Reader => ({
    id: Id,
    company: CompanyId,
    group: 'customers',
    // Own entries are recognised by the name in the log, so whoever writes an entry for a customer
    // has to use exactly their CustomerName, or they are told of their own doings.
    entriesOf: (order) => (order.customer === Id ? order.log.filter(({ who }) => who !== CustomerName) : []),
  })
  const seller = (account: Account): Reader => ({
    id: account.Id,
    company: account.ManufacturersId,
    group: 'staff',
    entriesOf(order) {
      // No entries come from orders of the customer that this account itself belongs to, nor from
      // customers it doesn't serve.
      const owner = customerOf(state, order.customer)
      if (owner === account.customer || !serves(account, owner)) return []
      // What colleagues did is left out. Entries by 系统 count, such as the one that voidWhenLate
      // writes when the time to pay has run out.
      return order.log.filter(({ who }) => who === owner.CustomerName || who === '系统')
    },
  })
  function readerOf({ customerId = '', dbkey, isSuppler }: Asking): Reader {
    const owner = tenant(dbkey)
    // The flag is text, and anything but 'true' means a customer. It also decides what customerId
    // names: an account for a seller, a customer otherwise.
    return isSuppler === 'true' ? seller(user(customerId, owner)) : buyer(customer(customerId, owner))
  }

  // Rows for orders take their id from the order and the entry's place among those this reader
  // sees: the third one of order 9020001 is 90200012. The logs must therefore grow at the end; an
  // entry put in or removed further up would shift the ids behind it and with them the read marks.
  function messages(reader: Reader, kind: NoticeKind): Message[] {
    const rows =
      kind === 'bill'
        ? state.orders.flatMap((order) =>
            reader.entriesOf(order).map(({ at, title }, index) => ({
              IdStr: `${order.id}${index}`,
              at,
              Title: title,
              Content: `订单 ${order.no}，${order.lines.length}种商品`,
              OrderId: order.id,
            })),
          )
        : state.notices
            .filter(
              ({ kind: own, manufacturer, isOff, readers }) =>
                own === kind &&
                manufacturer === reader.company &&
                !isOff &&
                (!readers || readers.includes(reader.group)),
            )
            .map(({ id, hoursAgo, title, text }) => ({
              IdStr: id,
              at: atWork(state.startedAt - hoursAgo * hour),
              Title: title,
              Content: plain(text),
            }))
    // Rows dated in the future stay hidden until their time comes. Newest come first, which the
    // group list relies on when it takes the first row. Whatever is dated more than 120 hours
    // before the start counts as read, whether or not it is in state.readMessages.
    return rows
      .filter(({ at }) => at <= Date.now())
      .sort((one, other) => other.at - one.at)
      .map(({ at, ...row }) => ({
        ...row,
        CreateTime: moment(at),
        IsRead:
          at < state.startedAt - freshHours * hour || state.readMessages.has(`${reader.id} ${row.IdStr}`),
      }))
  }
  const unread = (reader: Reader, kind: NoticeKind) => messages(reader, kind).filter(({ IsRead }) => !IsRead)

  platform.serve(
    GetisSuplierExistMessage,
    (asked) => {
      const reader = readerOf(asked)
      // The sum over all kinds goes out as text, "0" when nothing is unread.
      return String(kinds.reduce((sum, [kind]) => sum + unread(reader, kind).length, 0))
    },
    ['manufacturersId', 'customerId', 'dbkey', 'userType'],
  )

  platform.serve(
    GetMessageGroupList,
    (asked) => {
      const reader = readerOf(asked)
      return kinds.map(([Type, Name]) => {
        // Undefined when there are no messages of this kind; the group is still listed, with an
        // empty title and time.
        const newest = messages(reader, Type)[0]
        return {
          Type,
          Name,
          NotReadCount: unread(reader, Type).length,
          Title: newest?.Title ?? '',
          CreateTime: newest?.CreateTime ?? '',
        }
      })
    },
    ['manufacturersId', 'customerId', 'dbkey'],
  )

  platform.serve(
    GetMessageList,
    ({ type, pageIndex, ...asked }) => onePage(messages(readerOf(asked), type as NoticeKind), pageIndex, 20),
    ['manufacturersId', 'customerId', 'dbkey', 'type', 'pageIndex', 'pageSize'],
  )

  platform.serve(
    SetMessageRead,
    ({ type, messageId, ...asked }) => {
      const reader = readerOf(asked)
      for (const { IdStr } of unread(reader, type as NoticeKind)) {
        // Without a messageId the whole kind is marked as read. Going through the unread rows
        // keeps ids that aren't this reader's out of the set.
        if (!messageId || messageId === IdStr) state.readMessages.add(`${reader.id} ${IdStr}`)
      }
      return { Result: true }
    },
    ['manufacturersId', 'customerId', 'dbkey', 'type'],
  )

  platform.serve(
    GetNoticeData,
    ({ dbkey, NoticeId }) => {
      const { Id } = tenant(dbkey)
      // The manufacturer has to match as well, so a notice of another one is answered like an id
      // that doesn't exist.
      const notice = state.notices.find(({ id, manufacturer }) => id === NoticeId && manufacturer === Id)
      if (!notice) return ''
      // The text goes out here with its HTML, while the lists get it through plain(). Files
      // written down with the notice get ids from their place, 59020 and 59021 for notice 5902;
      // uploaded attachments follow them under ids of their own.
      return {
        DataTable: [
          {
            Title: notice.title,
            CreateTime: moment(atWork(state.startedAt - notice.hoursAgo * hour)),
            DescriptionWebUrl: notice.text,
          },
        ],
        Content: notice.about,
        DataList: [
          [
            ...(notice.files ?? []).map(({ name, size, drawing }, index) => ({
              IdStr: `${notice.id}${index}`,
              SaveName: name,
              Size: size,
              ImgWebUrl: `/web/Upload/file/${drawing}.svg`,
              ManufacturersId: Id,
            })),
            ...attachmentsOf(state, '12', notice.id).map((file) => ({
              IdStr: file.id,
              SaveName: file.name,
              Size: file.size,
              ImgWebUrl: file.address,
              ManufacturersId: Id,
            })),
          ],
        ],
      }
    },
    ['dbkey', 'NoticeId'],
  )
}
