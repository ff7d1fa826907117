import { computed, proxyRefs, shallowRef } from 'vue'
import { GetCustomerOrders, type CustomerOrderRow, type CustomerOrdersPage } from '@/platform/visits.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { useTabPager } from '@/shared/list/useTabPager.ts'
import {
  allOrders,
  firstAnswers,
  isNarrowed,
  markedState,
  type OrderAnswers,
  type OrderFilter,
} from './orderFilter.ts'

interface Asked {
  filter: OrderFilter
  /** Of the panel, as it opens the next time. */
  answers: OrderAnswers
  marked: string
}

/** What a customer has ordered, and what it is narrowed by. */
export function useCustomerOrders(CustomerId: string, isActive: () => boolean) {
  const asked = useKeptValue<Asked>('orders', () => ({
    filter: allOrders,
    answers: firstAnswers,
    marked: '0',
  }))
  const totals = shallowRef<Omit<CustomerOrdersPage, 'OrderList'>>()

  const pager = useTabPager<CustomerOrderRow>(
    async (PageIndex) => {
      const { filter } = asked.value
      const reply = await GetCustomerOrders({ CustomerId, ...filter, PageIndex, PageSize: 20 })
      const { BizData } = reply
      if (!reply.Result) return reply
      // The sums are those of all orders that match, whichever page tells them.
      if (BizData && PageIndex === 1 && filter === asked.value.filter) totals.value = BizData
      return { rows: BizData?.OrderList ?? [] }
    },
    isActive,
    { key: ({ IdStr }) => IdStr, pageSize: 20 },
  )

  function ask(filter: OrderFilter, answers: OrderAnswers): void {
    asked.value = { filter, answers, marked: markedState(answers.OrderState, asked.value.marked) }
    void pager.restart()
  }

  function takeQuick(OrderState: string): void {
    const { filter, answers } = asked.value
    ask({ ...filter, OrderState }, { ...answers, OrderState })
  }

  /** The number stays in its field: whoever looks for one order seldom wants to type it twice. */
  const reset = (OrderNo: string) => ask(allOrders, { ...firstAnswers, OrderNo })

  const confirm = (answers: OrderAnswers) => ask({ ...answers }, answers)

  return proxyRefs({
    pager,
    totals,
    answers: computed(() => asked.value.answers),
    marked: computed(() => asked.value.marked),
    isNarrowed: computed(() => isNarrowed(asked.value.filter, asked.value.marked)),
    takeQuick,
    confirm,
    reset,
  })
}

export type CustomerOrders = ReturnType<typeof useCustomerOrders>
