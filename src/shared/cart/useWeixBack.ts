import { isWeixinBrowser } from '@/phone/device/app.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { usePage } from '@/kit/session/usePage.ts'

interface OwnStep {
  /** No page of ours came before. */
  isFirst: boolean
}

/**
 * Back from the cart in WeChat's browser: leads to the page before, or home where there is none. WeChat would close its
 * window there, so the cart adds a step to the history that catches the tap.
 */
export function useWeixBack(): void {
  const { view, side } = usePage()
  if (view.inApp || !isWeixinBrowser()) return

  const former = history.state as Partial<OwnStep> | null
  const { isFirst = history.length === 1 } = former ?? {}
  if (former?.isFirst === undefined) history.pushState({ ...former, isFirst, isFirstPage: false }, '')
  useEventListener(window, 'popstate', ({ state }) => {
    // Back from a product to the cart: nothing to do.
    if (state && 'isFirst' in state) return
    if (isFirst) view.restart(`${side}/index`)
    else history.back()
  })
}
