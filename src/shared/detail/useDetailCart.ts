/*
 * Keeps a count of what the cart behind a product page holds, and opens that same cart. The
 * product decides which list is meant, and the count is taken again when the product changes, when
 * the view fires onShowFun and when the cart reports a change. These may overlap, so an answer is
 * written only while its request is the newest.
 */
import { computed, shallowRef, watch, type Ref } from 'vue'
import type { ProductDetail } from '@/platform/goods.ts'
import { useCartChanged } from '@/shared/cart/cartChanges.ts'
import { countInCart } from '@/shared/cart/cartCount.ts'
import { openCart } from '@/shared/cart/openCart.ts'
import { useNewest } from '@/kit/page/useNewest.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { shoppingListOf } from '@/shared/goodsSpec/offer.ts'

/** The cart that the product goes into, which is a promotion's shopping list for some, and how much is in it. */
export function useDetailCart(product: () => ProductDetail | undefined) {
  const { view, session } = usePage()
  const count = shallowRef(0)
  const listId = computed(() => {
    const shown = product()
    return shown && !session.isGuest ? shoppingListOf(shown, session) : ''
  })
  const begin = useNewest()

  async function recount(): Promise<void> {
    if (!session.customerId) return
    const isNewest = begin()
    const counted = await countInCart(session, listId.value)
    // A count that comes back null or undefined leaves the old number standing, while 0 replaces
    // it.
    if (isNewest()) count.value = counted ?? count.value
  }

  watch(product, (shown) => shown && recount())
  view.on('onShowFun', recount)
  useCartChanged(recount)

  return {
    count: count as Readonly<Ref<number>>,
    listId,
    recount,
    openCart: () => openCart(view, listId.value),
  }
}

export type DetailCart = ReturnType<typeof useDetailCart>
