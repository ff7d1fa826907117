import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import type { CaseProduct } from '@/platform/LifeDecorate.ts'
import { BatchAddCartLife } from '@/platform/cart.ts'
import { addToCart } from '@/shared/cart/cartCalls.ts'
import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { tellUnsureCart } from '@/shared/cart/unsureCart.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The ways from a case into the cart: one of its goods, or all that can be ordered. */
export function useCaseCart() {
  const { view, session, checkOwnAccount } = usePage()
  const { dbkey, customerId } = session
  const owner = { dbkey, customerId, promotionMainId: '' }

  function tell({ Result, failed, Message }: Settled): void {
    if (Result || failed) cartChanged(view)
    if (failed) return void tellUnsureCart()
    toast(Result ? '加入购物车成功' : `加入购物车失败${Message && `：${Message}`}`)
  }

  return {
    /** Adds one piece. False when the platform refuses that, as for goods with a minimum quantity. */
    async addCart({ ProductIdStr: pid, UnitIdStr: unitId }: CaseProduct): Promise<boolean> {
      if (!checkOwnAccount()) return true
      const reply = await addToCart(owner, { pid, count: 1, unitId })
      tell(reply)
      return reply.Result || !!reply.failed
    },
    async batchAddCartLife(itemId: string): Promise<void> {
      if (!checkOwnAccount()) return
      const { ParentmanufacturersId: manufacturersId } = session
      tell(await BatchAddCartLife({ manufacturersId, customerId, itemId }))
    },
  }
}
