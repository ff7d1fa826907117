import { confirm, toast } from '@/phone/dialogs.ts'
import { CancelOrder, UpdateOrderByJson, OrderStage, SaveVarlenParentOrderInfo } from '@/platform/order.ts'
import { refuse } from '@/kit/form/refuse.ts'
import { numFixed } from '@/kit/format/decimal.ts'
import { hasOrderExtras } from '@/shared/orders/orderExtras.ts'
import { needsProject } from '@/shared/orders/orderSetting.ts'
import { sentForOrder } from '@/shared/pay/sentPayments.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { changeable, isVarlen, updateRequest, type OrderEdits } from './orderEdits.ts'
import type { useOrderDetail } from './useOrderDetail.ts'

/** Sends what was changed about an order, or takes the order back. What was typed stays until it is saved. */
export function useSaveOrder(
  orderid: string,
  { order, editing, announced }: ReturnType<typeof useOrderDetail>,
  /** Waits for a chosen address to load. False when it couldn't be had. */
  addressSettled: () => Promise<boolean>,
) {
  const { view, session, side } = usePage()
  const { waitFor } = useWaiting()
  const hasProject = hasOrderExtras(side) && session.IsOrderCertification
  const isProjectNeeded = hasProject ? needsProject(session) : Promise.resolve(false)

  async function saveStore({ store }: OrderEdits) {
    const { OrderCustomerId, OrderReceiveAddressIdStr } = order.value!
    const reply = await SaveVarlenParentOrderInfo({
      OrderId: orderid,
      OrderCustomerId,
      ShopId: store?.storeId,
      GuideId: store?.salesmanId,
      OrderReceiveAddressId: OrderReceiveAddressIdStr,
    })
    if (reply.Result) storage.remove('storeInfoObj')
    return reply
  }

  async function save(): Promise<void> {
    if (!(await addressSettled()) || !order.value) return
    const isNeeded = changeable(order.value).project && (await isProjectNeeded)
    if (isNeeded && !editing.form.value.OrderProjectName) return void refuse('请填写项目名称', '项目名称')
    await editing.save(
      (edits) => UpdateOrderByJson({ paramJson: updateRequest(orderid, edits, order.value!, session) }),
      {
        success: '保存成功！',
        failure: '保存失败',
        andThen: isVarlen(order.value, session, side) ? saveStore : undefined,
      },
    )
    // Also after a refusal: the seller may have moved the order on.
    void order.renew()
  }

  let isCancelling = false
  async function cancel(): Promise<void> {
    if (isCancelling) return
    isCancelling = true
    await askAndCancel().finally(() => (isCancelling = false))
  }

  async function askAndCancel(): Promise<void> {
    // A payment was sent: the platform may have booked it by now.
    if (sentForOrder(session.customerId, orderid).length) await waitFor(order.renew())
    if (!order.value || !changeable(order.value).cancel) return toast('订单状态已变化，请核对')
    const question = { title: '提示', confirm: '取消订单', cancel: '再想想' }
    if (await confirm(`${moneyOnItsWay()}确定取消这笔订单吗？`, question)) await waitFor(sendCancel())
  }

  /** Warns of money that the seller hasn't confirmed: after cancelling, the customer has to ask for it back. */
  function moneyOnItsWay(): string {
    if (announced.value)
      return `您已为这笔订单登记了¥${numFixed(announced.value)}的付款，卖家还没有确认。取消后请联系卖家退款。`
    const sent = sentForOrder(session.customerId, orderid)
    return sent.length
      ? `您为这笔订单发起过${sent.map(([, { money }]) => `¥${money}`).join('、')}的付款，还没有到账。如果已经扣款，取消后请联系卖家退款。`
      : ''
  }

  async function sendCancel(): Promise<void> {
    const { customerId, dbkey } = session
    const reply = await verifyIfLost(CancelOrder({ orderId: orderid, customerId, dbkey }), async () =>
      (await order.renew()) ? order.value?.OrderState === OrderStage.void : undefined,
    )
    toast(reply.Message || (reply.Result ? '订单已取消' : '取消失败，请稍后重试'))
    if (reply.Result) {
      for (const id of view.list()) view.fire(id, 'orderVoided', { orderid })
      editing.forget()
    }
    // Also after a refusal: the order may have changed. Not awaited, so that the customer can try again at once.
    void order.renew()
  }

  return { hasProject, save, cancel }
}
