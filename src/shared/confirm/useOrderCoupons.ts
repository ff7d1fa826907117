import { computed, ref, shallowRef } from 'vue'
import type { CartLine } from '@/platform/cart.ts'
import type { OrderCoupon } from '@/platform/goods.ts'
import { GetOrderCouponList } from '@/platform/QorvwebCustomrOrderService.ts'
import { couponOrderOf } from './couponOrder.ts'

interface Order {
  lines: readonly CartLine[]
  customerId: string
  salePressId: string
  /** The owner whose coupons they are. */
  affiDataId: string | undefined
  /** An order that the supply side places with its own supplier. */
  isSupply: boolean
}

/** The customer's coupons beside an order: those that it can use, and those that it can't. */
export function useOrderCoupons() {
  const coupons = shallowRef<readonly OrderCoupon[]>([])
  const state = ref<'none' | 'loading' | 'ready' | 'failed'>('none')
  let loading = Promise.resolve()
  let newest = 0

  async function load({ lines, customerId, salePressId, affiDataId, isSupply }: Order) {
    const turn = ++newest
    const order = couponOrderOf(lines, { customerId, salePressId })
    if (!order) {
      coupons.value = []
      state.value = 'none'
      return
    }
    if (state.value !== 'ready') state.value = 'loading'
    const reply = await GetOrderCouponList({
      affiDataId,
      orderJson: order.header,
      order_productJson: order.lines,
      isSupply,
    })
    if (turn !== newest) return
    state.value = reply.Result ? 'ready' : 'failed'
    coupons.value = reply.Result ? (reply.ReturnObj ?? []) : []
  }

  return {
    state,
    usable: computed(() => coupons.value.filter(({ NoCanUseMsg }) => !NoCanUseMsg)),
    unusable: computed(() => coupons.value.filter(({ NoCanUseMsg }) => NoCanUseMsg)),
    getOrderCouponList: (order: Order) => (loading = load(order)),
    /** Settles once it is known which coupons there are. */
    settled: () => loading,
  }
}
