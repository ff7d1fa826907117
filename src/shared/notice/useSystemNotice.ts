/*
 * Loads the first page of system notices, keeps the unread ones and steps through them in a popup.
 * Showing, moving on and closing only change `index` and `isShown`; a watcher on the two reports
 * each notice that leaves the screen as read.
 */
import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { viewId } from '@/phone/address.ts'
import { GetMessageList, SetMessageRead, type Message } from '@/platform/messages.ts'
import { useUntilVisible } from '@/kit/page/useUntilVisible.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useReader } from './useReader.ts'

/** Shows the platform's unread notices in a popup on the home page, one after the other. */
export function useSystemNotice() {
  const { view, side } = usePage()
  const reader = useReader()
  const untilSeen = useUntilVisible()
  const unread = shallowRef<readonly Message[]>([])
  const index = shallowRef(0)
  const isShown = shallowRef(false)
  // Undefined while there are no unread notices.
  const notice = computed(() => unread.value[index.value])
  const isLast = computed(() => index.value === unread.value.length - 1)

  async function showNotices(): Promise<void> {
    const { data = [] } = await GetMessageList({ ...reader, type: 'sys', pageIndex: 1, pageSize: 20 })
    await untilSeen()
    // Checked after both waits, since another call may have opened the popup meanwhile; replacing
    // its list would count the notice on screen as read.
    if (isShown.value) return
    unread.value = data.filter(({ IsRead }) => !IsRead)
    index.value = 0
    isShown.value = unread.value.length > 0
  }

  function next() {
    // The index stays on the last notice, and the watcher still sees it leave because `isShown`
    // turns false.
    if (isLast.value) isShown.value = false
    else index.value++
  }

  const mine = viewId(side === 'Manage' ? 'myWorkplace' : 'my_brisko')
  async function markRead({ IdStr }: Message) {
    const { Result } = await SetMessageRead({ ...reader, type: 'sys', messageId: IdStr })
    // Tells the own page to count its messages again, but only once the platform has accepted the
    // mark.
    if (Result) view.fire(mine, 'AgainGetNewsCount')
  }
  // A notice that is gone counts as read, however it was closed.
  watch(
    () => (isShown.value ? notice.value : undefined),
    (_, left) => left && void markRead(left),
  )

  return proxyRefs({ notice, isLast, isShown, showNotices, next })
}
