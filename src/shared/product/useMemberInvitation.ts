import { proxyRefs, shallowRef } from 'vue'
import { usePage } from '@/shared/session/usePage.ts'

/** Whether `MemberBanner` invites this customer; the open mall has no members, and staff don't become one. Closed, it stays away until the page loads again. */
export function useMemberInvitation() {
  const { session, side } = usePage()
  const shown = shallowRef(
    session.IsMemberCard && !session.IsMember && !session.isStaffOrder && side !== 'Shop',
  )
  return proxyRefs({ shown, close: () => void (shown.value = false) })
}
