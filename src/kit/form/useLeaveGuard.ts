import { onScopeDispose, watch } from 'vue'
import { confirm } from '@/phone/dialogs.ts'
import { closeKeyboard } from '@/phone/closeKeyboard.ts'
import { useView, type View } from '@/phone/view.ts'
import { forgetTyped } from '@/kit/session/useKeptValue.ts'
import { useEventListener } from '@/kit/page/listeners.ts'

const guards = new WeakMap<View, Set<() => boolean>>()

/** Whether something was changed on this page that isn't saved. */
export const hasUnsaved = (view: View): boolean =>
  [...(guards.get(view) ?? [])].some((hasInput) => hasInput())

/**
 * Asks before a page with unsaved input closes. Returns a function that closes it without asking, for use after saving.
 */
export function useLeaveGuard(
  hasInput: () => boolean,
  question = '放弃已填写的内容吗？',
  stay = '继续填写',
): () => void {
  const view = useView()
  let isLeaving = false
  const mayLose = () => !isLeaving && hasInput()
  const own = guards.get(view) ?? new Set()
  guards.set(view, own.add(mayLose))
  onScopeDispose(() => own.delete(mayLose))
  let release: (() => void) | undefined

  watch(
    hasInput,
    (isTyped) => {
      release?.()
      release = isTyped ? view.onBack(ask) : undefined
    },
    // Sync: back closes the keyboard first, which may bring new input, and then runs this action at once.
    { immediate: true, flush: 'sync' },
  )
  onScopeDispose(() => release?.())

  let asked: AbortController | undefined
  async function ask() {
    asked = new AbortController()
    if (await confirm(question, { confirm: '放弃', cancel: stay, until: asked.signal })) leave()
  }
  function leave() {
    isLeaving = true
    // Closes the question, if the form was saved while it was open.
    asked?.abort()
    forgetTyped(view)
    view.close()
  }

  // In a browser, back leaves the document, and only the browser itself can ask. Opening a page from here needs no
  // question: the input is there again on the way back (`useForm`).
  if (!view.inApp) {
    useEventListener(window, 'beforeunload', (event) => {
      closeKeyboard()
      if (!view.isOpening && mayLose()) event.preventDefault()
    })
  }
  return leave
}
