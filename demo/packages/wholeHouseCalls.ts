/*
 * Lists whole-home packages, shows one with its schemes and extras, and turns a selection into an
 * order that waits for payment. All calls go through housesOf, so without the manufacturer's flag
 * the list is empty, the details have no data and an order is refused. For an order, linesOf
 * checks what was sent against the house and prices it on this side; the lines then pass the
 * limits, get their bill and are kept. Sums shown and lines ordered both use priceAt for a single
 * piece.
 */
import Big from 'big.js'
import * as WholeHouse from '../../src/platform/WholeHouse.ts'
import type { WholeHouseLine, WholeHouseOrderLine, WholeHouseScheme } from '../../src/platform/WholeHouse.ts'
import { basketLine, limitRefusal } from '../cart/basket.ts'
import { billFor } from '../cart/confirming.ts'
import { styles } from '../cases/sampleCases.ts'
import { findProduct, isOffered, specText, type Product } from '../goods/catalogue.ts'
import { findOrder } from '../orders/books.ts'
import type { Order } from '../orders/order.ts'
import { keepOrder, newOrder, payWithin } from '../orders/submitting.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { onePage, readList } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { priceAt } from './packagePrices.ts'
import { houses, type House, type HouseGoods, type HouseScheme } from './sampleHouses.ts'

const room = (name = '') => `/web/Upload/room/${name}.svg`
const banner = (name: string) => `/web/Upload/banner/${name}_750x360.svg`

function productNamed(id: string): Product {
  const product = findProduct(id)
  if (!product) throw new Refusal('商品不存在')
  return product
}

/** What goods come to in a package that asks this part of their price. */
const sumOf = (goods: HouseGoods[], rate: number) =>
  goods
    .reduce((sum, [id, count]) => sum.plus(Big(priceAt(rate, productNamed(id).price)).times(count)), Big(0))
    .toNumber()

/**
 * An extra that is gone stays visible with IsCanBuy false, as 1006101 does in house 6301. The
 * count is the one set by the scheme or extra.
 */
function lineOf([id, count]: HouseGoods, { gone }: House): WholeHouseLine {
  const product = productNamed(id)
  return {
    ProductIdStr: id,
    ProductCode: product.model,
    ProductName: product.family.name,
    SpecNameValue: specText(product),
    UnitName: product.family.units[0]?.name ?? '',
    ImgUrl: product.pictures[0],
    IsCanBuy: id !== gone && isOffered(product) && product.family.isOrder,
    OrderCount: count,
  }
}

/**
 * The old price is the same goods at rate 1. A scheme with rate 1, such as the second one for
 * dining, has two equal prices, so the original isn't shown.
 */
const schemeOf = ({ name, goods, rate, isOff = false }: HouseScheme, house: House): WholeHouseScheme => ({
  Name: name,
  IsUnEnable: isOff,
  PackagePrice: sumOf(goods, rate),
  OldPackagePrice: sumOf(goods, 1),
  IsShowOriginalPrice: rate < 1,
  ProductList: goods.map((one) => lineOf(one, house)),
})

/** Packages for a whole home. One manufacturer sells them. */
export function serveWholeHouses(platform: Platform, state: State): void {
  const { manufacturer, account } = rights(state)
  const housesOf = (asked: Asked) =>
    manufacturer(account(asked).ManufacturersId).flags.IsWholeHouse ? houses : []

  platform.serve(WholeHouse.GetWholeHouse, (_, asked) => ({
    Result: true,
    BizData: {
      WholeHouseSlideShowList: housesOf(asked).length
        ? ['whole-house', 'package-living'].map((name) => ({ SlideImgUrl: banner(name) }))
        : [],
      WholeHouseStyleList: styles.filter(({ Name }) => housesOf(asked).some(({ style }) => style === Name)),
    },
  }))

  platform.serve(
    WholeHouse.WholeHouseList,
    ({ StyleId, PageIndex, PageCount }, asked) => {
      // Houses hold the name of their style while the call sends an id, so the id is translated
      // first. An unknown id gives undefined, which matches no house.
      const style = styles.find(({ IdStr }) => IdStr === String(StyleId))?.Name
      // A StyleId of 0 asks for all styles.
      const found = housesOf(asked).filter((one) => Number(StyleId) === 0 || one.style === style)
      // An area whose schemes are all off adds 0 to the price, yet ProgrammeCount includes schemes
      // that are off.
      const Items = onePage(found, PageIndex, PageCount).map(({ areas, designer, ...one }) => ({
        IdStr: one.id,
        Title: one.title,
        FirstImageUrl: room(one.rooms[0]),
        StyleName: one.style,
        // From the schemes that are chosen at first.
        WholeHousePrice: areas
          .map(({ schemes }) => schemes.find(({ isOff }) => !isOff))
          .reduce((sum, scheme) => sum.plus(scheme ? sumOf(scheme.goods, scheme.rate) : 0), Big(0))
          .toNumber(),
        ProgrammeCount: areas.flatMap(({ schemes }) => schemes).length,
        DesignerName: designer?.[0] ?? '',
        DesignerImgUrl: designer && `/web/Upload/head/${designer[1]}.svg`,
      }))
      return { Result: true, BizData: { Items, RecordCount: found.length } }
    },
    ['StyleId', 'PageIndex', 'PageCount'],
  )

  platform.serve(
    WholeHouse.WholeHouseInfo,
    ({ id }, asked) => {
      const house = housesOf(asked).find((one) => one.id === id)
      // An unknown house is answered without data here, whereas ordering it is refused.
      if (!house) return { Result: true }
      const { areas, designer, extras } = house
      return {
        Result: true,
        BizData: {
          IdStr: id,
          Title: house.title,
          DesignerName: designer?.[0] ?? '',
          DesignerImgUrl: designer && `/web/Upload/head/${designer[1]}.svg`,
          Describe: house.text,
          VRUrl: house.vrUrl ?? '',
          ImageList: house.rooms.map((name) => ({ ImgUrl: room(name) })),
          ProductAreaList: areas.map(({ id: IdStr, name: Name, schemes }) => ({
            IdStr,
            Name,
            PackageType: schemes.length,
            PackageList: schemes.map((one) => schemeOf(one, house)),
          })),
          OtherProductList: extras.map((one) => ({
            ...lineOf(one, house),
            OldOrderPrice: productNamed(one[0]).price,
          })),
        },
      }
    },
    ['id'],
  )

  platform.serve(
    WholeHouse.AddWholeHouseOrder,
    ({ OrderId, WId, ReceiveAddressId, ProListStr }, asked) => {
      const { customer, ManufacturersId } = account(asked)
      if (!customer) throw new Refusal('请先登录')
      const house = housesOf(asked).find((one) => one.id === WId)
      if (!house) throw new Refusal('套餐不存在或已下架')
      const answer = (order: Order) => ({
        Result: true,
        BizData: { OrderIdStr: order.id, NewSumPrice: order.sums.total, OrderNo: order.no },
      })
      // The caller brings the OrderId, so sending the same order again returns the one already
      // kept instead of adding a second. This comes before the address and the goods are checked,
      // so a repeat succeeds even if those have changed since.
      const known = findOrder(state, OrderId, customer.Id)
      if (known) return answer(known)

      const address = customer.addresses.find((one) => one.id === ReceiveAddressId)
      if (!address) throw new Refusal('请选择收货地址')
      const lines = linesOf(house, readList<WholeHouseOrderLine>(ProListStr))
      // The first line that breaks a limit stops the whole order, before anything is kept.
      const refusal = lines.map(limitRefusal).find(Boolean)
      if (refusal) throw new Refusal(refusal)
      // One reading of the clock serves the order, its deadline and its log, so payBy lies exactly
      // payWithin after the logged time.
      const now = Date.now()
      // The address is copied, so that a later change to the fields of the customer's own entry
      // doesn't alter where this order goes.
      const order: Order = {
        ...newOrder(OrderId, customer.Id, ManufacturersId, now, billFor(state, customer, lines)),
        payBy: now + payWithin,
        address: { ...address },
        log: [{ at: now, title: '提交订单', text: '全屋套餐订单，等待付款', who: customer.CustomerName }],
      }
      keepOrder(state, order)
      return answer(order)
    },
    ['OrderSource', 'OrderId', 'WId', 'ProListStr'],
  )
}

/** What is ordered: a scheme of each area that was chosen for, with all its goods, and then extras. */
function linesOf(house: House, sent: WholeHouseOrderLine[]) {
  // Brings ids to text and counts to numbers, since the comparisons below need both sides to print
  // alike.
  const left = sent.map(({ ProductId, OrderCount }): HouseGoods => [String(ProductId), Number(OrderCount)])
  // A pair turns into text such as 1000101,2, so product and count are compared at once. If fewer
  // goods are left than the scheme has, the missing ones don't match.
  const isNext = (goods: HouseGoods[]) => goods.every((one, index) => String(one) === String(left[index]))
  const priced: { goods: HouseGoods; rate: number }[] = []
  // Areas are tried in the order of the house, so the goods must be sent in that order too. In
  // house 6303, the three goods of the second bedroom scheme followed by 1004601 four times match
  // the bedroom, no scheme for dining, and leave the last pair as an extra.
  for (const { schemes } of house.areas) {
    const scheme = schemes.find(({ goods, isOff }) => !isOff && isNext(goods))
    if (!scheme) continue
    const { goods, rate } = scheme
    // Taking the matched goods off the front lets the next area compare from its own first goods.
    left.splice(0, goods.length)
    priced.push(...goods.map((one) => ({ goods: one, rate })))
  }
  const isExtra = (one: HouseGoods) =>
    one[0] !== house.gone && house.extras.some((extra) => String(extra) === String(one))
  // Whatever no scheme claimed must be an extra with its exact count. The length is checked
  // separately, because every holds for an empty list.
  if (!left.every(isExtra) || !sent.length) throw new Refusal('套餐内容已变化，请重新选择')
  priced.push(...left.map((one) => ({ goods: one, rate: 1 })))

  return priced.map(({ goods: [product, count], rate }) => {
    const line = basketLine({ product, count, package: house.id })
    if (!line) throw new Refusal('商品不存在')
    // Rounded for one piece before the count applies, as in sumOf: 9.90 at 0.85 is 8.415, so 8.42
    // each and 16.84 for two.
    return { ...line, packagePrice: priceAt(rate, line.product.price) }
  })
}
