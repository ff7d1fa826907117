import type { ViewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'

const cartChange = 'cartchange'

interface CartChange {
  by: ViewId
  /** An order took goods out of it. */
  isOrdered: boolean
}

/** Tells everything that shows something of the cart, in every view. */
export function cartChanged({ id: by }: View, { isOrdered = false } = {}): void {
  dispatchEvent(new CustomEvent<CartChange>(cartChange, { detail: { by, isOrdered } }))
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
export function useCartChanged(action: (isOrdered: boolean) => void, { own = false } = {}): void {
  const { view } = usePage()
  const change = () => action(false)
  for (const name of toldByName) view.on(name, change)
  useEventListener(window, cartChange, (event) => {
    const { by, isOrdered } = (event as CustomEvent<CartChange>).detail
    if (own || by !== view.id) action(isOrdered)
  })
  if (!view.inApp) useShownAgain(change)
}
