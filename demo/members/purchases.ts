import type { Customer } from '../customers/customer.ts'
import { Refusal } from '../platform.ts'
import { movePoints } from '../points/ledger.ts'
import { moment } from '../reading.ts'
import { freshId } from '../freshId.ts'
import type { State } from '../state.ts'
import { atWork } from '../workingHours.ts'
import { findCardRule, type Card, type CardRule } from './cards.ts'

/** A member card that was bought, or that another app was asked to pay. */
export interface CardPurchase {
  id: string
  /** The payment's number. */
  no: string
  /** As the client calls the purchase: its own id and the rule's. */
  order: string
  /** "" until somebody says who paid: WeChat's page isn't told. */
  customer: string
  rule: string
  money: number
  /** 3 WeChat, 4 Alipay. */
  type: 3 | 4
  at: number
  state: 'asked' | 'paid' | 'failed'
}

const day = 24 * 3_600_000

export function sampleCardPurchases(startedAt: number): CardPurchase[] {
  const bought = (id: string, rule: string, daysAgo: number, more: Partial<CardPurchase> = {}) => ({
    id,
    no: `HY00000000${id}`,
    order: `${id}_${rule}`,
    customer: 'C2003',
    rule,
    money: findCardRule(rule)!.rule.price,
    type: 3 as const,
    at: atWork(startedAt - daysAgo * day),
    state: 'paid' as const,
    ...more,
  })
  return [
    bought('7801', '7711', 380),
    bought('7802', '7723', 159.02, { type: 4, state: 'failed' }),
    bought('7803', '7723', 159),
  ]
}

function after(start: number, [value, type]: CardRule['lasts']): number {
  const date = new Date(start)
  if (type === 0) date.setDate(date.getDate() + value)
  else if (type === 1) date.setMonth(date.getMonth() + value)
  else date.setFullYear(date.getFullYear() + value)
  return date.getTime()
}

/** The card that a customer holds, expired or not. Buying the same one again prolongs it; another takes its place. */
export function heldCard(state: State, customer: Customer | undefined) {
  let held: { card: Card; start: number; end: number } | undefined
  for (const { rule: id, at } of purchasesOf(state, customer)
    .filter((one) => one.state === 'paid')
    .reverse()) {
    const found = findCardRule(id)
    if (!found) continue
    const former = held?.card === found.card && held.end > at ? held : undefined
    held = {
      card: found.card,
      start: former?.start ?? at,
      end: after(former?.end ?? at, found.rule.lasts),
    }
  }
  return held && { ...held, isValid: held.end > Date.now(), lastDay: moment(held.end).slice(0, 10) }
}

/** Newest first. */
export const purchasesOf = (state: State, customer: Customer | undefined): CardPurchase[] =>
  state.cardPurchases
    .filter((one) => one.customer === customer?.Id && one.state !== 'asked')
    .sort((one, other) => other.at - one.at)

/** "<id>_<rule>": what is bought. Undefined for the id of anything else. */
export function cardOrdered(manufacturer: string, order: string) {
  const found = findCardRule(/^\d+_(\d+)$/.exec(order)?.[1] ?? '')
  return found?.card.manufacturer === manufacturer ? found : undefined
}

/** Writes down a purchase before another app is asked for the money. */
export function prepareCard(
  state: State,
  { manufacturer, customer = '' }: { manufacturer: string; customer?: string },
  order: string,
  money: number,
  type: CardPurchase['type'],
): CardPurchase {
  const ordered = cardOrdered(manufacturer, order)
  if (!ordered || ordered.card.isGone) throw new Refusal('会员卡已下架')
  if (ordered.rule.price !== money) throw new Refusal('会员卡价格已变化，请重新选择')
  const known = state.cardPurchases.find((one) => one.order === order)
  if (known?.state === 'paid') throw new Refusal('会员卡已付款，请勿重复支付')
  if (known) return Object.assign(known, { type })
  const id = freshId()
  const asked: CardPurchase = {
    id,
    no: `HY${id.slice(-12)}`,
    order,
    customer,
    rule: ordered.rule.id,
    money,
    type,
    at: Date.now(),
    state: 'asked',
  }
  state.cardPurchases.push(asked)
  return asked
}

/** Books a card that has been paid: the customer becomes a member, and gets its points and coupons. */
export function bookCard(state: State, purchase: CardPurchase, customer: Customer): void {
  if (purchase.state !== 'asked') return
  purchase.state = 'paid'
  purchase.at = Date.now()
  customer.IsMember = true
  const { card, rule } = findCardRule(purchase.rule) ?? {}
  movePoints(state, customer, rule?.points ?? 0, '购买会员卡', card?.CardName ?? '')
  for (const [offer, count] of rule?.coupons ?? [])
    for (let left = count; left > 0; left--) customer.coupons.push({ id: freshId(), offer, usedBy: '' })
}
