import { toast } from '@/phone/dialogs.ts'
import type { Session } from '@/kit/session/session.ts'
import { countInCart } from './cartCount.ts'

/** How many lines a promotion's shopping list has. Undefined when nobody could say: the badge then stays as it was. */
export async function countShoppingList(session: Session, promotionId: string): Promise<number | undefined> {
  const count = await countInCart(session, promotionId)
  if (count === undefined) toast('排序失败，请返回重新刷新页面')
  return count
}
