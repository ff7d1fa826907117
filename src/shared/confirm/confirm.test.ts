/*
 * Checks the path from goods that other pages left to what an order asks for, shows and costs.
 * chooseHandOver picks the kind of order, buyCartOf turns cart lines into entries of that kind,
 * and keepRemarks carries remarks over from an earlier load. Totals, price texts, coupons and
 * gifts are tested on the same sort of cart lines. The shared fixtures hold neutral values, so
 * each case names just the figures that matter to it.
 */
import { describe, expect, test } from 'vitest'
import type { CartLine, GiftRule, LinkagePackageEntry, SaleEntry } from '@/platform/cart.ts'
import type { OrderCoupon } from '@/platform/goods.ts'
import { buyCartOf, keepRemarks } from './buyCart.ts'
import { couponOrderOf, couponRule } from './couponOrder.ts'
import { chooseGifts, linesWithGiftChoice } from './gifts.ts'
import { chooseHandOver, type LeftGoods } from './handOver.ts'
import { formerPriceText } from '@/shared/orders/lineTexts.ts'
import { orderTotals } from './totals.ts'

/**
 * The sums of the order are 0 here, so that a case sets only those it is about. The spread comes
 * last and wins over the defaults, and the cast allows fields that no test reads to be absent.
 */
const line = (more: Partial<CartLine> = {}): CartLine =>
  ({
    IdStr: '1',
    ProductIdStr: 'P1',
    Count: 2,
    MarkPrice: 8,
    OldPrice: 10,
    UnitIdStr: 'U1',
    UnitName: '箱',
    OldSumPrice: 0,
    TotalDiscountPrice: 0,
    DistributionPrice: 0,
    TotalLoadingFee: 0,
    PointDeduction: null,
    ...more,
  }) as CartLine

const buyNow: SaleEntry = {
  flag: 'buynow',
  salePid: 'P1',
  saleCount: '3',
  unitId: 'U1',
  customSpecs: 'M1',
  activeId: 'A1',
}
const reserve: SaleEntry = { flag: 'productlist', salePid: 'P2', saleCount: '1', salePressId: '88' }
const fixPackageList = [{ wid: 'W1', pid: 'P3', count: 2, IsFixed: true }]
const linkagePackageList: LinkagePackageEntry[] = [
  { wid: 'W1', flag: 'WHPackageConfimorder', saleCount: 2, salePid: 'P1', GroupId: 'G1' },
]
/**
 * What becomes of buyNow in the JSON text: salePid turns into pid, saleCount into buycount and
 * activeId into promotionId. The count stays a string.
 */
const buyNowLine = {
  pid: 'P1',
  promotionId: 'A1',
  buycount: '3',
  unitId: 'U1',
  customSpecs: 'M1',
  flag: 'buynow',
}

describe('what is to be ordered', () => {
  // Later kinds overwrite earlier ones, so each row that leaves goods of several kinds shows which
  // one wins. With a purchase followed by a reservation, the last entry sets the type, yet both go
  // into the JSON text: the first is rewritten, the second passes unchanged.
  test.for<[string, LeftGoods, string, unknown]>([
    ['the cart', {}, 'Confimorder', ''],
    ['a shopping list', { promotionMainId: '7' }, 'PromConfimorder', ''],
    ['goods bought at once', { saleData: [buyNow] }, 'BuyNowConfimorder', [buyNowLine]],
    ['a reservation', { saleData: [buyNow, reserve] }, 'SaleConfimorder', [buyNowLine, reserve]],
    [
      'a fixed package over a product',
      { saleData: [buyNow], fixPackageList },
      'PackageConfimorder',
      [{ wid: 'W1', saleCount: 2, salePid: 'P3', IsFixed: true }],
    ],
    [
      'a linked package over all',
      { promotionMainId: '7', fixPackageList, linkagePackageList },
      'WHPackageConfimorder',
      linkagePackageList,
    ],
  ])('%s', ([, left, type, goods]) => {
    const { getDataType, bugNowJsonData, isSaleOrder } = chooseHandOver(left)
    expect(getDataType).toBe(type)
    // Goods in a cart leave the text empty. The && then yields that empty string itself, as
    // JSON.parse would throw on it.
    expect(bugNowJsonData && JSON.parse(bugNowJsonData)).toEqual(goods)
    // The flag tells whether sale goods were left, not whether they won: it stays true when a
    // fixed package takes over the type.
    expect(isSaleOrder).toBe(!!left.saleData)
  })

  // Has a value for every field that some kind of order sends, so that an entry with a field too
  // many fails the comparison.
  const goods = line({ IsSalesPresell: true, CustomSpecs: 'M1', WIdStr: 'W1' })
  // Its Description keeps it out of the order; isOrdered doesn't look at IsGift.
  const gift = line({ ProductIdStr: 'G', Description: '【赠品】', IsGift: true })
  // Counts are text for carts, reservations and fixed packages, but stay numbers for goods bought
  // at once and linked packages; toEqual tells '2' from 2. The presale id is taken from the
  // hand-over, so a presale line in a plain cart still sends an empty one.
  test.for<[LeftGoods, unknown]>([
    [{}, { salesPresid: '', pid: 'P1', buycount: '2' }],
    [{ promotionMainId: '7' }, { salesPresid: '', pid: 'P1', promotionMainId: '7', buycount: '2' }],
    [{ saleData: [reserve] }, { salesPresid: '88', pid: 'P1', buycount: '2' }],
    [
      { saleData: [buyNow] },
      { promotionId: 'A1', pid: 'P1', buycount: 2, customSpecs: 'M1', flag: 'buynow', unitId: 'U1' },
    ],
    [{ fixPackageList }, { wid: 'W1', pid: 'P1', buycount: '2', IsFixed: 'true' }],
    [{ linkagePackageList }, { pid: 'P1', buycount: 2, flag: 'whPackage', wid: 'W1', unitId: 'U1' }],
  ])('orders the goods and leaves gifts to the platform: %j', ([left, entry]) => {
    expect(buyCartOf([goods, gift], chooseHandOver(left), left.promotionMainId ?? '')).toEqual([entry])
  })

  test('remarks of goods that come from no cart outlive another load', () => {
    const handOver = chooseHandOver({ saleData: [buyNow] })
    const entries = buyCartOf([line(), line({ IdStr: '2' })], handOver, '')
    // The count of 9 differs from the new 2 on purpose: entries are matched by pid alone, and only
    // the remark is taken over.
    const former = [{ pid: 'P1', buycount: 9, remark: '裁边' }]
    // A former entry is used up once matched, so the second P1 line finds none left and stays
    // without a remark.
    const kept = keepRemarks(entries, former, handOver)
    expect(kept.map(({ remark, buycount }) => [remark, buycount])).toEqual([
      ['裁边', 2],
      [undefined, 2],
    ])
    // Now the former P1 without a remark comes first and is used up by the first line, which
    // leaves the remark to the second.
    const second = keepRemarks(entries, [{ pid: 'P1', buycount: 2 }, ...former], handOver)
    expect(second.map(({ remark }) => remark)).toEqual([undefined, '裁边'])
    // For a cart nothing is taken over, because the server keeps those remarks.
    expect(keepRemarks(entries, former, chooseHandOver({}))).toEqual(entries)
  })
})

describe('totals', () => {
  const points = (DeductionPrice: number) => ({ DeductionPrice }) as CartLine['PointDeduction']
  const fee = { IsLoadingFeePower: true }

  // The sums stand on the last line, as one line speaks for the whole order. In the third row 0.3
  // - 0.1 - 0.2 gives a tiny negative number in binary but must count as 0; in the fourth 100 - 30
  // - 80 + 5 is -5. Both are raised to 0.01, which isRaised reports.
  test.for<[string, Partial<CartLine>, string, boolean]>([
    ['discounts, relief, points and fee', { OldSumPrice: 100, TotalDiscountPrice: 30.1 }, '69.90', false],
    ['the fee is added', { OldSumPrice: 100, TotalLoadingFee: 5 }, '105.00', false],
    [
      'no traces of binary fractions',
      { OldSumPrice: 0.3, TotalDiscountPrice: 0.1, DistributionPrice: 0.2 },
      '0.01',
      true,
    ],
    [
      'never less than a cent',
      { OldSumPrice: 100, TotalDiscountPrice: 30, PointDeduction: points(80), TotalLoadingFee: 5 },
      '0.01',
      true,
    ],
  ])('%s', ([, order, payable, isRaised]) => {
    expect(orderTotals([line(), line(order)], fee)).toMatchObject({ payable, isRaised })
  })

  test('after another coupon or other points', () => {
    const lines = [line({ OldSumPrice: 55, TotalLoadingFee: 5 })]
    // Terms that replace those on the line once the customer has chosen again.
    const changed = {
      PointDeduction: points(1.5),
      TotalDiscountPrice: 2,
      CouponPrice: 3,
      DistributionPrice: 0,
    }
    const total = (terms: Parameters<typeof orderTotals>[1]) => orderTotals(lines, terms, changed).payable
    // The figures fit 2 pieces at the old price of 10, less 2, 3 and 1.5, plus the fee of 5.
    // Without the right to a loading fee the 5 drops out.
    expect(total(fee)).toBe('18.50')
    expect(total({ IsLoadingFeePower: false })).toBe('13.50')
    // Staff can set the loading fee, and grant a special price.
    expect(total({ ...fee, loadingFee: '0.00' })).toBe('13.50')
    expect(total({ ...fee, loadingFee: '8.00', specialDiscount: '1.50' })).toBe('12.00')
    // For reserved goods the platform's own sum counts, not that of the lines.
    expect(total({ ...fee, salePressId: '88' })).toBe('53.50')
  })

  test('nothing to order', () => {
    expect(orderTotals([], fee)).toMatchObject({ lineCount: 0, quantity: 0, payable: '0.01', isRaised: true })
  })
})

// The former price shows only for a line with a rule name, no combined price and a current price
// below the old one: 8 against 10 does, 10.001 against 10 doesn't.
test('what a line cost before its promotion', () => {
  const former = (more: Partial<CartLine>) => formerPriceText(line({ RuleName: '秒杀', ...more }))
  expect(former({ ProductCombinedPrice: 0 })).toBe('原价:¥10.00/箱')
  expect(former({ ProductCombinedPrice: 2 })).toBe('')
  expect(former({ ProductCombinedPrice: 0, MarkPrice: 10.001 })).toBe('')
  expect(former({ RuleName: '' })).toBe('')
})

describe('coupons', () => {
  // A discount coupon shows its rate and leaves out the CouponPrice of 30. A threshold of 0 drops
  // the condition from the text.
  test.for<[Partial<OrderCoupon>, string]>([
    [{ Type: 1, Threshold: 0, CouponPrice: 10 }, '立减10'],
    [{ Type: 1, Threshold: 100, CouponPrice: 10.5 }, '满100元减10.5'],
    [{ Type: 3, Threshold: 200, Discount: 8.5, CouponPrice: 30 }, '满200元打8.5折'],
  ])('%j', ([coupon, rule]) => expect(couponRule(coupon as OrderCoupon)).toBe(rule))

  test('see the whole order, gifts included', () => {
    // The gift stands last, so the header takes its sums: 0.3 - 0.1 must be exactly 0.2, where
    // plain subtraction gives 0.19999999999999998. An empty presale id is sent as the number 0.
    const order = couponOrderOf([line(), line({ IsGift: true, OldSumPrice: 0.3, TotalDiscountPrice: 0.1 })], {
      customerId: 'C1',
      salePressId: '',
    })
    expect(order?.header).toMatchObject({ CustomerId: 'C1', NewSumPrice: 0.2 })
    expect(order?.lines.map(({ IsGift, SalesPresellId }) => [IsGift, SalesPresellId])).toEqual([
      [undefined, 0],
      [true, 0],
    ])
  })
})

describe('gifts', () => {
  const rule = (id: string, SpeciesCount = 1): GiftRule => ({
    PromotionIdStr: id,
    RuleName: '',
    SpeciesCount,
    RuleContentList: [],
    GiftList: ['G1', 'G2', 'G3'].map((ProductIdStr) => ({
      ProductIdStr,
      PName: ProductIdStr,
      SpeName: '',
      ModelNum: '',
      ProductCode: '',
      UnitName: '',
      ImgWebUrl: '',
      SaveImgName: '',
      Count: 1,
      IsCanSelect: ProductIdStr !== 'G3',
    })),
  })

  test('the first line of each promotion offers the choice', () => {
    const of = (id: string, IsOneMore = true) => line({ PromotionRuleData: rule(id), IsOneMore })
    // The first A line has IsOneMore false, so it is passed over without using up the promotion,
    // and the second one offers the choice. The last line has no promotion at all.
    const lines = [of('A', false), of('A'), of('A'), of('B'), line()]
    expect([...linesWithGiftChoice(lines)]).toEqual([lines[1], lines[3]])
  })

  test('a choice takes the place of the former one of its promotion', () => {
    // Gives the refusal, or each gift as promotion and product, so that one comparison covers both
    // outcomes.
    const choose = (id: string, count: number, ids: string[], former = [] as never[]) => {
      const choice = chooseGifts(rule(id, count), 'f', ids, former)
      return 'refusal' in choice
        ? choice.refusal
        : choice.gifts.map(({ PromotionId, Id }) => `${PromotionId} ${Id}`)
    }
    const first = chooseGifts(rule('A'), 'f', ['G1'], [])
    const held = ('gifts' in first ? first.gifts : []) as never[]
    expect(choose('B', 2, ['G1', 'G2'], held)).toEqual(['A G1', 'B G1', 'B G2'])
    expect(choose('A', 1, ['G2'], held)).toEqual(['A G2'])
    // With nothing chosen the text depends on the other promotions: without gifts of theirs it
    // asks for a choice, while with the held gift of A it names the allowed number.
    expect(choose('A', 2, [])).toBe('请选择其中2种赠品')
    expect(choose('B', 2, [], held)).toBe('只能选择其中2种赠品')
    // G3 can't be selected and is dropped before counting, which leaves 1 of the 2 that are
    // needed.
    expect(choose('A', 2, ['G1', 'G3'])).toBe('只能选择其中2种赠品')
  })
})
