/*
 * Loads the coupons for the lines of an order and splits them by `NoCanUseMsg`: a coupon with such
 * a message is unusable. Loads may overlap, and only the newest one writes its reply to `coupons`
 * and `state`.
 */
import { computed, ref, shallowRef } from 'vue'
import type { CartLine } from '@/platform/cart.ts'
import type { OrderCoupon } from '@/platform/goods.ts'
import { GetOrderCouponList } from '@/platform/coupons.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { couponOrderOf } from './couponOrder.ts'

interface Order {
  lines: readonly CartLine[]
  salePressId: string
}

/** The customer's coupons beside an order: those that it can use, and those that it can't. */
export function useOrderCoupons() {
  const { session } = usePage()
  const coupons = shallowRef<readonly OrderCoupon[]>([])
  const state = ref<'none' | 'loading' | 'ready' | 'failed'>('none')
  let loading = Promise.resolve()
  let newest = 0

  async function load({ lines, salePressId }: Order) {
    // Counted before the check for an order, so that a reply still under way can't refill the list
    // that is emptied below.
    const turn = ++newest
    const order = couponOrderOf(lines, { customerId: session.customerId, salePressId })
    if (!order) {
      coupons.value = []
      state.value = 'none'
      return
    }
    // While a ready list is loaded again, it stays "ready" with its former coupons until the
    // reply.
    if (state.value !== 'ready') state.value = 'loading'
    const reply = await GetOrderCouponList({
      affiDataId: session.manufacturersId,
      orderJson: order.header,
      order_productJson: order.lines,
      isSupply: false,
    })
    if (turn !== newest) return
    state.value = reply.Result ? 'ready' : 'failed'
    coupons.value = reply.Result ? (reply.ReturnObj ?? []) : []
  }

  return {
    state,
    usable: computed(() => coupons.value.filter(({ NoCanUseMsg }) => !NoCanUseMsg)),
    unusable: computed(() => coupons.value.filter(({ NoCanUseMsg }) => NoCanUseMsg)),
    // `settled` gives the promise of the load begun last before it is called, not of later ones.
    getOrderCouponList: (order: Order) => (loading = load(order)),
    /** Settles once it is known which coupons there are. */
    settled: () => loading,
  }
}
