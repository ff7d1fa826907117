/*
 * Works out prices, stock, sales and presales of goods for one customer and builds list rows from
 * them. `shelfFor` reads the customer's terms and cart once at the start; presales are kept from
 * the first time they are asked for, while stock is read anew each time. A shelf is therefore
 * meant for one request and shouldn't be held longer. `basicsOf` is the common core, which `card`
 * extends and both `familyCard` and `productCard` end in.
 */
import type { ProductListItem } from '../../src/platform/goods.ts'
import type { Manufacturer } from '../company/manufacturers.ts'
import { termsOf, type Customer } from '../customers/customer.ts'
import { cardsOnSale } from '../members/cards.ts'
import { dayAndTime, moment } from '../reading.ts'
import type { State } from '../state.ts'
import { categoryName, findProduct, isOffered, specText, type Family, type Product } from './catalogue.ts'
import { presellNow, presellPrice, type PresellNow } from './presell.ts'
import { memberPrice, usualPrice } from './prices.ts'
import { findShop } from './samples/shops.ts'

export type Shelf = ReturnType<typeof shelfFor>

/** Goods as one customer sees them at this moment. */
export function shelfFor(state: State, { Id }: Manufacturer, customer?: Customer) {
  const terms = termsOf(state, customer)
  /** Percentage of the price that members with the cheapest card pay: customers without a card see that price too. */
  const offered = cardsOnSale(Id)[0]?.Discount
  // Keeps the presale of each family, so that all fields of a row and all rows of a family tell of
  // the same moment.
  const presells = new Map<string, PresellNow | undefined>()
  const inCart = new Map<string, number>()
  // Lines of other customers and those of a promotion's own list are left out.
  for (const { customer: owner, promotion, product, unit, count } of state.cart) {
    if (owner !== customer?.Id || promotion) continue
    // The quantity control of a card counts base units.
    const isBase = !unit || findProduct(product)?.family.units[0]?.id === unit
    // A line in another unit adds 0 but still enters the product. Three base units and two boxes
    // give 3; two boxes alone give 0, yet `familyCard` can see that the product is in the cart.
    inCart.set(product, (inCart.get(product) ?? 0) + (isBase ? Number(count) : 0))
  }

  const stockOf = ({ id }: Product) => state.stock.get(id) ?? 0
  // What has left the stock since the start counts as sold: 120 sold, with stock down from 50 to
  // 42, gives 128. If stock has risen above its start, the difference counts as 0 and doesn't
  // lower the number.
  const soldOf = (product: Product) => product.sold + Math.max(0, product.stock - stockOf(product))
  function presellOf(family: Family) {
    // Asks `has` and not `get`, because undefined is a valid result: a family without a presale
    // would otherwise be worked out again each time.
    if (!presells.has(family.id)) presells.set(family.id, presellNow(family, state, customer?.Id))
    return presells.get(family.id)
  }
  /** Of one base unit, as lists show and sort it. */
  function priceOf(product: Product) {
    // The presale price applies as soon as a presale is announced, not only while it runs;
    // `shareData` waits for the start.
    const now = presellOf(product.family)
    return now ? presellPrice(product, now.presell) : memberPrice(product, terms)
  }

  /** What lists and the product's own page both tell. */
  function basicsOf(product: Product) {
    const { family } = product
    // Set for announced and running presales alike, and undefined once one is over. While set, it
    // replaces the promotion's name and the family's maximum. The member price is hidden only
    // while the sale runs. With a price of 100, a level at 90 percent and a card at 95,
    // `OldOrderPrice` is 90 and `MemberPrice` 85.5; who has no card gets the cheapest card's
    // percentage, if one is on sale.
    const now = presellOf(family)
    return {
      IdStr: product.id,
      ModelNum: product.model,
      SceneImgUrl: product.pictures[0]?.replace('/product/', '/cutout/').replace('-1.svg', '.svg'),
      OldOrderPrice: usualPrice(product, terms),
      IsAllowPriceName: family.priceName !== '',
      PriceName: family.priceName,
      UnitName: family.units[0]?.name ?? '',
      UnitIdStr: family.units[0]?.id ?? '',
      IsSalesPresell: now !== undefined,
      PromotionName: now?.presell.name ?? family.promotion?.name ?? '',
      IsOrder: family.isOrder,
      MinOrderCount: family.min,
      MaxOrderCount: now ? now.limit : family.max,
      IsShowMemberPrice: offered !== undefined && !now?.isRunning,
      MemberPrice: memberPrice(product, { ...terms, card: terms.card ?? offered }),
      ShopAffidataId: family.shop,
      ...(now && {
        PresellUnitName: family.units[0]?.name ?? '',
        PresellPrice: presellPrice(product, now.presell),
        PresellType: now.presell.type,
        PresellState: now.isRunning ? (1 as const) : (0 as const),
        PresellStartTimeStr: dayAndTime(now.start),
        SoldPercent: now.soldPercent,
        PresellVirtualQty: now.sold,
        PresellEndTime: moment(now.end),
      }),
    }
  }

  // `product` gives the row its picture and prices, `sold` the products whose sales are added up:
  // all offered ones for a family's row, just the one for a product's.
  function card(
    product: Product,
    shown: Pick<ProductListItem, 'Name' | 'SpecCount' | 'CartCount'>,
    sold: Product[],
  ) {
    const { family } = product
    const sum = (of: (one: Product) => number) => String(sold.reduce((total, one) => total + of(one), 0))
    const picture = product.pictures[0] ?? ''
    return {
      ...shown,
      ...basicsOf(product),
      ImgWebUrl: picture,
      ImgNameUrl: picture,
      ImgName: picture.slice(picture.lastIndexOf('/') + 1),
      AffiliationId: family.id,
      SPUCustomType: family.specs.some(({ materials }) => materials.length) ? 1 : 0,
      SaleQtyText: sum(soldOf),
      MonthSalesNumText: sum(({ soldThisMonth }) => soldThisMonth),
      ShopName: findShop(family.shop)?.name ?? '',
    } satisfies ProductListItem
  }

  /** One row for all of a family's products. */
  function familyCard(family: Family, shown?: Product): ProductListItem {
    // With several products on offer, the cart count is how many of them are in the cart, not how
    // many pieces: 5 of one and 1 of another give 2. With a single one it is the number of base
    // units.
    const offered = family.products.filter(isOffered)
    const product = shown ?? offered[0]
    // Callers have to leave out families with nothing on offer, or name the product to show.
    if (!product) throw new Error(`Nothing of ${family.name} is on the shelf`)
    const CartCount =
      offered.length > 1 ? offered.filter(({ id }) => inCart.has(id)).length : (inCart.get(product.id) ?? 0)
    return card(product, { Name: family.name, SpecCount: offered.length, CartCount }, offered)
  }

  /** A row of its own for one product. */
  const productCard = (product: Product): ProductListItem =>
    card(
      product,
      {
        Name: `${product.family.name} ${specText(product)}`.trim(),
        SpecCount: 1,
        CartCount: inCart.get(product.id) ?? 0,
      },
      [product],
    )

  /** Some customers are offered a part of the goods. */
  const offers = ({ category }: Family) =>
    customer?.offered?.includes(categoryName(category.slice(0, 2))) ?? true

  /** The price that visitors see behind a shared link. */
  function shareData(product: Product) {
    const { priceName } = product.family
    const now = presellOf(product.family)
    // Called without terms, `usualPrice` leaves out the customer's level, so a shared link doesn't
    // carry the sharer's own price.
    return {
      SharePrice: now?.isRunning ? presellPrice(product, now.presell) : usualPrice(product),
      IsAllowSharePriceName: priceName !== '',
      SharePriceName: priceName,
    }
  }

  return { offers, shareData, stockOf, soldOf, presellOf, priceOf, basicsOf, familyCard, productCard }
}
