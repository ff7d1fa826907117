import { useEventListener, useTimeoutFn } from '@vueuse/core'
import { cameBack } from '@/shared/list/useKeptPlace.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { viewStorage } from '@/shared/session/storage.ts'

/** The page of the home and the place in it, for a reload and for going back in a phone browser. */
export function useHomePlace(scroller: () => HTMLElement | null | undefined) {
  const { view } = usePage()
  const stored = viewStorage(view.id)
  const isBack = view.inApp || cameBack()
  const top = isBack ? Number(stored.get('top') ?? 0) : 0

  const keep = useTimeoutFn(() => stored.set('top', String(scroller()?.scrollTop ?? 0)), 200, {
    immediate: false,
  })
  useEventListener(scroller, 'scroll', () => keep.start(), { passive: true })

  return {
    formerPage: isBack ? stored.get('floorPage') : undefined,
    keepPage: (id: string) => stored.set('floorPage', id),
    /** For when the floors stand; who has moved on meanwhile stays there. */
    comeBack(): void {
      const content = scroller()
      if (content?.scrollTop === 0) content.scrollTop = top
    },
  }
}
