/*
 * Holds the member cards with the periods for which they are sold, and turns them into the
 * client's records. A purchase stores only a rule's id, and findCardRule leads from there back to
 * the card. It also finds cards that are gone, so that their holders keep them, while cardsOnSale
 * leaves those out.
 */
import type { MemberCard, MemberCardRule } from '../../src/platform/MemberCard.ts'
import { couponTerms } from '../coupons/coupon.ts'
import { findCoupon } from '../coupons/sampleCoupons.ts'

/** A period for which a card can be bought. */
export interface CardRule {
  /**
   * Must be unique across all cards, as findCardRule stops at the first match, and made of digits
   * only: cardOrdered reads '7723' out of '7803_7723' with a digits pattern.
   */
  id: string
  name: string
  /**
   * The amount asked must equal this exactly, or prepareCard refuses the purchase.
   */
  price: number
  formerPrice: number
  /** How long it lasts: a number of days (0), months (1) or years (2). */
  lasts: [value: number, type: 0 | 1 | 2]
  /**
   * Given once, when the purchase is booked; 0 means no gift.
   */
  points: number
  /** Ids of coupon offers, and how many of each. */
  coupons: [offer: string, count: number][]
}

/**
 * All fields but manufacturer, isGone and rules already have the client's names, so cardData can
 * pass them on unchanged.
 */
export interface Card extends Omit<MemberCard, 'RuleList'> {
  manufacturer: string
  /** Can't be bought any more; who has it keeps it. */
  isGone?: boolean
  rules: CardRule[]
}

/**
 * For example, '7722' lasts [3, 1], three months, and costs 69, formerly 99; it brings one coupon
 * of offer '7502' and, by default, no points.
 */
const rule = (
  id: string,
  name: string,
  lasts: CardRule['lasts'],
  [price, formerPrice]: [number, number],
  { points = 0, coupons = [] }: Partial<CardRule> = {},
): CardRule => ({ id, name, lasts, price, formerPrice, points, coupons })

const terms = (lines: string[]) =>
  `<ol>${lines.map((line) => `<li>${line}</li>`).join('')}</ol><p>如有疑问，请&amp;nbsp;联系您的业务员。</p>`

/**
 * heldCard compares these objects by identity to tell a renewal from a change of card, so lookups
 * must hand out the objects themselves, not copies. cardsOnSale doesn't sort, so the cheapest has
 * to be written first.
 */
export const cards: Card[] = [
  {
    manufacturer: '1001',
    CardIdStr: '7701',
    CardName: '银卡会员',
    Discount: 95,
    IsPointMultiple: false,
    PointMultiple: 0,
    IsPointMultipleForBirthday: true,
    PointMultipleForBirthday: 2,
    DescriptionWebUrl: terms(['付款成功后立即生效。', '会员价适用于标有会员价的商品。']),
    rules: [rule('7711', '季卡', [3, 1], [39, 59]), rule('7712', '年卡', [1, 2], [99, 159], { points: 100 })],
  },
  {
    manufacturer: '1001',
    CardIdStr: '7702',
    CardName: '金卡会员',
    Discount: 92,
    IsPointMultiple: true,
    PointMultiple: 1.5,
    IsPointMultipleForBirthday: true,
    PointMultipleForBirthday: 2,
    DescriptionWebUrl: terms([
      '付款成功后立即生效，续费从原到期日起顺延。',
      '会员价适用于标有会员价的商品，预售、秒杀和套餐商品除外。',
      '礼包中的积分和优惠券随会员卡一起到账。',
    ]),
    rules: [
      rule('7721', '体验卡', [30, 0], [19.9, 29.9]),
      rule('7722', '季卡', [3, 1], [69, 99], { coupons: [['7502', 1]] }),
      rule('7723', '年卡', [1, 2], [199, 299], {
        points: 500,
        coupons: [
          ['7501', 2],
          ['7503', 1],
          ['7502', 1],
        ],
      }),
    ],
  },
  {
    manufacturer: '1001',
    CardIdStr: '7703',
    CardName: '钻石卡会员',
    Discount: 88,
    IsPointMultiple: true,
    PointMultiple: 3,
    IsPointMultipleForBirthday: false,
    PointMultipleForBirthday: 0,
    DescriptionWebUrl: '',
    rules: [
      rule('7731', '年卡', [1, 2], [599, 799], { points: 2000, coupons: [['7504', 1]] }),
      rule('7732', '三年卡', [3, 2], [1499, 2397], { points: 8000, coupons: [['7504', 3]] }),
    ],
  },
]

/** The cheapest stands first. */
export const cardsOnSale = (manufacturer = ''): Card[] =>
  cards.filter((one) => one.manufacturer === manufacturer && !one.isGone)

export function findCardRule(id: string): { card: Card; rule: CardRule } | undefined {
  for (const card of cards) {
    const rule = card.rules.find((one) => one.id === id)
    if (rule) return { card, rule }
  }
  return undefined
}

/**
 * manufacturer and isGone are taken out by name and dropped. Another internal field added to Card
 * would reach the client unless it is taken out here too.
 */
export function cardData({ manufacturer: _, isGone: __, rules, ...card }: Card): MemberCard {
  return { ...card, RuleList: rules.map(ruleData) }
}

const ruleData = ({ id, name, price, formerPrice, points, coupons }: CardRule): MemberCardRule => ({
  RuleIdStr: id,
  RuleName: name,
  Price: price,
  OldPrice: formerPrice,
  IsGiftPoint: points > 0,
  GiftPointValue: points,
  IsGiftCoupon: coupons.length > 0,
  CouponList: coupons.flatMap(([id, MaxQty]) => {
    // An offer that no longer exists is left out of the list. MaxQty is written after the terms,
    // so the rule's count wins.
    const offer = findCoupon(id)
    return offer ? [{ ...couponTerms(offer), MaxQty }] : []
  }),
})
