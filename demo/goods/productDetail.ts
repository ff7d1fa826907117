/*
 * Assembles the full record behind a product page from the shelf's view of the product for this
 * buyer and the family's own data. `detailOf` gathers prices, stock, favourite and matches first,
 * then lays them into one object whose later spreads win over earlier ones. Spec groups and the
 * shelf's basics come first, the page's own fields follow, and presale, promotion and package
 * fields come near the end. Moving a spread therefore changes which value the page shows.
 */
import type { ProductDetail } from '../../src/platform/goods.ts'
import { articleOfBrand } from '../articles/sampleArticles.ts'
import type { Manufacturer } from '../company/manufacturers.ts'
import type { Customer } from '../customers/customer.ts'
import { priceInPackage } from '../packages/packagePrices.ts'
import { depositNameOf } from '../pay/deposits.ts'
import { moment } from '../reading.ts'
import type { State } from '../state.ts'
import { categoryName, priceIn, specText, unitText, type Product } from './catalogue.ts'
import { matchesOf } from './matches.ts'
import { shelfFor } from './productCard.ts'
import { promotionTexts } from './samples/promotions.ts'
import { findShop } from './samples/shops.ts'
import { specGroups } from './specs.ts'

/** One product with all that its page shows. `PackageId` is the package that it was opened from, or 0. */
export function detailOf(
  state: State,
  product: Product,
  owner: Manufacturer,
  buyer: Customer | undefined,
  PackageId = 0,
): ProductDetail {
  const { family } = product
  const shelf = shelfFor(state, owner, buyer)
  const basics = shelf.basicsOf(product)
  // This one figure fills `CusOrderPrice` and `BasePrice`, and `priceIn` derives the price of each
  // unit from it. Only a package price replaces it further down.
  const price = basics.OldOrderPrice
  const now = shelf.presellOf(family)
  // Taken before closed units are filtered out, so stock and sales are still worded in the first
  // unit when that one is closed. `family()` puts the unit with conversion 1 there.
  const base = family.units[0]
  const units = family.units.filter(({ isClosed }) => !isClosed)
  // With `PackageId` 0 nothing is looked up. The override below tests for `undefined`, so a
  // package price of 0 would still count as a price.
  const packagePrice = PackageId ? priceInPackage(String(PackageId), product) : undefined
  // Kind 2 is the one that the sample goods are kept under, while kind 1 holds cases. Without a
  // buyer the id is `undefined`, which equals no customer, so the product shows as not kept.
  const favourite = state.favourites.find(
    (one) => one.customer === buyer?.Id && one.kind === 2 && one.item === product.id,
  )
  const stock = shelf.stockOf(product)
  // Accounts are matched by the customer object itself and not by its id. Without a buyer no
  // account fits, and the stock text then falls through to the exact number.
  const display = state.accounts.find((one) => buyer && one.customer === buyer)?.StockDisplay
  const unit = base?.name ?? ''
  // One flag is true for accessories and the other for recommendations. Without matches both stay
  // false, because `undefined` equals neither value.
  const matches = matchesOf(family)
  // Spec groups and `product.values` run in the same order, so the index pairs each group with the
  // chosen value.
  return {
    ...specGroups(
      family,
      new Map(family.specs.map((group, index) => [group.id, product.values[index]?.id ?? ''])),
    ),
    ...basics,
    Name: family.name,
    SpeValue: specText(product),
    IsPutaway: product.isPutaway,
    CustomType: family.specs.some(({ materials }) => materials.length) ? 1 : 0,
    IsMatch: false,
    AffiliationId: owner.Id,
    ShopRealName: findShop(family.shop)?.name ?? owner.Name,
    IsFacorites: favourite !== undefined,
    FacoritesIdStr: favourite?.id ?? '0',
    PackageId,
    IsMultiActivity: family.promotion?.hasList ?? false,
    ActivityId: family.promotion?.id ?? '',
    IsSettingPartMatch: matches?.isAccessory === true,
    IsSettingRecommandMatch: matches?.isAccessory === false,
    VRUrl: family.vrUrl,

    ProductCode: product.code,
    Barcode: product.barcode,
    CategoryName: categoryName(family.category),
    BrandName: family.brand.name,
    BrandItemId: articleOfBrand(family.brand.id),
    LabelName: family.labels.map(({ name }) => name).join('、'),
    Notes: family.notes,
    ProductCustomerItemDataList: family.parameters,

    CusOrderPrice: price,
    MarketPrice: product.marketPrice,
    IsShowMarkPrice: false,
    IsAllUnits: units.length > 1,
    BasePrice: price,
    BaseUnitName: unit,
    ShareProductData: shelf.shareData(product),
    LoadingFee: family.loadingFee,

    ProductUnitDataList: units.map((one) => ({
      IdStr: one.id,
      Name: one.name,
      ConversionUnitName: unitText(family, one),
      Price: priceIn(one, price),
      Markprice: priceIn(one, product.marketPrice),
      LoadingFee: priceIn(one, family.loadingFee),
    })),

    StockContent:
      display === 'StockDisplay_None'
        ? ''
        : display === 'StockDisplay_HaveOrNo'
          ? `库存：${stock > 0 ? '有货' : '无货'}`
          : `库存：${stock}${unit}`,
    StockContentAcross: stock > 0 ? '' : '补货中，约7天到仓',
    SaleQtyText: `${shelf.soldOf(product)}${unit}`,
    MonthSalesNumText: `${product.soldThisMonth}${unit}`,
    CargoPeriodContent: family.cargoPeriod && `货期：${family.cargoPeriod}`,

    ...(now && {
      SalesPresellIdStr: now.presell.id,
      PressllTitle: now.presell.title,
      PresellStartTime: moment(now.start),
      ShipmentsStartTimeTxt: moment(now.ships).slice(0, 10),
      PresellSoldQty: now.sold,
      SaleCuCount: now.joined,
      SaleCustomerList: now.presell.customers.map((one, index) => ({
        ...one,
        ReserveTime: `${(index + 1) * 7}分钟前`,
      })),
      IsAllSaleCustomer: true,
    }),
    PromotionContent: family.promotion
      ? {
          PromotionId: family.promotion.id,
          RuleName: family.promotion.ruleName,
          RuleContentList: promotionTexts(family.promotion, unit),
          CartPromotionMainId: family.promotion.hasList ? family.promotion.id : '',
          DepositCategoryName: buyer ? depositNameOf(state, buyer.Id, product) : '',
        }
      : undefined,
    // A package has prices of its own, for single units.
    ...(packagePrice !== undefined && {
      OldOrderPrice: packagePrice,
      CusOrderPrice: packagePrice,
      BasePrice: packagePrice,
      IsShowMemberPrice: false,
      PromotionName: '',
      PromotionContent: undefined,
      ProductUnitDataList: [
        {
          IdStr: base?.id ?? '',
          Name: unit,
          ConversionUnitName: unit,
          Price: packagePrice,
          Markprice: product.marketPrice,
        },
      ],
    }),
    ProductImgList: product.pictures.map((ImgWebUrl) => ({ ImgWebUrl })),
    AttachmentList: [],
  }
}
