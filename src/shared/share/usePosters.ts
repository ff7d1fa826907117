import { computed, shallowReactive, watch, type Ref } from 'vue'
import type { ShareForm } from './shareForm.ts'

type Draw = NonNullable<ShareForm['poster']>
export interface Poster {
  is: 'drawing' | 'failed' | 'ready'
  /** A data URL. */
  picture?: string
}

/** The poster of the form that is looked at. Each is drawn once. */
export function usePosters(form: () => ShareForm | undefined, shown: Ref<boolean>) {
  const posters = shallowReactive(new Map<Draw, Poster>())

  async function draw(poster: Draw): Promise<void> {
    posters.set(poster, { is: 'drawing' })
    try {
      posters.set(poster, { is: 'ready', picture: await poster() })
    } catch (error) {
      console.warn('The poster was not drawn', error)
      posters.set(poster, { is: 'failed' })
    }
  }

  watch(
    () => (shown.value ? form()?.poster : undefined),
    (poster) => poster && !posters.has(poster) && void draw(poster),
    { immediate: true },
  )

  return {
    poster: computed((): Poster | undefined => {
      const drawn = form()?.poster
      return drawn && (posters.get(drawn) ?? { is: 'drawing' })
    }),
    redraw() {
      const drawn = form()?.poster
      if (drawn) void draw(drawn)
    },
  }
}
