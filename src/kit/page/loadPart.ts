import { defineComponent, h, shallowRef, type Component } from 'vue'
import { whenIdle } from '@/phone/whenIdle.ts'
import { useHasLeft } from './useHasLeft.ts'

/** In ms: after this time a part whose code failed to load is tried again. */
const retryDelay = 5000

/**
 * A part of a page that the page can begin without: its code loads apart, and it appears when that is there. Until then
 * the slot "waiting" stands in its place. Vue's own `defineAsyncComponent` does more, which every page would have to
 * load. A part that nobody needs at first comes when the page is at rest.
 */
export function loadPart<Part extends Component>(
  load: () => Promise<{ default: Part }>,
  when: 'at once' | 'at rest' = 'at once',
): Part {
  const later: Component = defineComponent(
    (_, { attrs, slots }) => {
      const part = shallowRef<Component>()
      const hasLeft = useHasLeft()
      async function arrive(): Promise<void> {
        try {
          part.value = (await load()).default
        } catch {
          if (!hasLeft()) setTimeout(() => void arrive(), retryDelay)
        }
      }
      if (when === 'at once') void arrive()
      else whenIdle(() => void arrive())
      return () => (part.value ? h(part.value, attrs, slots) : slots.waiting?.())
    },
    { inheritAttrs: false },
  )
  return later as Part
}
