import { computed, ref, shallowRef, watch } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { OrderDetail } from '@/platform/order.ts'
import { GetOrderOneData } from '@/platform/QorvwebCustomrOrderService.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { announcedMoney } from '@/shared/orders/announcedMoney.ts'
import { orderDue } from '@/shared/orders/orderDue.ts'
import { payDeadline } from '@/shared/orders/payCountdown.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { carryOver, editsOf, updateRequest, type OrderEdits } from './orderEdits.ts'
import { useChosenAddress } from './useChosenAddress.ts'

/** An order as the platform has it, and what the customer is changing about it. */
export function useOrderDetail(orderid: string) {
  const { session } = usePage()
  const order = shallowRef<OrderDetail>()
  const deadline = shallowRef<number>()
  /** What is left to pay; undefined when nobody could say. */
  const due = shallowRef<number>()
  const announced = shallowRef(0)
  const edits = ref<OrderEdits>()
  const state = shallowRef<'loading' | 'failed' | 'missing' | 'ready'>('loading')
  const chosen = useChosenAddress(orderid)
  /** What was being changed waits over a detour and a reload, with what it was before. */
  const kept = useKeptValue<{ edits?: OrderEdits; before?: OrderEdits }>('input', () => ({}))
  let newest = 0

  /** None when it is the order's own. */
  const newAddress = computed(() => {
    const own = order.value?.ReceiveAddressDataList?.[0]?.IdStr
    return chosen.address.value?.addssId === own ? undefined : chosen.address.value
  })
  const requestOf = (edits: OrderEdits, addressId = '') => updateRequest(orderid, addressId, edits, session)
  const request = computed(() => edits.value && requestOf(edits.value, newAddress.value?.addssId))
  const isChanged = computed(() => {
    if (!order.value || !edits.value) return false
    const asItIs = JSON.stringify(requestOf(editsOf(order.value)))
    return edits.value.store !== undefined || JSON.stringify(request.value) !== asItIs
  })

  /** What the customer is changing stays, but for what was just saved. False when the order didn't come. */
  async function load(saved?: OrderEdits): Promise<boolean> {
    const turn = ++newest
    if (!order.value) state.value = 'loading'
    const { customerId, dbkey } = session
    const { data, failed } = await GetOrderOneData({ customerId, orderId: orderid, dbkey })
    if (turn !== newest) return false
    const found = data?.[0]
    if (!found) {
      if (!order.value) state.value = failed ? 'failed' : 'missing'
      else if (failed) toast('网络加载失败，请稍后重试')
      return false
    }
    const now = editsOf(found)
    if (saved) chosen.forget()
    const typed = edits.value ?? kept.value.edits
    const before = saved ?? (order.value ? editsOf(order.value) : kept.value.before)
    edits.value = typed && before ? carryOver(typed, before, now) : now
    order.value = found
    deadline.value = payDeadline(found.OrderPayEndTime)
    state.value = 'ready'
    const sums = Promise.all([orderDue(session, orderid, found), announcedMoney(session, orderid)])
    void sums.then(([left, money]) => {
      if (turn !== newest) return
      due.value = left
      announced.value = left ? (money ?? announced.value) : 0
    })
    return true
  }

  watch(
    [edits, order],
    () => {
      if (!order.value || !edits.value) return
      kept.value = isChanged.value ? { edits: edits.value, before: editsOf(order.value) } : {}
    },
    { deep: true },
  )

  void load()
  // Back from a payment, a receipt, or anything else that may have moved the order on.
  useShownAgain(() => void load())

  return {
    order,
    due,
    announced,
    deadline,
    edits,
    state,
    load,
    request,
    isChanged,
    newAddress,
    isAddressLoading: chosen.isLoading,
    addressSettled: chosen.settled,
  }
}
