import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import type { CaseProduct } from '@/platform/LifeDecorate.ts'
import { BatchAddCartLife } from '@/platform/QorvwebCartService.ts'
import { addToCart, loadCart } from '@/shared/cart/cartCalls.ts'
import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { tellUnsureCart } from '@/shared/cart/unsureCart.ts'
import { grownLines } from '@/shared/goodsSpec/useCartLines.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** The ways from a case into the cart: one of its goods, or all that can be ordered. */
export function useCaseCart() {
  const { view, session, checkOwnAccount } = usePage()
  const { dbkey, customerId, isStaffOrder } = session
  const owner = { dbkey, customerId, promotionMainId: '' }

  function tell({ Result, failed, Message }: Settled, added = 0): void {
    if (Result || failed || added) cartChanged(view)
    if (failed) return void tellUnsureCart()
    const reason = Message ? `：${Message}` : ''
    if (Result) toast('加入购物车成功')
    else if (added) toast(`已加入${added}种商品，其余没有加入${reason}`)
    else toast(`加入购物车失败${reason}`)
  }

  return {
    /** False when the platform refuses it as it stands there, such as goods that are sold from a certain quantity on. */
    async addCart({ ProductIdStr: pid, UnitIdStr: unitId }: CaseProduct): Promise<boolean> {
      if (!checkOwnAccount()) return true
      const reply = await addToCart(owner, { pid, count: 1, unitId })
      tell(reply)
      return reply.Result || !!reply.failed
    },
    async batchAddCartLife(itemId: string): Promise<void> {
      if (!checkOwnAccount()) return
      const before = await loadCart(owner, isStaffOrder)
      const { ParentmanufacturersId: manufacturersId } = session
      const reply = await BatchAddCartLife({ manufacturersId, customerId, itemId })
      // One that is refused ends the work, and those before it are in the cart.
      const after = reply.Result || reply.failed ? undefined : await loadCart(owner, isStaffOrder)
      tell(reply, before && after && grownLines(before, after).length)
    },
  }
}
