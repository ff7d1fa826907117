/*
 * Answers the calls about decoration cases from the sample cases, for the case pages and for the
 * life hall. Handlers first settle the manufacturer and customer, then find cases through casesOf
 * or caseNamed, and price their goods on a shelf made for that pair. Favourites live in the shared
 * state, while the number of looks is kept in a map that lasts as long as this registration. The
 * filter for ordinary goods decides both the total shown and what goes into the cart, so the two
 * must keep using the same one.
 */
import Big from 'big.js'
import * as Cases from '../../src/platform/LifeDecorate.ts'
import type { CaseProduct, DecorateCase } from '../../src/platform/LifeDecorate.ts'
import * as LifeHall from '../../src/platform/lifeHall.ts'
import { BatchAddCartLife } from '../../src/platform/cart.ts'
import { putAllIntoCart } from '../cart/cart.ts'
import type { Manufacturer } from '../company/manufacturers.ts'
import type { Customer } from '../customers/customer.ts'
import { findProduct, specText } from '../goods/catalogue.ts'
import { shelfFor, type Shelf } from '../goods/productCard.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { labelsOf } from './rooms.ts'
import { banners, goodsOfCase, sampleCases, spaces, styles, type SampleCase } from './sampleCases.ts'

/** Decoration cases, and the life hall that shows them another way. */
export function serveCases(platform: Platform, state: State): void {
  const { manufacturer, customer, account } = rights(state)
  /** How often each case was looked at since the start. */
  const looks = new Map<string, number>()

  // For calls that identify their sender by account; the customer may be undefined here, so
  // handlers that need one must check.
  function asker(asked: Asked) {
    const { ManufacturersId, customer } = account(asked)
    return { owner: manufacturer(ManufacturersId), customer }
  }
  // With no customer the comparison is against undefined, which matches no favourite added below,
  // since those carry a customer's Id.
  const favouriteOf = (one: SampleCase, who?: Customer) =>
    state.favourites.find(({ kind, item, customer }) => kind === 1 && item === one.id && customer === who?.Id)

  /** Only one manufacturer furnishes rooms. */
  const casesOf = ({ flags }: Manufacturer) => (flags.IsLifeHouse ? sampleCases : [])
  // Finds cases that are off the shelf too, so callers that must hide those have to check
  // isPutaway themselves. For a manufacturer without rooms every id is refused.
  function caseNamed(id: string, owner: Manufacturer): SampleCase {
    const found = casesOf(owner).find((one) => one.id === id)
    if (!found) throw new Refusal('案例不存在')
    return found
  }

  function viewsOf({ id, views }: SampleCase): string {
    // Looks since the start are added to the sample's own number. 9,999 is shown as it is, and
    // 12,345 becomes 1.2万.
    const count = views + (looks.get(id) ?? 0)
    return count < 10_000 ? String(count) : `${(count / 10_000).toFixed(1)}万`
  }
  // Takes the goods ready priced, so that a caller who needs them elsewhere prices them once.
  // ProductCount counts all of them, but the total leaves out those that aren't ordinary.
  const rowOf = (one: SampleCase, goods: CaseProduct[], who?: Customer): DecorateCase => ({
    IdStr: one.id,
    Title: one.title,
    SubTitle: one.subtitle,
    ShowQtyText: viewsOf(one),
    IsFacorites: favouriteOf(one, who) !== undefined,
    CoverImgURL: picture(one.rooms[0]),
    CoverImg2URL: picture(one.rooms[0]),
    CoverImgShareURL: '',
    IsPutaway: one.isPutaway,
    LifeDecorateImgList: one.rooms.map((room) => ({ SpaceImageURL: picture(room) })),
    ProductTotalPrice: totalOf(goods),
    ProductCount: goods.length,
  })
  const goodsFor = (one: SampleCase, owner: Manufacturer, who?: Customer) => {
    const shelf = shelfFor(state, owner, who)
    return goodsOfCase(one).map((product) => caseProduct(product, shelf))
  }

  platform.serve(Cases.GetLifeDecorateListSetting, () => ({
    Result: true,
    BizData: {
      LifeDecorateListStyle: 1 as const,
      IsShowSpaceSelect: true,
      IsShowStyleSelect: true,
      SpaceName: '空间',
      StyleName: '风格',
    },
  }))
  platform.serve(Cases.GetSpaceList, () => ({ Result: true, BizData: spaces }))
  platform.serve(Cases.GetStyleList, () => ({ Result: true, BizData: styles }))

  platform.serve(
    Cases.GetLifeDecorateList,
    ({ IsFacorites, SpaceId, StyleId, PageIndex, PageCount }, asked) => {
      const { owner, customer: who } = asker(asked)
      // The order of the tests matters: "1" returns at once, so favourites show even when they are
      // off the shelf, and space and style are ignored. "0" leaves favourites out and then filters
      // like the rest. An empty space or style id means all, as Number('') is 0.
      const found = casesOf(owner).filter((one) => {
        const isFavourite = favouriteOf(one, who) !== undefined
        if (String(IsFacorites) === '1') return isFavourite
        if (String(IsFacorites) === '0' && isFavourite) return false
        return one.isPutaway && isNamed(spaces, SpaceId, one.space) && isNamed(styles, StyleId, one.style)
      })
      // Paging comes before the rows are built, so goods are priced just for the cases on the
      // page.
      const rows = onePage(found, PageIndex, PageCount)
      return { Result: true, BizData: rows.map((one) => rowOf(one, goodsFor(one, owner, who), who)) }
    },
    ['IsFacorites', 'StyleId', 'SpaceId', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    Cases.AddOrCancelFacorites,
    ({ Id }, asked) => {
      const { owner, customer: who } = asker(asked)
      if (!who) throw new Refusal('请先登录')
      const one = caseNamed(Id, owner)
      const kept = favouriteOf(one, who)
      // A second call undoes the first. indexOf finds the entry because favouriteOf returned the
      // very object that is in the array.
      if (kept) state.favourites.splice(state.favourites.indexOf(kept), 1)
      else state.favourites.push({ id: freshId(), customer: who.Id, item: Id, kind: 1 })
      // 2 tells that the favourite was removed, 1 that it was added.
      return { Result: true, State: kept ? 2 : 1 }
    },
    ['Id', 'Source'],
  )

  platform.serve(
    Cases.GetLifeDecorateInfo,
    ({ Id }, asked) => {
      const { owner, customer: who } = asker(asked)
      const one = casesOf(owner).find(({ id }) => id === Id)
      // An unknown case or one off the shelf is no refusal here: the answer succeeds without
      // BizData.
      if (!one?.isPutaway) return { Result: true }
      // Raised before rowOf runs, so the number shown includes this look. This is the one place
      // that counts; the life hall's version of the call leaves the number alone.
      looks.set(Id, (looks.get(Id) ?? 0) + 1)
      const goods = goodsFor(one, owner, who)
      return {
        Result: true,
        BizData: {
          ...rowOf(one, goods, who),
          ImgList: picturesOf(one),
          ProductList: goods,
          ProductTotalPrice: totalOf(goods),
          DescriptionWebUrl: one.text,
          VRUrl: one.vrUrl,
        },
      }
    },
    ['Id', 'Source'],
  )

  platform.serve(
    Cases.Share,
    ({ Id }, asked) => {
      // Called for its refusal of unknown cases; sharing leaves no trace in the state.
      caseNamed(Id, asker(asked).owner)
      return { Result: true }
    },
    ['Id', 'Source'],
  )

  platform.serve(
    Cases.GetLifeDecorateSpaceImageList,
    ({ DecorateId, PageIndex, PageCount }, asked) => ({
      Result: true,
      BizData: onePage(picturesOf(caseNamed(DecorateId, asker(asked).owner)), PageIndex, PageCount),
    }),
    ['DecorateId', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    BatchAddCartLife,
    ({ manufacturersId, customerId, itemId }) => {
      const owner = manufacturer(manufacturersId)
      const who = customer(customerId, owner)
      // Goods priced in words, custom-made, on presale or not orderable are left out silently; the
      // call is refused only when nothing remains.
      const goods = goodsFor(caseNamed(itemId, owner), owner, who).filter(isOrdinary)
      if (!goods.length) throw new Refusal('没有可以订购的商品')
      // Each product goes in at its least count, the same count that totalOf multiplies by, so
      // what is added matches the total shown for the case. A minimum of 0 counts as 1.
      putAllIntoCart(
        state,
        who.Id,
        goods.map(({ ProductIdStr: product }) => ({ product, count: leastOf(product) })),
      )
      return { Result: true }
    },
    ['manufacturersId', 'customerId', 'itemId'],
  )

  platform.serve(
    LifeHall.GetLifeDecorateInfo,
    ({ manufacturersId, customerId, id }) => {
      const owner = manufacturer(manufacturersId)
      const who = customer(customerId, owner)
      const one = casesOf(owner).find((each) => each.id === id && each.isPutaway)
      // This call reports a missing case as an empty string, unlike the one above, which wraps its
      // answer in Result.
      if (!one) return ''
      const goods = goodsFor(one, owner, who)
      // Picture addresses lose their leading /web here. A FacoritesIdStr of "0" means that the
      // customer has no favourite for this case.
      return {
        LifeDecorateImgList: picturesOf(one).map((each) => ({
          ...each,
          SpaceImageURL: underHost(each.SpaceImageURL),
        })),
        LifeDecorateProductList: goods,
        ProductTotalPrice: totalOf(goods),
        IsFacorites: favouriteOf(one, who) !== undefined,
        FacoritesIdStr: favouriteOf(one, who)?.id ?? '0',
        Title: one.title,
        SubTitle: one.subtitle,
        Describe: one.hasLabels ? '尺寸照实际户型量过，同样大小的房间可以直接参考。' : '',
        VRUrl: one.vrUrl,
        CoverImgURL: underHost(picture(one.rooms[0])),
        CoverImgShareURL: underHost(picture(one.rooms[0])),
      }
    },
    ['manufacturersId', 'customerId', 'id', 'source'],
  )

  // The life hall's calls answer with the bare data, without Result and BizData around it.
  platform.serve(LifeHall.GetLifeSlideShowList, () => banners, ['manufacturersId', 'customerId'])
  platform.serve(LifeHall.GetLifeSpaceList, () => spaces, ['manufacturersId', 'customerId'])
  platform.serve(LifeHall.GetLifeStyleList, () => styles, ['manufacturersId', 'customerId'])
  platform.serve(
    LifeHall.GetLifeDecorateList,
    ({ manufacturersId, customerId, spaceId, styleId, pageIndex, pageSize }) => {
      const owner = manufacturer(manufacturersId)
      const who = customer(customerId, owner)
      // Favourites play no part in this filter. Cases hold the names of their space and style
      // while requests send ids, so isNamed looks the id up among the options and compares names.
      const found = casesOf(owner).filter(
        (one) => one.isPutaway && isNamed(spaces, spaceId, one.space) && isNamed(styles, styleId, one.style),
      )
      return onePage(found, pageIndex, pageSize).map((one) => ({
        ...rowOf(one, goodsFor(one, owner, who), who),
        StyleName: one.style,
        FacoritesIdStr: favouriteOf(one, who)?.id ?? '0',
      }))
    },
    ['manufacturersId', 'customerId', 'spaceId', 'styleId', 'pageIndex', 'pageSize'],
  )
}

const picture = (room = '') => `/web/Upload/room/${room}.svg`
/**
 * Turns /web/Upload/room/living-sage.svg into /Upload/room/living-sage.svg. The pattern is tied to
 * the start, so a later /web would stay.
 */
const underHost = (address = '') => address.replace(/^\/web/, '')

/**
 * A case without labels still gets an empty list for each picture.
 */
const picturesOf = ({ rooms, hasLabels }: SampleCase): Cases.CaseSpaceImage[] =>
  rooms.map((room) => ({ SpaceImageURL: picture(room), LabelList: hasLabels ? labelsOf(room) : [] }))

/** "-1" and "0" stand for all. */
const isNamed = (options: Cases.CaseOption[], id: string, name: string) =>
  Number(id) <= 0 || options.some((one) => one.IdStr === id && one.Name === name)

function caseProduct(id: string, shelf: Shelf): CaseProduct {
  const product = findProduct(id)
  // A plain Error and not a Refusal: an id missing from the catalogue is a mistake in the sample
  // data, nothing the customer could correct.
  if (!product) throw new Error(`There are no goods ${id}`)
  const { IsSalesPresell, PromotionName, PresellType, PresellState, SoldPercent, ...basics } =
    shelf.basicsOf(product)
  const { family, values } = product
  return {
    ProductIdStr: id,
    UnitIdStr: family.units[0]?.id ?? '',
    ProductName: family.name,
    SpecName: specText(product),
    PromotionName,
    OrderPrice: shelf.priceOf(product),
    IsAllowPriceName: basics.IsAllowPriceName,
    PriceName: basics.PriceName,
    UnitName: basics.UnitName,
    ImgWebUrl: product.pictures[0],
    IsOrder: basics.IsOrder,
    CustomType: values.some(({ isCustom }) => isCustom) ? 1 : 0,
    IsSalesPresell,
    PresellType,
    PresellState,
    SoldPercent,
  }
}

/**
 * totalOf and the batch call for the cart share this test. With a price of 19.9 and a minimum of
 * 3, ordinary goods add 59.7 to the total, while goods that fail it add nothing.
 */
const isOrdinary = (goods: CaseProduct) =>
  goods.IsOrder && !goods.IsAllowPriceName && goods.CustomType !== 1 && !goods.IsSalesPresell

/** The least of a product that can be ordered. */
const leastOf = (id: string) => findProduct(id)?.family.min || 1

/** What it costs to put them all into the cart. */
const totalOf = (goods: CaseProduct[]): number =>
  goods
    .filter(isOrdinary)
    .reduce((sum, one) => sum.plus(Big(one.OrderPrice).times(leastOf(one.ProductIdStr))), Big(0))
    .toNumber()
