/*
 * Turns chosen product ids into the texts and pictures that a poster shows. loadPosterGoods asks
 * the platform for at most posterRoom of them and passes each row through posterItem, which writes
 * a promotion price with its period or else a share price. The caller gets at least one item or an
 * exception.
 */
import { GetMaterialPosterList } from '@/platform/sharing.ts'
import { GetProductPageSupplierList, type SupplyProductListItem } from '@/platform/supplyGoods.ts'
import { formatMoney } from '@/kit/format/money.ts'
import type { Session } from '@/kit/session/session.ts'
import type { GoodsPosterItem } from '@/shared/share/poster/promotionPosters.ts'
import { PosterFault } from '@/shared/share/shareForm.ts'
import { supplyQuery } from '@/shared/supplyGoods/supplyQuery.ts'

/** How many goods have room on a poster. */
export const posterRoom = 3

export const loadGrounds = (session: Session, type: 1 | 2) =>
  GetMaterialPosterList({ mid: session.ParentmanufacturersId, affidataId: session.manufacturersId, type })

/** Goods as they stand on a poster. Fails when none of them is sold any more. */
export async function loadPosterGoods(session: Session, ids: readonly string[]): Promise<GoodsPosterItem[]> {
  // pageSize repeats posterRoom as text, so the two must change together. Of five ids, the first
  // three are asked for.
  const { data, failed } = await GetProductPageSupplierList({
    paraJson: supplyQuery(session, 1, {
      productIdStr: ids.slice(0, posterRoom).join(),
      pageSize: '3',
      isPack: 'false',
    }),
  })
  // The list can be empty after a failed request as well as when nothing matches; failed decides
  // which of the two the user is told.
  if (!data?.length) throw new PosterFault(failed ? '商品加载失败' : '商品已下架，请重新选择')
  return data.map(posterItem)
}

/** "2026-12-24 10:00" */
const minuteOf = (time = ''): string => time.slice(0, 16).replace('T', ' ')

export function posterItem(row: SupplyProductListItem): GoodsPosterItem {
  const { Name, ModelNum, ImgWebUrl: img, SalePressll: sale, ShareProductData: share } = row
  const item = { img, Name, ModelNum: ModelNum ? `型号：${ModelNum}` : '' }
  // Number lets 1 and "1" both count as running. Without SalePressll it gives NaN, and the share
  // price below is used.
  if (Number(sale?.State) === 1) {
    const PromotionName = Number(sale?.Type) === 1 ? '预售' : '秒杀'
    return {
      ...item,
      PromotionName,
      price: `${PromotionName}价：${formatMoney(sale?.PresellPrice ?? 0)}`,
      time: `${minuteOf(sale?.StartTime)} - ${minuteOf(sale?.EndTime)}`,
    }
  }
  // SharePriceName is shown as written, without formatMoney. Without share data there is no price,
  // and the next line makes it "".
  const price = share?.IsAllowSharePriceName ? share.SharePriceName : share && formatMoney(share.SharePrice)
  return { ...item, PromotionName: row.PromotionName ?? '', price: price ?? '' }
}
