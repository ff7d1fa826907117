import { GetOrderSetting } from '@/platform/confirmation.ts'
import type { Session } from '@/kit/session/session.ts'

const ask = async ({ ParentmanufacturersId: mId = '', customerId: cId }: Session) =>
  (await GetOrderSetting({ mId, cId })).ReturnObj

/** Whether a customer's orders must name a project; false without an answer, so that it holds up no order. */
export const needsProject = async (session: Session): Promise<boolean> =>
  (await ask(session))?.IsOrderProject === true

/** Whether promotions can be worked out anew for a customer's order that was changed. */
export const mayRetryPromotions = async (session: Session): Promise<boolean> =>
  (await ask(session))?.IsAllowOrderUpdateProm === 'True'
