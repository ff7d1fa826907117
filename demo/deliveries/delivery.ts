import Big from 'big.js'
import { OrderStage } from '../../src/platform/order.ts'
import type { OutboundLine, OutboundRecord, PendingOutboundLine } from '../../src/platform/delivery.ts'
import { baseText } from '../cart/basket.ts'
import { attachmentsOf } from '../files/attachments.ts'
import { findProduct, specText, type Product, type Unit } from '../goods/catalogue.ts'
import type { Order, OrderedLine } from '../orders/order.ts'
import { moment } from '../reading.ts'
import type { State } from '../state.ts'

export const stockRooms = [
  { id: '7301', name: '海宁中心仓' },
  { id: '7302', name: '滨江前置仓' },
]

/** Whether a warehouse stocks a product: the smaller one has only those of which there are more than 500. */
export const isInRoom = (state: State, product: string, room: string): boolean =>
  (state.stock.get(product) ?? 0) > (room === stockRooms[1]?.id ? 500 : 0)

/** Goods of an order that left the warehouse together. */
export interface Delivery {
  id: string
  no: string
  order: string
  state: '待发货' | '待收货' | '已收货'
  packedAt: number
  /** 0 while it waits in the warehouse. */
  sentAt: number
  company: string
  trackingNo: string
  remark: string
  /** The warehouse; the usual one without it. */
  room?: string
  /** By the ids of the order's lines, in their units. */
  goods: Map<string, number>
  receiver: { name: string; phone: string; remark: string }
}

/** Cubic centimetres of one piece, by category. Only goods that take more room than weight are handled by volume. */
const volumes: Record<string, number> = {
  '1401': 7200,
  '1402': 6400,
  '1601': 2600,
  '1602': 48_000,
  '1603': 9500,
}

function goodsOf({ id }: Order, line: OrderedLine): { product: Product; unit: Unit; volume: number } {
  const product = findProduct(line.product)
  const unit = product?.family.units.find((one) => one.id === line.unit)
  if (!product || !unit) throw new Error(`Order ${id} has goods that don't exist`)
  return { product, unit, volume: (volumes[product.family.category.slice(0, 4)] ?? 0) * unit.conversion }
}

export const deliveriesOf = (state: State, order: string): Delivery[] =>
  state.deliveries.filter((one) => one.order === order)

/** Whether goods of the order have left the warehouse: its review can't be undone from then on. */
export const hasLeft = (state: State, order: Order): boolean =>
  order.state > OrderStage.outbound || deliveriesOf(state, order.id).length > 0

/** How much of a line has left the warehouse, in its unit. */
export const sentOut = (state: State, order: Order, line: OrderedLine): number =>
  deliveriesOf(state, order.id)
    .reduce((sum, { goods }) => sum.plus(goods.get(line.id) ?? 0), Big(0))
    .toNumber()

/** What of an order still waits to leave. */
export function pendingLines(state: State, order: Order): PendingOutboundLine[] {
  if (order.state === OrderStage.void) return []
  return order.lines.flatMap((line) => {
    const OutputCount = sentOut(state, order, line)
    if (OutputCount >= line.count) return []
    const { product, unit, volume } = goodsOf(order, line)
    const spec = specText(product)
    return {
      DetailIdStr: line.id,
      ProductIdStr: product.id,
      ImgWebUrl: product.pictures[0] ?? '',
      ModelNum: product.model,
      PName: product.family.name,
      PDescription: spec,
      SpecValue: spec,
      OrderQtyStr: `${line.count}${unit.name}${baseText({ product, unit, count: line.count })}`,
      OrderCount: line.count,
      OutputCount,
      UnitName: unit.name,
      MinVolme: volume,
      IsAllowPack: volume > 0,
    }
  })
}

export function outboundRecord(state: State, order: Order, delivery: Delivery): OutboundRecord {
  const Product_logistics_midList = order.lines.flatMap((line): OutboundLine[] => {
    const OutputCount = delivery.goods.get(line.id)
    if (!OutputCount) return []
    const { product, unit, volume } = goodsOf(order, line)
    return [
      {
        ProductIdStr: product.id,
        ImgWebUrl: product.pictures[0] ?? '',
        ModelNum: product.model,
        PName: product.family.name,
        PDescription: specText(product),
        OutputCount,
        UnitName: unit.name,
        LogisticsStr: baseText({ product, unit, count: OutputCount }),
        StockName: (stockRooms.find(({ id }) => id === delivery.room) ?? stockRooms[0])?.name ?? '',
        ProductVolume: Big(volume).div(1_000_000).toNumber(),
      },
    ]
  })
  return {
    IdStr: delivery.id,
    LogisticsState: delivery.state,
    OutputNo: delivery.no,
    OutputTime: moment(delivery.packedAt),
    ShipmentsTime: delivery.sentAt ? moment(delivery.sentAt) : '0001-01-01 00:00:00',
    LogisticsCompanyName: delivery.company,
    LogisticsNo: delivery.trackingNo,
    ShipmentVoucherImgUrlUrl: voucherOf(state, delivery),
    Remark: delivery.remark,
    IsAllowPack: Product_logistics_midList.some(({ ProductVolume }) => ProductVolume > 0),
    ReceiveName: delivery.receiver.name,
    ReceivePhone: delivery.receiver.phone,
    ReceiveRemark: delivery.receiver.remark,
    ReceiveImgList: attachmentsOf(state, '155', delivery.id).map(({ id, address, manufacturer }) => ({
      IdStr: id,
      ImgWebUrl: address,
      ManufacturersId: manufacturer,
    })),
    Product_logistics_midList,
  }
}

export const voucherOf = (state: State, { id }: Delivery): string =>
  attachmentsOf(state, '104', id).at(-1)?.address ?? ''
