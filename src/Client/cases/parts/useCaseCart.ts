import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import type { CaseProduct } from '@/platform/LifeDecorate.ts'
import { BatchAddCartLife } from '@/platform/QorvwebCartService.ts'
import { addToCart } from '@/shared/cart/cartCalls.ts'
import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { tellUnsureCart } from '@/shared/cart/unsureCart.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The ways from a case into the cart: one of its goods, or all that can be ordered. */
export function useCaseCart() {
  const { view, session, checkOwnAccount } = usePage()
  const { dbkey, customerId } = session

  async function add(send: () => Promise<Settled & { empty?: true }>): Promise<void> {
    if (!checkOwnAccount()) return
    const reply = await send()
    if (reply.Result || reply.failed) cartChanged(view)
    if (reply.failed) return void tellUnsureCart()
    const reason = reply.Message ? `：${reply.Message}` : ''
    toast(reply.Result ? '加入购物车成功' : `加入购物车失败${reason}`)
  }

  return {
    addCart: ({ ProductIdStr: pid, UnitIdStr: unitId }: CaseProduct) =>
      add(() => addToCart({ dbkey, customerId, promotionMainId: '' }, { pid, count: 1, unitId })),
    batchAddCartLife: (itemId: string) =>
      add(() => BatchAddCartLife({ manufacturersId: session.ParentmanufacturersId, customerId, itemId })),
  }
}
