/*
 * Fills the sample state with deliveries: the hand-written list first, then one made up for each
 * further order whose state calls for it. Each entry is resolved against its order, which supplies
 * the line ids, the times and the base of the delivery number. Besides `state.deliveries` the run
 * also extends order logs and adds attachments for waybill photos, so orders and manufacturers
 * must be in the state before it starts.
 */
import type { OrderStateCode } from '../../src/platform/order.ts'
import type { State } from '../state.ts'
import { needOrder } from '../orders/books.ts'
import { atWork } from '../workingHours.ts'
import { deliveriesOf, type Delivery } from './delivery.ts'

interface WrittenDelivery extends Partial<Pick<Delivery, 'company' | 'trackingNo' | 'remark'>> {
  order: string
  state: Delivery['state']
  /** Days after the order's first one. */
  later?: number
  /** By the order's lines; all of what was ordered without it. */
  goods?: number[]
  receiver?: Delivery['receiver']
  /** A photo of the waybill, by its name. */
  voucher?: string
}

const express = { company: '顺程物流', voucher: 'waybill' }

/**
 * The place in this list decides the id, counted up from 9700001, so an entry put in the middle
 * shifts the ids of those after it. Order 9001008 stands here twice because it leaves in two
 * parts.
 */
const written: WrittenDelivery[] = [
  { order: '9001006', state: '待发货' },
  { order: '9001007', state: '待收货', ...express, trackingNo: 'SC330260118845' },
  { order: '9001008', state: '已收货', goods: [1], company: '安达快运', trackingNo: 'AD71200914' },
  { order: '9001008', state: '待收货', later: 3, goods: [2], company: '安达快运', trackingNo: 'AD71201377' },
  {
    order: '9001009',
    state: '已收货',
    ...express,
    trackingNo: 'SC330259904127',
    receiver: { name: '陈师傅', phone: '13700000016', remark: '外箱有一处压痕，货品完好。' },
  },
  { order: '9001010', state: '已收货', remark: '客户到厂自提' },
  { order: '9002001', state: '已收货', ...express, trackingNo: 'SC330260077310' },
  { order: '9004002', state: '待收货', ...express, trackingNo: 'SC440260120093' },
  {
    order: '9004005',
    state: '待收货',
    goods: [3],
    ...express,
    trackingNo: 'SC440260120571',
    remark: '余下两个包裹随后发出',
  },
  { order: '9004006', state: '待收货', ...express, trackingNo: 'SC440260120418' },
  { order: '9006002', state: '待收货', goods: [1], ...express, remark: '余下一套到货后补发' },
]

const reached: Partial<Record<OrderStateCode, Delivery['state']>> = {
  4: '待发货',
  5: '待收货',
  6: '已收货',
}

/**
 * One delivery of everything for each other order that has come that far. In the multi-shop edition packages take its
 * place.
 */
function others({ orders, manufacturers }: State): WrittenDelivery[] {
  const withPackages = manufacturers.filter(({ flags }) => flags.IsDeliver).map(({ Id }) => Id)
  return orders.flatMap(({ id, state, manufacturer }) => {
    const delivered = reached[state]
    // An order state missing from `reached` gives undefined and drops out. An order with a written
    // entry is skipped too, or its goods would be delivered twice.
    if (!delivered || withPackages.includes(manufacturer) || written.some(({ order }) => order === id))
      return []
    // For goods still waiting this is `false`, and spreading `false` adds nothing, so company and
    // tracking number keep their empty defaults.
    const sent = delivered !== '待发货' && { company: '顺程物流', trackingNo: `SC33026${id}` }
    return { order: id, state: delivered, ...sent }
  })
}

const hour = 3_600_000

/** The deliveries of the sample orders. */
export function keepSampleDeliveries(state: State): void {
  ;[...written, ...others(state)].forEach(({ goods, later = 0, receiver, voucher, ...delivery }, index) => {
    const order = needOrder(state, delivery.order)
    // An entry of that title in the order's log gives the time; otherwise it is reckoned from the
    // order's creation and logged, so a second part finds what the first one wrote. `later` moves
    // only the result, not the log: the second part of 9001008 comes 3 × 24 hours after the logged
    // time.
    function logged(title: string, usual: number): number {
      const known = order.log.find((one) => one.title === title)
      const at = known?.at ?? atWork(order.createdAt + usual * hour)
      // A part has left while the order waits for the rest.
      if (!known) order.log.push({ at, title, text: title, who: '许佳' })
      return at + later * 24 * hour
    }
    // `goods` runs parallel to the order's lines, and a missing place counts as 0: `[1]` for an
    // order of two lines means one of the first and none of the second. Lines with 0 are left out
    // of the map below.
    const counts = order.lines.map((line, at) => [line.id, goods ? (goods[at] ?? 0) : line.count] as const)
    const id = String(9700001 + index)
    if (voucher) {
      state.attachments.push({
        id: `${id}-${voucher}`,
        category: '104',
        item: id,
        manufacturer: order.manufacturer,
        name: `${voucher}.svg`,
        size: 164_000,
        address: `/web/Upload/parcel/${voucher}.svg`,
      })
    }
    // The empty defaults stand before the spread so that written values win. `no` is worked out
    // before the push, so an order's first delivery ends in -1 and its next in -2. `packedAt`
    // comes before `sentAt`, which also puts packing first in the log.
    state.deliveries.push({
      company: '',
      trackingNo: '',
      remark: '',
      ...delivery,
      id,
      no: `CK${order.no.slice(2)}-${deliveriesOf(state, order.id).length + 1}`,
      packedAt: logged('商品已出库', 15),
      sentAt: delivery.state === '待发货' ? 0 : logged('已发货', 20),
      goods: new Map(counts.filter(([, count]) => count > 0)),
      receiver: receiver ?? { name: '', phone: '', remark: '' },
    })
  })
}
