/*
 * Registers the calls that read, change and price a customer's cart, promotions' shopping lists
 * and the goods being confirmed. Handlers resolve the buyer first, then work on `state.cart`, one
 * array that holds the lines of all customers and lists, told apart by `customer` and `promotion`.
 * Reading calls gather goods, have them billed and turn the bill into the client's lines. Changing
 * calls check quantity limits before they write. Some calls report a refusal as their text answer
 * and others throw it, so the two styles can't be swapped freely.
 */
import Big from 'big.js'
import {
  type CartListQuery,
  type CartPromotions,
  ReturnCartCount,
  ReturnCartPromotionCount,
  GetCartHtmlListByJson,
  GetCartLines,
  CheckRobProductMaxOrMinCount,
  type CartUpdate,
  UpdateCartByJson,
  UpdateCartRemark,
  DeleteCart,
  DeleteWhere,
  InsertCart,
  InsertCartContainsLiveProduct,
  InsertPromotionCart,
  UpdateCartUnit,
  UpdateCartSelect,
  GetCartPromotions,
  ProductReorderByJson,
} from '../../src/platform/cart.ts'
import { type ConfirmType, GetConfirmOrderListByJson } from '../../src/platform/confirmation.ts'
import { GetShopingAffiliationList, checkSalePressQty } from '../../src/platform/goods.ts'
import { allFamilies, findProduct, type Family } from '../goods/catalogue.ts'
import { presellNow } from '../goods/presell.ts'
import { promotionTexts } from '../goods/samples/promotions.ts'
import { findOrder } from '../orders/books.ts'
import { reorder } from '../orders/submitting.ts'
import { Refusal, type Platform, type Sent } from '../platform.ts'
import { need } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { basketLine, limitRefusal } from './basket.ts'
import { cartOf, putIntoCart } from './cart.ts'
import { cartLines, giftRule, orderLines } from './cartLine.ts'
import { billFor, goodsOf } from './confirming.ts'
import { orderGift, orderGiftOf } from './promotions.ts'

/** The cart, promotions' shopping lists, and the goods of an order that is being confirmed. */
export function serveCart(platform: Platform, state: State): void {
  const { manufacturer, tenant, customer } = rights(state)
  // Finds the customer within the tenant that `dbkey` stands for, so that handlers use the
  // resolved `Id` and not the one that was sent.
  const buyer = (dbkey: string, customerId: string) => customer(customerId, tenant(dbkey))

  // Counts lines, not pieces: 3 of one product and 5 of another give "2". An empty `promotion`
  // means the cart itself.
  function count(mid: string, customerId: string, promotion: string): string {
    return String(cartOf(state, customer(customerId, manufacturer(mid)).Id, promotion).length)
  }
  platform.serve(ReturnCartCount, ({ mid, customerId }) => count(mid, customerId, ''), ['mid', 'customerId'])
  platform.serve(
    ReturnCartPromotionCount,
    ({ mid, customerId, promotionMainId }) => count(mid, customerId, promotionMainId),
    ['mid', 'customerId', 'promotionMainId'],
  )

  // Shared by two calls. The type picks the way: "cart" and "PromCart" list everything in the cart
  // or shopping list, while any other type lists only the goods being confirmed. With no lines the
  // answer is "", not an empty array.
  function listLines({ paramJson }: { paramJson: CartListQuery }) {
    need(paramJson, ['type', 'selectJsonData', 'bugNowJsonData'])
    const lines = /^(cart|PromCart)$/.test(paramJson.type) ? wholeCart(paramJson) : confirmed(paramJson)
    return lines.length ? lines : ''
  }
  platform.serve(GetCartHtmlListByJson, listLines, ['paramJson'])
  platform.serve(GetCartLines, listLines, ['paramJson'])

  // Bills ticked and unticked lines apart, then joins them into one bill, so that unticked goods
  // are listed with prices but don't count in the sums.
  function wholeCart({ customerId, dbkey, type, promotionMainId = '' }: CartListQuery) {
    const owner = buyer(dbkey, customerId)
    // The promotion's id counts here only for "PromCart"; for "cart" the entries are those with
    // promotion "".
    const entries = cartOf(state, owner.Id, type === 'PromCart' ? promotionMainId : '')
    const lines = goodsOf(state, owner.Id, type, { promotion: promotionMainId })
    const isTicked = (id: string) => entries.some((entry) => entry.id === id && entry.isChecked)
    const ticked = billFor(
      state,
      owner,
      lines.filter(({ id }) => isTicked(id)),
    )
    // Each unticked line is billed alone, so it can't help another line to reach a promotion.
    // Gifts it would earn by itself are dropped, because it isn't being bought.
    const others = lines
      .filter(({ id }) => !isTicked(id))
      .flatMap((line) => billFor(state, owner, [line]).lines.filter(({ isGift }) => !isGift))
    // The sums come from the ticked bill, as only `lines` is replaced. The order here doesn't
    // matter: `cartLines` follows `entries`.
    return cartLines(state, owner.Id, entries, { ...ticked, lines: [...ticked.lines, ...others] })
  }

  // Here `bugNowJsonData` hands over the goods and `selectJsonData` the chosen gifts. In
  // `GetConfirmOrderListByJson` below, `selectJsonData` hands over the goods instead.
  function confirmed(query: CartListQuery) {
    const owner = buyer(query.dbkey, query.customerId)
    const lines = goodsOf(state, owner.Id, query.type, {
      promotion: query.promotionMainId,
      handOver: query.bugNowJsonData,
    })
    // The points value is 0, so this listing deducts none; the deduction is worked out by
    // `GetConfirmOrderListByJson`.
    const bill = billFor(state, owner, lines, {
      gifts: query.selectJsonData,
      points: { type: query.deductionType ?? 1, value: 0 },
    })
    return orderLines(state, owner.Id, bill, query.promotionMainId)
  }

  platform.serve(
    GetConfirmOrderListByJson,
    ({ paramJson }) => {
      need(paramJson, ['type', 'selectJsonData', 'conPonid', 'deductionType', 'deductionValue'])
      const owner = buyer(paramJson.dbkey, paramJson.customerId)
      const lines = goodsOf(state, owner.Id, paramJson.type satisfies ConfirmType, {
        promotion: paramJson.promotionMainId,
        handOver: paramJson.selectJsonData,
      })
      // A missing coupon becomes "". A deduction value that isn't a number becomes 0, since `NaN
      // || 0` is 0, so it can't spoil the sums.
      const bill = billFor(state, owner, lines, {
        coupon: String(paramJson.conPonid ?? ''),
        points: {
          type: Number(paramJson.deductionType) as 0 | 1 | 2,
          value: Number(paramJson.deductionValue) || 0,
        },
      })
      // The client gets the sums as an array with a single record.
      return [
        {
          PointDeduction: bill.points,
          TotalDiscountPrice: bill.discount,
          CouponPrice: bill.coupon,
          DistributionPrice: bill.distribution,
        },
      ]
    },
    ['paramJson'],
  )

  platform.serve(
    CheckRobProductMaxOrMinCount,
    ({ dbkey, customerId, proinfojson }) => {
      // Called for its effect alone; the customer it returns isn't used.
      buyer(dbkey, customerId)
      // The first refusal ends the check and is returned as text; "" means that every line can be
      // bought. `basketLine` gives undefined for an unknown product or unit and for a count that
      // isn't above 0, hence the general message.
      for (const { pid, unitId, buycount, customSpecs } of proinfojson) {
        const line = basketLine({ product: pid, unit: unitId, count: buycount, customSpecs })
        const refusal = line ? limitRefusal(line) : '商品或数量不正确'
        if (refusal) return refusal
      }
      return ''
    },
    ['dbkey', 'customerId', 'proinfojson'],
  )

  // Saves quantity, remark and location together, or any part of them. Nothing is written until
  // the quantity has passed, so a refused quantity leaves the texts as they were too. Refusals are
  // returned as text, and success is the text "True".
  function saveLine({ paramJson }: { paramJson: CartUpdate }): string {
    need(paramJson, ['id', 'count', 'remark', 'inlocationValue'])
    const entry = state.cart.find(({ id }) => id === String(paramJson.id))
    if (entry) buyer(paramJson.dbkey, entry.customer)
    else return '商品已不在购物车中'
    // Count 0 with a remark skips the quantity and saves the text. Count 0 with neither text goes
    // into the check and is refused, so a line can't be emptied this way. A count that isn't a
    // number differs from 0 and is refused as well.
    const wanted = Number(paramJson.count)
    // A remark is saved without a quantity.
    if (wanted !== 0 || isKept(paramJson.remark, paramJson.inlocationValue)) {
      const line = basketLine({ ...entry, count: wanted })
      const refusal = line ? limitRefusal(line) : '数量不正确'
      if (refusal) return refusal
      entry.count = wanted
    }
    // An empty text is a change and clears the remark; only a text that wasn't sent leaves the old
    // one.
    if (!isKept(paramJson.remark)) entry.remark = paramJson.remark
    if (!isKept(paramJson.inlocationValue)) entry.inlocation = paramJson.inlocationValue
    return 'True'
  }
  platform.serve(UpdateCartByJson, saveLine, ['paramJson'])
  platform.serve(UpdateCartRemark, saveLine, ['paramJson'])

  platform.serve(
    DeleteCart,
    ({ paramJson }) => {
      const owner = buyer(paramJson.dbkey, paramJson.customerId)
      const before = state.cart.length
      // A line goes only if both id and owner match. For another customer's id nothing is removed,
      // and the unchanged length gives "False".
      state.cart = state.cart.filter((one) => one.id !== String(paramJson.id) || one.customer !== owner.Id)
      return state.cart.length < before ? 'True' : 'False'
    },
    ['paramJson'],
  )

  platform.serve(
    DeleteWhere,
    ({ customerId, dbkey }) => {
      // Without a promotion `cartOf` gives the cart itself, so the shopping lists survive.
      // `includes` works because `cartOf` returns the very objects of `state.cart`.
      const lines = cartOf(state, buyer(dbkey, customerId).Id)
      state.cart = state.cart.filter((one) => !lines.includes(one))
      return String(lines.length)
    },
    ['customerId', 'dbkey'],
  )

  type Inserted = Sent<Parameters<typeof InsertCart>[0]>
  // Common to the three inserting calls. `putIntoCart` merges with a line of the same product,
  // unit and specs, and checks limits on the total: 2 added to 3 is judged as 5. Without a unit
  // the product's first one is taken. Refusals are thrown from there.
  function insert({ dbkey, customerId, pid, count, unitId, CustomSpecs }: Inserted, promotion: string) {
    putIntoCart(state, buyer(dbkey, customerId).Id, {
      product: pid,
      count: Number(count),
      unit: unitId || findProduct(pid)?.family.units[0]?.id,
      customSpecs: CustomSpecs,
      promotion,
    })
    return { Result: true }
  }
  platform.serve(InsertCart, (sent) => insert(sent, ''), ['dbkey', 'customerId', 'pid', 'count'])
  platform.serve(InsertCartContainsLiveProduct, (sent) => insert(sent, ''), [
    'dbkey',
    'customerId',
    'sysUserId',
    'isSupplier',
    'pid',
    'count',
  ])
  // `promotionMainId` is split off and stored on the entry as its promotion, which keeps the line
  // out of the ordinary cart.
  platform.serve(InsertPromotionCart, ({ promotionMainId, ...sent }) => insert(sent, promotionMainId), [
    'dbkey',
    'customerId',
    'pid',
    'count',
    'promotionMainId',
  ])

  // Changes a line's unit but keeps its number: 2 boxes become 2 pieces, with no conversion. The
  // limits are checked for the new unit before anything is written.
  platform.serve(
    UpdateCartUnit,
    ({ dbkey, customerId, id, unitId }) => {
      const owner = buyer(dbkey, customerId)
      const entry = state.cart.find((one) => one.id === id && one.customer === owner.Id)
      if (!entry) throw new Refusal('商品已不在购物车中')
      const line = basketLine({ ...entry, unit: unitId })
      const refusal = line ? limitRefusal(line) : '没有这个单位'
      if (refusal) throw new Refusal(refusal)
      // `putIntoCart` keeps one line per product, unit and specs in each list. The new unit may
      // collide with another line, so that one is looked up before the change.
      const same = cartOf(state, owner.Id, entry.promotion).find(
        (one) =>
          one !== entry &&
          one.product === entry.product &&
          one.unit === unitId &&
          one.customSpecs === entry.customSpecs,
      )
      entry.unit = unitId
      if (same) {
        // The changed line takes over the other's count and keeps its own id, so the client can go
        // on using it. Big avoids binary rounding: 0.1 and 0.2 give 0.3.
        entry.count = Big(entry.count).plus(same.count).toNumber()
        state.cart = state.cart.filter((one) => one !== same)
      }
      return { Result: true }
    },
    ['dbkey', 'customerId', 'id', 'unitId'],
  )

  platform.serve(
    UpdateCartSelect,
    ({ dbkey, customerId, promotionMainId, idsJson }) => {
      // The ids are the whole selection, not a change to it: every line of this list that isn't
      // named is unticked. Lines of other lists keep their ticks.
      for (const entry of cartOf(state, buyer(dbkey, customerId).Id, promotionMainId)) {
        entry.isChecked = idsJson.includes(entry.id)
      }
      return { Result: true }
    },
    ['dbkey', 'customerId', 'idsJson'],
  )

  platform.serve(
    GetShopingAffiliationList,
    ({ dbkey, customerId, pid }) => {
      const lines = linesOfFamily(buyer(dbkey, customerId).Id, pid)
      return lines.length ? lines.map(({ id, product }) => ({ IdStr: id, ProductIdStr: product })) : ''
    },
    ['dbkey', 'customerId', 'pid'],
  )

  /** A product's lines, whatever its specification. */
  function linesOfFamily(owner: string, product: string, list = '') {
    // Families are compared as objects, so lines of different products match when `findProduct`
    // leads them to the same family.
    const family = findProduct(product)?.family
    return cartOf(state, owner, list).filter((entry) => findProduct(entry.product)?.family === family)
  }

  // Tells which promotions the named lines take part in, whether each is reached, and what each
  // line then costs. Only lines in `idsJson` are billed, so the result follows the client's
  // selection.
  platform.serve(
    GetCartPromotions,
    ({ dbkey, customerId, promotionMainId, idsJson }) => {
      const owner = buyer(dbkey, customerId)
      const lines = goodsOf(state, owner.Id, promotionMainId ? 'PromCart' : 'cart', {
        promotion: promotionMainId,
      }).filter(({ id }) => idsJson.includes(id))
      const bill = billFor(state, owner, lines)
      const joined = bill.lines.filter(({ joins }) => joins)
      const earned = (id: string) => bill.gifts.find((gift) => gift.promotion === id)
      // Several lines can join one promotion; the set leaves each promotion object once.
      const ofGoods = [...new Set(joined.flatMap(({ joins }) => joins ?? []))].map((promotion) => {
        const gift = earned(promotion.id)
        // A promotion counts as reached if it lowers a line that joins it, by a share of the cut
        // or by the price itself, or if it has earned a gift.
        const isCheaper = joined.some(
          (line) => line.joins === promotion && (line.cutShare > 0 || line.price < line.oldPrice),
        )
        return {
          PromotionIdStr: promotion.id,
          RuleName: promotion.ruleName,
          RuleContentList: promotionTexts(promotion, '件'),
          SpeciesCount: 1,
          GiftList: gift ? giftRule(state, gift).GiftList : [],
          IsReached: isCheaper || gift !== undefined,
          IsOrder: false,
        }
      })
      // The gift for the whole order hangs on ordinary goods: the first line outside presales and
      // packages supplies the manufacturer. It is listed even before it is earned, with
      // `IsReached` false.
      const ordinary = bill.lines.find((line) => !line.presell && !line.package)
      const gift = orderGiftOf(ordinary?.product.family.manufacturer)
      const ofOrder = gift && {
        ...giftRule(state, gift),
        RuleName: orderGift.ruleName,
        IsReached: earned(gift.promotion) !== undefined,
        IsOrder: true,
      }
      return {
        TotalDiscountPrice: bill.discount,
        CombinedPrice: 0,
        PromotionList: [...ofGoods, ...(ofOrder ? [ofOrder] : [])],
        LinePriceList: bill.lines
          .filter(({ isGift }) => !isGift)
          .map(({ id, price }) => ({ IdStr: id, MarkPrice: price })),
      } satisfies CartPromotions
    },
    ['dbkey', 'customerId', 'idsJson'],
  )

  platform.serve(
    ProductReorderByJson,
    ({ paramJson: { dbkey, orderId, customerId, IsReplace } }) => {
      // Looked up together with the buyer's id, so the order must be found for this customer
      // before its goods are put back into the cart.
      const order = findOrder(state, orderId, buyer(dbkey, customerId).Id)
      if (!order) throw new Refusal('订单不存在')
      reorder(state, order, IsReplace)
      return { Result: true }
    },
    ['paramJson'],
  )

  platform.serve(
    checkSalePressQty,
    ({ dbkey, customerId, salePressId, saleCount }) => {
      const owner = buyer(dbkey, customerId)
      // Only this tenant's families with the given presale are kept. Where `presellNow` gives
      // undefined, `?? []` makes `flatMap` drop the family.
      const limits = allFamilies
        .filter((family) => family.presell?.id === salePressId && family.manufacturer === tenant(dbkey).Id)
        .flatMap((family: Family) => presellNow(family, state, owner.Id) ?? [])
      // With limits 3 and 8 the result is 8. The leading 0 matters: without it an empty list would
      // give -Infinity, and a negative limit would get through.
      const limit = Math.max(0, ...limits.map((now) => now.limit))
      // Checked before the quantity, since without a presale there is no limit to report. Limit 0
      // with the presale still present means sold out or used up, and is worded so below.
      if (!limits.length) return { Result: false, Message: '活动已结束', ReturnObj: 0 }
      if (!(Number(saleCount) > 0)) return { Result: false, Message: '数量不正确', ReturnObj: limit }
      if (Number(saleCount) > limit) {
        return {
          Result: false,
          Message: limit ? `最多还能预订${limit}件` : '已售罄或已达限购数量',
          ReturnObj: limit,
        }
      }
      return { Result: true, ReturnObj: limit }
    },
    ['dbkey', 'customerId', 'salePressId', 'saleCount'],
  )
}

/**
 * True if none of the texts was sent. The word "undefined" counts as not sent, too.
 */
const isKept = (...texts: unknown[]) => texts.every((text) => text === undefined || text === 'undefined')
