import type { ProductListItem } from '@/platform/goods.ts'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'
import { withMaterial } from '@/shared/goodsSpec/choice.ts'
import { isFlashSaleAhead, offerOf } from '@/shared/goodsSpec/offer.ts'
import { shownPrice } from '@/shared/goodsSpec/price.ts'
import type { SpecProduct } from '@/shared/goodsSpec/useSpecProduct.ts'
import { newOrderLine } from '@/shared/orders/addedGoods.ts'
import { cardPrice, memberPrice, specCount } from '@/shared/product/card.ts'
import { refusalOf } from '@/shared/product/orderRules.ts'
import type { Session } from '@/kit/session/session.ts'

/** Whether a specification, or a made-to-measure one, must be chosen before the goods can be ticked. */
export const hasChoice = (row: ProductListItem): boolean => specCount(row) > 0 || row.SPUCustomType === 1

/** Why goods can't be added to an order, as their row says it; undefined when they can. */
export const rowRefusal = (row: ProductListItem): string | undefined =>
  (refusalOf(row, { onRequest: '价格面议', closed: '暂不可订' }) ?? offerOf(row).closed) || undefined

type PriceSession = Pick<Session, 'IsMember' | 'IsMemberCard' | 'MemberPriceName'>

/** Makes an order line of a product as the list shows it. */
export function lineOfRow(row: ProductListItem, session: PriceSession): StaffOrderLine {
  // Until a flash sale starts, its goods have their usual price.
  const priced = isFlashSaleAhead(row) ? { ...row, IsSalesPresell: false, IsAllowPriceName: false } : row
  const member = memberPrice(priced, session)
  const Price = member?.for === 'member' ? member.price : Number(cardPrice(priced).price) || 0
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
