import { computed, shallowReactive, watch, type Ref } from 'vue'
import { PosterFault, type ShareForm } from './shareForm.ts'

type Draw = NonNullable<ShareForm['poster']>
export interface Poster {
  is: 'drawing' | 'failed' | 'ready'
  /** A data URL. */
  picture?: string
  /** Why it failed, where that is known. */
  fault?: string
}

/** The poster of the form that is looked at. Each is drawn once. */
export function usePosters(
  form: () => ShareForm | undefined,
  shown: Ref<boolean>,
  /** Forms that may be looked at next: their posters are drawn in advance. */
  next: () => readonly ShareForm[] = () => [],
) {
  const posters = shallowReactive(new Map<Draw, Poster>())

  async function draw(poster: Draw): Promise<void> {
    posters.set(poster, { is: 'drawing' })
    try {
      posters.set(poster, { is: 'ready', picture: await poster() })
    } catch (error) {
      console.warn('The poster was not drawn', error)
      posters.set(poster, { is: 'failed', fault: error instanceof PosterFault ? error.message : undefined })
    }
  }

  watch(
    () => (shown.value ? [form(), ...next()] : []),
    (forms) => {
      for (const one of forms) if (one?.poster && !posters.has(one.poster)) void draw(one.poster)
    },
    { immediate: true },
  )

  const posterOf = (one: ShareForm | undefined): Poster | undefined =>
    one?.poster && (posters.get(one.poster) ?? { is: 'drawing' })

  return {
    poster: computed(() => posterOf(form())),
    posterOf,
    redraw() {
      const drawn = form()?.poster
      if (drawn) void draw(drawn)
    },
  }
}
