import { toast } from '@/phone/dialogs.ts'
import { ReturnCartPromotionCount } from '@/platform/QorvwebCartService.ts'
import type { Session } from '@/shared/session/session.ts'

/** How many lines a promotion's shopping list has. Undefined when nobody could say: the badge then stays as it was. */
export async function GetCartPromotionCount(
  session: Session,
  promotionId: string,
): Promise<number | undefined> {
  const reply = await ReturnCartPromotionCount({
    mid: session.ParentmanufacturersId ?? '',
    customerId: session.customerId,
    promotionMainId: promotionId,
  })
  const count = Number(reply.data ?? 0)
  if (!reply.failed && !Number.isNaN(count)) return count
  toast('排序失败，请返回重新刷新页面')
  return undefined
}
