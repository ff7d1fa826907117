import { computed, shallowRef, watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { ProductListItem } from '@/platform/goods.ts'
import { cartLines, setCartQuantity } from '@/shared/cart/productInCart.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { InTurn } from '@/kit/sending/InTurn.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { countStep } from './cardCount.ts'
import { refusalOf } from './orderRules.ts'

/**
 * How much of a product without specifications is in the cart, changed on its card. The card answers at once; the
 * server hears of the newest quantity only, one request after the other, and a refused one goes back.
 */
export function useProductCart(product: () => ProductListItem) {
  const page = usePage()
  let held = product().CartCount ?? 0
  const shown = shallowRef(held)
  /** The cart's lines since the quantity was entered. */
  let known: ReturnType<typeof cartLines> | undefined

  const telling = new InTurn<{ quantity: number; lines: typeof known }>(async ({ quantity, lines }) => {
    const isHeld = await setCartQuantity(page, product(), quantity, lines)
    // Only for one change, or several quick ones: an order from another phone may empty the cart before the next.
    if (known === lines && !telling.waits()) known = undefined
    if (isHeld) held = quantity
    else if (shown.value === quantity) shown.value = held
  })
  useEventListener(window, 'pagehide', () => telling.flush())

  // Each record is newer than what this card has counted, also when it says the same as the one before.
  watch(product, ({ CartCount = 0 }) => {
    known = undefined
    if (!telling.isBusy) shown.value = held = CartCount
  })

  function change(quantity: number): void {
    if (!page.checkOwnAccount()) return
    const step = countStep(quantity, shown.value, product())
    if (step.message) toast(step.message)
    shown.value = step.shown
    if (step.saves) void telling.put({ quantity: step.shown, lines: known })
  }

  return {
    count: computed(() => shown.value),
    /** The add button: the least that can be ordered. */
    add(): void {
      const refusal = refusalOf(product())
      if (refusal) toast(refusal)
      else change(Math.max(1, product().MinOrderCount ?? 0))
    },
    /**
     * Finds the product's line before another quantity is settled. That then takes a single request, which also arrives
     * when the next tap leaves the page.
     */
    enter: () => void (known = cartLines(page)),
    /** For the next change the line is looked up anew: iPhones give buttons no focus, so "+" doesn't enter again. */
    leave: () => void (known = undefined),
    /** Another quantity, typed or by plus and minus. */
    change,
  }
}
