import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { viewStorage } from '@/kit/session/storage.ts'

const list = viewStorage(viewId('goods'))

/** Shows all goods in the list after a product was added: a former search might hide it. */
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
