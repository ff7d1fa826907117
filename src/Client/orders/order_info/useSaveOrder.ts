import { confirm, toast } from '@/phone/dialogs.ts'
import type { OrderDetail } from '@/platform/order.ts'
import { SaveVarlenParentOrderInfo } from '@/platform/order.ts'
import { CancelOrder, GetOrderOneData, UpdateOrderByJson } from '@/platform/QorvwebCustomrOrderService.ts'
import { refuse } from '@/shared/form/refuse.ts'
import { voided } from '@/shared/orders/orderDue.ts'
import { hasOrderExtras } from '@/shared/orders/orderExtras.ts'
import { GetOrderSetting } from '@/shared/orders/orderSetting.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { bothChanged, changeable, editsOf, isSaved, isVarlen, type OrderEdits } from './orderEdits.ts'
import type { useOrderDetail } from './useOrderDetail.ts'

/** Sends what was changed about an order, or takes the order back. What was typed stays until it is saved. */
export function useSaveOrder(orderid: string, detail: ReturnType<typeof useOrderDetail>) {
  const { view, session, side } = usePage()
  const { waitFor } = useWaiting()
  const { order, edits, request, load } = detail
  const hasProject = hasOrderExtras(side) && session.IsOrderCertification === 'true'
  const isProjectNeeded = hasProject ? GetOrderSetting(session) : Promise.resolve(false)

  async function ask(): Promise<OrderDetail | undefined> {
    const { customerId, dbkey } = session
    return (await GetOrderOneData({ customerId, orderId: orderid, dbkey })).data?.[0]
  }

  async function saveStore({ OrderCustomerId, OrderReceiveAddressIdStr }: OrderDetail): Promise<boolean> {
    const reply = await SaveVarlenParentOrderInfo({
      OrderId: orderid,
      OrderCustomerId,
      ShopId: edits.value?.store?.storeId,
      GuideId: edits.value?.store?.salesmanId,
      OrderReceiveAddressId: OrderReceiveAddressIdStr,
    })
    if (reply.Result) storage.remove('storeInfoObj')
    else toast(reply.Message || '保存失败')
    return reply.Result
  }

  const copy = (changed: OrderEdits) => JSON.parse(JSON.stringify(changed)) as OrderEdits

  /** The whole form is sent, so what the seller has changed meanwhile is taken over first. */
  async function isUpToDate(): Promise<boolean> {
    if (!order.value || !edits.value) return false
    const [typed, before] = [copy(edits.value), editsOf(order.value)]
    if (!(await load())) return false
    const both = bothChanged(typed, before, editsOf(order.value))
    if (!both.length) return true
    const question = `卖家刚刚也修改了${both.join('、')}，要换成您填写的内容吗？`
    return confirm(question, { title: '提示', confirm: '换成我的', cancel: '先不保存' })
  }

  async function save(): Promise<void> {
    if (!(await detail.addressSettled()) || !(await isUpToDate()) || !order.value || !request.value) return
    if (changeable(order.value).project && (await isProjectNeeded) && !request.value.OrderProjectName) {
      return void refuse('请填写项目名称')
    }
    // The page stays open to changes while this is on its way.
    const sent = copy(edits.value!)
    const paramJson = request.value
    const reply = await orLook(UpdateOrderByJson({ paramJson }), async () => {
      const now = await ask()
      return now && isSaved(paramJson, now, session)
    })
    if (!reply.Result) return toast(reply.Message || '保存失败')
    if (isVarlen(order.value, session, side) && !(await saveStore(order.value))) return
    // Whoever hears it may leave without a question.
    await load(sent)
    toast('保存成功！')
  }

  let isCancelling = false
  async function cancel(): Promise<void> {
    if (isCancelling) return
    isCancelling = true
    const question = { title: '提示', confirm: '取消订单', cancel: '再想想' }
    if (await confirm('确定取消这笔订单吗？', question)) await waitFor(sendCancel())
    isCancelling = false
  }

  async function sendCancel(): Promise<void> {
    const { customerId, dbkey } = session
    const reply = await orLook(CancelOrder({ orderId: orderid, customerId, dbkey }), async () => {
      const now = await ask()
      return now && now.OrderState === voided
    })
    toast(reply.Message || (reply.Result ? '订单已取消' : '取消失败，请稍后重试'))
    if (reply.Result) for (const id of view.list()) view.fire(id, 'orderVoided', { orderid })
    // Also after a refusal: the order may have moved on, or the answer got lost. Nobody waits to try again.
    void load(reply.Result ? edits.value : undefined)
  }

  return { hasProject, save, cancel }
}
