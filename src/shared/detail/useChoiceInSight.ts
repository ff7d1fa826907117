import { unrefElement, useIntersectionObserver, type MaybeComputedElementRef } from '@vueuse/core'
import { shallowRef } from 'vue'
import type { SpecProduct } from '@/shared/spec/useSpecProduct.ts'

/**
 * Unit, specification and quantity stand below the pictures, where a customer in a hurry may not have looked.
 */
export function useChoiceInSight(goods: SpecProduct, section: MaybeComputedElementRef) {
  const wasSeen = shallowRef(false)
  useIntersectionObserver(section, ([entry]) => (wasSeen.value ||= entry?.isIntersecting ?? false), {
    threshold: 0.5,
  })

  /** Whether something was chosen for the customer that could have been chosen otherwise. */
  const isUnseen = (): boolean =>
    !wasSeen.value && (goods.units.length > 1 || goods.choice.groups.some(({ values }) => values.length > 1))

  /** Just above the buttons, with the price still in sight where there is room. */
  function show(): void {
    wasSeen.value = true
    unrefElement(section)?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }

  return { isUnseen, show }
}
