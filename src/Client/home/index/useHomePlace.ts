import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { useEventListener, useTimeout } from '@/kit/page/listeners.ts'

/** The page of the home and the place in it, for a reload and for going back in a phone browser. */
export function useHomePlace(scroller: () => HTMLElement | null | undefined) {
  const place = useKeptValue<{ page?: string; top: number }>('home', () => ({ top: 0 }))
  const { page: formerPage, top } = place.value

  const keepTop = useTimeout(() => (place.value = { ...place.value, top: scroller()?.scrollTop ?? 0 }), 200)
  useEventListener(scroller, 'scroll', keepTop.start, { passive: true })

  return {
    formerPage,
    keepPage: (page: string) => (place.value = { ...place.value, page }),
    /** Scrolls to the former place, once the floors are there. Whoever has scrolled meanwhile stays where they are. */
    comeBack(): void {
      const content = scroller()
      if (content?.scrollTop === 0) content.scrollTop = top
    },
  }
}
