import { getCurrentInstance, getCurrentScope, onMounted } from 'vue'
import { whenIdle } from '@/phone/whenIdle.ts'
import { reportChunkError } from '@/phone/dialogs.ts'
import { useWaiting } from './useWaiting.ts'

/**
 * Loads code that a page needs only for a tap: when the page is idle, or with the tap itself. `start` runs with the
 * code as in the page's setup, but without `onMounted` and the like. Plain functions need no `start`.
 *
 *     const deciding = useLazyImport(() => import('./useDecisions.ts'), ({ useDecisions }) => useDecisions(orderId))
 *     const cancel = () => deciding(({ cancel }) => cancel(state.value))
 *
 * Returns undefined when the code can't be loaded, which the user is told, or when the page is gone by then.
 */
export function useLazyImport<Code extends object, Rules extends object = Code>(
  load: () => Promise<Code>,
  start = (code: Code) => code as unknown as Rules,
) {
  const { app } = getCurrentInstance()!.appContext
  const scope = getCurrentScope()!
  const { waitFor } = useWaiting()
  let rules: Rules | undefined

  async function arrive(): Promise<Rules | undefined> {
    const code = await load()
    if (scope.active) rules ??= scope.run(() => app.runWithContext(() => start(code)))
    return rules
  }
  // A failure is ignored here: the first tap tries again.
  onMounted(() => whenIdle(() => void arrive().catch(() => undefined)))

  return async <Result>(work: (rules: Rules) => Promise<Result>): Promise<Result | undefined> => {
    const there = rules ?? (await waitFor(arrive()).catch(reportChunkError))
    return there ? work(there) : undefined
  }
}
