/*
 * Holds one customer's order list together with the filter it was asked with. Quick choices, the
 * confirmed panel and the reset all go through `ask`, which puts one `Asked` object on the pager
 * and restarts it. The pager calls the loader for the pages, and page 1 also supplies the totals.
 * What the page shows of the filter is computed from `pager.asked`.
 */
import { computed, proxyRefs, shallowRef } from 'vue'
import { GetCustomerOrders, type CustomerOrderRow, type CustomerOrdersPage } from '@/platform/visits.ts'
import { useTabPager } from '@/kit/list/useTabPager.ts'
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
  /** The filter panel's answers, shown again when it opens. */
  answers: OrderAnswers
  marked: string
}

/** Loads a customer's orders and their totals, by the filter. */
export function useCustomerOrders(CustomerId: string, isActive: () => boolean) {
  const totals = shallowRef<Omit<CustomerOrdersPage, 'OrderList'>>()

  /** The totals cover all matching orders, not only the loaded page. */
  const takeSums = (sums: CustomerOrdersPage) => (totals.value = sums)
  let newest: Asked | undefined
  const pager = useTabPager<CustomerOrderRow, Asked>(
    async (PageIndex, asked) => {
      newest = asked
      const reply = await GetCustomerOrders({ CustomerId, ...asked.filter, PageIndex, PageSize: 20 })
      const { BizData } = reply
      // A failed reply goes to the pager as it is, and the totals keep their last values.
      if (!reply.Result) return reply
      // `ask` builds a new object each time, so comparing identity drops the totals of a first
      // page that arrives after a load with another filter has begun.
      if (BizData && PageIndex === 1 && newest === asked) takeSums(BizData)
      return { rows: BizData?.OrderList ?? [] }
    },
    isActive,
    {
      filter: () => ({ filter: allOrders, answers: firstAnswers, marked: '0' }),
      name: 'orders',
      key: ({ IdStr }) => IdStr,
      pageSize: 20,
    },
  )

  function ask(filter: OrderFilter, answers: OrderAnswers): void {
    // The right side is worked out before the assignment, so `markedState` gets the previous mark.
    pager.filter = { filter, answers, marked: markedState(answers.OrderState, pager.asked.marked) }
    void pager.restart()
  }

  function takeQuick(OrderState: string): void {
    const { filter, answers } = pager.asked
    ask({ ...filter, OrderState }, { ...answers, OrderState })
  }

  /** Resets the filters, but keeps the order number in the search field. */
  const reset = (OrderNo: string) => ask(allOrders, { ...firstAnswers, OrderNo })

  const confirm = (answers: OrderAnswers) => ask({ ...answers }, answers)

  return proxyRefs({
    pager,
    totals,
    answers: computed(() => pager.asked.answers),
    marked: computed(() => pager.asked.marked),
    isNarrowed: computed(() => isNarrowed(pager.asked.filter, pager.asked.marked)),
    takeQuick,
    confirm,
    reset,
  })
}

export type CustomerOrders = ReturnType<typeof useCustomerOrders>
