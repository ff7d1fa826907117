import { computed, ref, shallowRef, watch } from 'vue'
import { confirm, toast } from '@/phone/dialogs.ts'
import type { CartLine, DeliveryMethod, GiftEntry } from '@/platform/cart.ts'
import { GetCartHtmlListByJson } from '@/platform/QorvwebCartService.ts'
import {
  GetAddressList,
  GetDeliveryMethodList,
  GetSuOrderOneData,
} from '@/platform/QorvwebCustomrOrderService.ts'
import type { StaffOrderDetail, StaffOrderLine } from '@/platform/staffOrder.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import { useOrderId } from '@/shared/confirm/order/useOrderId.ts'
import { ownPurchase, useOrdersPurchase } from '@/shared/confirm/purchase.ts'
import { orderTotals } from '@/shared/confirm/totals.ts'
import { useEditing } from '@/shared/form/useEditing.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { useShownAgain } from '@/shared/page/useShownAgain.ts'
import { askMemberState } from '@/shared/session/member.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { orderIn, staffRows } from '../orderDetail/staffEdits.ts'
import { boughtGoods, firstMethod, passedOn, pricedBy } from './parentOrder.ts'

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
  const {
    form: written,
    settle,
    forget,
  } = useEditing(order, {
    read: (placed: StaffOrderDetail | undefined) => ({
      lines: passedOn(placed?.ProductDetailList ?? []),
      address: null as OrderAddress | null,
      remark: '',
      projectName: '',
    }),
    rows: { lines: '商品', address: '收货地址', remark: '订单备注', projectName: '项目名称' },
    lists: staffRows.lists,
    missing: '没有找到这笔订单',
  })
  const lines = computed(() => written.value.lines)
  const gifts = shallowRef<readonly GiftEntry[]>([])

  /** What is bought, and that of which the prices are shown, or were asked for last. */
  const bought = computed(() => JSON.stringify(boughtGoods(lines.value)))
  const nothing = { bought: '', lines: [] as readonly StaffOrderLine[] }
  const shown = shallowRef(nothing)
  let asked = nothing
  const priced = useRecord(
    () => {
      asked = { bought: bought.value, lines: lines.value }
      gifts.value = ownPurchase.get('dataJson') ?? []
      return GetCartHtmlListByJson({
        paramJson: {
          customerId: buyer,
          type: 'BuyNowConfimorder',
          dbkey,
          selectJsonData: gifts.value.length ? JSON.stringify(gifts.value) : '',
          bugNowJsonData: asked.bought,
          isMancOrder: false,
          IsSeachNoStartSalesPresell: true,
          deductionType: 0,
        },
      })
    },
    ({ data }) => {
      shown.value = asked
      return data
    },
    { immediate: false },
  )
  const isPriced = computed(() => shown.value.bought === bought.value)
  const ordered = computed(() => pricedBy(priced.value ?? [], shown.value.lines))
  /** The ordered line that a priced one shows, as it is now; none for a gift. */
  const lineOf = (one: CartLine): StaffOrderLine | undefined =>
    lines.value.find(({ IdStr }) => IdStr === ordered.value.get(one)?.IdStr)
  // The customer may have changed the order since.
  watch(
    () => order.value,
    (found) => {
      if (found && !isPriced.value) void (priced.value ? priced.refresh() : priced.restart())
    },
  )
  const put = (line: StaffOrderLine) =>
    (written.value.lines = lines.value.map((one) => (one.IdStr === line.IdStr ? line : one)))
  /** Other quantities have other prices. Where those can't be had, the former quantity holds. */
  async function change(line: StaffOrderLine): Promise<void> {
    const former = lines.value.find(({ IdStr }) => IdStr === line.IdStr)
    put(line)
    await priced.refresh()
    if (!priced.failure || !former) return
    put({ ...former, Remark: line.Remark })
    shown.value = { bought: bought.value, lines: lines.value }
  }
  useShownAgain(() => {
    void order.renew()
    if (priced.value) void priced.renew()
  })

  /** The customer, another tab or a colleague may have changed the order, or passed it on, since it was shown. */
  async function isStillRight(): Promise<boolean> {
    if (!(await settle())) return false
    if (!isPriced.value) {
      toast('客户订单有变化，请核对后再提交')
      return false
    }
    if (!order.value?.IsTransferred) return true
    const question = `客户订单${order.value.OrderNo}已经生成过上游订单，还要再生成一张吗？`
    return confirm(question, { title: '提示', confirm: '再生成一张', cancel: '不再生成' })
  }

  const totals = computed(() => orderTotals(priced.value ?? [], session))

  async function findAddress(): Promise<void> {
    const { data = [] } = await GetAddressList({ customerId: buyer, dbkey })
    const usual = data.find(({ IsDefault }) => Number(IsDefault) === 1) ?? data[0]
    if (usual) written.value.address ??= orderAddressOf(usual)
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
    written,
    forget,
    isStillRight,
    bought,
    gifts,
    priced,
    isPriced,
    totals,
    lineOf,
    change,
    methods,
    deliveryId,
    chooseDelivery,
    makeOrderId,
  }
}
