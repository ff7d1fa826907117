import { computed, shallowRef, watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { ProductListItem } from '@/platform/goods.ts'
import { setCartQuantity } from '@/shared/cart/productInCart.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { countStep, refusalOf } from './cardCount.ts'

/**
 * How much of a product without specifications is in the cart, changed on its card. The card answers at once; the
 * server hears of the newest quantity only, one request after the other, and a refused one goes back.
 */
export function useProductCart(product: () => ProductListItem) {
  const page = usePage()
  let held = product().CartCount ?? 0
  const shown = shallowRef(held)
  let wanted: number | undefined
  let isTelling = false

  // Each record is newer than what this card has counted, also when it says the same as the one before.
  watch(product, ({ CartCount = 0 }) => {
    if (!isTelling) shown.value = held = CartCount
  })

  async function tell(quantity: number): Promise<void> {
    shown.value = wanted = quantity
    if (isTelling) return
    isTelling = true
    while (wanted !== undefined && wanted !== held) {
      const told: number = wanted
      const isHeld = await setCartQuantity(page, product(), told)
      if (isHeld) held = told
      else if (wanted === told) shown.value = wanted = held
    }
    wanted = undefined
    isTelling = false
  }

  function change(quantity: number): void {
    if (!page.checkOwnAccount()) return
    const step = countStep(quantity, shown.value, product())
    if (step.message) toast(step.message)
    shown.value = step.shown
    if (step.saves) void tell(step.shown)
  }

  return {
    count: computed(() => shown.value),
    /** The add button: the least that can be ordered. */
    publicinputboxCart(): void {
      const refusal = refusalOf(product())
      if (refusal) toast(refusal)
      else change(Math.max(1, product().MinOrderCount ?? 0))
    },
    /** Another quantity, typed or by plus and minus. */
    publicTxtnum: change,
  }
}
