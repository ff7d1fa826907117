import { sampleCart } from './cart/sampleCart.ts'
import { sampleCustomers } from './customers/sampleCustomers.ts'
import { findProduct } from './goods/catalogue.ts'
import { sampleOrders } from './orders/sampleOrders.ts'

/**
 * Samples by what they are good for, so that tests and pictures need not know ids. Orders and cart are those of the
 * login "kehu" where nothing else is said.
 */
const known = [
  ...sampleCustomers().keys(),
  ...sampleOrders.map(({ id }) => id),
  ...sampleCart().map(({ id }) => id),
]
function sample(id: string): string {
  if (!findProduct(id) && !known.includes(id)) throw new Error(`There is no sample ${id}`)
  return id
}

export const kehu = sample('C2001')
/** Whom "yuangong" looks after. */
export const customerWithoutLogin = sample('C2101')
/** Of "jingxiao". */
export const customerWithoutAddress = sample('C2102')
/** Of "jingxiao" as well; offered curtains, fabrics and bedding only. */
export const curtainShop = sample('C2104')

export const unpaidOrder = sample('9001003')
/** Its time to pay runs out soon. */
export const urgentOrder = sample('9001001')
export const partPaidOrder = sample('9001002')
export const paidOrder = sample('9001004')
export const specialPriceOrder = sample('9001005')
/** Approved, paid and packed: it has a history. */
export const packedOrder = sample('9001006')
/** Transferred, so that it can name a store. */
export const transferredOrder = sample('9001008')
export const finishedOrder = sample('9001009')
export const voidOrder = sample('9001011')
/** Of "huiyuan", whose deposit has categories: unpaid, and partly bound to one of them. */
export const orderInCategories = sample('9003001')
/** Of "huiyuan" as well: unpaid, and to be paid in any way. */
export const orderWithoutCategories = sample('9003002')

/** Of a customer of "duoji", who buys it from the manufacturer in turn. */
export const orderToPassOn = sample('9005001')

/** Of a customer of "jingxiao". */
export const orderOfDealer = sample('9006001')
/** Of another: a part of it has left the warehouse. */
export const partSentOrder = sample('9006002')

/** In four colours and four sizes, one of them made to measure, by the piece and by the box; with gifts. */
export const curtain = sample('1000101')
/** One specification; bound to a category of the deposit. */
export const sheer = sample('1000501')
export const bedding = sample('1002101')
export const handles = sample('1006401')
/** In two colours. */
export const lamp = sample('1004701')
/** One specification, one unit. */
export const sampleBook = sample('1008601')
export const priceOnRequest = sample('1000601')
export const presale = sample('1000401')
export const flashSaleAhead = sample('1002701')
/** Its promotion has a shopping list of its own. */
export const listedGoods = sample('1004101')
/** Of a shop, for "liancai". */
export const shopGoods = sample('2000101')

/** What lies in the cart. */
export const curtainLine = sample('8001')
export const sheerLine = sample('8002')
