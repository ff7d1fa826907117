import { watch } from 'vue'
import { useView } from '@/phone/view.ts'

/** Runs each time the page comes back into sight, not when it first shows. */
export function useShownAgain(action: () => void): void {
  const { visible } = useView()
  let wasShown = visible.value
  watch(visible, (isShown) => {
    if (isShown && wasShown) action()
    wasShown = true
  })
}
