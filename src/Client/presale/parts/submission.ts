import type { RestReply, Settled } from '@/platform/call.ts'
import {
  AddPresellOrder,
  GetCartList,
  GetOrderList,
  type ListedPresellOrder,
  type PresellCartLine,
} from '@/platform/PresellOrder.ts'
import { moment } from '@/kit/format/date.ts'
import type { StoredPending } from '@/kit/sending/pendingInStorage.ts'
import { maxRequestTime } from '@/kit/sending/lostAnswer.ts'
import { type PendingStore, SentOnce } from '@/kit/sending/SentOnce.ts'
import type { SentPresell } from '@/kit/session/storage.ts'
import { newEntry } from './entries.ts'

export type PlacedPresell = Pick<ListedPresellOrder, 'OrderNo' | 'IdStr'>

export const mostPresellLines = 50
export const tooManyPresellLines = `预售单最多可选${mostPresellLines}个商品`

/** An order whose answer got lost, and what was sent for it. */
interface Found {
  sent: SentPresell
  placed: PlacedPresell
}

/**
 * Submits the ticked lines of the presale list. One order comes of them, even if its answer gets lost, or comes too late.
 * It has no id of its own, so it is known by its lines, which leave the list.
 */
export function presellSubmission(note?: PendingStore<SentPresell>) {
  let found: Found | undefined
  const sending = new SentOnce<SentPresell, Found>(async (sent) => {
    const placed = await findPlaced(sent.lines)
    return typeof placed === 'string' ? placed : (found = { sent, placed })
  }, note)

  return async (all: PresellCartLine[], Remark: string): Promise<RestReply<PlacedPresell>> => {
    const lines = all.filter(({ Release }) => Release)
    if (!lines.length) return refusal('请选中你要提交的商品')
    if (lines.length > mostPresellLines) return refusal(tooManyPresellLines)

    const sent = { lines, Remark }
    const reply: RestReply<PlacedPresell> = await sending.send(
      sent,
      async (former): Promise<RestReply<PlacedPresell>> => {
        found = undefined
        if (former && isSame(former.sent, sent)) return { Result: true, Message: '', BizData: former.placed }
        // A former order has taken some of these lines: the screen is out of date.
        if (former && sharesLines(former.sent, sent)) {
          return refusal(`预售单${former.placed.OrderNo}已提交成功，请核对剩下的商品`)
        }
        return AddPresellOrder({ OrderId: '0', Remark, ProductList: lines.map(newEntry) })
      },
    )
    const BizData = reply.BizData ?? found?.placed
    return { ...reply, Result: reply.Result && BizData !== undefined, BizData }
  }
}

/** By how much the clock of a phone may be fast. */
const clockError = 10 * 60_000

/**
 * Finds the order that an unanswered submission has made after all, so that the customer can be told. An older order
 * with as many products doesn't count.
 */
export async function formerPresell(note: StoredPending<SentPresell>): Promise<PlacedPresell | undefined> {
  const sent = note.read()
  const placed = sent && (await findPlaced(sent.lines))
  if (!placed || typeof placed === 'string') return undefined
  const sentAt = note.until() - maxRequestTime
  if ((moment(placed.CreateTimeStr) ?? 0) < sentAt - clockError) return undefined
  note.erase(sent)
  return placed
}

const refusal = (Message: string): Settled => ({ Result: false, Message })

const isSame = (one: SentPresell, other: SentPresell) => JSON.stringify(one) === JSON.stringify(other)

function sharesLines(one: SentPresell, other: SentPresell): boolean {
  const ids = new Set(one.lines.map(({ IdStr }) => IdStr))
  return other.lines.some(({ IdStr }) => ids.has(IdStr))
}

/** Finds the order made of these lines, once they have left the list: the newest one with as many products. */
async function findPlaced(lines: PresellCartLine[]): Promise<ListedPresellOrder | 'missing' | 'unknown'> {
  const list = await GetCartList({})
  if (!list.Result) return 'unknown'
  const left = new Set(list.BizData?.CartList?.map(({ IdStr }) => IdStr))
  if (lines.some(({ IdStr }) => left.has(IdStr))) return 'missing'
  const orders = await GetOrderList({
    Search: '',
    OrderState: '0',
    BeginDate: '',
    EndDate: '',
    OrderType: 0,
    PageIndex: 1,
    PageCount: 20,
  })
  if (!orders.Result) return 'unknown'
  return orders.BizData?.find(({ ProImgList }) => ProImgList?.length === lines.length) ?? 'missing'
}
