/*
 * Lists a customer's favourites and visited goods, and deletes visits. Both lists take the same
 * path: the customer's entries are picked from the state and reversed, `withGoods` joins them with
 * the goods as they are now, and only then is a page cut. Paging comes last because the join can
 * drop entries, which would otherwise leave pages short. Visits are listed and deleted by day, so
 * both calls have to derive the day in the same way.
 */
import {
  type KeptProduct,
  GetFacoritesProductList,
  DeleteProductFootmark,
  GetProductFootmarks,
} from '../../src/platform/keptGoods.ts'
import type { Manufacturer } from '../company/manufacturers.ts'
import type { Customer } from '../customers/customer.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import type { State } from '../state.ts'
import { findProduct, specText } from './catalogue.ts'
import { shelfFor } from './productCard.ts'

/** Goods that a customer kept or looked at. */
export function serveKeptGoods(platform: Platform, state: State): void {
  const { manufacturer, customer } = rights(state)

  /** Each of the entries with its goods as the customer sees them now. */
  function withGoods<Entry>(
    entries: Entry[],
    productOf: (entry: Entry) => string,
    owner: Manufacturer,
    who: Customer,
  ) {
    // One shelf serves the whole list, so its cart counts and presales are worked out once and
    // agree between rows.
    const shelf = shelfFor(state, owner, who)
    return entries.flatMap((entry) => {
      const product = findProduct(productOf(entry))
      // A product that no longer exists gives undefined here, which differs from the owner's id
      // too; the empty array makes `flatMap` leave the entry out.
      if (product?.family.manufacturer !== owner.Id) return []
      const basics = shelf.basicsOf(product)
      const goods = {
        ...basics,
        Name: product.family.name,
        SpecsName: specText(product),
        ImgWebUrl: product.pictures[0],
        IsPutaway: product.isPutaway,
        OrderPrice: shelf.priceOf(product),
      } satisfies KeptProduct
      return [{ entry, goods }]
    })
  }

  platform.serve(
    GetFacoritesProductList,
    ({ manufacturersId, customerId, pageIndex, pageSize }) => {
      const owner = manufacturer(manufacturersId)
      const who = customer(customerId, owner)
      // Reversing works on the new array that `filter` returns, so the order in the state stays
      // untouched.
      const kept = state.favourites.filter((one) => one.kind === 2 && one.customer === who.Id).reverse()
      const rows = withGoods(kept, ({ item }) => item, owner, who)
      return onePage(rows, pageIndex, pageSize).map(({ entry, goods }) => ({
        ...goods,
        FacoritesIdStr: entry.id,
      }))
    },
    ['manufacturersId', 'customerId', 'pageIndex', 'pageSize'],
  )

  platform.serve(
    GetProductFootmarks,
    ({ manufacturersId, customerId, pageIndex, pageSize }) => {
      const owner = manufacturer(manufacturersId)
      const who = customer(customerId, owner)
      // Holds day and product joined as one key. The log is reversed before the check, so the
      // latest visit of a day is the one that stays and lends its id to the row. Goods seen twice
      // on Monday and once on Tuesday give two rows. `add` returns the set itself, which is
      // truthy, so a first sighting passes the filter.
      const known = new Set<string>()
      const visits = state.goodsLog
        .filter(({ did, customer }) => did === 1 && customer === who.Id)
        .map((visit) => ({ ...visit, day: moment(visit.at).slice(0, 10) }))
        .reverse()
        // Goods stand once below each day.
        .filter(({ day, product }) => !known.has(day + product) && known.add(day + product))
      const rows = withGoods(visits, ({ product }) => product, owner, who)
      return onePage(rows, pageIndex, pageSize).map(({ entry, goods }) => ({
        ...goods,
        ProductVisitRecordIdStr: entry.id,
        VisitDate: entry.day,
      }))
    },
    ['manufacturersId', 'customerId', 'pageIndex', 'pageSize'],
  )

  platform.serve(
    DeleteProductFootmark,
    ({ manufacturersId, customerId, productVisitRecordId }) => {
      const { Id } = customer(customerId, manufacturer(manufacturersId))
      // The customer has to match as well as the id, so a visit of somebody else is answered as if
      // it were already deleted.
      const visit = state.goodsLog.find(({ id, customer }) => id === productVisitRecordId && customer === Id)
      if (!visit) throw new Refusal('足迹已删除')
      const dayOf = (at: number) => moment(at).slice(0, 10)
      // A row stands for all visits to the goods on that day, so all of them go: after three
      // visits in one day, removing only the listed one would bring the second back into the list.
      // Entries with another `did`, other days and other customers stay.
      state.goodsLog = state.goodsLog.filter(
        ({ customer, did, product, at }) =>
          customer !== Id || did !== 1 || product !== visit.product || dayOf(at) !== dayOf(visit.at),
      )
      return { Result: true }
    },
    ['manufacturersId', 'customerId', 'productVisitRecordId'],
  )
}
