/*
 * Shows the goods that go with a main product, lets a customer change the choice of one of them,
 * and puts the chosen ones into the cart. A listing starts from the main product's family, whose
 * `MatchSet` names the goods and says whether they are accessories or required. Replies are built
 * in layers: `itemOf` gives the basics, `matchOf` adds unit, prices and stock details, and the
 * pop-up adds specification groups on top. Prices start out for one base unit and are converted
 * once the unit is known.
 */
import type { MatchProductItem, PartMatchCartLine, PartMatchProduct } from '../../src/platform/Product.ts'
import {
  AddCartPartMatch,
  AddCartRecommandMatch,
  GetPartMatchInfo,
  GetPartMatchProductInfoForPop,
  GetRecommandProductSimpleList,
} from '../../src/platform/Product.ts'
import { putAllIntoCart } from '../cart/cart.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import {
  chosenProduct,
  findFamily,
  findProduct,
  isOffered,
  priceIn,
  productsFor,
  readChoice,
  specText,
  type Product,
} from './catalogue.ts'
import { matchesOf, type MatchSet } from './matches.ts'
import { detailOf } from './productDetail.ts'
import { shelfFor } from './productCard.ts'
import { specGroups } from './specs.ts'

/** Goods that go with others, or belong to them. */
export function serveMatches(platform: Platform, state: State): void {
  const { account, manufacturer } = rights(state)

  // The buyer is undefined for an account without a customer; listings still work then, with
  // prices for nobody in particular, while `add` refuses.
  function asker(asked: Asked) {
    const { ManufacturersId, customer } = account(asked)
    return { owner: manufacturer(ManufacturersId), buyer: customer }
  }

  // Goods of another manufacturer get the same refusal as goods that don't exist, so ids in a
  // request can't reach beyond the asker's own manufacturer.
  function productOf(id: string, asked: Asked): Product {
    const product = findProduct(id)
    if (product?.family.manufacturer !== asker(asked).owner.Id) throw new Refusal('商品不存在')
    return product
  }

  function itemOf(product: Product, { isAccessory }: MatchSet, asked: Asked): MatchProductItem {
    const { owner, buyer } = asker(asked)
    return {
      ...shelfFor(state, owner, buyer).basicsOf(product),
      Name: product.family.name,
      ImgNameUrl: product.pictures[0],
      SpecsName: specText(product),
      MatchType: isAccessory ? 1 : 0,
    }
  }

  // Builds one row in the wanted unit. An unknown or omitted `unitId` falls back to the family's
  // first unit, the one that prices are kept in, and the reply names the unit really used. Goods
  // whose price is given on request can't be bought here even if the family may be ordered.
  function matchOf(product: Product, set: MatchSet, asked: Asked, unitId = ''): PartMatchProduct {
    const { family } = product
    const { owner, buyer } = asker(asked)
    const unit = family.units.find(({ id }) => id === unitId) ?? family.units[0]!
    const item = itemOf(product, set, asked)
    return {
      ...item,
      AffiliationId: family.id,
      IsMultiSKU: family.products.filter(isOffered).length > 1,
      IsCanBuy: family.isOrder && !family.priceName,
      IsRequired: set.isRequired,
      CartCount: 0,
      OldOrderPrice: priceIn(unit, item.OldOrderPrice),
      MemberPrice: priceIn(unit, item.MemberPrice ?? 0),
      UnitName: unit.name,
      UnitIdStr: unit.id,
      ProductUnitDataList: detailOf(state, product, owner, buyer).ProductUnitDataList,
    }
  }

  platform.serve(
    GetRecommandProductSimpleList,
    ({ productId }, asked) => {
      // A family without matches has no set, and the reply is then an empty list, not a refusal.
      const set = matchesOf(productOf(productId, asked).family)
      return { Result: true, BizData: set?.products.map((one) => itemOf(one, set, asked)) ?? [] }
    },
    ['productId'],
  )

  platform.serve(
    GetPartMatchInfo,
    ({ ProductId, UnitId }, asked) => {
      const main = productOf(ProductId, asked)
      const set = matchesOf(main.family)
      const { owner, buyer } = asker(asked)
      // The main product follows the same fallback as its matches: without a known `UnitId` its
      // price is for the first unit. The matches themselves are always listed in their own first
      // unit, as no unit is handed on to them.
      const unit = main.family.units.find(({ id }) => id === UnitId) ?? main.family.units[0]!
      return {
        Result: true,
        BizData: {
          MainProduct: {
            IdStr: main.id,
            Name: main.family.name,
            ImgNameUrl: main.pictures[0],
            SpeValue: specText(main),
            OldOrderPrice: priceIn(unit, shelfFor(state, owner, buyer).basicsOf(main).OldOrderPrice),
            UnitName: unit.name,
            UnitIdStr: unit.id,
          },
          PartMatchProductList: set?.products.map((one) => matchOf(one, set, asked)) ?? [],
        },
      }
    },
    ['ProductId'],
  )

  platform.serve(
    GetPartMatchProductInfoForPop,
    ({ MainProductId, AffiliationId, ProductId, UnitId, SpecData }, asked) => {
      const set = matchesOf(productOf(MainProductId, asked).family)
      const family = findFamily(AffiliationId)
      const former = productOf(ProductId, asked)
      // The former product has to belong to the family asked for. This also covers an unknown
      // `AffiliationId`, since undefined never equals a product's family, so `family` can be used
      // freely below.
      if (!set || former.family !== family) throw new Refusal('商品已下架')
      // Without a choice in the request, the pop-up opens on the former product's own values.
      // Values stand in the order of the family's groups, so the index pairs them up.
      const choice = SpecData
        ? readChoice(SpecData)
        : new Map(family.specs.map(({ id }, index) => [id, former.values[index]?.id ?? '']))
      // Falls back in steps: the product that the choice names exactly, else the first that fits
      // it, else the former one. A partial or impossible choice therefore still shows a product.
      const product = chosenProduct(family, choice) ?? productsFor(family, choice)[0] ?? former
      const { owner, buyer } = asker(asked)
      const { MarketPrice, BasePrice, BaseUnitName, IsAllUnits, StockContent } = detailOf(
        state,
        product,
        owner,
        buyer,
      )
      const shown = matchOf(product, set, asked, UnitId)
      // `matchOf` has picked the unit already, fallback included. Looking it up by the id it
      // reported keeps the market price in the same unit as the other prices.
      const unit = family.units.find(({ id }) => id === shown.UnitIdStr)!
      return {
        Result: true,
        BizData: {
          ...shown,
          ...specGroups(family, choice),
          MarketPrice: priceIn(unit, MarketPrice ?? 0),
          BasePrice,
          BaseUnitName,
          IsAllUnits,
          StockContent,
        },
      }
    },
    ['MainProductId', 'AffiliationId', 'ProductId'],
  )

  // Both cart calls end here. The lines are handed over in one go, with counts turned into
  // numbers.
  function add(lines: PartMatchCartLine[], asked: Asked) {
    const { buyer } = asker(asked)
    if (!buyer) throw new Refusal('请先登录')
    putAllIntoCart(
      state,
      buyer.Id,
      lines.map(({ ProductId, UnitId, UnitCount }) => ({
        product: ProductId,
        unit: UnitId,
        count: Number(UnitCount),
      })),
    )
    return { Result: true }
  }
  // The two calls spell the list differently, `Cartlist` here and `CartList` below; the handler
  // and the list of field names have to follow each spelling.
  platform.serve(AddCartPartMatch, ({ Cartlist }, asked) => add(Cartlist, asked), ['Cartlist'])
  platform.serve(AddCartRecommandMatch, ({ CartList }, asked) => add(CartList, asked), ['CartList'])
}
