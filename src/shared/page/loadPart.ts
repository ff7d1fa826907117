import { defineComponent, h, shallowRef, type Component } from 'vue'

/**
 * A part of a page that the page can begin without: its code loads apart, and it appears when that is there. Vue's own
 * `defineAsyncComponent` does more, which every page would have to load.
 */
export function loadPart<Part extends Component>(load: () => Promise<{ default: Part }>): Part {
  const later: Component = defineComponent(() => {
    const part = shallowRef<Component>()
    void load().then(
      (code) => (part.value = code.default),
      () => undefined,
    )
    return () => part.value && h(part.value)
  })
  return later as Part
}
