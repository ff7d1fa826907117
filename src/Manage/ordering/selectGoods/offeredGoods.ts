import type { ProductListItem } from '@/platform/goods.ts'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'
import { withMaterial } from '@/shared/goodsSpec/choice.ts'
import { shownPrice } from '@/shared/goodsSpec/price.ts'
import type { SpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'
import { newOrderLine } from '@/shared/orders/addedGoods.ts'
import { cardPrice, memberPrice, specCount } from '@/shared/product/card.ts'
import type { Session } from '@/kit/session/session.ts'

/** Whether a specification, or a made-to-measure one, must be chosen before the goods can be ticked. */
export const hasChoice = (row: ProductListItem): boolean => specCount(row) > 0 || row.SPUCustomType === 1

/** Why goods can't be added to an order; undefined when they can. */
export function refusalOf(row: ProductListItem): string | undefined {
  if (row.IsAllowPriceName) return '价格面议'
  if (row.IsOrder === false) return '暂不可订'
  return row.IsSalesPresell && row.PresellState !== 1 ? '活动未开始' : undefined
}

type PriceSession = Pick<Session, 'IsMember' | 'IsMemberCard' | 'MemberPriceName'>

/** Makes an order line of a product as the list shows it. */
export function lineOfRow(row: ProductListItem, session: PriceSession): StaffOrderLine {
  const member = memberPrice(row, session)
  const Price = member?.for === 'member' ? member.price : Number(cardPrice(row).price) || 0
  return newOrderLine({
    ProductIdStr: row.IdStr,
    PName: row.Name,
    ModelNum: row.ModelNum,
    ImgWebUrl: row.ImgWebUrl,
    UnitId: row.UnitIdStr,
    UnitName: row.UnitName,
    OrderCount: Math.max(1, row.MinOrderCount ?? 0),
    Price,
  })
}

/** Makes an order line of the chosen specification and unit; undefined until the product has loaded. */
export function lineOfChoice(goods: SpecProduct, session: PriceSession): StaffOrderLine | undefined {
  const { product, chosen, unit } = goods
  if (!product) return
  return newOrderLine({
    ProductIdStr: chosen.productId,
    PName: product.Name,
    ModelNum: product.ModelNum ?? '',
    SpeName: chosen.specText,
    ImgWebUrl: product.ProductImgList?.[0]?.ImgWebUrl ?? '',
    UnitId: chosen.unitId,
    UnitName: unit?.Name ?? product.UnitName ?? '',
    OrderCount: chosen.count,
    Price: Number(shownPrice(product, session, unit).price) || 0,
    CustomSpecs: withMaterial(chosen.customSpecs),
  })
}
