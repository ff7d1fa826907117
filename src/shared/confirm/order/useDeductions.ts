import { computed, ref, shallowRef } from 'vue'
import {
  type ConfirmTotals,
  type PointDeductionType,
  GetConfirmOrderListByJson,
} from '@/platform/confirmation.ts'
import { numCompare } from '@/kit/format/decimal.ts'
import { useTimeout } from '@/kit/page/listeners.ts'
import { usePage } from '@/kit/session/usePage.ts'
import type { ConfirmList } from './useConfirmList.ts'
import type { OrderChoices } from './useOrderChoices.ts'

/**
 * The coupon and the points of the order. Both change the same sums, so their requests share one counter: only the
 * newest reply counts.
 */
export function useDeductions(list: ConfirmList, hasPoints: boolean, choices: OrderChoices) {
  const { session } = usePage()
  if (!hasPoints) choices.pointType = 0
  const hasCoupon = computed(() => choices.couponId !== '' && choices.couponId !== '0')

  const changed = shallowRef<ConfirmTotals>()
  /** "stale": the sums on the screen leave out the last change of coupon or points. */
  const state = ref<'settled' | 'stale' | 'running'>('settled')
  /** Why the platform said no to the choices, where it did: "" without a reason. */
  const refusal = shallowRef<string>()
  const pointDeduction = computed(() => {
    const { PointDeduction = null } = changed.value ?? list.lines.value[0] ?? {}
    return hasPoints ? PointDeduction : null
  })
  let newest = 0
  let running = Promise.resolve()

  function recalculate(): Promise<void> {
    running = ask(++newest)
    return running
  }

  async function ask(turn: number) {
    state.value = 'running'
    const most = pointDeduction.value?.MaxDeductionValue ?? 0
    if (choices.pointType === 2 && numCompare(choices.pointValue, most) > 0) choices.pointValue = String(most)
    const { Result, data, failed, Message } = await GetConfirmOrderListByJson({
      paramJson: {
        customerId: session.customerId,
        type: list.handOver.getDataType,
        dbkey: session.dbkey,
        ...(list.promotionMainId && { promotionMainId: list.promotionMainId }),
        selectJsonData: list.handOver.bugNowJsonData,
        conPonid: choices.couponId,
        IsSeachNoStartSalesPresell: true,
        deductionType: choices.pointType,
        deductionValue: choices.pointValue,
      },
    })
    if (turn !== newest) return
    state.value = Result ? 'settled' : 'stale'
    refusal.value = Result ? undefined : !failed ? Message : failed === 'server' ? '' : undefined
    const totals = data?.[0]
    // An empty answer changes nothing.
    if (!totals) return
    changed.value = totals
    if (choices.pointType === 2 && totals.PointDeduction) {
      choices.pointValue = String(totals.PointDeduction.DeductionValue)
    }
  }

  /** After the goods have loaded: recalculates their sums, which leave out the chosen coupon and points. */
  function begin(): void {
    if (changed.value || hasCoupon.value || (hasPoints && choices.pointType !== 1)) void recalculate()
  }

  /** Waits until the sums on the screen are up to date; false when they couldn't be calculated. */
  async function settle(): Promise<boolean> {
    while (isRunning()) await running
    if (state.value === 'stale') await recalculate()
    while (isRunning()) await running
    return state.value === 'settled'
  }
  const isRunning = () => state.value === 'running'

  function choosePointType(type: PointDeductionType): void {
    choices.pointType = type
    void recalculate()
  }

  const { start: recalculateSoon } = useTimeout(() => state.value === 'stale' && recalculate(), 500)
  /** Takes typed points, and drops late replies about the former number. */
  function typePoints(text: string): void {
    newest++
    choices.pointValue = text
    choices.pointType = 2
    state.value = 'stale'
    void recalculateSoon()
  }

  function chooseCoupon(id: string): Promise<void> {
    choices.couponId = id
    return recalculate()
  }

  return {
    hasCoupon,
    pointDeduction,
    changed,
    state,
    refusal,
    begin,
    settle,
    choosePointType,
    typePoints,
    chooseCoupon,
  }
}
