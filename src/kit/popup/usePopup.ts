import {
  getCurrentInstance,
  onMounted,
  onScopeDispose,
  shallowRef,
  watch,
  type Ref,
  type ShallowRef,
} from 'vue'
import { useView } from '@/phone/view.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import { noteEvent } from '@/phone/toldPages.ts'
import { useEventListener } from '@/kit/page/listeners.ts'
import { useBackCloses } from './useBackCloses.ts'

const popupsOver = 'popupsover'

/**
 * Closes all popups, in every view: an order has taken what was chosen there, or the customer has begun anew elsewhere.
 */
export function closePopups(): void {
  dispatchEvent(new Event(popupsOver))
  noteEvent(popupsOver)
}

/**
 * What every popup needs: back closes it, the keyboard makes room for it, and it stands directly in its view (for
 * `teleport`). A row of a list contains what is in it, and would clip a popup.
 */
export function usePopup(shown: Ref<boolean | undefined>): ShallowRef<Element | undefined> {
  useBackCloses(shown)
  watch(shown, (isShown) => isShown && closeKeyboard())
  useEventListener(window, popupsOver, () => {
    if (shown.value) shown.value = false
  })
  useTabsCovered(shown)
  const place = shallowRef<Element>()
  const root = getCurrentInstance()?.proxy?.$root
  onMounted(() => (place.value = (root?.$el as Node | undefined)?.parentElement ?? undefined))
  return place
}

/** How long a popup takes to close, in ms. */
const closing = 300

function useTabsCovered(shown: Ref<boolean | undefined>) {
  const view = useView()
  let release: (() => void) | undefined
  watch(
    shown,
    (isShown) => {
      const former = release
      release = isShown ? view.coverTabs() : undefined
      if (former) setTimeout(former, closing)
    },
    { immediate: true },
  )
  onScopeDispose(() => release?.())
}
