/*
 * Answers the customer list of staff and dealers, filtered, sorted and cut into pages, or just its
 * totals. The customers the asker may see are filtered first, then divided by city, and then
 * either counted or sorted and paged. Rows are worked out afresh from cards, orders, visits and
 * audits on each request, so nothing here has to be kept up to date. Reading isn't free of
 * effects, though: cardOf stores a card for each customer that had none.
 */
import { OrderStage } from '../../src/platform/order.ts'
import type { CustomerListItem, CustomerListQuery } from '../../src/platform/customerList.ts'
import { GetCustomerPageListByJson } from '../../src/platform/people.ts'
import { heldCard } from '../members/purchases.ts'
import { totalOf } from '../orders/books.ts'
import { staffName, type Account } from '../login/account.ts'
import { Refusal, type Platform } from '../platform.ts'
import { moment, onePage } from '../reading.ts'
import { rights, serves } from '../rights.ts'
import { isInArea, worksIn } from '../staff/organisation.ts'
import type { State } from '../state.ts'
import { followUpOf, isOpenPlan } from '../visits/visit.ts'
import { auditOf } from './audit.ts'
import { cardOf, levelName } from './crm.ts'
import type { Customer } from './customer.ts'

/** The customers of a manufacturer or dealer, as those see them who serve them. */
export function serveCustomerList(platform: Platform, state: State): void {
  const { tenant } = rights(state)

  // All conditions have to hold, and one whose field is empty or missing lets everybody through.
  function matches(customer: Customer, query: CustomerListQuery, asker?: Account): boolean {
    const card = cardOf(state, customer.Id)
    const { SeachName = '', StaffId, areaId, leveId, isCoo, type, CustomerId } = query
    // Nobody keeps when a customer became a partner: it was when they came.
    const startDate = query.startDate || query.cooStartDate
    const endDate = query.endDate || query.cooEndDate
    // Dates are compared as text, which works because year, month and day come in that order with
    // leading zeros. Both ends count: a customer created on the start date is found.
    const created = moment(card.created).slice(0, 10)
    // The type may be a number or text. 1 asks for customers with a salesman, 2 for those nobody
    // has, neither salesman nor dealer, and 3 for those somebody has. Together with a StaffId, 2
    // also lets through customers without a salesman.
    const pool = String(type)
    return (
      (!CustomerId || [customer.Id, customer.dealer].includes(CustomerId)) &&
      [customer.CustomerName, customer.LinkmanPhone].some((text) => text.includes(SeachName.trim())) &&
      (!StaffId || customer.salesman === StaffId || (pool === '2' && !customer.salesman)) &&
      // A dealer's customers have no salesman: they are found by their dealer.
      (pool !== '1' || !!customer.salesman || !!asker?.customer || !!CustomerId) &&
      (pool !== '2' || (!customer.salesman && !customer.dealer)) &&
      (pool !== '3' || !!(customer.salesman || customer.dealer)) &&
      (!query.SearchDepartmentId || worksIn(customer.salesman, query.SearchDepartmentId)) &&
      (!areaId || isInArea(state.areas, card.area, areaId)) &&
      (!leveId || card.level === leveId) &&
      (!isCoo || card.isCooperating === (isCoo === '1')) &&
      (!startDate || created >= startDate) &&
      (!endDate || created <= endDate) &&
      (!query.customerLabel || card.labels.includes(query.customerLabel)) &&
      (!query.MemberState ||
        query.MemberState === '0' ||
        customer.IsMember === (query.MemberState === '1')) &&
      (!query.AuditState ||
        query.AuditState === '-1' ||
        String(auditOf(state.audits, customer.Id).state) === query.AuditState)
    )
  }

  /** Cities are named with and without their last character, and a larger area holds all its own. */
  function isInCity({ Id, addresses }: Customer, name = '全国'): boolean {
    const { city: known, area } = cardOf(state, Id)
    // The card's city comes first; without one, the second part of the default address's region is
    // used, such as 杭州市 in "浙江省 杭州市".
    const city = known || (addresses.find(({ isDefault }) => isDefault)?.regionNames.split(' ')[1] ?? '')
    const wanted = state.areas.find(({ Name }) => Name === name)
    // 杭州 finds 杭州市 by its beginning. The name of a larger area, such as a province, is no
    // beginning of a city, so it is looked up among the areas and compared with the card's area.
    return name === '全国' || city.startsWith(name) || (!!wanted && isInArea(state.areas, area, wanted.IdStr))
  }

  // Recount is the length of the whole list, repeated in each row, so that a page can tell how
  // many there are in total.
  function row(customer: Customer, Recount: number): CustomerListItem {
    const month = moment(Date.now()).slice(0, 7)
    const card = cardOf(state, customer.Id)
    // Void orders count for nothing below: not for sales, the last order, the number of products
    // or IsExistsOrder.
    const orders = state.orders.filter(
      (order) => order.customer === customer.Id && order.state !== OrderStage.void,
    )
    // The 0 covers customers without orders, for whom Math.max would give -Infinity; it then leads
    // to an empty LastOrderTimeStr.
    const lastAt = Math.max(0, ...orders.map(({ createdAt }) => createdAt))
    const address = customer.addresses.find(({ isDefault }) => isDefault)
    // Address puts the city before a street that doesn't contain it: 富春路298号 with 杭州市 becomes
    // 杭州市富春路298号, while Address1 keeps the street alone.
    const street = card.street || (address?.street ?? '')
    return {
      Id: customer.Id,
      CustomerName: customer.CustomerName,
      CustomerLevel: levelName(state, card),
      AccountType: card.accountType,
      IsMember: customer.IsMember,
      MemberCardName: heldCard(state, customer)?.card.CardName ?? '',
      AuditState: auditOf(state.audits, customer.Id).state,
      IsNotReadAssignmentCustomer: card.isUnread,
      IsCooperation: card.isCooperating,
      // What positioning wrote down begins with the region.
      Address: street.includes(card.city || '省')
        ? street
        : (card.city || address?.regionNames.replaceAll(' ', '') || '') + street,
      Address1: street,
      Latitude: card.latitude,
      Longitude: card.longitude,
      LinkmanPhone: customer.LinkmanPhone,
      ThisMonthGMV: orders
        .filter(({ createdAt }) => moment(createdAt).startsWith(month))
        .reduce((sum, order) => sum + totalOf(order), 0),
      LastOrderTimeStr: lastAt ? moment(lastAt).slice(0, 16) : '',
      SKUProCount: new Set(orders.flatMap(({ lines }) => lines.map(({ product }) => product))).size,
      ...followUpOf(state, customer.Id),
      StaffName: staffName(state, customer.salesman),
      LastPlanId: state.salesVisits.find((one) => one.customer === customer.Id && isOpenPlan(one))?.plan,
      CreateTimeStr: moment(card.created).slice(0, 10),
      IsBan: card.isBanned,
      IsMultiLevel: state.accounts.some((one) => one.customer === customer && one.IsMultiLevel),
      IsExistsOrder: orders.length > 0,
      Recount,
    }
  }

  // orderBy is a field and a direction, such as "ThisMonthGMV desc". Any direction but "desc"
  // sorts upwards.
  function inOrder(customers: Customer[], orderBy: string): Customer[] {
    const [name, direction] = orderBy.split(' ')
    const fields = {
      LastVisitTime: 'LastVisitDayStr',
      ThisMonthGMV: 'ThisMonthGMV',
      SKUProCount: 'SKUProCount',
      LastOrderTime: 'LastOrderTimeStr',
    } as const
    // An unknown name gives undefined, so every value below becomes an empty text. All then
    // compare as equal, and the stable sort keeps the order they had.
    const field = fields[name as keyof typeof fields]
    // Each row is built once here and not in the comparison, since a row goes through all orders.
    // The 0 for Recount doesn't matter, as only the sort field is read.
    const values = new Map(customers.map((one) => [one, row(one, 0)[field] ?? '']))
    const sign = direction === 'desc' ? -1 : 1
    return customers.toSorted((one, other) => {
      const [first, second] = [values.get(one)!, values.get(other)!]
      return first === second ? 0 : first > second ? sign : -sign
    })
  }

  platform.serve(
    GetCustomerPageListByJson,
    ({ paramJson }, { login }) => {
      const user = state.tokens.get(login)
      if (user?.Type === 2 && !user.IsMultiLevel) throw new Refusal('没有权限查看客户')
      const owner = tenant(paramJson.dbkey)
      // A dealer, or a customer with customers of its own; all others ask for the manufacturer.
      const asker = state.accounts.find(
        ({ Id, Type, customer }) =>
          Id === paramJson.ManufacturersId || (Type === 4 && customer?.Id === paramJson.ManufacturersId),
      )
      // Leaves out the shared guest and the customers of other manufacturers. Dealers get only
      // those they serve and never themselves; without an asker, all of the manufacturer's remain.
      const found = [...state.customers.values()].filter(
        (one) =>
          !one.isGuest &&
          one.CompanyId === owner.Id &&
          (!asker || (one !== asker.customer && serves(asker, one))) &&
          matches(one, paramJson, asker),
      )
      const inCity = found.filter((one) => isInCity(one, paramJson.AreaName))
      // The place in this array is the AreaType: 0 and 1 for all, 2 for the city, 3 for everywhere
      // else. Without an AreaName everybody counts as in the city, which leaves 3 empty.
      const scoped = [found, found, inCity, found.filter((one) => !inCity.includes(one))]
      if (String(paramJson.IsSum) === 'true') {
        // The totals keep to the filters but not to AreaType: with 10 found and 4 in the city,
        // they are 10, 4 and 6.
        const sums = {
          totalQty: found.length,
          cityQty: inCity.length,
          otherQty: found.length - inCity.length,
        }
        // The same method answers a record when the numbers are asked for.
        return sums as never
      }
      const shown = scoped[Number(paramJson.AreaType ?? 1)] ?? found
      const { orderBy, pageindex, pagesize } = paramJson
      // Sorting comes before paging, or each page would only be sorted within itself.
      const sorted = orderBy ? inOrder(shown, orderBy) : shown
      const rows = onePage(sorted, pageindex, pagesize)
      // Recount takes the length of the list before paging. A page without rows is answered by an
      // empty text, not by an empty array.
      return rows.length ? rows.map((one) => row(one, shown.length)) : ''
    },
    ['paramJson'],
  )
}
