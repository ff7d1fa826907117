import { computed } from 'vue'
import { useView } from '@/phone/view.ts'
import { useMediaQuery } from '@/kit/page/listeners.ts'

/** Whether slides may turn by themselves: only in sight, and not for who has asked the phone for calm. */
export function useAutoplay() {
  const { visible } = useView()
  const isCalm = useMediaQuery('(prefers-reduced-motion: reduce)')
  return computed(() => visible.value && !isCalm.value)
}
