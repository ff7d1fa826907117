import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** Back to the first tab of the supply side, and closes what led here. */
export async function toSupplyHome(view: View): Promise<void> {
  if (!view.inApp) return view.open('index')
  const shell = viewId('indexApp')
  if (view.list().includes(shell)) view.show(shell)
  else await view.open('indexApp')
  view.fire(shell, 'gohome')
  view.closeOthers(shell)
}
