import { ref } from 'vue'
import { useMessageMark } from '@/shared/notice/useMessageMark.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { countInCart } from './cartCount.ts'

/** What a tab bar marks: how much is in the cart (`CartTip`), and unread messages (`messageTip`). */
export function useCartBadge() {
  const { session } = usePage()
  const { messageTip, countMessages } = useMessageMark()
  const CartTip = ref(0)
  let asked = 0
  let shown = 0

  async function countMarks(): Promise<void> {
    const turn = ++asked
    const count = await countInCart(session)
    if (count === undefined || turn < shown) return
    shown = turn
    CartTip.value = count
    if (!session.isGuest) await countMessages()
  }

  return { CartTip, messageTip, countMarks }
}
