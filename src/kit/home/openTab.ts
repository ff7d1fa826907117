import { sideOf, viewId, type Side } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { closePopups } from '@/kit/popup/usePopup.ts'
import { isDistributor, isVisitor } from '@/kit/session/session.ts'
import { storage } from '@/kit/session/storage.ts'
import { shells, sideTabs, type TabName } from './tabs.ts'

/** The tabs of one side, as this account has them. */
export function tabsOn(side: Side | '', inApp: boolean) {
  const IsUseOldCategoryListStyle = storage.get('IsUseOldCategoryListStyle') ?? false
  const IsDeliver = storage.get('accountInfo')?.IsDeliver ?? false
  const TarnelDeliver = storage.get('TarnelDeliver') ?? false
  const showsCases = storage.get('IsLifeHouse') ?? false
  return sideTabs(
    side,
    {
      inApp,
      IsUseOldCategoryListStyle,
      IsDeliver,
      TarnelDeliver,
      isGuest: isVisitor(),
      isDistributor: isDistributor(),
    },
    showsCases,
  )
}

/** The app's tab that shows this page ("Client/my_brisko"); undefined for a page without a tab. */
export function tabOf(page: string): TabName | undefined {
  return tabsOn(sideOf(page), true).find((tab) => tab.page === page)?.name
}

/**
 * Leads back to a tab of this side. In the app every view but the shell closes, the asking one last. `Pid` is the
 * first-level category that the category tab chooses.
 */
export async function openTab(view: View, tab: TabName, { Pid }: { Pid?: string } = {}): Promise<void> {
  const page = tabsOn(sideOf(view.page), view.inApp).find(({ name }) => name === tab)?.page
  if (!page) return
  const shellPage = shells[sideOf(view.page)]
  if (!view.inApp || !shellPage) return view.open(page, { Pid })
  const shell = viewId(shellPage)
  const opening = view.list().includes(shell) ? undefined : view.open(shellPage)
  if (tab === 'Product') view.fire(shell, 'goProduct', Pid ? { id: Pid } : undefined)
  else view.fire(shell, 'showTab', { id: viewId(page) })
  await opening
  closePopups()
  view.closeOthers(shell)
}
