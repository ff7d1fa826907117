import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'

/** Leads back to a tab of the supply side. In the app every view but the shell closes, the asking one last. */
export async function openSupplyTab(view: View, page: string): Promise<void> {
  const shell = viewId('indexApp')
  if (!view.inApp) return view.open(page)
  if (!view.has(page)) return
  const opening = view.list().includes(shell) ? undefined : view.open('indexApp')
  view.fire(shell, 'showTab', { id: viewId(page) })
  await opening
  view.closeOthers(shell)
}
