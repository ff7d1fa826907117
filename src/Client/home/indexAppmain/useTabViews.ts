import { useTimeoutFn } from '@vueuse/core'
import { computed, shallowRef, watch } from 'vue'
import { viewId } from '@/phone/address.ts'
import { phoneSystem } from '@/phone/device/app.ts'
import type { Edges } from '@/phone/view.ts'
import type { ClientTab } from '@/shared/home/tabs.ts'
import { useClientTabs } from '@/shared/home/useClientTabs.ts'
import { usePush } from '@/shared/push/usePush.ts'
import { viewStorage } from '@/shared/session/storage.ts'

/** The tab bar stays free. */
const subpage_style: Edges = { top: '0', bottom: 'calc(51px + env(safe-area-inset-bottom, 0px))' }

/** A slow page comes in with its loading state. */
const patience = 100

/** Makes each tab's view when the tab is first chosen, and afterwards only shows and hides them. */
export function useTabViews(isLoggedIn: boolean) {
  const { view, tabs, Judcartcount } = useClientTabs()
  const push = usePush()
  const stored = viewStorage(view.id)
  const pageOf = (name: ClientTab) => tabs.value.find((tab) => tab.name === name)?.page
  const isOpen = (page: string) => view.list().includes(viewId(page))

  const former = tabs.value.find((tab) => tab.name === stored.get('activeTab'))
  const active = shallowRef<ClientTab>(former?.name ?? 'defaultTab')
  const activeTab = computed(() => viewId(pageOf(active.value) ?? ''))
  /** Tabs that have faded in. The first comes with the shell. */
  const aniShow = new Set<string>([viewId(pageOf(former?.name ?? 'defaultTab') ?? '')])

  async function choose(name: ClientTab): Promise<void> {
    const page = pageOf(name)
    if (!page || (name === active.value && isOpen(page))) return
    const id = viewId(page)
    const opening = isOpen(page) ? undefined : view.open(page, {}, { child: subpage_style, hidden: true })
    // A page that isn't built yet has said so.
    if (!isOpen(page)) return
    active.value = name
    stored.set('activeTab', name)
    if (name === 'Mine') view.fire(id, 'AgainGetNewsCount')
    if (opening) await Promise.race([opening, new Promise((resolve) => setTimeout(resolve, patience))])
    if (activeTab.value !== id) return
    const fades = phoneSystem() !== 'ios' && !aniShow.has(id)
    aniShow.add(id)
    view.show(id, fades ? 'fade-in' : 'none')
    if (fades) afterFade.start()
    else hideOthers()
  }
  // The former tab shows through until the new one covers it.
  const afterFade = useTimeoutFn(hideOthers, 300, { immediate: false })

  function hideOthers() {
    for (const { page } of tabs.value) {
      if (viewId(page) !== activeTab.value && isOpen(page)) view.hide(viewId(page))
    }
  }

  /** Other pages may have closed the view of the tab that is shown. */
  async function showActive() {
    const page = pageOf(active.value)
    if (page && !isOpen(page)) await choose(active.value)
  }

  if (isLoggedIn) {
    void showActive().then(push.uniPushOpenIndexPage)
    void Judcartcount()
    watch(view.visible, (isVisible) => {
      if (!isVisible) return
      void showActive()
      // Messages may have been read.
      void Judcartcount()
      if (active.value === 'Mine') view.fire(activeTab.value, 'AgainGetNewsCount')
    })
  }

  view.on('gohome', () => void choose('defaultTab'))
  view.on('gocart', () => void choose('Cart'))
  view.on('goProduct', async (category) => {
    await choose('Product')
    if (category) view.fire(viewId(pageOf('Product') ?? ''), 'ProductCategoryListUp', category)
  })
  view.on('AgainCartCount', () => void Judcartcount())
  view.on('showTab', ({ id }) => {
    const tab = tabs.value.find(({ page }) => viewId(page) === id)
    if (tab) void choose(tab.name)
  })

  return { tabs, active, choose }
}
