import type { AsmxReply, BareReply, PagedList, RestReply, Settled } from '@/platform/call.ts'

/** Rows as a page gives them when the reply itself isn't simply the list. */
export interface LoadedRows<Row> {
  rows: readonly Row[]
  /** Of the whole list. */
  total?: number
  /** For lists that say themselves which page is the last. */
  isLast?: boolean
}

/** What loading one page may answer: the platform's reply as it came, or the rows. A refusal is passed on as it is. */
export type PageReply<Row> =
  LoadedRows<Row> | BareReply<Row[]> | AsmxReply<Row[]> | RestReply<Row[] | PagedList<Row>> | Settled

export type ReadPage<Row> =
  LoadedRows<Row> | { refused: string; /** By the platform, not by the network. */ isAnswer?: boolean }

export function readPage<Row>(reply: PageReply<Row>): ReadPage<Row> {
  if ('rows' in reply) return reply
  // The services answer the empty text when there are no rows.
  if (!reply.Result && !('empty' in reply)) {
    const { Message, failed } = reply
    return { refused: Message || '加载失败，请稍后重试', isAnswer: !!Message && !failed }
  }
  const { data, ReturnObj, BizData, TotalCount } = reply as BareReply<Row[]> &
    AsmxReply<Row[]> &
    RestReply<Row[] | PagedList<Row>>
  const found = data ?? ReturnObj ?? BizData
  if (Array.isArray(found)) return { rows: found, total: TotalCount }
  return { rows: found?.Items ?? [], total: found?.RecordCount ?? TotalCount }
}
