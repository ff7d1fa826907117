/*
 * Serves the life of a presale order: the list is shown and changed, submitted as an order, and
 * the order is then listed, edited, exported, cancelled or put back on the list. Goods and prices
 * pass through presellGoods, so list and order reckon alike. Submitted entries are checked by
 * orderedGoods before anything is stored. Orders are reached through booking, which ties them to
 * the asker, and changes go through changeable, which also asks for the state that awaits review.
 */
import Big from 'big.js'
import {
  AddPresellOrder,
  CanAddOrder,
  CancelOrder,
  EditPresellOrder,
  ExportPresellOrder,
  GetCartList,
  GetOrderData,
  GetOrderList,
  PresellCartOpType as Op,
  PresellOrderState,
  ReOrder,
  UpdateCart,
  type PresellOrderEntry,
} from '../../src/platform/PresellOrder.ts'
import { findProduct } from '../goods/catalogue.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, need, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import {
  listedBooking,
  presellGoods,
  pricesFor,
  wholeBooking,
  type PresellGoods,
  type PriceOf,
} from './presellOrder.ts'
import { spreadsheet } from '../files/spreadsheet.ts'

/** The presale list as it is changed and submitted, and the orders that come of it. */
export function servePresellOrders(platform: Platform, state: State): void {
  const { account } = rights(state)
  const buyer = (asked: Asked): string => account(asked).customer?.Id ?? ''
  const priceOf = (asked: Asked) => pricesFor(state, account(asked).customer)
  const cartOf = (customer: string) => state.presellCart.filter((line) => line.customer === customer)

  // An order of another customer is refused with the same words as one that doesn't exist.
  function booking(id: string, asked: Asked) {
    const found = state.presellOrders.find((one) => one.id === id && one.customer === buyer(asked))
    if (!found) throw new Refusal('没有找到这张预售单')
    return found
  }

  // Guards editing and cancelling. Since cancelling changes the state, a cancelled order can be
  // neither edited nor cancelled again.
  function changeable(id: string, asked: Asked) {
    const found = booking(id, asked)
    if (found.state !== PresellOrderState.awaitsReview) throw new Refusal('只有待审核的预售单可以修改')
    return found
  }

  platform.serve(GetCartList, (_, asked) => {
    // The id given out is that of the line, which UpdateCart expects back as CartId. Goods that
    // are no longer in the catalogue make presellGoods refuse, and with it the whole list.
    const CartList = cartOf(buyer(asked)).map((line) => {
      const { shown, spec, price } = presellGoods(line, priceOf(asked))
      return {
        ...shown,
        IdStr: line.id,
        SpeValue: spec,
        OrderPrice: price,
        UnitCount: line.count,
        Remark: line.remark,
        Release: line.ticked,
      }
    })
    return { Result: true, BizData: { CartList } }
  })

  platform.serve(
    UpdateCart,
    ({ CartId, UnitId, UnitCount, Remark, OpType }, asked) => {
      const customer = buyer(asked)
      const lines = cartOf(customer)
      const code = Number(OpType)
      // Clearing and ticking everything come first because they need no CartId; the other
      // operations are refused when the line isn't the asker's.
      if (code === Op.clear) state.presellCart = state.presellCart.filter((line) => !lines.includes(line))
      else if (code === Op.tickAll || code === Op.untickAll)
        for (const line of lines) line.ticked = code === Op.tickAll
      else {
        const line = lines.find(({ id }) => id === CartId)
        if (!line) throw new Refusal('商品已不在预售单中')
        if (code === Op.remove) state.presellCart = state.presellCart.filter((one) => one !== line)
        else if (code === Op.count) line.count = wholeCount(UnitCount)
        else if (code === Op.unit) line.unit = knownUnit(line.product, UnitId)
        else if (code === Op.remark) line.remark = Remark
        else if (code === Op.tick || code === Op.untick) line.ticked = code === Op.tick
        else throw new Refusal('没有这个操作')
      }
      // The list is read again, because removing or clearing has replaced the array and the lines
      // taken above would still hold what is gone. Only ticked lines count. Big keeps the sum
      // exact where plain numbers drift: 0.1 times 3 would be 0.30000000000000004.
      const NewSumPrice = cartOf(customer)
        .filter(({ ticked }) => ticked)
        .reduce(
          (sum, line) => sum.plus(Big(presellGoods(line, priceOf(asked)).price).times(line.count)),
          Big(0),
        )
        .toNumber()
      return { Result: true, BizData: { NewSumPrice } }
    },
    ['OpType'],
  )

  platform.serve(
    AddPresellOrder,
    ({ OrderId, Remark, ProductList }, asked) => {
      if (OrderId !== '0') throw new Refusal('新的预售单没有编号')
      const customer = buyer(asked)
      // Must come before the order is stored: it throws on the first bad entry, and then neither
      // the orders nor the list have changed. The client sends the price of the chosen unit here.
      const lines = orderedGoods(ProductList, priceOf(asked), (goods) => goods.price)
      const id = freshId()
      const no = `YS${id.slice(-10)}`
      // Put in front, so the newest comes first; GetOrderList doesn't sort and relies on this.
      state.presellOrders.unshift({
        id,
        no,
        customer,
        state: PresellOrderState.awaitsReview,
        at: Date.now(),
        remark: Remark,
        lines,
      })
      // Only ticked lines of ordered products leave the list. Unticked lines and goods not in the
      // order stay for another time.
      const ordered = new Set(lines.map(({ product }) => product))
      state.presellCart = state.presellCart.filter(
        (line) => line.customer !== customer || !line.ticked || !ordered.has(line.product),
      )
      return { Result: true, BizData: { OrderNo: no, IdStr: id } }
    },
    ['OrderId', 'ProductList'],
  )

  platform.serve(
    EditPresellOrder,
    ({ OrderId, Remark, ProductList }, asked) => {
      const found = changeable(OrderId, asked)
      const today = priceOf(asked)
      // What was ordered before keeps its price.
      const priceNow: PriceOf = (product) =>
        found.lines.find((line) => line.product === product.id)?.price ?? today(product)
      // Unlike a new order, an edit is checked against the price of one base unit, found from the
      // first unit: a price of 100 at a conversion of 10 gives 10. Goods without units are
      // compared by their plain price.
      const lines = orderedGoods(ProductList, priceNow, ({ shown: { UnitList }, price }) =>
        UnitList[0] ? Big(UnitList[0].Price).div(UnitList[0].Conversion).toNumber() : price,
      )
      // Changed in place, so the id, number, time and state of the order remain.
      Object.assign(found, { remark: Remark, lines })
      return { Result: true, BizData: true }
    },
    ['OrderId', 'ProductList'],
  )

  platform.serve(
    GetOrderList,
    ({ Search, OrderState, BeginDate, EndDate, PageIndex, PageCount }, asked) => {
      const customer = buyer(asked)
      const found = state.presellOrders.filter((one) => {
        // Cut to the minute and compared as text, which works because the parts run from year to
        // minute. An order placed at 09:30:45 therefore still falls within an EndDate of 09:30.
        const minute = moment(one.at).slice(0, 'YYYY-MM-DD hh:mm'.length)
        // OrderState '0' stands for every state, and an empty search or date leaves out that
        // condition.
        return (
          one.customer === customer &&
          one.no.toLowerCase().includes(Search.trim().toLowerCase()) &&
          (OrderState === '0' || OrderState === String(one.state)) &&
          (!BeginDate || minute >= BeginDate) &&
          (!EndDate || minute <= EndDate)
        )
      })
      return {
        Result: true,
        BizData: onePage(found, PageIndex, PageCount).map((one) => listedBooking(one, priceOf(asked))),
      }
    },
    ['OrderState', 'PageIndex'],
  )

  platform.serve(
    GetOrderData,
    ({ orderId }, asked) => ({
      Result: true,
      BizData: wholeBooking(booking(orderId, asked), priceOf(asked)),
    }),
    ['orderId'],
  )

  platform.serve(
    ExportPresellOrder,
    ({ orderId }, asked) => {
      const order = wholeBooking(booking(orderId, asked), priceOf(asked))
      const lines = order.ProductList ?? []
      // Named after the order number, so exporting again stores the sheet under the same path. The
      // /web prefix belongs to the link alone, not to the key of the stored file.
      const path = `/Upload/presell/${order.OrderNo}.xlsx`
      platform.files.set(
        path,
        spreadsheet([
          ['单据编号', order.OrderNo, '提交时间', order.CreateTimeStr],
          ['商品', '型号', '规格', '数量', '单位', '进货价', '备注'],
          ...lines.map((line) => [
            line.ProductName,
            line.ModelNum,
            line.SpeName ?? '',
            line.UnitCount,
            line.UnitName,
            line.UnitPrice,
            line.Remark ?? '',
          ]),
          ['合计', order.NewSumPrice],
        ]),
      )
      return { Result: true, BizData: `http://${asked.headers.host}/web${path}` }
    },
    ['orderId'],
  )

  platform.serve(
    CancelOrder,
    ({ orderId }, asked) => {
      changeable(orderId, asked).state = PresellOrderState.void
      return { Result: true }
    },
    ['orderId'],
  )

  platform.serve(CanAddOrder, (_, asked) => {
    // An account without a customer has an empty buyer, which is what is refused here.
    if (!buyer(asked)) throw new Refusal('只有客户可以下预售单')
    return { Result: true }
  })

  platform.serve(
    ReOrder,
    ({ OrderId }, asked) => {
      // Uses booking and not changeable, so an order in any state can be repeated, a cancelled one
      // too.
      const { customer, lines } = booking(OrderId, asked)
      const again = new Set(lines.map(({ product }) => product))
      // Lines of the same products are replaced, not added to: 2 on the list and 5 in the order
      // give 5. The old price isn't carried over, so the list shows today's.
      state.presellCart = [
        ...state.presellCart.filter((line) => line.customer !== customer || !again.has(line.product)),
        ...lines.map(({ product, unit, count, remark }) => ({
          id: freshId(),
          customer,
          product,
          unit,
          count,
          remark,
          ticked: true,
        })),
      ]
      return { Result: true, BizData: true }
    },
    ['OrderId'],
  )
}

function wholeCount(text: string): number {
  const count = Number(text)
  // Refuses text that is no number, fractions such as 1.5, and an empty text, which Number reads
  // as 0.
  if (!Number.isInteger(count) || count < 1) throw new Refusal('数量必须是大于0的整数')
  return count
}

function knownUnit(product: string, unit: string): string {
  const units = findProduct(product)?.family.units ?? []
  // The check is skipped if the product is unknown or has no units; for an unknown product
  // orderedGoods still fails at presellGoods.
  if (units.length && !units.some(({ id }) => id === unit)) throw new Refusal('没有这个单位')
  return unit
}

/** A price that isn't the platform's own is refused: the client has shown another one. */
function orderedGoods(
  entries: PresellOrderEntry[],
  priceOf: PriceOf,
  sentPriceOf: (goods: ReturnType<typeof presellGoods>) => number,
): PresellGoods[] {
  if (!entries.length) throw new Refusal('预售单没有商品')
  return entries.map((entry) => {
    need(entry, ['ProductId', 'Price', 'UnitId', 'UnitCount', 'Conversion', 'Remark'])
    const unit = knownUnit(entry.ProductId, entry.UnitId)
    const goods = presellGoods({ product: entry.ProductId, unit }, priceOf)
    // Compared as numbers, so '12.50' matches 12.5. What counts as the right price depends on the
    // caller: that of the chosen unit for a new order, that of a base unit for an edit.
    if (Number(entry.Price) !== sentPriceOf(goods))
      throw new Refusal(`${goods.shown.ProductName}的价格已变化`)
    if (Number(entry.Conversion) !== goods.shown.Conversion) throw new Refusal('单位换算有误')
    // The price stored is that of one base unit, from which presellGoods works out the price in
    // any unit later.
    return {
      product: entry.ProductId,
      unit,
      count: wholeCount(entry.UnitCount),
      remark: entry.Remark,
      price: goods.basePrice,
    }
  })
}
