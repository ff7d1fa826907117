import { computed, proxyRefs, shallowRef, watch } from 'vue'
import type { CartLine } from '@/platform/cart.ts'
import { loadCart } from '@/shared/cart/cartCalls.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { shoppingListOf } from './offer.ts'
import type { SpecProduct } from './useSpecProduct.ts'

export type ProductCartLine = Pick<CartLine, 'IdStr' | 'ProductIdStr' | 'SpeName' | 'UnitName' | 'Count'>

/** The lines that a product, in any specification, has in the cart, or in the shopping list of its promotion. */
export function useCartLines(goods: SpecProduct) {
  const { session } = usePage()
  const { dbkey, customerId } = session
  const cart = shallowRef<CartLine[]>()
  const list = computed(() => goods.product && shoppingListOf(goods.product, session))
  // Each specification is a product of its own; they share their name.
  const lines = computed(() =>
    cart.value?.filter(
      ({ ProductIdStr, PName, IsGift }) =>
        !IsGift && (ProductIdStr === goods.chosen.productId || PName === goods.product?.Name),
    ),
  )
  let newest = 0

  /** Loads the lines; undefined when that failed. */
  async function loadLines(): Promise<ProductCartLine[] | undefined> {
    const turn = ++newest
    const owner = { dbkey, customerId, promotionMainId: list.value ?? '' }
    const found = await loadCart(owner, session.isStaffOrder)
    if (!found || turn !== newest) return undefined
    cart.value = found
    return lines.value
  }
  watch(list, () => void (list.value !== undefined && customerId && loadLines()), { immediate: true })
  // The cart may have been changed meanwhile.
  useShownAgain(() => void (cart.value && loadLines()))

  return proxyRefs({ lines, loadLines })
}

/** Cart lines that are new or have grown. */
export function grownLines(former: ProductCartLine[], lines: ProductCartLine[]): ProductCartLine[] {
  const counts = new Map(former.map(({ IdStr, Count }) => [IdStr, Count]))
  return lines.filter(({ IdStr, Count }) => Count > (counts.get(IdStr) ?? 0))
}
