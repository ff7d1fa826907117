import { computed, shallowRef, watch } from 'vue'
import { confirm } from '@/phone/dialogs.ts'
import { GetCustomerByJson } from '@/platform/customerDetail.ts'
import { GetSuOrderOneData, type StaffOrderDetail } from '@/platform/staffOrder.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { useLeaveGuard } from '@/kit/form/useLeaveGuard.ts'
import { forgetTyped, useKeptValue } from '@/kit/session/useKeptValue.ts'
import { takeAddedGoods } from '@/shared/orders/addedGoods.ts'
import { endOrderChange } from '@/shared/orders/openStaffOrder.ts'
import { renameKeptPrice } from '@/shared/orders/specialPrice.ts'
import { payDeadline } from '@/shared/orders/payCountdown.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { askMemberState } from '@/shared/customers/member.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { closedFields, editsOf, orderIn, staffRows } from './staffEdits.ts'

const giveUp = '放弃未保存的修改吗？'

/** An order as the platform has it, and what staff are changing about it. */
export function useEditedOrder(orderid: string) {
  const { view, session } = usePage()
  const { dbkey, SystemUserId: sysUserId = '' } = session
  const deadline = shallowRef<number>()

  const order = useRecord(
    () => GetSuOrderOneData({ orderId: orderid, dbkey, sysUserId }),
    ({ data }) => {
      const found = orderIn(data)
      deadline.value = payDeadline(found?.OrderPayEndTime)
      return found
    },
  )
  // Goods that are opened from here, or added, show what they cost this customer.
  watch(
    () => order.value?.OrderCustomerId,
    (customerId) => customerId && void askMemberState(session, customerId),
  )

  /** The customer's usual deliverer, for an order without one. */
  const usual = useRecord(
    () =>
      GetCustomerByJson({
        paramJson: { customerId: order.value?.OrderCustomerId ?? '', dbkey, sysUserId },
      }),
    ({ data }) =>
      data?.StaffDeliveryId ? { id: data.StaffDeliveryId, name: data.StaffDeliveryName ?? '' } : undefined,
    { immediate: false },
  )
  const namesNobody = computed(() => !!order.value && !order.value.StaffDeliveryId)
  watch(namesNobody, (isOpen) => isOpen && void usual.renew())

  const {
    form: edits,
    hasInput,
    save,
  } = useRecordForm(order, {
    ...staffRows,
    read: (found: StaffOrderDetail | undefined) => editsOf(found, usual.value?.id),
    // The usual deliverer counts as none: filling them in later is no change.
    tells: { ...staffRows.tells, deliveryPersonId: (id) => (id === usual.value?.id ? '' : id) },
    closed: (changes, found) => ({
      names: closedFields(found, changes, isApproving.value),
      why: `订单已是“${found.OrderStateStr}”`,
    }),
    missing: '没有找到这笔订单',
  })
  renameKeptPrice(edits.value)
  useLeaveGuard(() => hasInput.value, giveUp)
  /** Before saving: waits for the usual deliverer if none is chosen. False after a failure, and a toast says why. */
  const delivererKnown = async () => !!edits.value.deliveryPersonId || usual.ensureLoaded()

  /** Whether staff change the goods of an order after its review ("订单核准"). */
  const approving = useKeptValue('approving', () => ({ is: storage.get('isAppver') ?? false }))
  const isApproving = computed({
    get: () => approving.value.is,
    set: (is) => (approving.value = { is }),
  })

  /** Adds the products that were chosen on another page. */
  function takeAdded(): void {
    const added = takeAddedGoods(orderid)
    if (added.length) edits.value.lines = [...edits.value.lines, ...added]
  }
  takeAdded()
  useShownAgain(() => {
    takeAdded()
    void order.renew()
  })

  /** Another order replaces this page, so that nothing of this one stays. */
  view.on('updateOrder', async (to) => {
    if (to.orderid === orderid) return void order.renew()
    if (hasInput.value && !(await confirm(giveUp, { confirm: '放弃', cancel: '继续填写' }))) return
    forgetTyped(view)
    endOrderChange()
    await view.load('orderDetail', to)
  })

  /** Reloads the order after a change. If that fails, the outdated data isn't shown any more. */
  const show = async () => (await order.renew()) || order.restart()

  return { orderid, order, deadline, usual, delivererKnown, edits, hasInput, save, isApproving, show }
}

export type EditedOrder = ReturnType<typeof useEditedOrder>
