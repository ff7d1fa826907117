import { stepPage } from '@/shared/orders/steps.ts'
import { useReorder } from '@/shared/orders/useReorder.ts'
import { askMemberState } from '@/shared/session/member.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Orders the same again for a customer, from the cart that staff keep for them. */
export function useStaffReorder() {
  const { view, session } = usePage()
  const cart = stepPage(view, 'cart')
  let cid = ''
  const reorder = useReorder(async () => {
    await askMemberState(session, cid)
    await view.open(cart, { cid })
  })
  return async (orderId: string, customerId: string): Promise<void> => {
    if (!view.has(cart)) return
    cid = customerId
    await reorder(orderId, customerId)
  }
}
