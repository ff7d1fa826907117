import * as Service from '../../src/platform/QorvwebCustomrOrderService.ts'
import { customerOf } from '../customers/customer.ts'
import { findOrder, needOrder } from '../orders/books.ts'
import type { Order } from '../orders/order.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, need } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import type { State } from '../state.ts'
import { deliveriesOf, outboundRecord, pendingLines, voucherOf, type Delivery } from './delivery.ts'

/** What leaves the warehouse, and what arrives. */
export function serveOutbound(platform: Platform, state: State): void {
  const { manufacturer, tenant, user } = rights(state)

  function orderOf(id: string, owner: string): Order | undefined {
    const order = findOrder(state, id)
    return order?.manufacturer === owner ? order : undefined
  }

  function delivery(id: string, owner: string): Delivery {
    const found = state.deliveries.find((one) => one.id === id)
    if (!found || !orderOf(found.order, owner)) throw new Refusal('出库记录不存在')
    return found
  }

  platform.serve(
    Service.GetOutputDataList,
    ({ orderId, dbkey }) => {
      const order = orderOf(orderId, tenant(dbkey).Id)
      const lines = order ? pendingLines(state, order) : []
      return lines.length ? lines : ''
    },
    ['orderId', 'dbkey', 'stockState'],
  )

  platform.serve(
    Service.GetLogisticsDataList,
    ({ orderId, dbkey }) => {
      const order = orderOf(orderId, tenant(dbkey).Id)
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
      if (!serves(who, customerOf(state, order.customer)) || found.state !== '待收货') return 'false'
      found.state = '已收货'
      order.log.push({
        at: Date.now(),
        title: '确认收货',
        text: `出库单 ${found.no} 已收货`,
        who: who.Name ?? who.company,
      })
      const isAllHere = deliveriesOf(state, order.id).every((one) => one.state === '已收货')
      if (isAllHere && !pendingLines(state, order).length) order.state = 6
      return 'true'
    },
    ['paramJson'],
  )

  platform.serve(
    Service.UpdateLogReceiveJson,
    ({ paramJson }) => {
      need(paramJson, ['LogId', 'ReceiveName', 'ReceivePhone', 'ReceiveRemark', 'DelImgIds'])
      const found = delivery(paramJson.LogId, tenant(paramJson.dbkey).Id)
      found.receiver = {
        name: paramJson.ReceiveName,
        phone: paramJson.ReceivePhone,
        remark: paramJson.ReceiveRemark,
      }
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
    ({ mId, orderId }) => {
      const order = orderOf(orderId, manufacturer(mId).Id)
      const sent = order ? deliveriesOf(state, order.id).filter(({ sentAt }) => sentAt) : []
      return {
        Result: true,
        ReturnObj: sent.map((one) => ({
          LogisticsNo: one.trackingNo,
          LogisticsCompanyName: one.company,
          ShipmentsTime: moment(one.sentAt).replace(' ', 'T'),
          Remark: one.remark,
          ImgUrlUrl: voucherOf(one),
        })),
      }
    },
    ['mId', 'orderId'],
  )
}
