import type { Parcel, ParcelOperationType, ParcelStateCode } from '@/platform/DeliverOrder.ts'
import { OrderStage } from '@/platform/order.ts'

const names: Record<ParcelStateCode, string> = {
  0: '',
  1: '已下单',
  2: '部分入库',
  3: '已入库',
  4: '部分出库',
  5: '已出库',
  6: '部分签收',
  7: '已签收',
}
export const parcelStateName = (state: ParcelStateCode): string => names[state] ?? ''

/** The states that packages can be filtered by. */
export const parcelStates = Object.entries(names)
  .map(([state, text]) => ({ value: Number(state) as ParcelStateCode, text }))
  .filter(({ text }) => text)

export const operationWords: Record<ParcelOperationType, string> = { 3: '入库', 5: '出库', 7: '签收' }

/** The numbers of an order's packages that are done with `operation`. */
export function marked(parcel: Parcel, operation: ParcelOperationType): readonly number[] {
  const { StockInPackNoList, StockOutPackNoList, SignPackNoList } = parcel
  return { 3: StockInPackNoList, 5: StockOutPackNoList, 7: SignPackNoList }[operation] ?? []
}

/** Some of the packages have come so far, and some haven't. */
export const isPartial = (state: ParcelStateCode): boolean => state === 2 || state === 4 || state === 6

/** For partial states, which packages have come so far. */
export function partDone(parcel: Parcel): { word: string; numbers: readonly number[] } | undefined {
  const { DeliverLogisticState: state } = parcel
  if (!isPartial(state)) return undefined
  const operation = (state + 1) as ParcelOperationType
  return { word: `已${operationWords[operation]}`, numbers: marked(parcel, operation) }
}

/** What the packages of an order can be marked as by hand. */
export function markableAs(parcel: Parcel): ParcelOperationType | undefined {
  const { DeliverLogisticState: state, PackageQty, IsShowStockIn, IsShowSignIn, OrderState } = parcel
  if (OrderState === OrderStage.void) return undefined
  if ((state === 1 || state === 2) && PackageQty && IsShowStockIn) return 3
  if (state === 3 || state === 4) return 5
  if ((state === 5 || state === 6) && IsShowSignIn) return 7
}

/** The chosen states as a request carries them: "2,4,". All of them, like none, are "". */
export const stateFilter = (states: readonly ParcelStateCode[]): string =>
  states.length === parcelStates.length ? '' : states.map((state) => `${state},`).join('')
