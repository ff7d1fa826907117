import type { OutboundLine, OutboundRecord, PendingOutboundLine } from '@/platform/delivery.ts'
import { dayOf } from '@/kit/format/date.ts'
import { numDiv, numMulti, numSub, numSum } from '@/kit/format/decimal.ts'

/** How much of an ordered line still waits to leave. */
export const pendingCount = ({ OrderCount, OutputCount }: PendingOutboundLine): number =>
  numSub(OrderCount, OutputCount)

/** In cubic metres. */
export const pendingVolume = (line: PendingOutboundLine): number =>
  numDiv(numMulti(line.MinVolme, pendingCount(line)), 1_000_000)

/** "体积合计:0.03(m³)", where goods are handled by volume. All lines count, also those that are not. */
export function pendingTotal(lines: readonly PendingOutboundLine[]): string {
  if (!lines.some(({ IsAllowPack }) => IsAllowPack)) return ''
  return `体积合计:${numSum(lines.map(pendingVolume))}(m³)`
}

/** In cubic metres. */
export const sentVolume = ({ ProductVolume, OutputCount }: OutboundLine): number =>
  numMulti(ProductVolume, OutputCount)

export interface DeliveryOffer {
  /** What its customer can do with a delivery. */
  action?: '确认收货' | '查看收货信息'
  /** The shipment can be tracked. */
  isTracked: boolean
}

/** `keepsReceipts`: who received a delivery is written down (the beer edition). */
export function deliveryOffer(
  { LogisticsState }: Pick<OutboundRecord, 'LogisticsState'>,
  keepsReceipts: boolean,
): DeliveryOffer {
  if (LogisticsState === '待收货') return { action: '确认收货', isTracked: true }
  if (LogisticsState !== '已收货') return { isTracked: false }
  return keepsReceipts ? { action: '查看收货信息', isTracked: false } : { isTracked: true }
}

/** What is said of a delivery, line by line. */
export function deliveryFacts(record: OutboundRecord): [name: string, value: string][] {
  const volume = numSum((record.Product_logistics_midList ?? []).map(sentVolume))
  const sentAt = dayOf(record.ShipmentsTime) && record.ShipmentsTime
  const always: [string, string][] = [
    ['出库编码：', record.OutputNo],
    ['出库日期：', record.OutputTime],
    ...(record.IsAllowPack ? [['体积合计：', `${volume}m³`] as [string, string]] : []),
  ]
  const known: [string, string][] = [
    ['发货日期：', sentAt],
    ['物流公司：', record.LogisticsCompanyName],
    ['物流单号：', record.LogisticsNo],
  ]
  return [...always, ...known.filter(([, value]) => value)]
}
