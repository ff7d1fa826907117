import { useTimeout } from '@/kit/page/listeners.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** For the button of a visit's form: sends it, then leaves once the toast could be read. */
export function useAddPlan(form: { send: () => Promise<unknown> }, leave: () => void, delay = 1200) {
  const { view } = usePage()
  const { start: leaveSoon } = useTimeout(leave, delay)

  return async function addPlan(): Promise<void> {
    if ((await form.send()) !== 'sent') return
    if (view.inApp) leaveSoon()
    else leave()
  }
}
