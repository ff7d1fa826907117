import type { View } from '@/phone/view.ts'
import { useEventListener } from '@/kit/page/lasting.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'

const cartChange = 'cartchange'

/** Tells everything that shows something of the cart, in every view. */
export function cartChanged({ id }: View): void {
  dispatchEvent(new CustomEvent(cartChange, { detail: id }))
}

/** Names by which the platform's pages say the same to a single view. */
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
export function useCartChanged(action: () => void, { own = false } = {}): void {
  const { view } = usePage()
  for (const name of toldByName) view.on(name, action)
  useEventListener(window, cartChange, (event) => {
    if (own || (event as CustomEvent).detail !== view.id) action()
  })
  if (!view.inApp) useShownAgain(action)
}
