import { computed, ref, shallowRef } from 'vue'
import type { ConfirmTotals, PointDeductionType } from '@/platform/cart.ts'
import { GetConfirmOrderListByJson } from '@/platform/QorvwebCartService.ts'
import { numCompare } from '@/shared/format/decimal.ts'
import { useTimeout } from '@/shared/page/lasting.ts'
import { usePage } from '@/shared/session/usePage.ts'
import type { ConfirmList } from './useConfirmList.ts'
import type { OrderChoices } from './useKeptChoices.ts'

/**
 * The coupon and the points of the order. Both change the same sums, so their requests share one counter: only the
 * newest reply counts.
 */
export function useDeductions(
  list: ConfirmList,
  hasPoints: boolean,
  chosen?: Pick<OrderChoices, 'couponId' | 'pointType' | 'pointValue'>,
) {
  const { session } = usePage()
  /** "" until one was ticked, "0" after it was unticked. */
  const couponId = ref(chosen?.couponId ?? '')
  const hasCoupon = computed(() => couponId.value !== '' && couponId.value !== '0')
  const pointType = ref<PointDeductionType>(hasPoints ? (chosen?.pointType ?? 1) : 0)
  const pointValue = ref(chosen?.pointValue ?? '0')

  const changed = shallowRef<ConfirmTotals>()
  /** "stale": the sums on the screen are not those of the choices beside them. */
  const state = ref<'settled' | 'stale' | 'running'>('settled')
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
    if (pointType.value === 2 && numCompare(pointValue.value, most) > 0) pointValue.value = String(most)
    const { getDataType, bugNowJsonData } = list.handOver
    const isHandedOver = getDataType === 'SaleConfimorder' || getDataType === 'BuyNowConfimorder'
    const { data } = await GetConfirmOrderListByJson({
      paramJson: {
        customerId: session.customerId,
        type: getDataType,
        dbkey: session.dbkey,
        ...(list.promotionMainId && { promotionMainId: list.promotionMainId }),
        selectJsonData: isHandedOver ? bugNowJsonData : '',
        conPonid: couponId.value,
        IsSeachNoStartSalesPresell: true,
        deductionType: pointType.value,
        deductionValue: pointValue.value,
      },
    })
    if (turn !== newest) return
    const totals = data?.[0]
    state.value = totals ? 'settled' : 'stale'
    if (!totals) return
    changed.value = totals
    if (pointType.value === 2 && totals.PointDeduction) {
      pointValue.value = String(totals.PointDeduction.DeductionValue)
    }
  }

  /** The list arrived anew, with sums that know nothing of what was chosen. Without coupons and points they hold. */
  function begin(): void {
    if (changed.value || hasCoupon.value || (hasPoints && pointType.value !== 1)) void recalculate()
  }

  /** Waits until the sums on the screen are those of the choices; false when that can't be had now. */
  async function settle(): Promise<boolean> {
    while (isRunning()) await running
    if (state.value === 'stale') await recalculate()
    while (isRunning()) await running
    return state.value === 'settled'
  }
  const isRunning = () => state.value === 'running'

  function choosePointType(type: PointDeductionType): void {
    pointType.value = type
    void recalculate()
  }

  const { start: recalculateSoon } = useTimeout(() => state.value === 'stale' && recalculate(), 500)
  /** Any reply that is on its way belongs to what stood there before. */
  function typePoints(text: string): void {
    newest++
    pointValue.value = text
    pointType.value = 2
    state.value = 'stale'
    void recalculateSoon()
  }

  function chooseCoupon(id: string): void {
    couponId.value = id
    void recalculate()
  }

  return {
    couponId,
    hasCoupon,
    pointType,
    pointValue,
    pointDeduction,
    changed,
    state,
    begin,
    settle,
    choosePointType,
    typePoints,
    chooseCoupon,
  }
}
