import type { Settled } from '@/platform/call.ts'
import { AddPointOrder, GetPointOrderInfo, type PointOrder } from '@/platform/MemberPoint.ts'
import { GetOrderId } from '@/platform/confirmation.ts'
import { keepPlaced, sentExchange } from '@/shared/confirm/sentOrders.ts'
import { SentOnce } from '@/kit/sending/SentOnce.ts'
import { viewStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Pays goods with points, once. An exchange whose answer got lost is looked up by its id before another one goes. */
export function useExchange(ProductId: string) {
  const { view, session } = usePage()
  const kept = viewStorage(view.id)
  const idKey = `exchange.${ProductId}`

  let order: PointOrder | undefined
  /** The address of an exchange that a former try had made after all. */
  let sentTo = ''
  const note = sentExchange(session.customerId)
  const sending = new SentOnce<string, PointOrder>(async (orderId) => {
    const { BizData, failed } = await GetPointOrderInfo({ orderId })
    if (failed) return 'unknown'
    sentTo = BizData?.Address ?? ''
    return (order = BizData) ?? 'missing'
  }, note)

  function forgetFormer(): void {
    order = undefined
    sentTo = ''
  }

  /** The exchange's id: the same for another try, also after a reload. */
  async function orderId(): Promise<string> {
    const known = kept.get(idKey)
    if (known) return known
    const { data = '' } = await GetOrderId({})
    if (data) kept.set(idKey, data)
    return data
  }

  /** `Point` is the price that was seen. */
  async function exchange(
    Point: number,
    ReceiveAddressId: string,
  ): Promise<Settled & { orderId: string; order?: PointOrder; sentTo?: string }> {
    const OrderId = await orderId()
    forgetFormer()
    if (!OrderId) return { Result: false, Message: '网络加载失败，请稍后重试', orderId: OrderId }
    const reply = await sending.send(OrderId, async (made): Promise<Settled> => {
      if (made) return { Result: true, Message: '' }
      const answer = await AddPointOrder({ OrderId, ProductId, Count: 1, Point, ReceiveAddressId })
      order = answer.BizData
      return answer
    })
    if (!reply.Result) return { ...reply, orderId: OrderId }
    if (order && order.IdStr !== OrderId) {
      const Message = `上次兑换的“${order.ProductName}”已经成功。这次的还没有提交，请核对后再兑换`
      return { Result: false, Message, orderId: OrderId }
    }
    kept.remove(idKey)
    keepPlaced(note, OrderId)
    // The answer may say yes without the exchange's data: then they are asked for.
    order ??= (await GetPointOrderInfo({ orderId: OrderId })).BizData
    return { ...reply, orderId: OrderId, order, sentTo }
  }

  return { exchange }
}
