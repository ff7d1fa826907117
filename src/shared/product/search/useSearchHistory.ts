import { proxyRefs, shallowRef } from 'vue'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

const most = 12

/** What was searched for on this phone: by this customer, or by the staff who order for any. */
export function useSearchHistory() {
  const { session, side } = usePage()
  const customerId = session.isStaffOrder ? (session.SystemUserId ?? '') : session.customerId
  const kept = storage.get('searchHistory')
  const texts = shallowRef(kept?.customerId === customerId ? kept.texts : [])

  function keep(next: string[]): void {
    texts.value = next
    // Guests share one account: what they search for isn't kept.
    if (side !== 'nologin') storage.set('searchHistory', { customerId, texts: next })
  }

  return proxyRefs({
    texts,
    add: (text: string) => keep([text, ...texts.value.filter((one) => one !== text)].slice(0, most)),
    empty: () => keep([]),
  })
}
