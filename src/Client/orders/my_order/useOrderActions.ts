import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { openCart } from '@/shared/cart/openCart.ts'
import { openTab } from '@/shared/home/openTab.ts'
import { openStep } from '@/shared/orders/steps.ts'
import { useReorder } from '@/shared/orders/useReorder.ts'
import { openPay } from '@/shared/pay/openPay.ts'
import type { ListedOrder, OrderAction } from '@/shared/orders/listedOrder.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { publicSuplierShopFun } from '@/shared/shop/openShop.ts'

/** Where the parts of an order's card lead. */
export function useOrderActions() {
  const { view } = usePage()
  const reorder = useReorder(async (orderid, isAnswered) => {
    cartChanged(view)
    if (view.inApp && !isAnswered) return openTab(view, 'Cart')
    if (view.inApp) await openCart(view)
    else await openStep(view, 'cart', { orderid })
  })

  function open({ OrderId }: ListedOrder): void {
    // The store that was chosen for another order.
    storage.remove('storeInfoObj')
    void view.open('order_info', { orderid: OrderId })
  }

  function act(action: OrderAction, { OrderId, PaidMoney }: ListedOrder): void {
    if (action === '立即付款') {
      void openPay(view, { orderid: OrderId, money: PaidMoney, frompay: 'orderlist' })
    } else if (action === '再次订购') void reorder(OrderId)
    // Receipt is confirmed there too, delivery by delivery.
    else void view.open('order_goods', { orderid: OrderId })
  }

  return { open, act, shop: ({ ShopAffidataId }: ListedOrder) => publicSuplierShopFun(view, ShopAffidataId) }
}
