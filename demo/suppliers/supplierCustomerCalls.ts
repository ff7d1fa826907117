/*
 * Answers suppliers' questions about customers: who dealt with the goods of their shop, what is
 * known of one such customer, and what that customer did. The three calls start from logOf, which
 * refuses other account types and narrows the shared goods log to the supplier's own products,
 * newest first. The list boils those entries down to distinct customers, while the other two keep
 * the entries of one customer and turn them into answers with record. A customer is thus visible
 * to a supplier through the log alone.
 */
import * as SupplierCustomer from '../../src/platform/SupplierCustomer.ts'
import { customerOf, type Customer } from '../customers/customer.ts'
import { categoryName, findProduct, specText } from '../goods/catalogue.ts'
import type { GoodsLogEntry } from '../goods/sampleVisits.ts'
import { Refusal, type Asked, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights } from '../rights.ts'
import { isInArea } from '../staff/organisation.ts'
import type { State } from '../state.ts'

/**
 * Doubles as a filter: logOf drops entries whose did has no text here, so adding a line also makes
 * that deed visible to suppliers.
 */
const words: Partial<Record<GoodsLogEntry['did'], string>> = {
  1: '浏览商品',
  2: '加入购物车',
  3: '收藏商品',
  4: '提交订单',
  7: '咨询商品',
}

/** Who has had to do with a supplier's goods, and what they did. */
export function serveSupplierCustomers(platform: Platform, state: State): void {
  const { account } = rights(state)

  // Both bounds are inclusive days, and an empty one is open. Days are compared as text, which
  // works because year, month and day stand in that order: with end "2026-07-03" an entry of 23:50
  // that day still passes, since its time is cut off first. The filters make a new array, so
  // sorting leaves state.goodsLog in its own order.
  function logOf(asked: Asked, start = '', end = ''): GoodsLogEntry[] {
    const { Id, Type } = account(asked)
    if (Type !== 5) throw new Refusal('只有供应商可以查看')
    return state.goodsLog
      .filter(({ product, did }) => findProduct(product)?.family.shop === Id && words[did])
      .filter(({ at }) => {
        const day = moment(at).slice(0, 10)
        return (!start || day >= start) && (!end || day <= end)
      })
      .sort((one, other) => other.at - one.at)
  }

  function record({ product: id, did, at }: GoodsLogEntry): SupplierCustomer.CustomerBehaviourRecord {
    // The product is there because record gets its entries from logOf, whose filter has already
    // dropped unknown products.
    const product = findProduct(id)!
    return {
      ImgWebUrl: product.pictures[0],
      ModelNum: product.model,
      Name: product.family.name,
      SpecsName: specText(product),
      CategoryName: categoryName(product.family.category),
      strFeedback: words[did],
      CreateTime: moment(at).slice(0, 16),
    }
  }

  // The first address counts, with the spaces between its regions taken out; without an address it
  // is "".
  const areaOf = ({ addresses }: Customer) => addresses[0]?.regionNames.replaceAll(' ', '') ?? ''
  const nickNames: Record<string, string> = { C2201M: '青禾', C2202M: '暖屋周暖', C2203M: '枕上听雨' }

  platform.serve(
    SupplierCustomer.GetSupplierCustomerList,
    ({ Search, startTime, endTime, AttributionAreaIds, PageIndex, PageCount }, asked) => {
      // Areas are chosen by id but customers carry only text, so a customer matches when the
      // joined regions contain the name of one of these areas.
      const areas = state.areas.filter(({ IdStr }) => isInArea(state.areas, IdStr, AttributionAreaIds))
      // A Set keeps first occurrences, so customers stand in the order of their latest deed within
      // the period.
      const ids = [...new Set(logOf(asked, startTime, endTime).map(({ customer }) => customer))]
      const found = ids
        .map((id) => customerOf(state, id))
        .filter(({ CustomerName, LinkmanPhone }) => `${CustomerName} ${LinkmanPhone}`.includes(Search))
        .filter((one) => !AttributionAreaIds || areas.some(({ Name }) => areaOf(one).includes(Name)))
      return {
        Result: true,
        BizData: {
          RecordCount: found.length,
          Items: onePage(found, PageIndex, PageCount).map(({ Id, CustomerName, LinkmanPhone }) => ({
            Id,
            CustomerName,
            LinkmanPhone,
            WeChatNickName: nickNames[Id],
          })),
        },
      }
    },
    ['PageIndex', 'PageCount'],
  )

  platform.serve(
    SupplierCustomer.GetSupplierCustomerInfo,
    ({ CustomerId }, asked) => {
      const log = logOf(asked).filter(({ customer }) => customer === CustomerId)
      // Someone who had nothing to do with this supplier's goods is refused before the customer's
      // details are looked up.
      if (!log.length) throw new Refusal('客户不存在')
      const customer = customerOf(state, CustomerId)
      // The log runs from new to old: its last entry gives the day of the first contact, and the
      // first five are the latest deeds.
      return {
        Result: true,
        BizData: {
          customInfo: {
            WeChatNickName: nickNames[CustomerId],
            CreateTimeStr: moment(log.at(-1)!.at).slice(0, 10),
            CustomerName: customer.CustomerName,
            GAttributionAreaValue: areaOf(customer),
            LinkmanName: customer.LinkmanName,
            LinkmanPhone: customer.LinkmanPhone,
          },
          products: log.slice(0, 5).map(record),
        },
      }
    },
    ['CustomerId'],
  )

  platform.serve(
    SupplierCustomer.GetSupplierCustomerRecordList,
    ({ CustomerId, startTime, endTime, strState, PageIndex, PageCount }, asked) => {
      // An empty strState or "0" becomes 0 and lets each deed through, while "4" keeps the
      // submitted orders alone.
      const found = logOf(asked, startTime, endTime).filter(
        ({ customer, did }) => customer === CustomerId && (!Number(strState) || Number(strState) === did),
      )
      return {
        Result: true,
        BizData: {
          products: onePage(found, PageIndex, PageCount).map(record),
          RecordCount: found.length,
        },
      }
    },
    ['CustomerId', 'PageIndex'],
  )
}
