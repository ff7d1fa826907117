import { shallowRef } from 'vue'
import { useTimeout } from '@/kit/page/listeners.ts'
import { useLeaveGuard } from './useLeaveGuard.ts'

/**
 * A form whose page has done its work once it was sent: then it closes, when the answer could be read. Until then its
 * input is asked for before it is lost.
 */
export function useSentForm(hasInput: () => boolean) {
  const isSent = shallowRef(false)
  const leave = useLeaveGuard(() => !isSent.value && hasInput())
  const { start: leaveSoon } = useTimeout(leave, 2000)

  function finish(): void {
    isSent.value = true
    leaveSoon()
  }

  return { isSent, finish }
}
