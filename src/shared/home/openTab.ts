import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { storage } from '@/shared/session/storage.ts'
import { clientTabs, tabPage, type ClientTab } from './tabs.ts'

const shellPage = 'Client/indexAppmain'

const style = () => ({ IsUseOldCategoryListStyle: storage.get('IsUseOldCategoryListStyle') ?? false })

/** The tab that a page is, where the tab bar has it. */
export function tabOf(page: string): ClientTab | undefined {
  const IsDeliver = storage.get('accountInfo')?.IsDeliver ?? false
  const tabs = clientTabs({ ...style(), IsDeliver }, storage.get('IsLifeHouse') ?? false)
  return tabs.find((tab) => tab.page === page)?.name
}

/**
 * Leads back to a tab of the ordering side. In the app every view but the shell closes, the asking one last.
 * `Pid` is the first-level category that the category tab chooses.
 */
export async function openTab(view: View, tab: ClientTab, { Pid }: { Pid?: string } = {}): Promise<void> {
  const page = tabPage(tab, style())
  if (!view.inApp) return view.open(page, { Pid })
  const shell = viewId(shellPage)
  const opening = view.list().includes(shell) ? undefined : view.open(shellPage)
  if (tab === 'defaultTab') view.fire(shell, 'gohome')
  else if (tab === 'Cart') view.fire(shell, 'gocart')
  else if (tab === 'Product') view.fire(shell, 'goProduct', Pid ? { id: Pid } : undefined)
  else view.fire(shell, 'showTab', { id: viewId(page) })
  await opening
  view.closeOthers(shell)
}
