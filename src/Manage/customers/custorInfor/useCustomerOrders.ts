import { computed, proxyRefs, shallowRef } from 'vue'
import { GetCustomerOrders, type CustomerOrderRow, type CustomerOrdersPage } from '@/platform/visits.ts'
import { useTabPager } from '@/shared/list/useTabPager.ts'
import {
  allOrders,
  firstAnswers,
  isNarrowed,
  markedState,
  type OrderAnswers,
  type OrderFilter,
} from './orderFilter.ts'

/** What a customer has ordered, and what it is narrowed by. */
export function useCustomerOrders(CustomerId: string, isActive: () => boolean) {
  const filter = shallowRef<OrderFilter>(allOrders)
  /** Of the panel, as it opens the next time. */
  const answers = shallowRef<OrderAnswers>(firstAnswers)
  const marked = shallowRef('0')
  const totals = shallowRef<Omit<CustomerOrdersPage, 'OrderList'>>()

  const pager = useTabPager<CustomerOrderRow>(
    async (PageIndex) => {
      const asked = filter.value
      const reply = await GetCustomerOrders({ CustomerId, ...asked, PageIndex, PageSize: 20 })
      const { BizData } = reply
      if (!reply.Result) return reply
      // The sums are those of all orders that match, whichever page tells them.
      if (BizData && PageIndex === 1 && asked === filter.value) totals.value = BizData
      return { rows: BizData?.OrderList ?? [] }
    },
    isActive,
    { key: ({ IdStr }) => IdStr, pageSize: 20 },
  )

  function ask(asked: OrderFilter, state: string): void {
    filter.value = asked
    marked.value = markedState(state, marked.value)
    void pager.restart()
  }

  function takeQuick(state: string): void {
    answers.value = { ...answers.value, OrderState: state }
    ask({ ...filter.value, OrderState: state }, state)
  }

  /** The number stays in its field: whoever looks for one order seldom wants to type it twice. */
  function reset(OrderNo: string): void {
    answers.value = { ...firstAnswers, OrderNo }
    ask(allOrders, '0')
  }

  function confirm(confirmed: OrderAnswers): void {
    answers.value = confirmed
    ask({ ...confirmed }, confirmed.OrderState)
  }

  return proxyRefs({
    pager,
    totals,
    answers,
    marked,
    isNarrowed: computed(() => isNarrowed(filter.value, marked.value)),
    takeQuick,
    confirm,
    reset,
  })
}

export type CustomerOrders = ReturnType<typeof useCustomerOrders>
