/*
 * Answers the platform's calls about goods leaving the warehouse: what is still pending, what was
 * packed, shipped and received, and with which logistics company. The handlers share
 * state.deliveries and the orders, and nothing stores a pending amount; pendingLines works it out
 * from the deliveries each time. A delivery packed by SaveOutputData waits as 待发货,
 * ShipLogisticsData turns it to 待收货, and UpdateLogOuptStateJson to 已收货. The order's own state
 * follows once no delivery lags behind and no line is pending. SaveDeliverLogistic is a shorter
 * path that records a shipped delivery without listing its goods.
 */
import { OrderStage } from '../../src/platform/order.ts'
import * as Service from '../../src/platform/delivery.ts'
import { customerOf } from '../customers/customer.ts'
import { signatureOf } from '../login/account.ts'
import { findOrder, needOrder } from '../orders/books.ts'
import { logisticsCompanies } from '../orders/delivery.ts'
import type { Order } from '../orders/order.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, need } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import type { State } from '../state.ts'
import { linesOf } from '../suppliers/supplierOrder.ts'
import {
  deliveriesOf,
  isInRoom,
  outboundRecord,
  pendingLines,
  stockRooms,
  voucherOf,
  type Delivery,
} from './delivery.ts'

/** What leaves the warehouse, and what arrives. */
export function serveOutbound(platform: Platform, state: State): void {
  const { manufacturer, tenant, user, caller, mayKnow } = rights(state)

  // An order of another manufacturer comes back as undefined, just like one that isn't found, so
  // callers handle both alike.
  function orderOf(id: string, owner: string): Order | undefined {
    const order = findOrder(state, id)
    return order?.manufacturer === owner ? order : undefined
  }

  /** The order of a request that names no customer; undefined unless the asker may see it. */
  function orderFor(asked: Asked, id: string, owner: string): Order | undefined {
    const order = orderOf(id, owner)
    const asker = caller(asked)
    // A supplier has no customers, but orders.
    const isOwn = asker.Type === 5 && !!order && linesOf(order, asker.Id).length > 0
    return order && (isOwn || mayKnow(asked, order.customer)) ? order : undefined
  }

  // A delivery carries no manufacturer of its own, so ownership is checked through its order. A
  // foreign one is refused with the same words as an unknown id.
  function delivery(id: string, owner: string): Delivery {
    const found = state.deliveries.find((one) => one.id === id)
    if (!found || !orderOf(found.order, owner)) throw new Refusal('出库记录不存在')
    return found
  }

  platform.serve(
    Service.GetOutputDataList,
    ({ orderId, dbkey, stockRoomId, stockState }, asked) => {
      const order = orderFor(asked, orderId, tenant(dbkey).Id)
      // A stockState of 0, or one that isn't a number, turns the filter off; 1 keeps what the room
      // stocks, and any other number keeps what it doesn't. With 300 in stock, the second room
      // (more than 500 needed) drops the line for 1 and keeps it for 2.
      const lines = (order ? pendingLines(state, order) : []).filter(
        ({ ProductIdStr }) =>
          !Number(stockState) || isInRoom(state, ProductIdStr, stockRoomId) === (Number(stockState) === 1),
      )
      // An empty result is answered with an empty string, not an empty list. An order that the
      // asker may not see gives the same answer.
      return lines.length ? lines : ''
    },
    ['orderId', 'dbkey', 'stockState'],
  )

  platform.serve(
    Service.GetStockRoomList,
    ({ dbkey }) => {
      tenant(dbkey)
      return stockRooms.map(({ id, name }, index) => ({ IdStr: id, Name: name, IsDefault: index === 0 }))
    },
    ['dbkey', 'ManufacturersId'],
  )

  platform.serve(
    Service.GetLogisticsDataList,
    ({ orderId, dbkey }, asked) => {
      const order = orderFor(asked, orderId, tenant(dbkey).Id)
      const records = order
        ? deliveriesOf(state, order.id).map((one) => outboundRecord(state, order, one))
        : []
      return records.length ? records : ''
    },
    ['orderId', 'dbkey', 'randomNum'],
  )

  platform.serve(
    Service.UpdateLogOuptStateJson,
    ({ paramJson }) => {
      need(paramJson, ['LogId', 'userType', 'userId', 'WxConfirmType'])
      const top = tenant(paramJson.dbkey)
      const who = user(paramJson.userId ?? '', top)
      const found = delivery(paramJson.LogId, top.Id)
      const order = needOrder(state, found.order)
      // A refusal here is the answer 'false', not an error. A second confirmation ends here too,
      // since the delivery is no longer 待收货.
      if (!serves(who, customerOf(state, order.customer)) || found.state !== '待收货') return 'false'
      found.state = '已收货'
      order.log.push({
        at: Date.now(),
        title: '确认收货',
        text: `出库单 ${found.no} 已收货`,
        who: signatureOf(who),
      })
      // Runs after found.state is set, so this delivery counts as received. If 6 of 10 pieces have
      // arrived and 4 were never packed, the pending line keeps the order from being completed.
      const isAllHere = deliveriesOf(state, order.id).every((one) => one.state === '已收货')
      if (isAllHere && !pendingLines(state, order).length) order.state = OrderStage.completed
      return 'true'
    },
    ['paramJson'],
  )

  platform.serve(
    Service.UpdateLogReceiveJson,
    ({ paramJson }, asked) => {
      need(paramJson, ['LogId', 'ReceiveName', 'ReceivePhone', 'ReceiveRemark', 'DelImgIds'])
      const asker = caller(asked)
      const found = delivery(paramJson.LogId, tenant(paramJson.dbkey).Id)
      const order = needOrder(state, found.order)
      // Has to come before the receiver is overwritten, because delivery checks just the
      // manufacturer and not whether the asker may know this customer.
      if (!mayKnow(asked, order.customer)) throw new Refusal('出库记录不存在')
      found.receiver = {
        name: paramJson.ReceiveName,
        phone: paramJson.ReceivePhone,
        remark: paramJson.ReceiveRemark,
      }
      // Its seller reads there that something is missing.
      order.log.push({
        at: Date.now(),
        title: '补充收货信息',
        text: found.receiver.remark || `出库单 ${found.no} 的收货信息已补充`,
        who: signatureOf(asker),
      })
      // Ids are separated by commas. Removal is limited to category 155 of this delivery, so an id
      // that belongs to another delivery or to a shipping voucher (104) has no effect.
      const gone = paramJson.DelImgIds.split(',')
      state.attachments = state.attachments.filter(
        ({ id, category, item }) => category !== '155' || item !== found.id || !gone.includes(id),
      )
      return { Result: true, Message: '保存成功' }
    },
    ['paramJson'],
  )

  platform.serve(
    Service.GetDeliverLogisticsList,
    ({ mId, orderId }, asked) => {
      const order = orderFor(asked, orderId, manufacturer(mId).Id)
      // Deliveries that are packed but not yet sent have sentAt 0 and are left out.
      const sent = order ? deliveriesOf(state, order.id).filter(({ sentAt }) => sentAt) : []
      // A delivery keeps the company's name and not its id, so the id is looked up again by name
      // and is empty when no company has that name.
      return {
        Result: true,
        ReturnObj: sent.map((one) => ({
          IdStr: one.id,
          LogisticsCompanyStr: logisticsCompanies.find(({ name }) => name === one.company)?.id ?? '',
          LogisticsNo: one.trackingNo,
          LogisticsCompanyName: one.company,
          ShipmentsTime: moment(one.sentAt).replace(' ', 'T'),
          Remark: one.remark,
          ImgUrlUrl: voucherOf(state, one),
        })),
      }
    },
    ['mId', 'orderId'],
  )

  // Pinyin initials by the first character of a company's name. A company whose character has no
  // entry is filed under A, so a new one may need a line here.
  const letters: Record<string, string> = {
    顺: 'S',
    安: 'A',
    浙: 'Z',
    恒: 'H',
    城: 'C',
    大: 'D',
    迅: 'X',
    中: 'Z',
  }
  platform.serve(
    Service.GetLogisticsCompany,
    ({ dbkey }) => {
      tenant(dbkey)
      return logisticsCompanies.map(({ id, name }, index) => ({
        IdStr: id,
        Name: name,
        Letter: letters[name[0] ?? ''] ?? 'A',
        IsDefault: index === 0,
      }))
    },
    ['dbkey', 'ManufacturersId'],
  )

  // An unknown id gives an empty name; the delivery is saved all the same.
  const companyName = (id: string) => logisticsCompanies.find((one) => one.id === id)?.name ?? ''

  platform.serve(
    Service.SaveOutputData,
    ({ paramJson }) => {
      need(paramJson, ['logisticsId', 'orderId', 'lines'])
      const top = tenant(paramJson.dbkey)
      const order = orderOf(paramJson.orderId, top.Id)
      const who = user(paramJson.sysUserId ?? '', top)
      if (!order || !serves(who, customerOf(state, order.customer))) throw new Refusal('没有这张订单')
      // A repeated request with the same logisticsId succeeds without packing twice. This must
      // precede the quantity check, which could refuse the repeat because its goods are no longer
      // pending.
      if (state.deliveries.some(({ id }) => id === paramJson.logisticsId)) return { Result: true }
      if (order.state === OrderStage.void) throw new Refusal('订单已作废，不能出库')
      if (order.state < OrderStage.outbound) throw new Refusal('订单还没有审核，不能出库')
      const goods = new Map<string, number>()
      const waiting = pendingLines(state, order)
      for (const { DetailIdStr, OutputCount } of paramJson.lines) {
        const pending = waiting.find((one) => one.DetailIdStr === DetailIdStr)
        // Counts are in the line's own unit. With 10 ordered and 4 packed, 6 passes and 7 is
        // refused. Nothing is stored until the loop ends, so one bad line rejects the whole
        // request.
        if (!pending || OutputCount > pending.OrderCount - pending.OutputCount)
          throw new Refusal('出库数量超过待出库数量')
        goods.set(DetailIdStr, OutputCount)
      }
      // Numbers the deliveries within the order: the second one of order AB12345 becomes
      // CK12345-2, as slice(2) drops the first two characters.
      const count = deliveriesOf(state, order.id).length + 1
      state.deliveries.push({
        id: paramJson.logisticsId,
        no: `CK${order.no.slice(2)}-${count}`,
        order: order.id,
        state: '待发货',
        packedAt: Date.now(),
        sentAt: 0,
        company: '',
        trackingNo: '',
        remark: '',
        room: paramJson.stockRoomId,
        goods,
        receiver: { name: '', phone: '', remark: '' },
      })
      // pendingLines must run after the push to count the new delivery. The test for outbound
      // keeps an order that is already further on from being set back.
      if (order.state === OrderStage.outbound && !pendingLines(state, order).length)
        order.state = OrderStage.shipment
      order.log.push({
        at: Date.now(),
        title: '商品已出库',
        text: '商品已出库',
        who: signatureOf(who),
      })
      return { Result: true }
    },
    ['paramJson'],
  )

  platform.serve(
    Service.ShipLogisticsData,
    ({ paramJson }) => {
      const top = tenant(paramJson.dbkey)
      const found = delivery(paramJson.logisticsId, top.Id)
      const order = needOrder(state, found.order)
      const who = user(paramJson.sysUserId ?? '', top)
      if (!serves(who, customerOf(state, order.customer))) throw new Refusal('没有这张订单')
      // Shipping is allowed once per delivery, so a repeat can't overwrite the time and tracking
      // number.
      if (found.state !== '待发货') throw new Refusal('该出库单已发货')
      // Without ShipmentsTime the present moment counts as the time of shipping.
      Object.assign(found, {
        state: '待收货',
        sentAt: new Date(paramJson.ShipmentsTime || Date.now()).getTime(),
        company: companyName(paramJson.ComPanyId),
        trackingNo: paramJson.LogisticsNo,
        remark: paramJson.Remark,
      } satisfies Partial<Delivery>)
      // Evaluated after the assignment above, so this delivery counts as sent. One that still
      // waits, or a line not fully packed, leaves the order's state as it is.
      const isAllSent = deliveriesOf(state, order.id).every((one) => one.state !== '待发货')
      if (isAllSent && !pendingLines(state, order).length) order.state = OrderStage.receipt
      order.log.push({
        at: Date.now(),
        title: '已发货',
        text: `出库单 ${found.no} 已发货`,
        who: signatureOf(who),
      })
      return { Result: true, Message: '发货成功' }
    },
    ['paramJson'],
  )

  platform.serve(
    Service.SaveDeliverLogistic,
    ({ mId, orderId, logisticsId, ShipmentsTime, ComPanyId, LogisticsNo, Remark }, asked) => {
      const order = orderFor(asked, orderId, manufacturer(mId).Id)
      const asker = caller(asked)
      if (!order) throw new Refusal('没有这张订单')
      if (!LogisticsNo) throw new Refusal('请填写物流单号')
      // Shared by both branches below: a known logisticsId gets these facts replaced, a new one
      // starts with them.
      const facts = {
        sentAt: new Date(ShipmentsTime || Date.now()).getTime(),
        company: companyName(ComPanyId),
        trackingNo: LogisticsNo,
        remark: Remark,
      }
      const found = state.deliveries.find(({ id }) => id === logisticsId)
      if (found) Object.assign(found, facts)
      else {
        // It starts as 待收货, with packing and shipping at the same moment. The empty goods map
        // means that sentOut adds nothing for it, though hasLeft becomes true for the order.
        state.deliveries.push({
          ...facts,
          id: logisticsId,
          no: `WL${order.no.slice(2)}`,
          order: order.id,
          state: '待收货',
          packedAt: facts.sentAt,
          goods: new Map(),
          receiver: { name: '', phone: '', remark: '' },
        })
        // trim drops the leading blank when the company's name is empty. Only a new delivery is
        // logged, not a change to one.
        const text = `${facts.company} ${LogisticsNo}`.trim()
        order.log.push({ at: Date.now(), title: '店铺已发货', text, who: signatureOf(asker) })
      }
      return { Result: true, Message: '保存成功' }
    },
    ['mId', 'orderId', 'logisticsId'],
  )
}
