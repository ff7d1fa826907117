import type { ProductDetail } from '@/platform/goods.ts'
import { moment } from '@/kit/format/date.ts'
import { isFlashSale } from '@/shared/goodsSpec/offer.ts'

export interface SaleView {
  title: string
  isRunning: boolean
  /** "距离抢购结束" */
  caption: string
  /** When it starts or ends. */
  PresellEndTime: number | undefined
  /** "已售 128件" */
  sold: string
  /** Whole percent, at least 1 once something is sold. */
  percent: number
  ships: string
}

/** What the panel of a presale or flash sale says. */
export function saleView(product: ProductDetail): SaleView {
  const { SoldPercent = 0, PresellVirtualQty = 0, ShipmentsStartTimeTxt } = product
  const isRunning = Number(product.PresellState) !== 0
  const word = SoldPercent === 100 ? '售罄' : '已售'
  return {
    title: product.PressllTitle ?? '',
    isRunning,
    caption: `距离${isFlashSale(product) ? '抢购' : '活动'}${isRunning ? '结束' : '开始'}`,
    PresellEndTime: moment(isRunning ? product.PresellEndTime : product.PresellStartTime),
    sold: `${word} ${PresellVirtualQty}${product.UnitName ?? ''}`,
    percent: SoldPercent > 0 && SoldPercent < 1 ? 1 : Math.round(SoldPercent),
    ships: ShipmentsStartTimeTxt ? `预计开始发货时间：${ShipmentsStartTimeTxt}` : '',
  }
}
