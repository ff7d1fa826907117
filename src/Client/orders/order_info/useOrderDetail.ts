import { computed, shallowRef, watch } from 'vue'
import { GetOrderOneData } from '@/platform/order.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { announcedMoney } from '@/shared/orders/announcedMoney.ts'
import { orderDue } from '@/shared/orders/orderDue.ts'
import { payDeadline } from '@/shared/orders/payCountdown.ts'
import { tellOfSent } from '@/shared/pay/tellOfPayment.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { closedFields, editsOf, orderShape } from './orderEdits.ts'

/** An order as the platform has it, and what the customer is changing about it. */
export function useOrderDetail(orderid: string) {
  const { session } = usePage()
  const { customerId, dbkey } = session
  const order = useRecord(
    async () => {
      await tellOfSent(session, orderid)
      return GetOrderOneData({ customerId, orderId: orderid, dbkey })
    },
    ({ data }) => data?.[0],
  )
  const editing = useRecordForm(order, {
    read: editsOf,
    ...orderShape,
    unsaid: { store: true },
    closed: (changes, found) => ({
      names: closedFields(found, changes),
      why: `订单已是“${found.OrderStateStr}”`,
    }),
  })
  // Back from a payment, a receipt, or anything else that may have moved the order on.
  useShownAgain(() => void order.renew())

  /** What is left to pay; undefined when nobody could say. */
  const due = shallowRef<number>()
  const announced = shallowRef(0)
  watch(
    () => order.value,
    async (found) => {
      if (!found) return
      const [left, money] = await Promise.all([
        orderDue(session, orderid, found),
        announcedMoney(session, orderid),
      ])
      if (found !== order.value) return
      // Where orders are only enquiries nothing is paid.
      due.value = session.TarnelDeliver ? undefined : left
      announced.value = left ? (money ?? announced.value) : 0
    },
  )

  return {
    order,
    editing,
    due,
    announced,
    deadline: computed(() => payDeadline(order.value?.OrderPayEndTime)),
  }
}
