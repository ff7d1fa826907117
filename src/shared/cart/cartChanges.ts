import type { ViewId } from '@/phone/address.ts'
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
  // In a browser the pages on the way back may show any of these goods, and load anew.
  if (isSmaller && !view.inApp) view.closeOthers(view.id)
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
 * Runs when another view has changed the cart; with `own` also when this one has. A browser's page hears of no others:
 * there it runs each time the page comes back into sight.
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
