import { nextTick, proxyRefs, shallowRef, watchEffect, type Ref } from 'vue'
import { useTab } from '@/kit/page/useTab.ts'
import { isZimo } from '@/shared/customers/isZimo.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { customerTabs, firstTab, type CustomerTab } from './tabs.ts'

/** The tabs of the page. Their bar stands below a head that they share, and stays in sight while `scroller` scrolls. */
export function useCustomerTabs(
  scroller: () => HTMLElement | null | undefined,
  bar: Readonly<Ref<HTMLElement | null>>,
) {
  const { session, launch } = usePage<'custorInfor'>()
  const context = {
    isCrm: storage.get('IsCustomerVisit') ?? false,
    isZimo: isZimo(session),
    isShowVisitRecords: storage.get('isShowVisitRecords'),
    isShowCompetingGoods: storage.get('isShowCompetingGoods'),
  }
  const shown = useTab(firstTab(context, launch.text('isSelecyVisit')))
  /** Whether the form has been opened: it is drawn only then, and stays, to keep what is typed. */
  const isDataOpen = shallowRef(false)
  watchEffect(() => (isDataOpen.value ||= shown.value === 'data'))

  /** How far each tab was scrolled. */
  const places = new Map<CustomerTab, number>()

  async function choose(next: CustomerTab): Promise<void> {
    const content = scroller()
    const head = bar.value?.previousElementSibling?.clientHeight ?? 0
    const former = content?.scrollTop ?? 0
    places.set(shown.value, former)
    shown.value = next
    await nextTick()
    if (content && former >= head) content.scrollTop = Math.max(head, places.get(next) ?? 0)
  }

  return proxyRefs({ ...context, list: customerTabs(context), shown, isDataOpen, choose })
}
