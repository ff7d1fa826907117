import { shallowRef, type Ref } from 'vue'
import type { SpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'
import { useEventListener, useIntersectionObserver } from '@/kit/page/listeners.ts'

/**
 * Unit, specification and quantity stand below the pictures, where a customer in a hurry may not have looked. Who has
 * come as far as the quantity, which stands last, has seen them.
 */
export function useChoiceInSight(
  goods: SpecProduct,
  section: Ref<HTMLElement | null>,
  quantity: Ref<HTMLElement | null>,
) {
  const wasSeen = shallowRef(false)
  useIntersectionObserver(quantity, ([entry]) => (wasSeen.value ||= entry?.isIntersecting ?? false), {
    // The whole number, if not the whole row.
    threshold: 0.7,
  })

  // A late row may push them away again from under the thumb that has just chosen. The quantity keeps its taps to itself.
  useEventListener(section, 'click', () => (wasSeen.value = true), { capture: true })

  /** Whether something was chosen for the customer that could have been chosen otherwise. */
  const isUnseen = (): boolean =>
    !wasSeen.value && (goods.units.length > 1 || goods.choice.groups.some(({ values }) => values.length > 1))

  /** Just above the buttons, with the price still in sight where there is room. */
  function show(): void {
    wasSeen.value = true
    section.value?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }

  return { isUnseen, show }
}

export type ChoiceInSight = ReturnType<typeof useChoiceInSight>
