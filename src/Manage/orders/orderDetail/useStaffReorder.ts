import { openStep } from '@/shared/steps/steps.ts'
import { useReorder } from '@/shared/orders/useReorder.ts'
import { askMemberState } from '@/shared/customers/member.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Orders the same again for a customer, from the cart that staff keep for them. */
export function useStaffReorder() {
  const { view, session } = usePage()
  let cid = ''
  const reorder = useReorder(async () => {
    await askMemberState(session, cid)
    await openStep(view, 'cart', { cid })
  })
  return (orderId: string, customerId: string): Promise<void> => {
    cid = customerId
    return reorder(orderId, customerId)
  }
}
