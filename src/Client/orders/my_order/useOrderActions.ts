/*
 * Carries out what a customer chose for a listed order: paying, ordering again or, for any other
 * action, opening the order's goods page. Ordering again goes through useReorder, whose callback
 * then picks the way to the cart.
 */
import { openCart } from '@/shared/cart/openCart.ts'
import { openTab } from '@/kit/home/openTab.ts'
import { openStep } from '@/shared/steps/steps.ts'
import { useReorder } from '@/shared/orders/useReorder.ts'
import { openPay } from '@/shared/pay/openPay.ts'
import type { ListedOrder, OrderAction } from '@/shared/orders/listedOrder.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** What customers do with the orders of the list. */
export function useOrderActions() {
  const { view } = usePage()
  const reorder = useReorder(async (orderid, isAnswered) => {
    // In the app an unanswered reorder just shows the cart tab. A browser opens the cart step with
    // the order's id, answered or not.
    if (view.inApp && !isAnswered) return openTab(view, 'Cart')
    if (view.inApp) await openCart(view)
    else await openStep(view, 'cart', { orderid })
  })

  async function act(action: OrderAction, { OrderId, PaidMoney }: ListedOrder): Promise<void> {
    if (action === '立即付款') {
      await openPay(view, { orderid: OrderId, money: PaidMoney, frompay: 'orderlist' })
    } else if (action === '再次订购') await reorder(OrderId)
    // Receipt is confirmed there too, delivery by delivery.
    else await view.open('order_goods', { orderid: OrderId })
  }

  return { act, lookAround: () => openTab(view, 'defaultTab') }
}
