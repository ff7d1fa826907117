/*
 * Asks the platform for unread messages and turns the answer into a mark that is on or off. Calls
 * may overlap, so turns are numbered and late answers to older ones are dropped.
 */
import { ref } from 'vue'
import { GetisSuplierExistMessage } from '@/platform/messages.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The mark on the tab "我的" that tells of unread messages. */
export function useMessageMark() {
  const { session, view } = usePage()
  const messageTip = ref(false)
  let asked = 0
  let shown = 0

  async function countMessages(): Promise<void> {
    const turn = ++asked
    const isSuppler = view.page.startsWith('Manage/')
    const reply = await GetisSuplierExistMessage({
      manufacturersId: session.manufacturersId,
      customerId: isSuppler ? session.SystemUserId : session.customerId,
      dbkey: session.dbkey,
      userType: session.LogingType,
      isSuppler,
    })
    const count = Number(reply.data ?? 0)
    // If turn 2 answers before turn 1, `shown` is 2 and turn 1 is ignored. Had turn 2 failed,
    // `shown` would still be 0 and turn 1 would count.
    if (reply.failed || Number.isNaN(count) || turn < shown) return
    shown = turn
    messageTip.value = count > 0
    if (!isSuppler) storage.set('MsCount', reply.data ?? '')
  }

  return { messageTip, countMessages }
}
