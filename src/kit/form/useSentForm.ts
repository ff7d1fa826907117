import { shallowRef } from 'vue'
import { useTimeout } from '@/kit/page/listeners.ts'
import { useReloadWhenRestored } from '@/kit/page/useShownAgain.ts'
import { useLeaveGuard } from './useLeaveGuard.ts'

/**
 * Closes the page two seconds after its form was sent, so that the answer can be read. Before that, asks when the page
 * is left with input.
 */
export function useSentForm(hasInput: () => boolean) {
  const isSent = shallowRef(false)
  const leave = useLeaveGuard(() => !isSent.value && hasInput())
  useReloadWhenRestored(() => isSent.value)
  const { start: leaveSoon } = useTimeout(leave, 2000)

  function finish(): void {
    isSent.value = true
    leaveSoon()
  }

  return { isSent, finish }
}
