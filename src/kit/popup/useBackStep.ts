import { watch, type Ref } from 'vue'
import { isWeixinBrowser } from '@/phone/device/app.ts'
import { useView } from '@/phone/view.ts'
import { useEventListener } from '@/kit/page/listeners.ts'

/** How many popups have a step of their own, one over the other, at this place in the history. */
const stepsOf = (state: unknown) => (state as { popups?: number } | null)?.popups ?? 0

/** The history step of a popup from which another page was opened. Going back skips it. */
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
 * Gives an open popup a step in the history, so that back closes it and leaves the page open. For browsers that don't
 * hand over their back key.
 */
export function useBackStep(shown: Ref<boolean | undefined>): void {
  const view = useView()
  // WeChat's back key ignores `CloseWatcher`: it only follows the history.
  if (view.inApp || ('CloseWatcher' in window && !isWeixinBrowser())) return
  passLeftSteps()
  /** The step of this popup; 0 while it is closed. */
  let step = 0
  // Sync: a later `history.back()` would stop a page that is opened right after the popup has closed.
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
