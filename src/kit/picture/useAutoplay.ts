import { computed } from 'vue'
import { useView } from '@/phone/view.ts'
import { useMediaQuery } from '@/kit/page/listeners.ts'

/**
 * Whether slides may change by themselves: only while the page is visible, and not if the phone is set to reduce
 * motion.
 */
export function useAutoplay() {
  const { visible } = useView()
  const isCalm = useMediaQuery('(prefers-reduced-motion: reduce)')
  return computed(() => visible.value && !isCalm.value)
}
