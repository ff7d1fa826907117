import { proxyRefs, shallowRef } from 'vue'
import { runStorage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Whether `MemberBanner` invites this customer. Closed once, it stays away until the next login. */
export function useMemberInvitation() {
  const { session } = usePage()
  const isInvited = session.IsMemberCard && !session.IsMember
  const shown = shallowRef(isInvited && !runStorage.get('memberBannerClosed'))

  function close(): void {
    shown.value = false
    runStorage.set('memberBannerClosed', 'true')
  }

  return proxyRefs({ shown, close })
}
