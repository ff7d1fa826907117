import * as orderService from '@/platform/QorvwebCustomrOrderService.ts'
import type { Session } from '@/shared/session/session.ts'

/** Whether a customer's orders must name a project. Nobody is held up when that can't be learned. */
export async function GetOrderSetting(session: Session): Promise<boolean> {
  const reply = await orderService.GetOrderSetting({
    mId: session.ParentmanufacturersId ?? '',
    cId: session.customerId,
  })
  return reply.Result && reply.ReturnObj?.IsOrderProject === true
}
