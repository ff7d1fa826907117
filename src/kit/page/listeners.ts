import { onScopeDispose, shallowRef, toValue, watch, type MaybeRefOrGetter, type ShallowRef } from 'vue'

// Listeners and timers that end with their page. VueUse has more of the kind, which only the pages load that need it.

type Place<T> = MaybeRefOrGetter<T | null | undefined>
type Events = WindowEventMap & HTMLElementEventMap

export function useEventListener<Name extends string>(
  target: Place<EventTarget>,
  name: Name,
  listener: (event: Name extends keyof Events ? Events[Name] : Event) => void,
  options?: AddEventListenerOptions,
): void {
  whileThere(target, (there) => {
    there.addEventListener(name, listener as (event: Event) => void, options)
    return () => there.removeEventListener(name, listener as (event: Event) => void, options)
  })
}

export function useResizeObserver(target: Place<Element>, changed: ResizeObserverCallback): void {
  whileThere(target, (there) => {
    const observer = new ResizeObserver(changed)
    observer.observe(there)
    return () => observer.disconnect()
  })
}

export function useIntersectionObserver(
  target: Place<Element>,
  changed: IntersectionObserverCallback,
  options?: IntersectionObserverInit,
): void {
  whileThere(target, (there) => {
    const observer = new IntersectionObserver(changed, options)
    observer.observe(there)
    return () => observer.disconnect()
  })
}

function whileThere<T>(target: Place<T>, begin: (there: T) => () => void): void {
  watch(
    () => toValue(target),
    (there, _, onCleanup) => void (there && onCleanup(begin(there))),
    { immediate: true, flush: 'post' },
  )
}

export function useMediaQuery(query: string): Readonly<ShallowRef<boolean>> {
  const list = matchMedia(query)
  const matches = shallowRef(list.matches)
  useEventListener(list, 'change', () => (matches.value = list.matches))
  return matches
}

/**
 * Calls `stop` when the page ends. The function that it returns says whether that has happened: then a late answer must
 * start no timer.
 */
function whenOver(stop: () => void): () => boolean {
  let isOver = false
  onScopeDispose(() => {
    isOver = true
    stop()
  })
  return () => isOver
}

/** `start` sets the timer, or sets it anew. */
export function useTimeout(work: () => void, delay: number): { start: () => void; stop: () => void } {
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  const isOver = whenOver(stop)
  return {
    stop,
    start() {
      clearTimeout(timer)
      if (isOver()) return
      timer = setTimeout(work, delay)
    },
  }
}

export function useInterval(work: () => void, time: number): { start: () => void; stop: () => void } {
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  const isOver = whenOver(stop)
  return {
    start() {
      stop()
      if (isOver()) return
      // eslint-disable-next-line no-restricted-globals -- `whenOver` clears it with its page
      timer = setInterval(work, time)
    },
    stop,
  }
}
