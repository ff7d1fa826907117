import type { KeptProduct, FavouriteProduct } from '@/platform/keptGoods.ts'
import type { CardPrice } from '@/shared/product/card.ts'

const saleKind = ({ IsSalesPresell, PresellType }: KeptProduct): string | undefined =>
  IsSalesPresell ? (Number(PresellType) === 1 ? '(预售价)' : '(秒杀价)') : undefined

/** The price on a favourite's card: in a presale or flash sale that of the sale. A price on request has no unit. */
export function favouritePrice(product: FavouriteProduct): CardPrice {
  if (product.IsSalesPresell) {
    return { price: product.PresellPrice ?? 0, unit: product.PresellUnitName, kind: saleKind(product) }
  }
  if (product.IsAllowPriceName) return { price: product.PriceName ?? '' }
  return { price: product.OrderPrice, unit: product.UnitName }
}

/** What the goods cost now comes as `OrderPrice`, in a sale too. */
export const footmarkPrice = (product: KeptProduct): CardPrice => ({
  price: product.IsAllowPriceName ? (product.PriceName ?? '') : product.OrderPrice,
  unit: product.UnitName,
  kind: saleKind(product),
})
