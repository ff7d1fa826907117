/*
 * Turns a product's details into the texts of its poster. If there is a sale, it sets the second
 * price, the type and the time; otherwise the price for others is shown and the type stays
 * undefined.
 */
import type { SupplyProductDetail } from '@/platform/supplyGoods.ts'
import { moment } from '@/kit/format/date.ts'
import { formatMoney } from '@/kit/format/money.ts'
import type { ProductPosterTexts } from '@/shared/share/poster/productPoster.ts'
import { priceForOthers } from '@/shared/share/productShare.ts'

type Sale = NonNullable<SupplyProductDetail['SalePressll']>

/**
 * 99 with the unit 箱 becomes ¥99.00/箱; without a unit the slash is left out too.
 */
const priceOfSale = ({ PresellPrice, UnitName0 }: Sale): string =>
  formatMoney(PresellPrice, '¥') + (UnitName0 ? `/${UnitName0}` : '')

/** The texts of a product's poster, without those about the contact. */
export function posterTexts(
  product: SupplyProductDetail,
  pSpecName: string,
  shows: { isShowPrice: boolean; isShowMarkPrice: boolean },
): ProductPosterTexts {
  const { Name, ModelNum = '', MarketPrice, SalePressll: sale, PromotionName } = product
  // Also true without a sale, as only the state 未开始 counts as not started.
  const isStarted = sale?.StateValue !== '未开始'
  // A sale that hasn't started counts down to its start, any other to its end.
  const end = moment(isStarted ? sale?.EndTime : sale.StartTime)
  return {
    pName: Name,
    pModelName: ModelNum,
    pSpecName,
    pPrice: [
      MarketPrice ? formatMoney(MarketPrice, '¥') : '',
      sale ? priceOfSale(sale) : priceForOthers(product),
    ].join(),
    ...shows,
    PresellType: sale ? (PromotionName?.includes('秒杀') ? 3 : 1) : undefined,
    presellTitle: sale?.Title || PromotionName,
    presellEndTime: end === undefined ? undefined : new Date(end),
    isEnd: isStarted,
    text: '长按识别二维码查看详情',
  }
}
