import { onScopeDispose } from 'vue'
import { useView } from '@/phone/view.ts'

/** Shows pictures over the whole screen, to swipe through and zoom. A tap or back closes them. */
export function usePicturePreview(): (pictures: readonly string[], start?: number) => Promise<void> {
  const view = useView()
  let close: (() => void) | undefined
  onScopeDispose(() => close?.())

  return async (pictures, start = 0) => {
    const { showImagePreview } = await import('./imagePreview.ts')
    close?.()
    const images = pictures.filter(Boolean)
    if (!images.length) return
    const release = view.onBack(() => preview?.close())
    const preview = showImagePreview({
      images,
      startPosition: Math.max(0, images.indexOf(pictures[start] ?? '')),
      closeOnPopstate: false,
      onClose: () => {
        release()
        close = undefined
      },
    })
    close = () => preview?.close()
  }
}
