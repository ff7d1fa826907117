import type { Session } from '@/kit/session/session.ts'
import { sendCard } from '@/shared/share/shareService.ts'

/** Sends a card that leads a customer to their orders in the seller's mini program. */
export function shareOrder(session: Session): Promise<boolean> {
  return sendCard(session, {
    title: '您的订单正向您走来，请查收',
    content: '',
    thumb: '/images/orderWxShare.png',
    path: `/pages/share/share?mid=${session.manufacturersId ?? ''}&page=orderList`,
  })
}
