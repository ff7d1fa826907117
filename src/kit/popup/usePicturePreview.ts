import { onScopeDispose } from 'vue'
import { reportChunkError } from '@/phone/dialogs.ts'
import { useView } from '@/phone/view.ts'
import { waiting } from '@/phone/waiting.ts'

/** Shows pictures over the whole screen, to swipe through and zoom. A tap or back closes them. */
export function usePicturePreview(): (pictures: readonly string[], start?: number) => Promise<void> {
  const view = useView()
  let close: (() => void) | undefined
  let isGone = false
  onScopeDispose(() => {
    isGone = true
    close?.()
  })

  return async (pictures, start = 0) => {
    const code = await waiting.until(import('./imagePreview.ts')).catch(() => undefined)
    // While the code was loading, the page was left, or a second tap has opened a preview.
    if (isGone || close) return
    if (!code) return reportChunkError()
    const images = pictures.filter(Boolean)
    if (!images.length) return
    const release = view.onBack(() => preview?.close())
    const preview = code.showImagePreview({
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
