import { isWeixinBrowser } from '@/phone/device/app.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { usePage } from '@/kit/session/usePage.ts'

interface OwnStep {
  /** No page of ours came before. */
  isFirst: boolean
}

/**
 * In WeChat back closes the window at its first page. The cart has a step of its own in the history, so that it hears of
 * back: that leads to the page before, or home.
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
