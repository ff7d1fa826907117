import { computed, shallowRef } from 'vue'
import type { GiftEntry } from '@/platform/cart.ts'
import { GetRetriedOrder, GetSuOrderOneData, type StaffOrderDetail } from '@/platform/staffOrder.ts'
import { ownPurchase, useOrdersPurchase } from '@/shared/cart/purchase.ts'
import { orderTotals } from '@/shared/confirm/totals.ts'
import { renameKeptPrice, type GrantedPrices } from '@/shared/orders/specialPrice.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { editsOf, orderIn, staffRows } from '../orderDetail/staffEdits.ts'

/** What the promotions make of a changed order, with the gifts and the special price that staff choose for it. */
export function useRetriedOrder() {
  const { session, launch } = usePage<'RetryPromotion'>()
  const { dbkey, SystemUserId: sysUserId } = session
  const orderId = launch.text('orderid')
  useOrdersPurchase(orderId)

  const gifts = shallowRef<readonly GiftEntry[]>([])
  const retried = useRecord(
    () => {
      gifts.value = ownPurchase.get('dataJson') ?? []
      const selectJsonData = gifts.value.length ? JSON.stringify(gifts.value) : ''
      return GetRetriedOrder({ dbkey, orderId, sysUserId, selectJsonData })
    },
    ({ data }) => data,
  )
  // Works the promotions out again when the page shows again: staff may have chosen other gifts.
  useShownAgain(() => void retried.renew())

  /** The stored order, for its special price: a colleague may grant one meanwhile. */
  const placed = useRecord(
    () => GetSuOrderOneData({ orderId, dbkey, sysUserId }),
    ({ data }) => orderIn(data),
  )
  const {
    form: prices,
    save,
    forget,
  } = useRecordForm(placed, {
    read: (order: StaffOrderDetail | undefined): GrantedPrices => {
      const { priceWhenGranted, specialCauseStr, specialDiscount } = editsOf(order)
      return { priceWhenGranted, specialCauseStr, specialDiscount, loadingFee: '' }
    },
    rows: {
      priceWhenGranted: '特批价',
      specialCauseStr: '特批价',
      specialDiscount: '特批价',
      loadingFee: '',
    },
    tells: staffRows.tells,
    hidden: { specialDiscount: true },
    missing: '没有找到这笔订单',
  })
  renameKeptPrice(prices.value)
  const lines = computed(() => retried.value?.ProductList ?? [])
  const totals = computed(() =>
    orderTotals(lines.value, { ...prices.value, IsLoadingFeePower: true }, retried.value?.Totals),
  )
  return { retried, placed, lines, gifts, prices, save, forget, totals }
}
