import { shallowRef, type Ref } from 'vue'
import type { SpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'
import { useEventListener, useIntersectionObserver } from '@/kit/page/listeners.ts'

/**
 * Whether the customer has seen unit, specification and quantity, which stand below the pictures. The quantity stands
 * last: who has seen it has seen all.
 */
export function useChoiceInSight(
  goods: SpecProduct,
  section: Ref<HTMLElement | null>,
  quantity: Ref<HTMLElement | null>,
) {
  const wasSeen = shallowRef(false)
  useIntersectionObserver(quantity, ([entry]) => (wasSeen.value ||= entry?.isIntersecting ?? false), {
    // Enough to read the whole number.
    threshold: 0.7,
  })

  // Who taps here has seen the choice, even if a late row then pushes it away. Captured, because the quantity stops its
  // clicks.
  useEventListener(section, 'click', () => (wasSeen.value = true), { capture: true })

  /** Whether there are units or specifications to choose from that the customer hasn't seen. */
  const isUnseen = (): boolean =>
    !wasSeen.value && (goods.units.length > 1 || goods.choice.groups.some(({ values }) => values.length > 1))

  /** Scrolls the choice into sight, just above the buttons. */
  function show(): void {
    wasSeen.value = true
    section.value?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }

  return { isUnseen, show }
}

export type ChoiceInSight = ReturnType<typeof useChoiceInSight>
