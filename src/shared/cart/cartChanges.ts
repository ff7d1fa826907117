import type { ViewId } from '@/phone/address.ts'
import { noteEvent } from '@/phone/toldPages.ts'
import type { View } from '@/phone/view.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'

const cartChange = 'cartchange'

interface CartChange {
  by: ViewId
  /** Goods have left it: they were ordered or removed. */
  isSmaller: boolean
}

/** Tells everything that shows something of the cart, in every view. */
export function cartChanged(view: View, { isSmaller = false } = {}): void {
  const detail = { by: view.id, isSmaller }
  dispatchEvent(new CustomEvent<CartChange>(cartChange, { detail }))
  // Any other change is found by looking again, as a browser's pages do when they are shown.
  if (isSmaller) noteEvent(cartChange, detail)
}

/** Events by which the platform's pages tell a single view that the cart has changed. */
const toldByName = [
  'AgainCartCount',
  'reloadProductList',
  'refCartNumber',
  'updateCart',
  'againorprode',
  'againprocartip',
] as const

/**
 * Runs when another view has changed the cart; with `own` also when this one has. A browser's page hears of others only
 * that goods have left it: there it also runs each time the page comes back into sight.
 */
export function useCartChanged(action: (isSmaller: boolean) => void, { own = false } = {}): void {
  const { view } = usePage()
  const change = () => action(false)
  for (const name of toldByName) view.on(name, change)
  useEventListener(window, cartChange, (event) => {
    const { by, isSmaller } = (event as CustomEvent<CartChange>).detail
    if (own || by !== view.id) action(isSmaller)
  })
  if (!view.inApp) useShownAgain(change)
}
