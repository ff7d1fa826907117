import { confirm, toast } from '@/phone/dialogs.ts'
import { GetSuOrderOneData, UpdateSuOrderByJson } from '@/platform/QorvwebCustomrOrderService.ts'
import type { StaffOrderDetail } from '@/platform/staffOrder.ts'
import { refuse } from '@/shared/form/refuse.ts'
import { GetOrderSetting, IsAllowOrderUpdateProm } from '@/shared/orders/orderSetting.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { orLook, refusalOf } from '@/shared/sending/lostAnswer.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { askRefund, settleRefund } from './refund.ts'
import { mergeEdits } from './mergeEdits.ts'
import { changesPromotions, editsOf, isSaved, orderIn, updateRequest, type StaffEdits } from './staffEdits.ts'

const retryQuestion =
  '保存成功,系统检测到订单商品数据发生了改变，系统将对订单更改后数据进行促销计算，是否继续?'

/** What came of a save: "retry" leads on to the promotions, which staff want to be worked out anew. */
export interface SavedOrder {
  next: 'show' | 'retry'
  OrderPriceOverSave: boolean
}

/** What staff have changed about an order, and how it was before. */
interface Changes {
  before: StaffEdits
  edits: StaffEdits
}

/** Sends what staff changed about an order. What was typed stays until the platform has it. */
export function useSaveStaffOrder() {
  const { session } = usePage()
  const { waitFor } = useWaiting()

  async function isProjectMissing({ OrderState, OrderCustomerId }: StaffOrderDetail, project: string) {
    if (OrderState >= 3 || session.IsOrderCertification !== 'true' || project) return false
    return GetOrderSetting({ ...session, customerId: OrderCustomerId })
  }

  /** What the page changes, upon the order as it is by now. Nothing when both changed the same, and staff want to look again. */
  async function upon(
    order: StaffOrderDetail,
    now: StaffOrderDetail,
    { before, edits }: Changes,
  ): Promise<StaffEdits | undefined> {
    const { value, both } = mergeEdits(before, edits, editsOf(now, before.deliveryPersonId))
    const addressOf = ({ ReceiveAddressDataList: [own] }: StaffOrderDetail) => JSON.stringify(own)
    if (edits.address && addressOf(order) !== addressOf(now)) both.push('收货地址')
    if (!both.length) return value
    const question = `您修改的内容，其他人刚刚也改过：${both.join('、')}。要换成您填写的吗？`
    return (await confirm(question, { confirm: '换成我的', cancel: '再核对' })) ? value : undefined
  }

  async function saveData(
    orderId: string,
    order: StaffOrderDetail,
    changes: Changes,
    isAppover: boolean,
  ): Promise<SavedOrder | undefined> {
    if (await isProjectMissing(order, changes.edits.OrderProjectName)) return void refuse('请填写项目名称')
    const { dbkey, SystemUserId: sysUserId } = session
    const found = await waitFor(GetSuOrderOneData({ orderId, dbkey, sysUserId }))
    const current = orderIn(found.data)
    if (!current) return void toast(found.Message || '网络加载失败，请稍后重试')
    const edits = await upon(order, current, changes)
    if (!edits) return
    const paramJson = updateRequest(session, orderId, edits, isAppover)
    /** It is saved, but what the platform said about that got lost. */
    let isFound = false
    const look = async () => {
      const now = orderIn((await GetSuOrderOneData({ orderId, dbkey, sysUserId })).data)
      isFound = !!now && isSaved(session, paramJson, now)
      return now && isFound
    }
    const reply = await waitFor(orLook(UpdateSuOrderByJson({ paramJson }), look))
    if (!reply.Result) return void toast(refusalOf(reply, '网络加载失败，请稍后重试'))
    storage.empty('addproductJson')
    if (isAppover) storage.set('isAppver', 'true')
    const OrderPriceOverSave = isFound || Number(reply.State) === 1
    const isOther = isFound ? changesPromotions(current, edits.lines) : reply.ReturnObj === true
    const customer = { ...session, customerId: order.OrderCustomerId }
    const isAsked = isOther && (await IsAllowOrderUpdateProm(customer))
    if (isAsked && (await confirm(retryQuestion, { title: '提示', confirm: '是', cancel: '否' })))
      return { next: 'retry', OrderPriceOverSave }
    const isSettled = isAppover && OrderPriceOverSave && (await askOverpaid(orderId, !isFound))
    if (!isSettled && !isAsked) toast(reply.Message || '保存成功')
    return { next: 'show', OrderPriceOverSave }
  }

  /** Fewer goods may cost less than was paid. True when somebody was told what became of the rest. */
  async function askOverpaid(orderId: string, isSwitchedOn: boolean): Promise<boolean> {
    const refund = await waitFor(askRefund(session, orderId, 2, isSwitchedOn))
    if (refund !== 'yes') return false
    const reply = await waitFor(settleRefund(session, orderId, { isDeposit: true }))
    toast(reply.Result ? '余额已转存到预存款' : refusalOf(reply, '转存失败，请在收款记录中处理'))
    return true
  }

  return { saveData }
}
