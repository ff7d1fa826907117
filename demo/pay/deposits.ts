/*
 * Works out how the unpaid sum of an order splits over the customer's deposit categories, and
 * draws money from them. depositShares reserves a part for bound goods and leaves the rest open to
 * any category; takeDeposit holds the sent entries against those shares before it touches a
 * balance. takeDeposit lowers balances but books no payment, so its caller must book one with the
 * returned parts, or depositMoved no longer agrees with the balances.
 */
import Big from 'big.js'
import type { CustomerDeposit, PayListEntry } from '../../src/platform/payment.ts'
import { customerOf, depositSum } from '../customers/customer.ts'
import { findProduct, isIn, type Product } from '../goods/catalogue.ts'
import { dueOf, paymentsOf } from '../orders/books.ts'
import type { Order } from '../orders/order.ts'
import { Refusal } from '../platform.ts'
import type { State } from '../state.ts'
import { partsOf, type DepositPart } from './payment.ts'

/** Sheers can only be paid from what was paid in for window goods. */
const bound = { category: '1102', deposit: '6102' }

const isBound = (product: Product | undefined) =>
  product !== undefined && isIn(product.family, bound.category)

export function depositNameOf(state: State, customer: string, product: Product): string {
  const { hasDepositCategories, deposits } = customerOf(state, customer)
  if (!hasDepositCategories || !isBound(product)) return ''
  return deposits.find(({ id }) => id === bound.deposit)?.name ?? ''
}

/** How what is left to pay spreads over the categories; "0" is the part that any may pay. */
export function depositShares(state: State, order: Order): CustomerDeposit[] {
  const { hasDepositCategories, deposits } = customerOf(state, order.customer)
  if (!hasDepositCategories) return []
  const due = Big(dueOf(state, order))
  const goods = order.lines
    .filter(({ product }) => isBound(findProduct(product)))
    .reduce((sum, { amount }) => sum.plus(amount), Big(0))
  // Counted by parts, so a payment that drew on several categories lowers the reserve only by what
  // the bound one gave.
  const paid = paymentsOf(state, order.id)
    .flatMap(partsOf)
    .filter(({ deposit }) => deposit === bound.deposit)
    .reduce((sum, { money }) => sum.plus(money), Big(0))
  const open = goods.minus(paid)
  // Kept between 0 and what is due. With 300 of bound goods and 100 already paid from their
  // category, 200 stays reserved; if only 150 is due, the share is 150 and category "0" gets 0.
  const share = open.lt(0) ? Big(0) : open.gt(due) ? due : open.round(2, Big.roundHalfUp)
  return [
    {
      DepositCategoryIdStr: '0',
      DepositCategoryName: '不限类目',
      PayAmount: due.minus(share).toNumber(),
      SurplusAmount: 0,
      IsDefault: false,
    },
    ...deposits.map(({ id, name, balance, isDefault }) => ({
      DepositCategoryIdStr: id,
      DepositCategoryName: name,
      PayAmount: id === bound.deposit ? share.toNumber() : 0,
      SurplusAmount: balance,
      IsDefault: isDefault,
    })),
  ]
}

/**
 * Takes money from the customer's deposit, all of it or nothing, and tells from which categories. Category "0" stands
 * for any.
 */
export function takeDeposit(
  state: State,
  order: Order,
  entries: Pick<PayListEntry, 'DepositCategoryId' | 'Money'>[],
): DepositPart[] {
  const { deposits } = customerOf(state, order.customer)
  const wanted = entries.reduce((sum, { Money }) => sum.plus(Money), Big(0))
  if (wanted.gt(depositSum(deposits))) throw new Refusal('预存款余额不足')

  const shares = depositShares(state, order)
  if (shares.length) {
    const free = shares.find(({ DepositCategoryIdStr }) => DepositCategoryIdStr === '0')?.PayAmount ?? 0
    let excess = Big(0)
    for (const { DepositCategoryId, Money } of entries) {
      const share = shares.find(
        ({ DepositCategoryIdStr }) => DepositCategoryIdStr === String(DepositCategoryId),
      )
      // Where shares exist, each entry must name a real category; "0" gets through only when
      // depositShares returned an empty list.
      if (!share || share.DepositCategoryIdStr === '0') throw new Refusal('请选择预存款类目')
      // What exceeds a category's own share uses up the free part. With a bound share of 200 and
      // 300 free, 250 from the bound category and 250 from another exceed by 50 + 250 = 300, which
      // still passes.
      if (Big(Money).gt(share.PayAmount)) excess = excess.plus(Money).minus(share.PayAmount)
    }
    if (excess.gt(free)) throw new Refusal('请按照指定类目金额填写')
  }

  const taken: DepositPart[] = []
  for (const { DepositCategoryId, Money } of entries) {
    let left = Big(Money)
    const open = deposits
      .filter(({ id }) => String(DepositCategoryId) === '0' || id === String(DepositCategoryId))
      .sort((a, b) => Number(b.isDefault) - Number(a.isDefault))
    for (const { id, balance } of open) {
      // Balances stay unchanged until the end, so what earlier entries took from this category is
      // subtracted here.
      const earlier = taken
        .filter((one) => one.deposit === id)
        .reduce((sum, one) => sum.plus(one.money), Big(0))
      const rest = Big(balance).minus(earlier)
      // An entry of 500 for "0" takes 300 from a default category holding 300, then 200 from the
      // next.
      const part = left.gt(rest) ? rest : left
      if (part.lte(0)) continue
      taken.push({ deposit: id, money: part.toNumber() })
      left = left.minus(part)
    }
    if (left.gt(0)) throw new Refusal(`${open[0]?.name ?? '预存款'}余额不足`)
  }
  // Reached only once every entry is covered, so a Refusal above leaves all balances as they were.
  for (const { deposit, money } of taken) {
    const from = deposits.find(({ id }) => id === deposit)
    if (from) from.balance = Big(from.balance).minus(money).toNumber()
  }
  return taken
}
