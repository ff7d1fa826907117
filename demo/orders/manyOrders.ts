/*
 * Makes one order for each customer who has a salesman and a card with a city but no account to
 * log in with. Nothing is random: state, age, payment and goods follow from the customer's place
 * among these buyers, so the same state gives the same orders. Customers without an address get
 * one on the way.
 */
import type { OrderStateCode } from '../../src/platform/order.ts'
import type { CustomerCard } from '../customers/crm.ts'
import type { Customer } from '../customers/customer.ts'
import type { State } from '../state.ts'
import type { WrittenOrder } from './sampleOrders.ts'

/**
 * Names and ids both run from province to district and have to stay in step. The keys are matched
 * against the city on the customer's card.
 */
const districts: Record<string, [names: string, ids: string]> = {
  杭州市: ['浙江省 杭州市 上城区', '330000 330100 330102'],
  宁波市: ['浙江省 宁波市 海曙区', '330000 330200 330203'],
  南京市: ['江苏省 南京市 玄武区', '320000 320100 320102'],
  上海市: ['上海市 上海市 黄浦区', '310000 310100 310101'],
  北京市: ['北京市 北京市 东城区', '110000 110100 110101'],
}

const goods: WrittenOrder['goods'][] = [
  [
    ['1000201', 12],
    ['1001201', 20],
  ],
  [['1002101', 4]],
  [
    ['1003801', 15],
    ['1003901', 10],
    ['1005101', 6],
  ],
  [
    ['1002901', 8],
    ['1005701', 12],
  ],
  [['1007401', 3]],
]

/**
 * Taken in turn, so a state that stands here twice comes up twice as often.
 */
const states: OrderStateCode[] = [1, 2, 3, 1, 4, 5, 6, 2, 6, 7]

/** What a salesman's customers ordered in the last weeks. */
export function manyOrders(state: State): WrittenOrder[] {
  const buyers = [...state.cards].flatMap(([id, card]) => {
    const customer = state.customers.get(id)
    // Who logs in has orders of their own, which are written down one by one.
    const logsIn = state.accounts.some((one) => one.customer === customer)
    // An empty array drops the customer, and one element keeps customer and card together for the
    // next step.
    return customer?.salesman && card.city && !logsIn ? [{ customer, card }] : []
  })
  return buyers.map(({ customer, card }, index) => {
    // This changes the customer in the state, not just the order.
    if (!customer.addresses.length) customer.addresses.push(shopOf(customer, card))
    // The fifth buyer, index 4, gets order 9020005 in state 4, 5 + 68 = 73 hours old, with paid 1,
    // deliverer 5005, a remark and the last set of goods. Ages run from 5 to 685 hours and repeat
    // after 41 buyers.
    const step = states[index % states.length]!
    return {
      id: String(9_020_001 + index),
      customer: customer.Id,
      state: step,
      hoursAgo: 5 + ((index * 17) % 697),
      paid: step > 1 && step < 7 ? 1 : index % 3 ? undefined : 0.5,
      deliverer: step > 3 && step < 7 ? (index % 2 ? '5002' : '5005') : undefined,
      remark: index % 4 ? undefined : '到货前请先打电话。',
      goods: goods[index % goods.length]!,
    }
  })
}

function shopOf({ Id, CustomerName, LinkmanName, LinkmanPhone }: Customer, { city, street }: CustomerCard) {
  // A city without an entry falls back to the one for 杭州市.
  const [regionNames, regionIds] = districts[city] ?? districts['杭州市']!
  return {
    id: `4${Id.slice(1)}`,
    name: CustomerName,
    consignee: LinkmanName,
    phone: LinkmanPhone,
    regionNames,
    regionIds,
    street,
    isDefault: true,
  }
}
