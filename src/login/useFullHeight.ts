import { useElementSize } from '@vueuse/core'
import { computed, shallowRef, watch, type ShallowRef } from 'vue'

/** The page's height without the soft keyboard, which would otherwise push its foot over the fields. */
export function useFullHeight(page: Readonly<ShallowRef<HTMLElement | null>>) {
  const { width, height } = useElementSize(page)
  const full = shallowRef(0)
  watch([width, height], ([width, height], [formerWidth]) => {
    full.value = width === formerWidth ? Math.max(full.value, height) : height
  })
  return computed(() => (full.value ? `${full.value}px` : '100%'))
}
