import { computed, shallowRef, toRaw, watch } from 'vue'
import { GetCustomerByJson, GetSuOrderOneData } from '@/platform/QorvwebCustomrOrderService.ts'
import type { StaffOrderDetail } from '@/platform/staffOrder.ts'
import { useForm } from '@/shared/form/useForm.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { takeAddedGoods } from '@/shared/orders/addedGoods.ts'
import { payDeadline } from '@/shared/orders/payCountdown.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { askMemberState } from '@/shared/session/member.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { changedFields, mergeEdits, mergeLines } from './mergeEdits.ts'
import { editsOf, orderIn, type StaffEdits } from './staffEdits.ts'

const noEdits = {} as StaffEdits

/** What was being changed about an order, and how the order was. */
interface Kept {
  orderid: string
  before: StaffEdits
  edits: StaffEdits
}

/** An order as the platform has it, and what staff are changing about it. */
export function useStaffOrder(start: string) {
  const { view, session } = usePage()
  const { dbkey, SystemUserId: sysUserId = '' } = session
  const orderid = shallowRef(start)
  const deadline = shallowRef<number>()
  /** Who usually delivers to the customer, for an order that names nobody. */
  const usual = shallowRef({ id: '', name: '' })

  const order = useRecord(
    () => GetSuOrderOneData({ orderId: orderid.value, dbkey, sysUserId }),
    ({ data }) => {
      const found = orderIn(data)
      deadline.value = payDeadline(found?.OrderPayEndTime)
      if (found && !found.StaffDeliveryId) void askUsualDeliverer(found)
      return found
    },
    { immediate: false },
  )
  // Goods that are opened from here, or added, show what they cost this customer.
  watch(
    () => order.value?.OrderCustomerId,
    (customerId) => customerId && void askMemberState(session, customerId),
  )
  const saved = computed(() => (order.value ? editsOf(order.value, usual.value.id) : noEdits))
  const { form: edits } = useForm(() => saved.value)
  // Of the goods, too, only what was changed here stays when the order is loaded anew.
  watch(
    saved,
    (now, former) => {
      if (!now.lines || !former.lines) return
      edits.value.lines = mergeLines(toRaw(former.lines), toRaw(edits.value.lines), toRaw(now.lines)).value
    },
    { flush: 'sync' },
  )
  const hasInput = computed(() => changedFields(saved.value, edits.value).length > 0)
  /** The order whose goods change although it was reviewed. */
  const approving = useKeptValue('approving', () => ({
    orderid: storage.get('isAppver') === 'true' ? start : '',
  }))
  const isAppovercheck = computed({
    get: () => approving.value.orderid === orderid.value,
    set: (is) => (approving.value = { orderid: is ? orderid.value : '' }),
  })

  async function askUsualDeliverer({ OrderCustomerId: customerId }: StaffOrderDetail): Promise<void> {
    const { data } = await GetCustomerByJson({ paramJson: { customerId, dbkey, sysUserId } })
    if (data?.StaffDeliveryId && order.value?.OrderCustomerId === customerId) {
      usual.value = { id: data.StaffDeliveryId, name: data.StaffDeliveryName ?? '' }
    }
  }

  /** Another order takes the place of this one, and nothing of what was being changed goes with it. */
  async function load(id = orderid.value): Promise<void> {
    orderid.value = id
    order.set(undefined)
    edits.value = { ...noEdits }
    usual.value = { id: '', name: '' }
    await order.restart()
  }

  /** The order as it is after a change. One that can't be loaded doesn't stay as it was: its next change would undo this one. */
  async function showSaved(): Promise<void> {
    if (!(await order.renew())) return load()
    edits.value = structuredClone(toRaw(saved.value))
  }

  /** The way to another page and back loads this one anew in a browser, as a reload does everywhere. */
  const kept = useKeptValue<Partial<Kept>>('input', () => ({}))
  watch(
    edits,
    () => {
      // An order that is on its way has nothing to say of it.
      if (!order.value) return
      kept.value = hasInput.value ? { orderid: orderid.value, before: saved.value, edits: edits.value } : {}
    },
    { deep: true },
  )
  let waiting = kept.value
  function resume(): void {
    const { orderid: id, before, edits: typed } = waiting
    waiting = {}
    if (!before || !typed || id !== orderid.value) return
    edits.value = mergeEdits(before, typed, structuredClone(toRaw(saved.value))).value
  }

  /** Goods that were chosen for it on a page of their own. */
  function takeAdded(): void {
    const added = order.value ? takeAddedGoods(orderid.value) : []
    if (added.length) edits.value.lines = [...edits.value.lines, ...added]
  }

  // It may come only when somebody has asked for it again.
  watch(
    () => order.state,
    (state) => {
      if (state !== 'ready') return
      resume()
      takeAdded()
    },
    { flush: 'sync' },
  )
  void load()
  view.on('updateOrder', (to) => void load(to.orderid))
  useShownAgain(() => {
    takeAdded()
    void order.renew()
  })

  return {
    orderid,
    order,
    deadline,
    usual,
    saved,
    edits,
    hasInput,
    isAppovercheck,
    load,
    showSaved,
  }
}
