/*
 * Turns a priced bill into the lines that the client shows, for an order or for a cart. Order
 * lines are the base: goods fields from one helper, the sums of the whole bill, and any choice of
 * gifts. Cart lines are built on top of them and add what only a cart needs, such as ticks, stock
 * and units. Gift rules are also made for the promotions call, so their shape is shared.
 */
import type { CartLine, GiftCheck, GiftRule } from '../../src/platform/cart.ts'
import { categoryName, isOffered, specText, unitText } from '../goods/catalogue.ts'
import { presellNow } from '../goods/presell.ts'
import { findShop } from '../goods/samples/shops.ts'
import { depositNameOf } from '../pay/deposits.ts'
import { moment } from '../reading.ts'
import type { State } from '../state.ts'
import { baseText, goodsData } from './basket.ts'
import type { CartEntry } from './cart.ts'
import { orderGift, type EarnedGift } from './promotions.ts'
import type { Bill, PricedLine } from './totals.ts'

type Gift = Bill['gifts'][number]

/** The lines of a bill as the client gets them, each with the sums of the whole. */
export function orderLines(state: State, customer: string, bill: Bill, promotion = ''): CartLine[] {
  // A choice exists only with more than one offer. A gift with a single offer needs no question,
  // so it appears neither here nor in `checks`.
  const orderGifts = bill.gifts.find((gift) => isOrderGift(gift) && gift.offers.length > 1)
  const checks: GiftCheck[] = bill.gifts
    .filter(({ offers }) => offers.length > 1)
    .map(({ promotion, name, chosen }) => ({
      PName: name,
      promotionId: promotion,
      isSelect: chosen.length > 0,
    }))
  // Repeated on every line, so these sums must be read from one line and never added up over the
  // lines.
  const whole = {
    OldSumPrice: bill.oldSum,
    NewSumPrice: bill.total,
    TotalDiscountPrice: bill.discount,
    DistributionPrice: bill.distribution,
    TotalLoadingFee: bill.loadingFee,
    IsOrderParticipatePromotion: bill.cut > 0,
    PromotionOrderPrice: bill.cut,
    CombinedPrice: 0,
    PointDeduction: bill.points,
    PromotionCheck: JSON.stringify(checks),
    OrderPromotionRuleData: orderGifts ? giftRule(state, orderGifts) : undefined,
  }
  return bill.lines.map((line) => {
    // A line that joins nothing looks for undefined and finds no gift, so all the choice fields
    // below stay off.
    const gift = bill.gifts.find((one) => one.promotion === line.joins?.id)
    const isChoice = gift !== undefined && gift.offers.length > 1
    return {
      ...goods(line),
      ...whole,
      CustomerId: customer,
      IsSalesPresell: line.presell !== undefined,
      PromotionMainId: promotion,
      PromotionRuleData: isChoice ? giftRule(state, gift) : undefined,
      IsOneMore: isChoice,
      IsSelectGift: isChoice && gift.chosen.length > 0,
      ProductPromotionflag: isChoice ? 'product' : '',
      DepositCategoryName: line.isGift ? '' : depositNameOf(state, customer, line.product),
      IsAllowReceiveTime: !line.isGift && line.product.family.cargoPeriod !== '',
    }
  })
}

/** The lines of a cart: what isn't ticked keeps its usual price. */
export function cartLines(state: State, customer: string, entries: CartEntry[], bill: Bill): CartLine[] {
  // Emptying the gifts switches off every gift choice, so `PromotionCheck` becomes "[]", while the
  // bill's sums stay as they are.
  const lines = orderLines(state, customer, { ...bill, gifts: [] })
  // The entries lead, which keeps the cart's order and leaves out gift lines, as they have no
  // entry. An entry without a line in the bill is skipped.
  return entries.flatMap((entry) => {
    const line = lines.find(({ IdStr }) => IdStr === entry.id)
    const product = bill.lines.find(({ id }) => id === entry.id)?.product
    if (!line || !product) return []
    const { family } = product
    // Ordinary goods pass at once. Presale goods need a running presale with some quantity left
    // for this customer.
    const isLeft = !line.IsSalesPresell || (presellNow(family, state, customer)?.limit ?? 0) > 0
    const canSelect = isOffered(product) && family.isOrder && isLeft
    // Fields after the spread replace those of the order line; `IsSalesPresell` turns from a
    // boolean into a text. A ticked entry that can't be selected is shown unticked, but its stored
    // tick isn't changed. A closed unit is still offered if the entry already uses it, so the
    // current unit is in the list.
    return {
      ...line,
      PromotionMainId: entry.promotion,
      IsSalesPresell: line.IsSalesPresell ? (family.presell?.id ?? 'default') : 'default',
      IsChecked: entry.isChecked && canSelect,
      IsCanSelect: canSelect,
      StockQty: state.stock.get(product.id) ?? 0,
      IsAllowSurpass: entry.customSpecs !== '',
      Conversion: family.units.find(({ id }) => id === entry.unit)?.conversion ?? 1,
      ProductCode: product.code,
      CategoryName: categoryName(family.category),
      CreateTime: moment(entry.at),
      MinOrderCount: family.min,
      MaxOrderCount: family.max,
      UnitList: family.units
        .filter(({ id, isClosed }) => !isClosed || id === entry.unit)
        .map((unit) => ({
          IdStr: unit.id,
          Name: unitText(family, unit),
          Conversion: unit.conversion,
        })),
    }
  })
}

function goods(line: PricedLine) {
  const { product, unit } = line
  // "" for a product without pictures. The file name is what follows the last slash: "/room/a.svg"
  // gives "a.svg". Without a slash `lastIndexOf` gives -1, so the slice starts at 0 and keeps the
  // whole text.
  const picture = product.pictures[0] ?? ''
  return {
    IdStr: line.id,
    ...goodsData(line),
    ModleNum: product.model,
    UnitIdStr: unit.id,
    MinUnitConvertValue: baseText(line),
    Count: line.count,
    MarkPrice: line.price,
    OldPrice: line.oldPrice,
    OrderPriceType: line.isMemberPrice ? 1 : 0,
    SaveImgName: picture.slice(picture.lastIndexOf('/') + 1),
    Description: line.isGift ? '【赠品】' : '',
    RuleName: line.isGift ? '' : (line.presell?.name ?? line.joins?.ruleName ?? ''),
    IsAcross: line.presell !== undefined,
    IsParticipatePromotion: line.joins !== undefined,
    ProductPromotionOrderPrice: line.cutShare,
    ProductCombinedPrice: 0,
    IsPromotionedChangePrice: line.price !== line.oldPrice,
    CustomSpecs: line.customSpecs,
    WIdStr: line.package,
    ShopAffidataId: product.family.shop,
    ShopName: findShop(product.family.shop)?.name ?? '',
  }
}

const isOrderGift = ({ promotion }: Gift) => promotion === orderGift.id

/**
 * Describes a promotion's gifts with all offers, chosen or not. An offer can be selected only if
 * stock covers its full count: 2 in stock for a gift of 3 is refused, and a product without a
 * stock entry counts as 0.
 */
export function giftRule(state: State, gift: EarnedGift): GiftRule {
  return {
    PromotionIdStr: gift.promotion,
    RuleName: gift.name,
    SpeciesCount: 1,
    RuleContentList: gift.texts,
    GiftList: gift.offers.map(({ product, count }) => {
      const picture = product.pictures[0] ?? ''
      return {
        ProductIdStr: product.id,
        PName: product.family.name,
        SpeName: specText(product),
        ModelNum: product.model,
        ProductCode: product.code,
        UnitName: product.family.units[0]?.name ?? '',
        ImgWebUrl: picture,
        SaveImgName: picture.slice(picture.lastIndexOf('/') + 1),
        Count: count,
        IsCanSelect: (state.stock.get(product.id) ?? 0) >= count,
      }
    }),
  }
}
