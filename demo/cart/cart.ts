import Big from 'big.js'
import { Refusal } from '../platform.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { basketLine, limitRefusal } from './basket.ts'

/** Goods in a customer's cart, or on a promotion's shopping list. */
export interface CartEntry {
  id: string
  customer: string
  product: string
  unit: string
  /** In `unit`. */
  count: number
  isChecked: boolean
  remark: string
  inlocation: string
  customSpecs: string
  /** The promotion whose shopping list holds it; "" in the cart itself. */
  promotion: string
  at: number
}

type Goods = Pick<CartEntry, 'product' | 'count'> & Partial<Omit<CartEntry, 'customer'>>

/** Adds goods to the line that already holds the same, or as a new line. */
export function putIntoCart(state: State, customer: string, goods: Goods): void {
  const { product, customSpecs = '', promotion = '' } = goods
  const base = basketLine({ product, count: 1, unit: goods.unit })
  if (!base) throw new Refusal('商品不存在')
  const found = cartOf(state, customer, promotion).find(
    (one) => one.product === product && one.unit === base.unit.id && one.customSpecs === customSpecs,
  )
  const count = Big(found?.count ?? 0)
    .plus(goods.count)
    .toNumber()
  if (!(count > 0)) throw new Refusal('数量不正确')
  const refusal = limitRefusal({ ...base, count })
  if (refusal) throw new Refusal(refusal)
  if (found) {
    found.count = count
    found.isChecked = true
    return
  }
  state.cart.push({
    id: freshId(),
    customer,
    product,
    unit: base.unit.id,
    count,
    isChecked: true,
    remark: goods.remark ?? '',
    inlocation: goods.inlocation ?? '',
    customSpecs,
    promotion,
    at: Date.now(),
  })
}

/** Puts all goods into the cart in place of `replaced`. If one of them is refused, nothing changes. */
export function putAllIntoCart(
  state: State,
  customer: string,
  all: Goods[],
  replaced: CartEntry[] = [],
): void {
  const before = structuredClone(state.cart)
  try {
    state.cart = state.cart.filter((entry) => !replaced.includes(entry))
    for (const goods of all) putIntoCart(state, customer, goods)
  } catch (refusal) {
    state.cart = before
    throw refusal
  }
}

/** The lines of a customer's cart, or of a promotion's shopping list, newest first. */
export const cartOf = (state: State, customer: string, promotion = ''): CartEntry[] =>
  state.cart.filter((one) => one.customer === customer && one.promotion === promotion).reverse()
