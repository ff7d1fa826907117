import { confirm } from '@/phone/dialogs.ts'
import { numCompare, numFixed, numSum, type Decimal } from '@/kit/format/decimal.ts'
import { formatMoney } from '@/kit/format/money.ts'
import { restOf } from '@/shared/orders/announcedMoney.ts'
import { withinDue } from './amounts.ts'
import type { PayableOrder } from './usePayableOrder.ts'

type Sums = Pick<PayableOrder, 'due' | 'announced'>

/** The amount to propose: what nobody has announced yet, or all that is due where that is nothing. */
export const toPayNow = ({ due, announced }: Sums): number | undefined =>
  due === undefined ? undefined : restOf(due, announced) || due

/**
 * What is paid on the page of the chosen way: the part that was asked for, or all that is left where `whole`. The order
 * may have got dearer since the page before showed it. "": nothing was asked for.
 */
export function sumToPay(order: Sums | undefined, asked: string, whole: boolean): string {
  const isSure = whole && order?.announced !== undefined
  return asked && !isSure ? withinDue(asked, order?.due) : numFixed((order && toPayNow(order)) ?? asked)
}

/** What is left to pay after this sum, for the page of its result. */
export function restAfter(order: Sums | undefined, money: Decimal): { rest?: string } {
  if (order?.due === undefined) return {}
  const rest = restOf(order.due, numSum([order.announced ?? 0, money]))
  return rest > 0 ? { rest: numFixed(rest) } : {}
}

/** Asks before money is paid that may be on its way already. */
export async function mayPayAgain({ due, announced }: Sums, amount: Decimal): Promise<boolean> {
  if (announced === 0) return true
  if (announced && due !== undefined && numCompare(amount, restOf(due, announced)) <= 0) return true
  const text = announced
    ? `已提交的${formatMoney(announced)}还在等待商家确认，再付${formatMoney(amount)}可能会重复付款。`
    : `没有查到这笔订单是否有付款在等待商家确认。如果已经付过，再付${formatMoney(amount)}会重复付款。`
  return confirm(text, { title: '确定继续付款吗？', confirm: '继续付款', cancel: '暂不付款' })
}
