import { computed, ref, shallowRef, watch } from 'vue'
import { confirm, toast } from '@/phone/dialogs.ts'
import { GetCartHtmlListByJson, type CartLine, type GiftEntry } from '@/platform/cart.ts'
import { GetAddressList } from '@/platform/address.ts'
import { GetDeliveryMethodList } from '@/platform/confirmation.ts'
import { GetSuOrderOneData, type StaffOrderDetail, type StaffOrderLine } from '@/platform/staffOrder.ts'
import { OrderStage } from '@/platform/order.ts'
import { orderAddressOf, type OrderAddress } from '@/shared/address/orderAddress.ts'
import { firstDelivery } from '@/shared/confirm/order/firstDelivery.ts'
import { useOrderId } from '@/shared/confirm/order/useOrderId.ts'
import { ownPurchase, useOrdersPurchase } from '@/shared/cart/purchase.ts'
import { orderTotals } from '@/shared/confirm/totals.ts'
import { useRecordForm } from '@/kit/form/useRecordForm.ts'
import { staleCheck } from '@/kit/page/staleCheck.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { askMemberState } from '@/shared/customers/member.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { goodsOf, orderIn, staffRows } from '../orderDetail/staffEdits.ts'
import { boughtGoods, passedOn, pricedBy } from './parentOrder.ts'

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
  } = useRecordForm(order, {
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

  const bought = computed(() => JSON.stringify(boughtGoods(lines.value)))
  /** The order lines whose prices are shown; `asked` are those of the latest request. */
  const shown = shallowRef<readonly StaffOrderLine[]>([])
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
          bugNowJsonData: bought.value,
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
  const isPriced = computed(() => goodsOf(shown.value) === goodsOf(lines.value))
  const ordered = computed(() => pricedBy(priced.value ?? [], shown.value))
  /** The ordered line that a priced one shows, as it is now; none for a gift. */
  const lineOf = (one: CartLine): StaffOrderLine | undefined =>
    lines.value.find(({ IdStr }) => IdStr === ordered.value.get(one)?.IdStr)
  // Asks for prices once the order has loaded, and again if its customer changes it.
  watch(
    () => order.value,
    (found) => {
      if (found && !isPriced.value) void (priced.value ? priced.refresh() : priced.restart())
    },
  )
  const put = (line: StaffOrderLine) =>
    (written.value.lines = lines.value.map((one) => (one.IdStr === line.IdStr ? line : one)))
  /** Changes a line and asks for its new price. Without an answer the former quantity returns. */
  async function change(line: StaffOrderLine): Promise<void> {
    put(line)
    if (await priced.refresh()) return
    const former = shown.value.find(({ IdStr }) => IdStr === line.IdStr)
    if (former) put({ ...former, Remark: line.Remark })
  }
  useShownAgain(() => {
    void order.renew()
    if (priced.value) void priced.renew()
    if (usual.state === 'failed') void usual.renew()
  })

  /** Before sending: whether order and prices are still as shown. Asks first if the order was already passed on. */
  async function isStillRight(): Promise<boolean> {
    const isAsRead = staleCheck(priced, () => totals.value, '价格有变化，请核对后再提交')
    if (!(await settle())) return false
    const isVoid = order.value?.OrderState === OrderStage.void
    if (isVoid || !isPriced.value) {
      toast(isVoid ? '客户订单已作废，不能生成上游订单' : '客户订单有变化，请核对后再提交')
      return false
    }
    const question = `客户订单${order.value?.OrderNo}已经生成过上游订单，还要再生成一张吗？`
    const isWanted =
      !order.value?.IsTransferred ||
      (await confirm(question, { title: '提示', confirm: '再生成一张', cancel: '不再生成' }))
    return isWanted && isAsRead()
  }

  const totals = computed(() => orderTotals(priced.value ?? [], session))

  /** The buyer's default address, or else the first one. */
  const usual = useRecord(
    () => GetAddressList({ customerId: buyer, dbkey }),
    ({ data }) => data?.find(({ IsDefault }) => Number(IsDefault) === 1) ?? data?.[0],
  )
  watch(
    () => usual.value,
    (found) => found && (written.value.address ??= orderAddressOf(found)),
  )

  const { ParentmanufacturersId: mid, manufacturersId: affiDataid } = session
  const delivery = useRecord(
    () => GetDeliveryMethodList({ mid, affiDataid }),
    ({ data }) =>
      data?.AllowDeliveryMethod ? { ...data, DeliveryMethodList: data.DeliveryMethodList ?? [] } : undefined,
  )
  const deliveryId = ref('')
  function chooseDelivery(id: string | undefined): void {
    if (!id) return
    deliveryId.value = id
    storage.set('orderDeliveryId', id)
  }
  watch(
    () => delivery.value,
    (offered) =>
      offered && chooseDelivery(firstDelivery(offered, storage.get('orderDeliveryId') ?? '', true)),
    // Sync: submitting reads `deliveryId` as soon as the methods have loaded.
    { flush: 'sync' },
  )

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
    delivery,
    deliveryId,
    chooseDelivery,
    usual,
    makeOrderId,
  }
}
