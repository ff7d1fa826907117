import { defineComponent, h, shallowRef, type Component } from 'vue'
import { useTimeout } from './lasting.ts'

/**
 * A part of a page that the page can begin without: its code loads apart, and it appears when that is there. Until then
 * the slot "waiting" stands in its place. Vue's own `defineAsyncComponent` does more, which every page would have to
 * load.
 */
export function loadPart<Part extends Component>(load: () => Promise<{ default: Part }>): Part {
  const later: Component = defineComponent(
    (_, { attrs, slots }) => {
      const part = shallowRef<Component>()
      const arrive = () =>
        load().then(
          (code) => (part.value = code.default),
          // The network may be back by then.
          () => retry.start(),
        )
      const retry = useTimeout(arrive, 3000)
      void arrive()
      return () => (part.value ? h(part.value, attrs, slots) : slots.waiting?.())
    },
    { inheritAttrs: false },
  )
  return later as Part
}
