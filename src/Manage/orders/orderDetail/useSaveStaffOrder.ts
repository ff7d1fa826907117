import { toast } from '@/phone/dialogs.ts'
import {
  GetSuOrderOneData,
  UpdateProceedJson,
  UpdateSuOrderByJson,
} from '@/platform/QorvwebCustomrOrderService.ts'
import type { StaffOrderDetail } from '@/platform/staffOrder.ts'
import { GetOrderSetting } from '@/shared/orders/orderSetting.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { askRefund } from './refund.ts'
import { isSaved, updateRequest, type StaffEdits } from './staffEdits.ts'

/** Sends what staff changed about an order. True when the platform has it; what was typed stays until then. */
export function useSaveStaffOrder() {
  const { session } = usePage()
  const { waitFor } = useWaiting()

  async function isProjectMissing({ OrderState, OrderCustomerId }: StaffOrderDetail, project: string) {
    if (OrderState >= 3 || session.IsOrderCertification !== 'true' || project) return false
    return GetOrderSetting({ ...session, customerId: OrderCustomerId })
  }

  async function saveData(
    orderId: string,
    order: StaffOrderDetail,
    edits: StaffEdits,
    isAppover: boolean,
  ): Promise<boolean> {
    if (await isProjectMissing(order, edits.OrderProjectName)) {
      toast('请填写项目名称')
      return false
    }
    const { dbkey, SystemUserId: sysUserId } = session
    const paramJson = updateRequest(session, orderId, edits, isAppover)
    const look = async () => {
      const now = (await GetSuOrderOneData({ orderId, dbkey, sysUserId })).data?.[0]
      return now && isSaved(session, paramJson, now)
    }
    const reply = await waitFor(orLook(UpdateSuOrderByJson({ paramJson }), look))
    if (!reply.Result) {
      toast(reply.Message || '网络加载失败，请稍后重试')
      return false
    }
    storage.empty('addproductJson', 'oldproductJson')
    if (isAppover) storage.set('isAppver', 'true')
    const asksForMoney = isAppover && Number(reply.State) === 1
    if (!asksForMoney || !(await ckorderPr(orderId))) toast(reply.Message || '保存成功')
    return true
  }

  /** Fewer goods may cost less than was paid. True when somebody was asked about it. */
  async function ckorderPr(orderId: string): Promise<boolean> {
    const refund = await waitFor(askRefund(session, orderId, 2, true))
    if (refund !== 'yes') return refund === 'no' || refund === 'left'
    const { dbkey, manufacturersId: ManufacturersId, SystemUserId: sysUserId, LogingType: userType } = session
    const decision = { dbkey, ManufacturersId, orderId, sysUserId, userType, isDeposit: true }
    const { Result, Message } = await waitFor(UpdateProceedJson(decision))
    toast(Result ? '余额已转存到预存款' : Message || '转存失败，请在收款记录中处理')
    return true
  }

  return { saveData }
}
