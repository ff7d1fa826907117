import { onScopeDispose, proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'

export type RecordState =
  | 'loading'
  /** It could not be loaded; `failure` says why. */
  | 'failed'
  /** The platform answered, and there is none. */
  | 'missing'
  | 'ready'

/**
 * One record with its states, as `usePager` is for lists:
 *
 *     const order = useRecord(() => GetOrderOneData({ customerId, orderId, dbkey }), ({ data }) => data?.[0])
 *
 * `read` takes the record out of a reply that wasn't refused. Of several replies only the newest counts.
 */
export function useRecord<Reply extends Settled & { empty?: boolean }, Value>(
  ask: () => Promise<Reply>,
  read: (reply: Reply) => Value | null | undefined,
  /** `immediate: false`: nothing loads before `restart`. */
  { immediate = true }: { immediate?: boolean } = {},
) {
  const value = shallowRef<Value>()
  const state = shallowRef<RecordState>('loading')
  const failure = shallowRef('')
  let newest = 0
  onScopeDispose(() => newest++)

  /** The same record as it is now. What is shown stays until the reply has come, and when it can't be had. */
  async function refresh(): Promise<void> {
    const turn = ++newest
    if (state.value !== 'ready') state.value = 'loading'
    const reply = await ask()
    if (turn !== newest) return
    if (!reply.Result && !reply.empty) {
      const message = reply.Message || '加载失败，请稍后重试'
      if (state.value === 'ready') return toast(message)
      failure.value = message
      state.value = 'failed'
      return
    }
    value.value = read(reply) ?? undefined
    state.value = value.value === undefined ? 'missing' : 'ready'
  }

  /** For another record in the same place: the former goes at once. */
  async function restart(): Promise<void> {
    value.value = undefined
    state.value = 'loading'
    await refresh()
  }

  if (immediate) void restart()

  return proxyRefs({ value, state, failure, refresh, restart })
}
