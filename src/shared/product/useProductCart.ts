import { computed, shallowRef, watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { ProductListItem } from '@/platform/goods.ts'
import { cartLines, setCartQuantity } from '@/shared/cart/productInCart.ts'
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
  /** The cart's lines since the quantity was entered, for one change: an order may empty the cart before the next. */
  let known: ReturnType<typeof cartLines> | undefined

  const telling = new InTurn<number>(async (quantity) => {
    const lines = known
    known = undefined
    if (await setCartQuantity(page, product(), quantity, lines)) held = quantity
    else if (shown.value === quantity) shown.value = held
  })

  // Each record is newer than what this card has counted, also when it says the same as the one before.
  watch(product, ({ CartCount = 0 }) => {
    if (!telling.isBusy) shown.value = held = CartCount
  })

  function change(quantity: number): void {
    if (!page.checkOwnAccount()) return
    const step = countStep(quantity, shown.value, product())
    if (step.message) toast(step.message)
    shown.value = step.shown
    if (step.saves) page.view.outlast(telling.put(step.shown))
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
     * Looks the product up before another quantity is settled. That then takes a single request, which also arrives
     * when the browser's back ends the page.
     */
    enter: () => void (known = cartLines(page)),
    leave: () => void (known = undefined),
    /** Another quantity, typed or by plus and minus. */
    change,
  }
}
