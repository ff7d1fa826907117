import { watch, type Ref } from 'vue'
import { isWeixinBrowser } from '@/phone/device/app.ts'
import { useView } from '@/phone/view.ts'
import { useEventListener } from '@/shared/page/lasting.ts'

/**
 * Where a browser doesn't hand over its back, what is shown has a step of its own in the history, so that back closes it
 * and leaves the page open. Only for popups that open no page in the moment in which they close: the step must be gone
 * by then.
 */
export function useBackStep(shown: Ref<boolean>): void {
  const { inApp } = useView()
  // WeChat's key knows nothing but the history.
  if (inApp || ('CloseWatcher' in window && !isWeixinBrowser())) return
  let hasStep = false
  watch(shown, (isShown) => {
    if (isShown === hasStep) return
    hasStep = isShown
    if (isShown) history.pushState({ ...history.state, isFirstPage: false }, '')
    else history.back()
  })
  useEventListener(window, 'popstate', () => {
    if (hasStep) hasStep = shown.value = false
  })
}
