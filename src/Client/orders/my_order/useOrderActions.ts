import { openPay } from '@/shared/pay/openPay.ts'
import type { ListedOrder, OrderAction } from '@/shared/orders/listedOrder.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { publicSuplierShopFun } from '@/shared/shop/openShop.ts'
import { useReorder } from './useReorder.ts'

/** Where the parts of an order's card lead. */
export function useOrderActions() {
  const { view } = usePage()
  const reorder = useReorder()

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
