import type { Ref } from 'vue'
import type { Point, Selection } from './selection.ts'

const least = 60
const most = 6000

/** Lets one finger move a picture, and two make it larger or smaller. */
export function useMovedPicture(box: Ref<Selection>) {
  const fingers = new Map<number, Point>()

  /** The middle of the fingers, and how far they are apart. */
  function grip() {
    const [one, other] = [...fingers.values()]
    if (!one) return undefined
    if (!other) return { ...one, distance: undefined }
    return {
      x: (one.x + other.x) / 2,
      y: (one.y + other.y) / 2,
      distance: Math.max(1, Math.hypot(one.x - other.x, one.y - other.y)),
    }
  }

  function place({ clientX, clientY, currentTarget }: PointerEvent): Point {
    const { left, top } = (currentTarget as HTMLElement).getBoundingClientRect()
    return { x: clientX - left, y: clientY - top }
  }

  return {
    start(event: PointerEvent): void {
      if (fingers.size === 2) return
      ;(event.currentTarget as HTMLElement).setPointerCapture(event.pointerId)
      fingers.set(event.pointerId, place(event))
    },
    move(event: PointerEvent): void {
      if (!fingers.has(event.pointerId)) return
      const former = grip()
      fingers.set(event.pointerId, place(event))
      const now = grip()
      if (!former || !now) return
      const { x, y, w, h } = box.value
      const asked = now.distance && former.distance ? now.distance / former.distance : 1
      const zoom = Math.min(most / Math.max(w, h), Math.max(least / Math.max(w, h), asked))
      box.value = {
        x: now.x - (former.x - x) * zoom,
        y: now.y - (former.y - y) * zoom,
        w: w * zoom,
        h: h * zoom,
      }
    },
    end(event: PointerEvent): void {
      fingers.delete(event.pointerId)
    },
  }
}
