import { proxyRefs, shallowRef } from 'vue'
import { usePage } from '@/shared/session/usePage.ts'

/** Whether `MemberBanner` invites this customer; staff don't become a member. Closed, it stays away until the page loads again. */
export function useMemberInvitation() {
  const { session } = usePage()
  const shown = shallowRef(session.IsMemberCard && !session.IsMember && !session.isStaffOrder)
  return proxyRefs({ shown, close: () => void (shown.value = false) })
}
