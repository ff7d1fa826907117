import { confirm, toast } from '@/phone/dialogs.ts'
import { UpdateSuOrderByJson, type StaffOrderDetail } from '@/platform/staffOrder.ts'
import { OrderStage } from '@/platform/order.ts'
import { refuse } from '@/kit/form/refuse.ts'
import { needsProject, mayRetryPromotions } from '@/shared/orders/orderSetting.ts'
import { centQuestion, specialPrice } from '@/shared/orders/specialPrice.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { failureText, isLost } from '@/kit/sending/lostAnswer.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { askRefund, settleRefund } from './refund.ts'
import { agreedTotal, changesPromotions, updateRequest, netGoodsIn } from './staffEdits.ts'
import type { EditedOrder } from './useEditedOrder.ts'

const retryQuestion =
  '保存成功,系统检测到订单商品数据发生了改变，系统将对订单更改后数据进行促销计算，是否继续?'

/** What came of a save: "retry" leads on to the promotions, which staff want to be worked out anew. */
export interface SavedOrder {
  next: 'show' | 'retry'
  OrderPriceOverSave: boolean
}

/** Sends what staff changed about an order. What was typed stays until the platform has it. */
export function useSaveStaffOrder({ orderid, order, edits, save, isApproving, delivererKnown }: EditedOrder) {
  const { session } = usePage()
  const { waitFor } = useWaiting()

  async function isProjectMissing({ OrderState, OrderCustomerId }: StaffOrderDetail, project: string) {
    if (OrderState >= OrderStage.outbound || !session.IsOrderCertification || project) return false
    return needsProject({ ...session, customerId: OrderCustomerId })
  }

  async function saveData(): Promise<SavedOrder | undefined> {
    if (!order.value) return
    if (await isProjectMissing(order.value, edits.value.OrderProjectName))
      return void refuse('请填写项目名称', '项目名称')
    if (!(await delivererKnown())) return
    const seenPrice = specialPrice(edits.value, netGoodsIn(order.value, edits.value))
    const isDown = seenPrice === '0.01' && agreedTotal(order.value) !== seenPrice
    if (isDown && !(await confirm(centQuestion, { title: '提示' }))) return
    const isAppover = isApproving.value
    let reply: Awaited<ReturnType<typeof UpdateSuOrderByJson>> | undefined
    let isOther = false
    const isSaved = await save(
      async (fields, _, changes) => {
        const current = order.value!
        const netGoods = netGoodsIn(current, fields)
        const price = specialPrice(fields, netGoods)
        // The goods have changed: the special price is neither the stored one nor the one that staff saw.
        if (price && ![seenPrice, agreedTotal(current)].includes(price))
          return { Result: false, Message: '商品金额已有变化，请核对特批价后再保存' }
        isOther = changesPromotions(current, fields.lines)
        const paramJson = updateRequest(session, orderid, fields, {
          isAppover,
          isMoved: 'address' in changes,
          netGoods,
        })
        return (reply = await waitFor(UpdateSuOrderByJson({ paramJson })))
      },
      { success: false, failure: '' },
    )
    if (reply && !isSaved && !reply.Message) toast('网络加载失败，请稍后重试')
    if (!isSaved || !reply) return
    storage.empty('addproductJson')
    if (isAppover) storage.set('isAppver', true)
    /** It is saved, but what the platform said about that got lost. */
    const isFound = isLost(reply)
    const OrderPriceOverSave = isFound || Number(reply.State) === 1
    const customer = { ...session, customerId: order.value.OrderCustomerId }
    const isAsked = (isFound ? isOther : reply.ReturnObj === true) && (await mayRetryPromotions(customer))
    if (isAsked && (await confirm(retryQuestion, { title: '提示', confirm: '是', cancel: '否' })))
      return { next: 'retry', OrderPriceOverSave }
    const isSettled = isAppover && OrderPriceOverSave && (await askOverpaid(!isFound))
    if (!isSettled && !isAsked) toast((!isFound && reply.Message) || '保存成功')
    return { next: 'show', OrderPriceOverSave }
  }

  /** Offers to move overpaid money to the deposit. True if that was chosen: a toast has told the result. */
  async function askOverpaid(isSwitchedOn: boolean): Promise<boolean> {
    const refund = await askRefund(session, orderid, 2, { isApproved: isSwitchedOn })
    if (refund !== 'yes') return false
    const reply = await waitFor(settleRefund(session, orderid, { isDeposit: true }))
    toast(reply.Result ? '余额已转存到预存款' : failureText(reply, '转存失败，请在收款记录中处理'))
    return true
  }

  return { saveData }
}
