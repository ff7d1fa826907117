import { computed, defineComponent, h, onMounted, shallowRef, watch, type Component } from 'vue'
import { whenIdle } from '@/phone/whenIdle.ts'
import { reportChunkError } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import { useBackCloses } from './useBackCloses.ts'

/**
 * A popup whose code is no part of the page: it loads when the page has come to rest, or with the tap that needs it
 * earlier. It is used like an imported one. `opener` is the property by which it is open.
 */
export function loadPopup<Popup extends Component>(
  load: () => Promise<{ default: Popup }>,
  opener = 'show',
): Popup {
  const closed = opener === 'show' ? false : undefined
  const later: Component = defineComponent({
    inheritAttrs: false,
    props: { [opener]: null },
    setup(props: Record<string, unknown>, { attrs, slots, emit }) {
      const popup = shallowRef<Component>()
      const arrive = async () => (popup.value = (await load()).default)
      // A failure is ignored here: the first tap tries again.
      onMounted(() => whenIdle(() => void arrive().catch(() => undefined)))

      /** Open, but its code isn't there yet. */
      const isMissed = computed({
        get: () => !!props[opener] && !popup.value,
        set: () => emit(`update:${opener}`, closed),
      })
      useBackCloses(isMissed)
      watch(
        isMissed,
        async (isNow, _, onCleanup) => {
          if (!isNow) return
          const endWait = waiting.open()
          let isWanted = true
          // Runs when the code has come, the popup was closed meanwhile, or its page is gone.
          onCleanup(() => {
            isWanted = false
            endWait()
          })
          await arrive().catch(() => {
            if (!isWanted) return
            reportChunkError()
            isMissed.value = false
          })
        },
        { immediate: true },
      )

      // Mounts the popup closed, and opens it right after: only then does it slide in, and load its data.
      const isThere = shallowRef(false)
      const onVnodeMounted = () => (isThere.value = true)
      return () =>
        popup.value &&
        h(popup.value, { ...attrs, [opener]: isThere.value ? props[opener] : closed, onVnodeMounted }, slots)
    },
  })
  return later as Popup
}
