/*
 * Places a whole-house order under an id fetched beforehand, so that a repeated try can be matched
 * with an order that already went through. Both the lookup and the platform's answer leave their
 * result in `placed`, and only that decides whether the order succeeded. After success the order
 * is noted, the order lists are reloaded and the result page opens.
 */
import { viewId } from '@/phone/address.ts'
import { toast } from '@/phone/dialogs.ts'
import { GetOrderId } from '@/platform/confirmation.ts'
import { AddWholeHouseOrder, type WholeHouseOrderLine } from '@/platform/WholeHouse.ts'
import {
  findOrder,
  keepPlaced,
  sentOrder,
  tellOfFormer,
  type PlacedOrder,
} from '@/shared/confirm/sentOrders.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { unsure } from '@/kit/sending/lostAnswer.ts'
import { SentOnce } from '@/kit/sending/SentOnce.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Orders a whole-house package. An order whose answer got lost isn't sent again. */
export function useHouseOrder(WId: string) {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  const { customerId } = session

  let placed: PlacedOrder | undefined
  async function look(orderId: string) {
    const found = await findOrder(session, customerId, orderId)
    if (typeof found !== 'string') placed = found
    return found
  }
  const sending = new SentOnce<string, PlacedOrder>(look, sentOrder(customerId))

  /** The order's id: another try keeps it, so that the platform knows it again; another choice gets a new one. */
  let own = { content: '', id: '' }
  async function idFor(content: string): Promise<string> {
    // An empty id counts as none, so after a failed fetch the next try asks again even for the
    // same content.
    if (!own.id || own.content !== content) own = { content, id: (await GetOrderId({})).data ?? '' }
    return own.id
  }

  async function order(lines: readonly WholeHouseOrderLine[], ReceiveAddressId: string): Promise<boolean> {
    const ProListStr = JSON.stringify(lines)
    const OrderId = await waitFor(idFor(ReceiveAddressId + ProListStr))
    if (!OrderId) {
      toast('网络加载失败，请稍后重试')
      return false
    }
    // `placed` outlives a call: without this, a refused order could pass for the one placed before
    // it.
    placed = undefined
    const reply = await waitFor(
      sending.send(OrderId, async (former) => {
        // This very order already exists, so nothing is sent. Returning before the reset below
        // keeps the details that the lookup may have put in `placed`.
        if (former?.orderId === OrderId) return { Result: true, Message: '' }
        // The lookup may have found a different, former order, which must not be taken for the
        // result of this one.
        placed = undefined
        if (former && !(await tellOfFormer(view, former, '继续提交'))) return { Result: false, Message: '' }
        const { BizData, ...answer } = await AddWholeHouseOrder({
          OrderSource: 3,
          OrderId,
          WId,
          ReceiveAddressId,
          ProListStr,
        })
        if (BizData) {
          const { OrderIdStr, OrderNo, NewSumPrice } = BizData
          placed = { orderId: OrderIdStr, orderNo: OrderNo, money: String(NewSumPrice) }
        }
        return answer
      }),
    )
    // The answer may say yes without naming the order: then it is looked up.
    if (reply.Result && !placed) await waitFor(look(OrderId))
    if (!placed) {
      // A yes without an order that can be found is reported as unsure. An empty message, as when
      // the customer declines to go on, shows nothing.
      const refusal = reply.Result ? unsure : reply.Message
      if (refusal) toast(refusal)
      return false
    }
    // The id is used up: ordering the same goods to the same address again must get a new one.
    own = { content: '', id: '' }
    await succeed(placed)
    return true
  }

  async function succeed({ orderId, money, orderNo }: PlacedOrder) {
    keepPlaced(sentOrder(customerId), orderId)
    for (const id of view.list()) if (id.startsWith(viewId('my_order'))) view.reload(id)
    view.close(viewId('submit_order'))
    await view.open('submit_order', { orderId, money, orderNo })
  }

  return order
}
