import { onScopeDispose, readonly, shallowRef, type Ref } from 'vue'
import { useView, type View } from '@/phone/view.ts'
import { tellPageInFront } from './useShownAgain.ts'

/** In ms: an answer that comes sooner shows no indicator. */
const indicatorDelay = 200
/** In ms: an indicator that is shown stays for at least this time. */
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
      // If the user has left this page meanwhile, the one in front shows the result.
      tellPageInFront(view)
    }
  }

  onScopeDispose(() => {
    while (own) endWaiting()
  })

  return { beginWaiting, endWaiting, waitFor }
}
