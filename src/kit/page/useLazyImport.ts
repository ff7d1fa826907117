import { getCurrentInstance, getCurrentScope, onMounted } from 'vue'
import { whenIdle } from '@/phone/whenIdle.ts'
import { reportChunkError } from '@/phone/dialogs.ts'
import { useWaiting } from './useWaiting.ts'

/**
 * What a page does only with a tap: its code loads when the page has come to rest, or with the tap that needs it
 * earlier. `start` begins with it as the page's setup would, but for `onMounted` and the like. Plain functions need
 * none.
 *
 *     const deciding = useLazyImport(() => import('./useDecisions.ts'), ({ useDecisions }) => useDecisions(orderId))
 *     const cancel = () => deciding(({ cancel }) => cancel(state.value))
 *
 * The answer is undefined when the code can't be had, which the user is told, and when the page is gone by then.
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
  // What fails here is tried again with the first tap.
  onMounted(() => whenIdle(() => void arrive().catch(() => undefined)))

  return async <Result>(work: (rules: Rules) => Promise<Result>): Promise<Result | undefined> => {
    const there = rules ?? (await waitFor(arrive()).catch(reportChunkError))
    return there ? work(there) : undefined
  }
}
