/*
 * Answers the calls about two sorts of packages: fixed ones, whose goods sell singly at a rate or
 * together for one price, and linked ones, whose groups are chosen from. Each handler starts from
 * fixedOf or linkedOf, which give an empty list when the asking account's manufacturer lacks the
 * flag, so lists come back empty and lookups by id find nothing. The handlers then turn the ids in
 * the sample data into products and price them with priceAt. The popups also go through chosenIn,
 * which leads from chosen specs to one product.
 */
import * as Fixed from '../../src/platform/FixPricePackage.ts'
import * as Linked from '../../src/platform/WHPackage.ts'
import type { LinkageGroupProduct } from '../../src/platform/WHPackage.ts'
import {
  chosenProduct,
  findFamily,
  findProduct,
  productsFor,
  readChoice,
  specText,
  type Family,
  type Product,
} from '../goods/catalogue.ts'
import { specGroups } from '../goods/specs.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { isAmong, priceAt } from './packagePrices.ts'
import {
  categories,
  fixedPackages,
  linkedPackages,
  styles,
  type FixedPackage,
  type LinkedGroup,
  type LinkedPackage,
  type PackageKind,
} from './samplePackages.ts'

const room = (name: string | undefined) => `/web/Upload/room/${name}.svg`
/**
 * The height is part of the file name: banner('linked-living', 240) gives
 * /web/Upload/link/linked-living_750x240.svg, so a picture has to exist for each height in use.
 */
const banner = (name: string, height = 360) => `/web/Upload/link/${name}_750x${height}.svg`
const posterOf = ({ id, name, poster }: PackageKind) => ({ IdStr: id, Name: name, ImgUrl: banner(poster) })

/** Packages sell no goods that are made to measure. */
const isReady = ({ values }: Product) => !values.some(({ isCustom }) => isCustom)
const readyOf = ({ products }: Family) => products.filter((one) => one.isPutaway && isReady(one))
/**
 * A family in a package needs at least one ready product. From an empty list Math.max gives
 * -Infinity and Math.min gives Infinity, and both are used on this result.
 */
const pricesOf = (family: Family) => readyOf(family).map(({ marketPrice }) => marketPrice)

/**
 * Turns an id without a product into a refusal, so callers can read the product's fields without a
 * check of their own.
 */
function productNamed(id: string): Product {
  const product = findProduct(id)
  if (!product) throw new Refusal('商品不存在')
  return product
}

/** A choice with the product that it leads to: the first of several, while it isn't complete. */
function chosenIn(family: Family, choice: Map<string, string>) {
  // An exact match wins. Otherwise the first product that fits the choice so far stands in, and
  // those made to measure are passed over.
  const product = chosenProduct(family, choice) ?? productsFor(family, choice).find(isReady)
  if (!product) throw new Refusal('该规格商品已下架')
  const groups = specGroups(family, choice)
  // Values made to measure stay in the list but count as not released, so they can be shown
  // without being on offer. The iscustom mark itself is dropped from the answer.
  const ProductSpecdateList = groups.ProductSpecdateList.map((values) =>
    values.map(({ iscustom, isrelease, ...value }) => ({ ...value, isrelease: isrelease && !iscustom })),
  )
  return { product, groups: { ...groups, ProductSpecdateList } }
}

/**
 * Pairs specs and values by position, so a product must list its values in the order of its
 * family's specs: specs a, b with values x, y become a to x and b to y. A missing value becomes an
 * empty text.
 */
const choiceOf = ({ family, values }: Product) =>
  new Map(family.specs.map(({ id }, index) => [id, values[index]?.id ?? '']))

/** Packages with fixed prices, and those whose groups are chosen from. One manufacturer sells them. */
export function servePackages(platform: Platform, state: State): void {
  const { manufacturer, account } = rights(state)
  // Looked up anew for each call, because the manufacturer depends on the account that asks.
  const flagsOf = (asked: Asked) => manufacturer(account(asked).ManufacturersId).flags
  const fixedOf = (asked: Asked) => (flagsOf(asked).IsFixPricePackage ? fixedPackages : [])
  const linkedOf = (asked: Asked) => (flagsOf(asked).IsWHPackage ? linkedPackages : [])

  // Serves packages and groups alike. A package that the manufacturer may not sell is absent from
  // the list, so it is refused in the same words as an unknown id.
  function named<One extends { id: string }>(list: One[], id: string): One {
    const found = list.find((one) => one.id === id)
    if (!found) throw new Refusal('套餐不存在或已下架')
    return found
  }

  platform.serve(Fixed.GetStyleList, (_, asked) => ({
    Result: true,
    BizData: fixedOf(asked).length ? styles.map(posterOf) : [],
  }))

  platform.serve(
    Fixed.GetPackageList,
    ({ StyleId, PageIndex, PageCount }, asked) => {
      // Without a StyleId the packages of all styles are found. RecordCount is taken from this
      // list and not from the page, so it tells the full number of matches.
      const found = fixedOf(asked).filter(({ kind }) => !StyleId || kind === StyleId)
      const Items = onePage(found, PageIndex, PageCount).map(({ id, title, shortTitle, room: name }) => ({
        IdStr: id,
        Title: title,
        ShortTitle: shortTitle,
        FirstImageUrl: room(name),
      }))
      return { Result: true, BizData: { Items, RecordCount: found.length } }
    },
    ['PageIndex', 'PageCount'],
  )

  // Goods that are off sale within the package are still listed, only with IsCanBuy false, as
  // 1007401 is in package 6104. The highest market price is taken over the ready products of the
  // family, not from this product alone.
  const fixedProduct = ({ gone }: FixedPackage, product: Product) => ({
    ProductIdStr: product.id,
    AffiliationId: product.family.id,
    IsCanBuy: product.id !== gone,
    ImgUrl: product.pictures[0],
    ProductName: product.family.name,
    UnitMaxMarketPrice: Math.max(...pricesOf(product.family)),
  })

  platform.serve(
    Fixed.GetPackageInfo,
    ({ id }, asked) => {
      const one = named(fixedOf(asked), id)
      // Written as plain markup and escaped when it goes into the answer, so whoever displays it
      // has to decode the entities first.
      const text = `<p>${one.shortTitle}。</p><p><img src="${room(one.room)}"></p><p>单买按件一口价，整套一起买更省；同城两天内送到，灯具含安装。</p>`
      return {
        Result: true,
        BizData: {
          Title: one.title,
          MatchButtonImageList: one.hasEntrance ? [{ ImgUrl: banner('package-match') }] : [],
          VRUrl: one.vrUrl,
          DescriptionWebUrl: text.replaceAll('<', '&lt;').replaceAll('>', '&gt;').replaceAll('"', '&quot;'),
          FixProductList: one.goods.map(productNamed).map((product) => ({
            ...fixedProduct(one, product),
            FixPrice: priceAt(one.rate, product.price),
          })),
        },
      }
    },
    ['id'],
  )

  platform.serve(
    Fixed.GetPackageCombProductList,
    ({ id }, asked) => {
      const one = named(fixedOf(asked), id)
      // FixPrice is the price of the whole set, repeated on each product, and must not be added
      // up: each of the goods in package 6101 carries 498. GetPackageInfo gives the single prices
      // instead.
      const BizData = one.goods.map(productNamed).map((product) => ({
        ...fixedProduct(one, product),
        FixPrice: one.price,
        SpecNameCount: product.family.specs.length,
        UnitMinMarketPrice: Math.min(...pricesOf(product.family)),
      }))
      return { Result: true, BizData }
    },
    ['id'],
  )

  platform.serve(
    Fixed.GetPackageProductInfoForPop,
    ({ Wid, AffiliationId, ProductId, SpecData, IsFixed }, asked) => {
      const one = named(fixedOf(asked), Wid)
      const family = findFamily(AffiliationId)
      // A package names one product for each family, so the family is enough to find its entry.
      // Other products of that family can then be chosen, while a family outside the package is
      // refused.
      const shown = one.goods.map(productNamed).find((product) => product.family === family)
      if (!family || !shown) throw new Refusal('套餐中没有这件商品')
      // Compared as text, so that the boolean and the word both count.
      const isFixed = String(IsFixed) === 'true'
      // When goods are bought singly and no product is known yet, the popup starts from the
      // product that the package names. In all other cases SpecData decides.
      const choice = !ProductId && isFixed ? choiceOf(shown) : readChoice(SpecData)
      const { product, groups } = chosenIn(family, choice)
      return {
        Result: true,
        BizData: {
          ...groups,
          ProductIdStr: product.id,
          ImgUrl: product.pictures[0],
          ModelNum: product.model,
          ProductName: family.name,
          UnitName: family.units[0]?.name ?? '',
          FixPrice: isFixed ? priceAt(one.rate, product.price) : one.price,
          UnitMarketPrice: product.marketPrice,
          UnitMinMarketPrice: Math.min(...pricesOf(family)),
          UnitMaxMarketPrice: Math.max(...pricesOf(family)),
        },
      }
    },
    ['Wid', 'AffiliationId', 'IsFixed'],
  )

  platform.serve(Linked.GetCategoryList, (_, asked) => ({
    Result: true,
    BizData: linkedOf(asked).length ? categories.map(posterOf) : [],
  }))
  platform.serve(Linked.GetSlideShowList, (_, asked) => ({
    Result: true,
    BizData: linkedOf(asked).length
      ? categories.map(({ poster }) => ({ SlideImgUrl: banner(poster, 240) }))
      : [],
  }))

  // The shape shared by the default goods, the group lists and the popup. SpecCount counts just
  // the ready products of the family, and Count starts at the least that the group accepts.
  const linkedProduct = ({ rate }: LinkedPackage, { least }: LinkedGroup, product: Product) => ({
    ProductIdStr: product.id,
    AffiliationId: product.family.id,
    ProductName: product.family.name,
    ImgNameUrl: product.pictures[0],
    UnitName: product.family.units[0]?.name ?? '',
    SpecsName: specText(product),
    SpecCount: readyOf(product.family).length,
    UnitPrice: priceAt(rate, product.price),
    UnitMarketPrice: product.marketPrice,
    Count: least,
  })
  // Adds up the first product of each required group, times the least count; optional groups add
  // nothing. Each step is rounded in cents, so floating-point errors can't pile up: 109.65 twice
  // makes 219.3, and 50.15 once more makes 269.45.
  const sumOf = (one: LinkedPackage, field: 'UnitPrice' | 'UnitMarketPrice') =>
    one.groups
      .filter(({ isRequired }) => isRequired)
      .map((group) => linkedProduct(one, group, productNamed(group.goods[0] ?? '')))
      .reduce((sum, product) => Math.round(sum * 100 + product[field] * product.Count * 100) / 100, 0)

  platform.serve(
    Linked.GetPackageList,
    ({ CategoryId, PageIndex, PageCount }, asked) => {
      const found = linkedOf(asked).filter(({ kind }) => !CategoryId || kind === CategoryId)
      const Items = onePage(found, PageIndex, PageCount).map((one) => ({
        IdStr: one.id,
        Title: one.title,
        ShortTitle: one.shortTitle,
        FirstImageUrl: room(one.rooms[0]),
        Price: sumOf(one, 'UnitPrice'),
        MarketPrice: sumOf(one, 'UnitMarketPrice'),
      }))
      return { Result: true, BizData: { Items, RecordCount: found.length } }
    },
    ['PageIndex', 'PageCount'],
  )

  platform.serve(
    Linked.GetPackageInfo,
    ({ id }, asked) => {
      const one = named(linkedOf(asked), id)
      return {
        Result: true,
        BizData: {
          IdStr: one.id,
          Title: one.title,
          ShortTitle: one.shortTitle,
          Price: sumOf(one, 'UnitPrice'),
          VRUrl: one.vrUrl,
          ImageList: one.rooms.map((name) => ({ ImgUrl: room(name) })),
          IsUpdateOrderCount: one.canCount,
          GroupList: one.groups.map((group) => ({
            IdStr: group.id,
            Name: group.name,
            AffiProCount: group.goods.length,
            IsRequired: group.isRequired,
            GroupDefaultProduct: linkedProduct(one, group, productNamed(group.goods[0] ?? '')),
          })),
        },
      }
    },
    ['id'],
  )

  platform.serve(
    Linked.GetGroupPackageProductList,
    ({ groupId }, asked) => {
      // Only the group's id is sent, so the package with the rate is found through it. Group ids
      // therefore have to be unique across all linked packages, as the first match wins.
      const one = linkedOf(asked).find(({ groups }) => groups.some(({ id }) => id === groupId))
      if (!one) throw new Refusal('套餐不存在或已下架')
      const group = named(one.groups, groupId)
      const BizData = group.goods.map((id) => linkedProduct(one, group, productNamed(id)))
      return { Result: true, BizData }
    },
    ['groupId'],
  )

  platform.serve(
    Linked.GetPackageProductInfoForPop,
    ({ Wid, GroupId, AffiliationId, ProductId, SpecData, isAjax }, asked) => {
      const one = named(linkedOf(asked), Wid)
      const group = named(one.groups, GroupId)
      const family = findFamily(AffiliationId)
      const former = productNamed(ProductId)
      // The former product proves its place in the group by its family, so any product of a family
      // listed there passes, not just the one that the sample data names.
      if (!family || !isAmong(group.goods, former)) throw new Refusal('套餐中没有这件商品')
      // The first opening shows the specs of the product that stands in the group now. Later
      // calls, marked by isAjax, bring the customer's own choice.
      const choice = String(isAjax) === 'true' ? readChoice(SpecData) : choiceOf(former)
      const { product, groups } = chosenIn(family, choice)
      const BizData: LinkageGroupProduct = { ...linkedProduct(one, group, product), ...groups }
      return { Result: true, BizData }
    },
    ['Wid', 'GroupId', 'AffiliationId', 'ProductId', 'isAjax'],
  )

  platform.serve(
    Linked.CheckSubmitPackageProduct,
    ({ Wid, PackageBuyList }, asked) => {
      // Searched without named, because a package that is gone is an expected outcome here and
      // gets a State with a message instead of a refusal.
      const one = linkedOf(asked).find(({ id }) => id === Wid)
      if (!one) return { Result: true, State: 1, Message: '该套餐已下架' }
      // For package 6201 a list without group 62012 ends in State 4, while leaving out the
      // optional lamps of 62013 is fine.
      const isWhole = one.groups.every(
        ({ id, isRequired }) => !isRequired || PackageBuyList.some(({ GroupId }) => GroupId === id),
      )
      if (!isWhole) return { Result: true, State: 4, Message: '套餐内容已更新，请重新选择' }
      for (const { GroupId, ProductId, Count } of PackageBuyList) {
        const group = named(one.groups, GroupId)
        const product = findProduct(ProductId)
        // An unknown product fails here too, since the optional chaining yields undefined for it.
        // The family decides again, so any spec of listed goods is accepted.
        if (!product?.isPutaway || !isAmong(group.goods, product)) {
          return { Result: true, State: 3, Message: `“${group.name}”中有商品已下架，请重新选择` }
        }
        // With canCount the least is a lower bound: curtains in 6201 pass with 2 or 5, but not
        // with 1. Without it the count is exact, so the cushions in 6202 pass with 2 only. A count
        // that isn't a number fails both ways.
        const isFitting = one.canCount ? Number(Count) >= group.least : Number(Count) === group.least
        if (!isFitting) return { Result: true, State: 2, Message: `“${group.name}”的数量不符合套餐要求` }
      }
      return { Result: true, State: 0 }
    },
    ['Wid', 'PackageBuyList'],
  )
}
