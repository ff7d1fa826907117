import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { storage } from '../session/storage.ts'
import { tabPage } from './tabs.ts'

const shellPage = 'Client/indexAppmain'
const events = { defaultTab: 'gohome', Product: 'goProduct', Cart: 'gocart', Mine: 'gomine' } as const

/**
 * Leads back to a tab of the ordering side. In the app every view but the shell closes, the asking one last.
 * `Pid` is the first-level category that the category tab chooses.
 */
export async function openTab(
  view: View,
  tab: keyof typeof events,
  { Pid }: { Pid?: string } = {},
): Promise<void> {
  if (!view.inApp) {
    const IsUseOldCategoryListStyle = storage.get('IsUseOldCategoryListStyle') ?? false
    return view.open(tabPage(tab, { IsUseOldCategoryListStyle }), { Pid })
  }
  const shell = viewId(shellPage)
  const opening = view.list().includes(shell) ? undefined : view.open(shellPage)
  if (tab === 'Product') view.fire(shell, 'goProduct', Pid ? { id: Pid } : undefined)
  else view.fire(shell, events[tab])
  await opening
  view.closeOthers(shell)
}
