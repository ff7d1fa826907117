import { OrderStage, type OrderStateCode } from '@/platform/order.ts'
import type { ControlId } from '@/platform/powData.ts'
import type { StaffOrderDetail } from '@/platform/staffOrder.ts'
import { linkedPackages } from '@/shared/orders/listedOrder.ts'
import type { Session } from '@/kit/session/session.ts'

const reviewNames: Partial<Record<OrderStateCode, string>> = { 1: '订单审核', 2: '财务审核' }

/** Name of the review that an order in this state waits for. */
export const reviewOf = (state: OrderStateCode): string | undefined => reviewNames[state]
/** Name of the last review that the order has passed, which can be taken back. */
export const revocableOf = (state: OrderStateCode): string | undefined =>
  reviewNames[(state - 1) as OrderStateCode]

/** What the warehouse does next with an order. */
const releaseOf = (state: OrderStateCode): string | undefined =>
  state === OrderStage.outbound ? '出库' : state === OrderStage.shipment ? '发货' : undefined

export type StaffAction = 'save' | 'check' | 'release' | 'reorder' | 'revoke' | 'cancel' | 'remove' | 'passOn'

interface Offered {
  does: StaffAction
  text: string
}

interface Situation {
  session: Pick<Session, 'manufacturersId' | 'ParentmanufacturersId' | 'IsDeliver'>
  may: (control: ControlId) => boolean
  /** Some of the order can still be changed. */
  canSave: boolean
  /** Something was changed that isn't saved. */
  hasInput: boolean
  hidesAgainBuy: boolean
}

/** What staff can do with an order as it stands: at the foot of its page, and under "更多". */
export function offeredActions(
  { OrderState: state, WType }: Pick<StaffOrderDetail, 'OrderState' | 'WType'>,
  { session, may, canSave, hasInput, hidesAgainBuy }: Situation,
) {
  const isOwnSeller = session.manufacturersId === session.ParentmanufacturersId
  const review = may('btnverfy') && reviewOf(state)
  const release = !session.IsDeliver && releaseOf(state)
  const next = review || release
  const revocable = revocableOf(state)
  const isCompleted = state === OrderStage.completed
  const isVoid = state === OrderStage.void
  // An order opened from a message comes without `hidesAgainBuy`, so its type is checked as well.
  const isRepeatable = isOwnSeller && !hidesAgainBuy && may('prodbuyprer') && WType !== linkedPackages
  const reorder: Offered = { does: 'reorder', text: '再次订购' }

  const foot: (false | (Offered & { isMain?: boolean }))[] = [
    isRepeatable && !next && reorder,
    canSave && { does: 'save', text: '保存订单', isMain: hasInput || !next },
    !!review && { does: 'check', text: review, isMain: !hasInput },
    !!release && { does: 'release', text: release, isMain: !hasInput },
  ]
  const more: (false | Offered)[] = [
    isRepeatable && !!next && reorder,
    !!revocable && may('deleChanceCustor') && { does: 'revoke', text: '撤销审核' },
    (state < OrderStage.shipment || isCompleted) &&
      may('deleCustor') && { does: 'cancel', text: isCompleted ? '作废订单' : '取消订单' },
    isVoid && may('deleteOrder') && { does: 'remove', text: '删除订单' },
    !isOwnSeller &&
      !session.IsDeliver &&
      !isVoid &&
      may('btnCreateParentOrder') && { does: 'passOn', text: '生成上游订单' },
  ]
  return { foot: foot.filter((one) => !!one), more: more.filter((one) => !!one) }
}
