import type { Side } from '@/phone/address.ts'
import { OrderStage, type OrderSummary } from '@/platform/order.ts'
import { numCompare } from '@/kit/format/decimal.ts'
import type { Session } from '@/kit/session/session.ts'
import { hasOrderExtras } from './orderExtras.ts'
import { payDeadline } from './payCountdown.ts'

/** An order of a list, with the moment until which it can be paid. */
export interface ListedOrder extends OrderSummary {
  deadline: number | undefined
}

type Marks = Pick<OrderSummary, 'IsSpecial' | 'WType' | 'DistributionCommissionGrantId' | 'IsChangeOrder'>
type OfPurchase = 'deadline' | 'PaymentStateStr' | 'PaidMoney' | 'OrderState' | 'ShopAffidataId' | 'ShopName'

/** What the card of an order shows. An order that nobody pays has neither payment nor shop. */
export type CardOrder = Pick<
  ListedOrder,
  'OrderNo' | 'OrderStateStr' | 'NewSumPrice' | 'TotalPieces' | 'CreateTime' | 'ProductDetailList'
> &
  Partial<Marks & Pick<ListedOrder, OfPurchase>> & {
    /** For sellers: whose order it is. */
    CustomerName?: string
  }

export const listedOrder = <Order extends OrderSummary>(order: Order): Order & ListedOrder => ({
  ...order,
  // One order that came without goods would otherwise break the whole list.
  ProductDetailList: order.ProductDetailList ?? [],
  deadline: payDeadline(order.OrderPayEndTime),
})

/** What changes about an order that is cancelled. */
export const voidedOrder: Partial<ListedOrder> = {
  OrderState: OrderStage.void,
  OrderStateStr: '已作废',
  PaidMoney: 0,
  deadline: undefined,
}

export type OrderAction = '再次订购' | '确认收货' | '查看物流' | '立即付款'
export type OrderEdition = Pick<Session, 'IsDeliver' | 'TarnelDeliver' | 'DisUserState'>

/** The `WType` of an order of linked packages, which can't be ordered again. */
export const linkedPackages = 3

/** What its customer can do with an order, the most urgent last. The open mall doesn't follow deliveries. */
export function orderActions(
  order: OrderSummary,
  edition: OrderEdition,
  side: Side | '' = 'Client',
): OrderAction[] {
  if (order.OrderStateStr === '已作废') return []
  const isOfPackage = order.IsWholeHouseOrder || order.WType === linkedPackages || order.IsMultiActivity
  const hasDeliveries = !edition.IsDeliver && hasOrderExtras(side)
  const shown: Record<OrderAction, boolean> = {
    再次订购: edition.DisUserState && !isOfPackage,
    确认收货: order.OrderStateStr === '待收货' && hasDeliveries,
    查看物流: order.OrderState === OrderStage.receipt && hasDeliveries,
    立即付款: numCompare(order.PaidMoney, 0) > 0 && !edition.TarnelDeliver,
  }
  return (Object.keys(shown) as OrderAction[]).filter((action) => shown[action])
}

export function orderBadges(order: Partial<Marks>): string[] {
  const badges: [text: string, isOn: boolean | undefined][] = [
    ['特批价', order.IsSpecial],
    ['组合套餐', order.WType === linkedPackages],
    ['分销', Number(order.DistributionCommissionGrantId) > 0],
    ['转单', Number(order.IsChangeOrder) > 0],
  ]
  return badges.filter(([, isOn]) => isOn).map(([text]) => text)
}
