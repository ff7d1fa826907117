import { watch } from 'vue'
import { useView } from '@/phone/view.ts'

/** Waits until the page is in sight: who has gone on meanwhile is typing or reading elsewhere. */
export function useUntilVisible(): () => Promise<void> {
  const { visible } = useView()
  return () =>
    new Promise((resolve) => {
      const { stop } = watch(
        visible,
        (isNow) => {
          if (!isNow) return
          resolve()
          queueMicrotask(() => stop())
        },
        { immediate: true },
      )
    })
}
