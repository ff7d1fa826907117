import { isWxBrower } from '@/phone/device/app.ts'
import { useEventListener } from '@/shared/page/lasting.ts'
import { usePage } from '@/shared/session/usePage.ts'

interface OwnStep {
  /** No page of ours came before. */
  isFirst: boolean
}

/**
 * In WeChat back closes the window at its first page. The cart has a step of its own in the history, so that it hears of
 * back: that leads to the page before, or home.
 */
export function useWeixBack(): void {
  const { view } = usePage()
  if (view.inApp || !isWxBrower()) return

  const former = history.state as OwnStep | null
  const { isFirst } = former ?? { isFirst: history.length === 1 }
  if (!former) history.pushState({ isFirst } satisfies OwnStep, '')
  useEventListener(window, 'popstate', ({ state }) => {
    // Out of a product that was open over the cart.
    if (state) return
    if (isFirst) view.restart('Client/index')
    else history.back()
  })
}
