import { watch, type Ref } from 'vue'
import { isWeixinBrowser } from '@/phone/device/app.ts'
import { useView } from '@/phone/view.ts'
import { useEventListener } from '@/kit/page/listeners.ts'

/** How many popups have a step of their own, one over the other, at this place in the history. */
const stepsOf = (state: unknown) => (state as { popups?: number } | null)?.popups ?? 0

/** The step of a popup from which another page was opened. Nobody should have to go back twice for it. */
let left: number | undefined
function passLeftSteps() {
  if (left !== undefined) return
  left = stepsOf(history.state)
  // eslint-disable-next-line no-restricted-globals -- a browser's page lives as long as its document
  addEventListener('popstate', ({ state }) => {
    if (!left || stepsOf(state) >= left) return
    left = 0
    history.back()
  })
}

/**
 * Where a browser doesn't hand over its back, what is shown has a step of its own in the history, so that back closes it
 * and leaves the page open.
 */
export function useBackStep(shown: Ref<boolean | undefined>): void {
  const view = useView()
  // WeChat's key knows nothing but the history.
  if (view.inApp || ('CloseWatcher' in window && !isWeixinBrowser())) return
  passLeftSteps()
  /** 0 while there is none. */
  let step = 0
  // At once: on its way a page that is opened next would be stopped by this one's step back.
  watch(
    shown,
    (isShown) => {
      if (!!isShown === step > 0) return
      if (isShown) {
        step = stepsOf(history.state) + 1
        history.pushState({ ...history.state, popups: step, isFirstPage: false }, '')
      } else {
        if (view.isOpening) left = step
        else history.back()
        step = 0
      }
    },
    { flush: 'sync' },
  )
  useEventListener(window, 'popstate', ({ state }) => {
    if (!step || stepsOf(state) >= step) return
    step = 0
    shown.value = false
  })
}
