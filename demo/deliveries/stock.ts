import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import type { Product } from '../goods/catalogue.ts'
import { isFromStock } from '../orders/books.ts'
import type { State } from '../state.ts'
import { deliveriesOf, isInRoom, stockRooms } from './delivery.ts'

/** Base units that are sold, and haven't left the warehouse yet. */
function soldUnits(state: State, { id: product }: Product): Big {
  return state.orders
    .filter((order) => order.state <= OrderStage.outbound)
    .flatMap(({ id, lines }) =>
      lines
        .filter((line) => line.product === product && isFromStock(line))
        .map((line) => {
          const left = deliveriesOf(state, id).reduce((sum, { goods }) => sum + (goods.get(line.id) ?? 0), 0)
          return Big(line.baseCount)
            .times(line.count - left)
            .div(line.count)
        }),
    )
    .reduce((sum, units) => sum.plus(units), Big(0))
}

/** What of a product lies in each warehouse, and what of that can still be sold. Orders leave from the first. */
export function stockByRoom(state: State, product: Product) {
  const stock = state.stock.get(product.id) ?? 0
  const elsewhere = stockRooms.slice(1).some(({ id }) => isInRoom(state, product.id, id))
    ? Math.floor(stock * 0.3)
    : 0
  const sold = soldUnits(state, product)
  return stockRooms.map(({ name: RoomName }, index) => {
    const StockQty = index ? elsewhere : Big(stock).minus(elsewhere).toNumber()
    return { RoomName, StockQty, FactQty: index ? StockQty : sold.plus(StockQty).toNumber() }
  })
}
