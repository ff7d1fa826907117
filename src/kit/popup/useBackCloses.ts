import { onScopeDispose, watch, type Ref } from 'vue'
import { useView } from '@/phone/view.ts'

/** While something is shown over the page, back closes it and leaves the page open. */
export function useBackCloses(shown: Ref<boolean | undefined>): void {
  const view = useView()
  let release: (() => void) | undefined
  const end = () => {
    release?.()
    release = undefined
  }
  watch(
    shown,
    (isShown) => {
      end()
      if (isShown) release = view.onBack(() => (shown.value = false))
    },
    { immediate: true },
  )
  onScopeDispose(end)
}
