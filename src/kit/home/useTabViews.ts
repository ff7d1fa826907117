import { computed, shallowRef, watch, type Ref } from 'vue'
import { viewId } from '@/phone/address.ts'
import { phoneSystem } from '@/phone/device/app.ts'
import type { Edges } from '@/phone/view.ts'
import { useTimeout } from '@/kit/page/listeners.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { viewStorage } from '@/kit/session/storage.ts'

/** Where the pages of tabs stand: above the tab bar. */
const subpage_style: Edges = { top: '0', bottom: 'calc(51px + env(safe-area-inset-bottom, 0px))' }

/** In ms: a page that takes longer is shown with its loading state. */
const loadingDelay = 100

export interface ShellTab<Name extends string> {
  name: Name
  page: string
}

/**
 * A tab shell of these tabs, the first one in front. It makes each tab's view when the tab is first chosen, and
 * afterwards only shows and hides them. `chosen` hears of each choice, and when the shell comes back into sight.
 */
export function useTabViews<Name extends string>(
  tabs: Readonly<Ref<readonly ShellTab<Name>[]>>,
  chosen?: (name: Name) => void,
) {
  const { view } = usePage()
  const stored = viewStorage(view.id)
  const pageOf = (name: Name | undefined) => tabs.value.find((tab) => tab.name === name)?.page
  const isOpen = (page: string) => view.list().includes(viewId(page))

  const first = tabs.value.find((tab) => tab.name === stored.get('activeTab')) ?? tabs.value[0]
  const active = shallowRef(first?.name)
  const activeTab = computed(() => viewId(pageOf(active.value) ?? ''))
  /** Tabs that were shown before: a tab fades in only the first time. */
  const aniShow = new Set<string>([viewId(first?.page ?? '')])

  /** Shows a tab, and with it brings the shell to the front, unless `isInSight` says that it is covered by then. */
  async function choose(name: Name, isInSight = () => true): Promise<void> {
    const page = pageOf(name)
    if (!page || (name === active.value && isOpen(page))) return
    const id = viewId(page)
    const opening = isOpen(page) ? undefined : view.open(page, {}, { child: subpage_style, hidden: true })
    // The page doesn't exist: `open` has told the user.
    if (!isOpen(page)) return
    active.value = name
    stored.set('activeTab', name)
    chosen?.(name)
    if (opening) await Promise.race([opening, new Promise((resolve) => setTimeout(resolve, loadingDelay))])
    if (activeTab.value !== id || !isInSight()) return
    const fades = phoneSystem() !== 'ios' && !aniShow.has(id)
    aniShow.add(id)
    view.show(id, fades ? 'fade-in' : 'none')
    if (fades) afterFade.start()
    else hideOthers()
  }
  // Hides the former tab once the new one has faded in over it.
  const afterFade = useTimeout(hideOthers, 300)

  function hideOthers() {
    for (const { page } of tabs.value) {
      if (viewId(page) !== activeTab.value && isOpen(page)) view.hide(viewId(page))
    }
  }

  /** Shows the active tab again: other pages may have closed its view, or a reload came before it was in sight. */
  async function showActive(): Promise<void> {
    const page = pageOf(active.value)
    // A shell that another page covers waits until it is visible again.
    if (!active.value || !page || !view.visible.value) return
    if (!isOpen(page)) return choose(active.value, () => view.visible.value)
    view.show(viewId(page))
    hideOthers()
  }

  watch(view.visible, (isVisible) => {
    if (!isVisible || !active.value) return
    void showActive()
    chosen?.(active.value)
  })
  view.on('showTab', ({ id }) => {
    const tab = tabs.value.find(({ page }) => viewId(page) === id)
    if (tab) void choose(tab.name)
  })

  return { active, choose, showActive }
}
