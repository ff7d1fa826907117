import type { State } from '../state.ts'
import { needOrder } from '../orders/books.ts'
import { atWork } from '../workingHours.ts'
import type { Delivery } from './delivery.ts'

interface WrittenDelivery extends Partial<Pick<Delivery, 'company' | 'trackingNo' | 'remark'>> {
  order: string
  state: Delivery['state']
  /** Hours after the order was placed. */
  after: number
  /** By the order's lines; all of what was ordered without it. */
  goods?: number[]
  receiver?: Delivery['receiver']
  /** A photo of the waybill, by its name. */
  voucher?: string
}

const express = { company: '顺程物流', voucher: 'waybill' }

const written: WrittenDelivery[] = [
  { order: '9001006', state: '待发货', after: 150, goods: [20, 20, 0, 5], remark: '藤篮到货后补发' },
  { order: '9001007', state: '待收货', after: 200, ...express, trackingNo: 'SC330260118845' },
  {
    order: '9001008',
    state: '已收货',
    after: 170,
    goods: [1],
    company: '安达快运',
    trackingNo: 'AD71200914',
  },
  {
    order: '9001008',
    state: '待收货',
    after: 230,
    goods: [2],
    company: '安达快运',
    trackingNo: 'AD71201377',
  },
  {
    order: '9001009',
    state: '已收货',
    after: 120,
    ...express,
    trackingNo: 'SC330259904127',
    receiver: { name: '陈师傅', phone: '13700000016', remark: '外箱有一处压痕，货品完好。' },
  },
  { order: '9001010', state: '已收货', after: 90, remark: '客户到厂自提' },
  { order: '9002001', state: '已收货', after: 100, ...express, trackingNo: 'SC330260077310' },
  { order: '9004002', state: '待收货', after: 40, ...express, trackingNo: 'SC440260120093' },
]

const hour = 3_600_000

/** The deliveries of the sample orders. */
export function keepSampleDeliveries(state: State): void {
  written.forEach(({ goods, after, receiver, voucher, ...delivery }, index) => {
    const order = needOrder(state, delivery.order)
    const packedAt = order.createdAt + after * hour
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
    state.deliveries.push({
      company: '',
      trackingNo: '',
      remark: '',
      ...delivery,
      id,
      no: `CK${order.no.slice(2)}-${index + 1}`,
      packedAt: atWork(packedAt),
      sentAt: delivery.state === '待发货' ? 0 : atWork(packedAt + 3 * hour),
      goods: new Map(counts.filter(([, count]) => count > 0)),
      receiver: receiver ?? { name: '', phone: '', remark: '' },
    })
  })
}
