import Big from 'big.js'
import type { BasketLine } from '../cart/basket.ts'
import type { Product } from '../goods/catalogue.ts'
import { findProduct } from '../goods/catalogue.ts'
import { Refusal } from '../platform.ts'
import { fixedPackages, linkedPackages } from './samplePackages.ts'

/** What a package asks for one of its goods, to the cent. */
export const priceAt = (rate: number, price: number): number =>
  Big(price).times(rate).round(2, Big.roundHalfUp).toNumber()

export const isAmong = (goods: string[], { family }: Product): boolean =>
  goods.some((id) => findProduct(id)?.family === family)

/** The price of goods that a package sells one by one, or in one of its groups. */
export function priceInPackage(id: string, product: Product): number | undefined {
  const fixed = fixedPackages.find((one) => one.id === id)
  const linked = linkedPackages.find((one) => one.id === id)
  const goods = fixed?.goods ?? linked?.groups.flatMap((group) => group.goods) ?? []
  const rate = fixed?.rate ?? linked?.rate
  return rate && isAmong(goods, product) ? priceAt(rate, product.price) : undefined
}

/** Gives the goods of packages their prices there. `isTogether` tells which are bought as a whole. */
export function pricePackages(lines: BasketLine[], isTogether: (index: number) => boolean): BasketLine[] {
  const together = lines.filter((_, index) => isTogether(index))
  const whole = fixedPackages.find(({ id }) => id === together[0]?.package)
  if (whole && (together.length !== whole.goods.length || together.some(({ count }) => count !== 1))) {
    throw new Refusal('套餐商品不完整，请重新选择')
  }
  const shares = whole ? sharesOf(whole.price, together) : new Map<BasketLine, number>()
  return lines.map((line) => ({
    ...line,
    packagePrice: shares.get(line) ?? priceInPackage(line.package, line.product),
  }))
}

/** The price of a whole, spread by what the goods cost. The last takes what rounding leaves. */
function sharesOf(price: number, lines: BasketLine[]): Map<BasketLine, number> {
  const usual = lines.reduce((sum, { product }) => sum.plus(product.price), Big(0))
  let left = Big(price)
  return new Map(
    lines.map((line, index) => {
      const isLast = index === lines.length - 1
      const share = isLast ? left : Big(price).times(line.product.price).div(usual).round(2)
      left = left.minus(share)
      return [line, share.toNumber()]
    }),
  )
}
