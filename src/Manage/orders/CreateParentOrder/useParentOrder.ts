import { computed, ref, shallowRef, watch } from 'vue'
import type { CartLine, DeliveryMethod, GiftEntry } from '@/platform/cart.ts'
import { GetCartHtmlListByJson } from '@/platform/QorvwebCartService.ts'
import {
  GetAddressList,
  GetDeliveryMethodList,
  GetSuOrderOneData,
} from '@/platform/QorvwebCustomrOrderService.ts'
import type { StaffOrderLine } from '@/platform/staffOrder.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import { useOrderId } from '@/shared/confirm/order/useOrderId.ts'
import { ownPurchase, useOrdersPurchase } from '@/shared/confirm/purchase.ts'
import { orderTotals } from '@/shared/confirm/totals.ts'
import { useKeptValue } from '@/shared/list/useKeptValue.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { askMemberState } from '@/shared/session/member.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { orderIn } from '../orderDetail/staffEdits.ts'
import { boughtGoods, firstMethod, passedOn, pricedBy } from './parentOrder.ts'

/** What its seller says about it. */
interface Written {
  lines: readonly StaffOrderLine[]
  address?: OrderAddress
  remark: string
  projectName: string
}

/** A customer's order that its seller buys from the own supplier: the goods at the seller's prices, and where they go. */
export function useParentOrder(orderId: string) {
  const { session } = usePage()
  const { dbkey, SystemUserId: sysUserId } = session
  /** Who buys: the customer that this seller is to the supplier. */
  const buyer = storage.get('customerInfo')?.Id ?? ''

  useOrdersPurchase(orderId)
  const { makeOrderId } = useOrderId()
  // Goods that are opened from here show what they cost the buyer.
  void askMemberState(session, buyer)

  const order = useRecord(
    () => GetSuOrderOneData({ orderId, dbkey, sysUserId }),
    ({ data }) => orderIn(data),
  )
  const written = useKeptValue<Written>('written', () => ({
    lines: [],
    remark: '',
    projectName: '',
  }))
  const part = <Name extends keyof Written>(name: Name) =>
    computed({
      get: () => written.value[name],
      set: (value) => (written.value = { ...written.value, [name]: value }),
    })
  const lines = part('lines')
  const address = part('address')
  const remark = part('remark')
  const projectName = part('projectName')
  const gifts = shallowRef<readonly GiftEntry[]>([])

  /** The lines whose prices are shown, and those whose prices were asked for last. */
  const pricedLines = shallowRef<readonly StaffOrderLine[]>([])
  let asked: readonly StaffOrderLine[] = []
  const priced = useRecord(
    () => {
      asked = lines.value
      gifts.value = ownPurchase.get('dataJson') ?? []
      return GetCartHtmlListByJson({
        paramJson: {
          customerId: buyer,
          type: 'BuyNowConfimorder',
          dbkey,
          selectJsonData: gifts.value.length ? JSON.stringify(gifts.value) : '',
          bugNowJsonData: JSON.stringify(boughtGoods(lines.value)),
          isMancOrder: false,
          IsSeachNoStartSalesPresell: true,
          deductionType: 0,
        },
      })
    },
    ({ data }) => {
      pricedLines.value = asked
      return data
    },
    { immediate: false },
  )
  const isPriced = computed(() => pricedLines.value === lines.value)
  const ordered = computed(() => pricedBy(priced.value ?? [], pricedLines.value))
  /** The ordered line that a priced one shows, as it is now; none for a gift. */
  const lineOf = (shown: CartLine): StaffOrderLine | undefined =>
    lines.value.find(({ IdStr }) => IdStr === ordered.value.get(shown)?.IdStr)
  watch(
    () => order.value,
    (found) => {
      if (!found) return
      if (!lines.value.length) lines.value = passedOn(found.ProductDetailList)
      void priced.restart()
    },
  )
  /** Other quantities have other prices. Where those can't be had, the former quantities hold. */
  async function change(line: StaffOrderLine): Promise<void> {
    lines.value = lines.value.map((one) => (one.IdStr === line.IdStr ? line : one))
    await priced.refresh()
    if (!priced.failure) return
    lines.value = pricedLines.value = pricedLines.value.map((one, index) => ({
      ...one,
      Remark: lines.value[index]?.Remark ?? '',
    }))
  }
  useShownAgain(() => lines.value.length > 0 && void priced.renew())
  const totals = computed(() => orderTotals(priced.value ?? [], session))

  async function findAddress(): Promise<void> {
    const { data = [] } = await GetAddressList({ customerId: buyer, dbkey })
    const usual = data.find(({ IsDefault }) => Number(IsDefault) === 1) ?? data[0]
    if (usual) address.value ??= orderAddressOf(usual)
  }
  void findAddress()

  const methods = shallowRef<DeliveryMethod['DeliveryMethodList']>()
  const deliveryId = ref('')
  function chooseDelivery(id: string | undefined): void {
    if (!id) return
    deliveryId.value = id
    storage.set('orderDeliveryId', id)
  }
  async function getDeliveryMethod(): Promise<void> {
    const { ParentmanufacturersId: mid, manufacturersId: affiDataid } = session
    const { data } = await GetDeliveryMethodList({ mid, affiDataid })
    if (!data?.AllowDeliveryMethod) return
    methods.value = data.DeliveryMethodList ?? []
    chooseDelivery(firstMethod(methods.value, storage.get('orderDeliveryId') ?? ''))
  }
  void getDeliveryMethod()

  return {
    buyer,
    order,
    lines,
    gifts,
    priced,
    isPriced,
    totals,
    lineOf,
    change,
    address,
    remark,
    projectName,
    methods,
    deliveryId,
    chooseDelivery,
    makeOrderId,
  }
}
