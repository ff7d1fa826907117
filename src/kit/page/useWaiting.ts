import { onScopeDispose, readonly, shallowRef, type Ref } from 'vue'
import { useView, type View } from '@/phone/view.ts'
import { tellPageInFront } from './useShownAgain.ts'

/** A fast answer shows no indicator, and one that is shown stays long enough to be seen. */
const indicatorDelay = 200
const least = 300

interface PageWait {
  shown: Ref<boolean>
  open: number
  timer?: ReturnType<typeof setTimeout>
}

const waits = new WeakMap<View, PageWait>()

function waitOf(view: View): PageWait {
  let wait = waits.get(view)
  if (!wait) waits.set(view, (wait = { shown: shallowRef(false), open: 0 }))
  return wait
}

/** Whether the page's indicator is to be seen. The page shell draws it. */
export function usePageWaits(): Readonly<Ref<boolean>> {
  return readonly(waitOf(useView()).shown)
}

/**
 * The waiting indicator of one page. It covers the content, so that nothing is pressed twice, and leaves back free.
 * Each `beginWaiting` needs its `endWaiting`, after a failure too; `waitFor` sees to that by itself.
 */
export function useWaiting() {
  const view = useView()
  const wait = waitOf(view)
  let own = 0

  function beginWaiting(): void {
    own++
    if (wait.open++) return
    clearTimeout(wait.timer)
    if (!wait.shown.value) wait.timer = setTimeout(() => (wait.shown.value = true), indicatorDelay)
  }

  function endWaiting(): void {
    if (!own) return
    own--
    if (--wait.open) return
    clearTimeout(wait.timer)
    if (wait.shown.value) wait.timer = setTimeout(() => (wait.shown.value = false), least)
  }

  async function waitFor<T>(work: Promise<T>): Promise<T> {
    beginWaiting()
    try {
      return await work
    } finally {
      endWaiting()
      // Who has left meanwhile sees what came of it.
      tellPageInFront(view)
    }
  }

  onScopeDispose(() => {
    while (own) endWaiting()
  })

  return { beginWaiting, endWaiting, waitFor }
}
