import { onScopeDispose, proxyRefs, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import { waiting } from '@/phone/waiting.ts'
import type { Settled } from '@/platform/call.ts'

export type RecordState =
  | 'loading'
  /** It could not be loaded; `failure` says why. */
  | 'failed'
  /** The platform answered, and there is none; or nothing was asked for yet. */
  | 'missing'
  | 'ready'

/** In a row that has no room for `FailedState`. Its tap asks again. */
export const tapToRetry = '加载失败，点击重试'

/** What a row says as long as its value hasn't come. */
export const loadStateText = (state: RecordState): string | undefined =>
  state === 'failed' ? tapToRetry : state === 'loading' ? '加载中' : undefined

/**
 * One record with its states, as `usePager` is for lists:
 *
 *     const order = useRecord(() => GetOrderOneData({ customerId, orderId, dbkey }), ({ data }) => data?.[0])
 *
 * `read` takes the record out of a reply that wasn't refused; a list that arrives whole is one as well, and missing when
 * it is empty. Of several replies only the newest counts.
 */
export function useRecord<Reply extends Settled & { empty?: boolean }, Value>(
  ask: () => Promise<Reply>,
  read: (reply: Reply) => Value | null | undefined,
  /** `immediate: false`: nothing loads before `restart`. */
  { immediate = true }: { immediate?: boolean } = {},
) {
  const value = shallowRef<Value>()
  const state = shallowRef<RecordState>('missing')
  const failure = shallowRef('')
  /** The failure is the platform's answer: no other try would help. */
  const isRefused = shallowRef(false)
  let newest = 0
  /** The result of the newest request, which older ones return as well. */
  let latest = Promise.resolve(false)
  let isAnswered = false
  onScopeDispose(() => {
    newest++
    latest = Promise.resolve(false)
  })

  /** A value that is known without asking: a new record, or a change of one's own. A late reply doesn't undo it. */
  function set(known: Value | null | undefined): void {
    newest++
    latest = Promise.resolve(true)
    isAnswered = true
    const isNone = Array.isArray(known) && !known.length
    value.value = isNone ? undefined : (known ?? undefined)
    state.value = value.value === undefined ? 'missing' : 'ready'
  }

  /**
   * Loads the same record again. What is shown stays until the reply has come, and after a failure. True when it is up
   * to date.
   */
  const renew = (): Promise<boolean> => (latest = load())

  async function load(): Promise<boolean> {
    const turn = ++newest
    failure.value = ''
    if (state.value === 'failed') state.value = 'loading'
    const reply = await ask()
    if (turn !== newest) return latest
    if (reply.Result || reply.empty) {
      try {
        set(read(reply))
        return true
      } catch (error) {
        console.error('A record could not be read', error)
      }
    }
    failure.value = reply.Message || '加载失败，请稍后重试'
    isRefused.value = !reply.Result && !reply.failed && !!reply.Message
    if (state.value === 'loading') state.value = 'failed'
    return false
  }

  /** As `renew`, at the user's request: a failure is shown as a toast. */
  async function refresh(): Promise<boolean> {
    if (state.value === 'missing') state.value = 'loading'
    const isCurrent = await renew()
    if (failure.value && state.value === 'ready') toast(failure.value)
    return isCurrent
  }

  /** Loads another record in the same place. The former one goes at once. */
  function restart(): Promise<boolean> {
    set(undefined)
    isAnswered = false
    state.value = 'loading'
    return renew()
  }

  /**
   * Waits until the record has loaded, before a tap decides by it, and asks once more after a failure. False, with a
   * toast, when it can't be loaded. True also where the platform has none.
   *
   *     if (!(await warehouses.ensureLoaded())) return
   */
  async function ensureLoaded(): Promise<boolean> {
    if (!isAnswered) await waiting.until(latest)
    if (!isAnswered) await waiting.until(renew())
    if (!isAnswered) toast(failure.value || '网络异常，请稍后重试')
    return isAnswered
  }

  if (immediate) void restart()

  return proxyRefs({ value, state, failure, isRefused, set, renew, refresh, restart, ensureLoaded })
}
