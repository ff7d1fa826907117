import { shallowRef, watch, type ShallowRef } from 'vue'
import { storage } from './storage.ts'
import { usePage } from './usePage.ts'

/**
 * The platform's last answer about the account, cached until the next one. Entries that appeared late would push others
 * aside, and a tap would open the wrong one.
 */
export function useLastKnown<Value>(name: string, start: Value): ShallowRef<Value> {
  const { SystemUserId, manufacturersId } = usePage().session
  const whose = [SystemUserId, manufacturersId].join()
  const known = () => {
    const kept = storage.get('lastKnown')
    return kept?.whose === whose ? kept.values : {}
  }
  const value = shallowRef((known()[name] as Value | undefined) ?? start)
  watch(value, (now) => storage.set('lastKnown', { whose, values: { ...known(), [name]: now } }))
  return value
}
