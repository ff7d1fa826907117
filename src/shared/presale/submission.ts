import type { RestReply, Settled } from '@/platform/call.ts'
import {
  AddPresellOrder,
  GetOrderList,
  type ListedPresellOrder,
  type PresellCartLine,
} from '@/platform/PresellOrder.ts'
import { SentOnce } from '@/shared/sending/SentOnce.ts'
import { newEntry } from './entries.ts'

export type PlacedPresell = Pick<ListedPresellOrder, 'OrderNo' | 'IdStr'>

export const mostPresellLines = 50
export const tooManyPresellLines = `预售单最多可选${mostPresellLines}个商品`

interface Sent {
  /** The orders that were there before. */
  known: string[]
  goods: number
}

const latestOrders = () =>
  GetOrderList({
    Search: '',
    OrderState: '0',
    BeginDate: '',
    EndDate: '',
    OrderType: 0,
    PageIndex: 1,
    PageCount: 20,
  })

/** Submits the ticked lines of the presale list. One order comes of them, even if its answer gets lost. */
export function presellSubmission() {
  let found: PlacedPresell | undefined

  // The platform names an order only in its answer, so a lost one is known by being new.
  const sending = new SentOnce<Sent, PlacedPresell>(async ({ known, goods }) => {
    const orders = await latestOrders()
    if (!orders.Result) return 'unknown'
    found = orders.BizData?.find(
      ({ IdStr, ProImgList }) => !known.includes(IdStr) && ProImgList?.length === goods,
    )
    return found ?? 'missing'
  })

  return async (lines: PresellCartLine[], Remark: string): Promise<RestReply<PlacedPresell>> => {
    const ProductList = lines.filter(({ Release }) => Release).map(newEntry)
    if (!ProductList.length) return refusal('请选中你要提交的商品')
    if (ProductList.length > mostPresellLines) return refusal(tooManyPresellLines)

    const before = await latestOrders()
    if (!before.Result) return { ...before, BizData: undefined }
    const known = (before.BizData ?? []).map(({ IdStr }) => IdStr)
    const reply: RestReply<PlacedPresell> = await sending.send(
      { known, goods: ProductList.length },
      async (made): Promise<RestReply<PlacedPresell>> =>
        made
          ? { Result: true, Message: '', BizData: made }
          : AddPresellOrder({ OrderId: '0', Remark, ProductList }),
    )
    const BizData = reply.BizData ?? found
    found = undefined
    return { ...reply, Result: reply.Result && BizData !== undefined, BizData }
  }
}

const refusal = (Message: string): Settled => ({ Result: false, Message })
