import { useTimeout } from '@/kit/page/listeners.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Sends a visit's form, then leaves the page: in the app after `delay` ms, so that the toast can be read. */
export function useAddPlan(form: { send: () => Promise<unknown> }, leave: () => void, delay = 1200) {
  const { view } = usePage()
  const { start: leaveSoon } = useTimeout(leave, delay)

  return async function addPlan(): Promise<void> {
    if ((await form.send()) !== 'sent') return
    if (view.inApp) leaveSoon()
    else leave()
  }
}
