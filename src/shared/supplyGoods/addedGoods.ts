import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { viewStorage } from '@/kit/session/storage.ts'

const list = viewStorage(viewId('goods'))

/** A new product is seen in the list of all goods, not in what was searched for before. */
export function tellAdded(view: View): void {
  if (view.inApp) view.fire(viewId('goods'), 'reflist', { proname: '' })
  // In a browser the list isn't there to hear it.
  else list.set('added', 'true')
}

/** For the list, when it comes into sight: true once after a product was added. */
export function takeAdded(): boolean {
  const isAdded = list.get('added') === 'true'
  list.remove('added')
  return isAdded
}
