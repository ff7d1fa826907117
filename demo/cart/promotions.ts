import type Big from 'big.js'
import { findProduct, type Product, type Promotion, type PromotionRule } from '../goods/catalogue.ts'
import { promotionTexts } from '../goods/samples/promotions.ts'
import { baseUnits, type BasketLine } from './basket.ts'

/** Goods for nothing that a basket has earned. */
export interface EarnedGift {
  /** The promotion; "order" for the gift of the whole order. */
  promotion: string
  name: string
  /** What it gives, in words. */
  texts: string[]
  /** More than one: the customer chooses one of them. */
  offers: { product: Product; count: number }[]
}

type Gift = Extract<PromotionRule, { kind: 'gift' }>

/** From this amount on, an order of the manufacturer comes with a gift of the customer's choice. */
export const orderGift = {
  manufacturer: '1001',
  id: '7009',
  name: '订单',
  ruleName: '订单满赠',
  text: '订单满5000元，好礼任选其一',
  from: 5000,
  offers: [
    { product: '1005601', count: 1 },
    { product: '1002901', count: 1 },
  ],
}

const ofKind = <Kind extends PromotionRule['kind']>({ rules }: Promotion, kind: Kind) =>
  rules.filter((rule): rule is Extract<PromotionRule, { kind: Kind }> => rule.kind === kind)

const highest = <Rule extends { from: number }>(rules: Rule[], reached: number): Rule | undefined =>
  rules.filter(({ from }) => reached >= from).sort((a, b) => b.from - a.from)[0]

/** What the family's promotion leaves of the price of these lines, which all hold goods of one family. */
export function rateFor(lines: BasketLine[], promotion: Promotion): number {
  const pieces = lines.reduce((sum, line) => sum + baseUnits(line), 0)
  return highest(ofKind(promotion, 'rate'), pieces)?.rate ?? 1
}

export function cutFor(amount: Big, promotion: Promotion): number {
  return highest(ofKind(promotion, 'cut'), amount.toNumber())?.off ?? 0
}

export function giftFor(lines: BasketLine[], promotion: Promotion): EarnedGift | undefined {
  const pieces = lines.reduce((sum, line) => sum + baseUnits(line), 0)
  const best = highest(ofKind(promotion, 'gift'), pieces)
  if (!best) return undefined
  return {
    promotion: promotion.id,
    name: promotion.ruleName,
    texts: promotionTexts(promotion, '件'),
    offers: offered(ofKind(promotion, 'gift').filter(({ from }) => from === best.from)),
  }
}

export function orderGiftFor(manufacturer: string | undefined, amount: Big): EarnedGift | undefined {
  return amount.lt(orderGift.from) ? undefined : orderGiftOf(manufacturer)
}

/** The gift that an order can earn, whatever it comes to. */
export function orderGiftOf(manufacturer: string | undefined): EarnedGift | undefined {
  if (manufacturer !== orderGift.manufacturer) return undefined
  return {
    promotion: orderGift.id,
    name: orderGift.name,
    texts: [orderGift.text],
    offers: offered(orderGift.offers),
  }
}

function offered(rules: Pick<Gift, 'product' | 'count'>[]): EarnedGift['offers'] {
  return rules.flatMap(({ product, count }) => {
    const found = findProduct(product)
    return found ? [{ product: found, count }] : []
  })
}
