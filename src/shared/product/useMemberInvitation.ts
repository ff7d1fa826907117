import { proxyRefs, shallowRef } from 'vue'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { runStorage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Whether `MemberBanner` invites this customer; staff don't become a member. Closed once, it stays away everywhere. */
export function useMemberInvitation() {
  const { session } = usePage()
  const isInvited = () =>
    session.IsMemberCard &&
    !session.IsMember &&
    !session.isStaffOrder &&
    runStorage.get('memberInvitation') !== 'closed'
  const shown = shallowRef(isInvited())
  // It may have been closed on another page.
  useShownAgain(() => (shown.value = isInvited()))

  function close(): void {
    runStorage.set('memberInvitation', 'closed')
    shown.value = false
  }
  return proxyRefs({ shown, close })
}
