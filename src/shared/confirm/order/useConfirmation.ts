import { computed, shallowRef } from 'vue'
import { toast } from '@/phone/dialogs.ts'
import type { StaffTerms } from '@/platform/confirmation.ts'
import { useOrderAddress, type UsualAddress } from '@/shared/address/useOrderAddress.ts'
import type { OrderOnScreen } from '@/shared/confirm/changedSince.ts'
import { isPackage } from '@/shared/confirm/handOver.ts'
import { isPurchaseOver, ownPurchase, resumePurchase } from '@/shared/cart/purchase.ts'
import { sentOrder } from '@/shared/confirm/sentOrders.ts'
import { orderTotals } from '@/shared/confirm/totals.ts'
import { useOrderCoupons } from '@/shared/confirm/useOrderCoupons.ts'
import { useLazyImport } from '@/kit/page/useLazyImport.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { hasOrderExtras } from '@/shared/orders/orderExtras.ts'
import { needsProject } from '@/shared/orders/orderSetting.ts'
import { pricesFor, type GrantedTerms } from '@/shared/orders/specialPrice.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { useConfirmList } from './useConfirmList.ts'
import { useDeductions } from './useDeductions.ts'
import { useDelivery } from './useDelivery.ts'
import { useOrderChoices } from './useOrderChoices.ts'
import { useOrderId } from './useOrderId.ts'

/** An order as it stands on the screen: its goods, what is said about it, and what it comes to. */
export function useConfirmation(
  staffTerms: () => GrantedTerms | undefined,
  usualAddress?: () => Promise<UsualAddress>,
) {
  const { view, session, side } = usePage()
  const hasExtras = hasOrderExtras(side)
  resumePurchase(view, session.customerId)
  const { orderId, makeOrderId } = useOrderId()
  const choices = useOrderChoices(orderId)
  const list = useConfirmList()
  const deductions = useDeductions(list, hasExtras && !session.isStaffOrder, choices)
  const coupons = useOrderCoupons()
  /** Only customers spend coupons and points, not the staff who order for them. */
  const hasCoupons = !isPackage(list.handOver) && !session.isStaffOrder
  const delivery = useDelivery(hasExtras)
  const hasProject = hasExtras && session.IsOrderCertification
  const needingProject = hasProject ? needsProject(session) : Promise.resolve(false)
  const address = useOrderAddress(undefined, usualAddress)
  const isSending = shallowRef(false)
  const submission = useLazyImport(
    () => import('./useSendOrder.ts'),
    ({ useSendOrder }) => useSendOrder(isSending, onScreen),
  )

  const { hasCoupon, changed } = deductions
  const totals = computed(() =>
    orderTotals(
      list.lines.value,
      {
        IsLoadingFeePower: session.IsLoadingFeePower,
        salePressId: list.handOver.salePressId,
        ...staffTerms(),
      },
      changed.value,
    ),
  )

  /** What staff have set, as it is sent. */
  function termsToSend(): StaffTerms | undefined {
    const settled = staffTerms()
    return settled && pricesFor(settled, totals.value.netGoods)
  }

  /** The order as the screen shows it, to compare with one that was already placed. */
  function onScreen(): OrderOnScreen {
    const { invoice, ...others } = choices
    const settled = staffTerms()
    return {
      ...others,
      ...settled,
      // As it was granted: a placed order has emptied the cart, and with it the price for its goods.
      specicalPrice: settled?.priceWhenGranted,
      invoiceId: invoice?.InvoiceIdStr ?? '',
      addressId: address.address.value?.addssId,
      deliveryId: delivery.deliveryId.value || undefined,
      // Not compared when empty: a placed order has emptied the cart.
      goods: list.buyCart.value.length ? JSON.stringify(list.buyCart.value) : undefined,
      gifts: JSON.stringify(ownPurchase.get('dataJson') ?? []),
    }
  }

  async function load(): Promise<void> {
    if (isSending.value) return
    // An order that got no answer is looked up first: if it was placed, its goods have left the cart.
    const mayExist = sentOrder(session.customerId).read() !== undefined
    if (mayExist && (await submission(({ checkSent }) => checkSent(orderId.value))) === false) return
    await refresh()
  }

  let refreshing = Promise.resolve(false)
  /** Reloads goods, prices and coupons. True once the screen shows them. */
  const refresh = () => (refreshing = ask())
  async function ask(): Promise<boolean> {
    if (!(await list.loadLines(choices.pointType))) return false
    deductions.begin()
    if (hasCoupons) await loadCoupons()
    return deductions.settle()
  }

  async function loadCoupons(): Promise<void> {
    await coupons.getOrderCouponList({
      lines: list.lines.value,
      salePressId: list.handOver.salePressId,
    })
    if (!hasCoupon.value || coupons.state.value !== 'ready') return
    if (coupons.usable.value.some(({ IdStr }) => IdStr === choices.couponId)) return
    toast('所选优惠券已不能用于本单')
    void deductions.chooseCoupon('0')
  }

  async function chooseCoupon(id: string): Promise<void> {
    await deductions.chooseCoupon(id)
    if (deductions.refusal.value !== undefined) await areSumsSettled()
  }

  /** Whether the sums on the screen are up to date with the chosen coupon and points; says why not. */
  async function areSumsSettled(): Promise<boolean> {
    if (await deductions.settle()) return true
    const { value: refusal } = deductions.refusal
    if (hasCoupon.value && refusal !== undefined) {
      // The coupon may have been spent on another phone.
      await loadCoupons()
      if (!hasCoupon.value) return false
    }
    toast(refusal || '优惠金额没有更新，请稍后重试')
    return false
  }

  if (isPurchaseOver()) view.close()
  else {
    void makeOrderId()
    void load()
  }
  // Other gifts may have been chosen, the cart changed in another tab, or the prices over night.
  useShownAgain(() => {
    resumePurchase(view, session.customerId)
    if (isPurchaseOver()) view.close()
    else void load()
  })

  return {
    hasExtras,
    hasCoupons,
    makeOrderId,
    list,
    deductions,
    coupons,
    loadCoupons,
    chooseCoupon,
    areSumsSettled,
    delivery,
    choices,
    hasProject,
    /** Whether the order has to name its project. */
    needingProject,
    address,
    totals,
    termsToSend,
    load,
    refresh,
    refreshed: () => refreshing,
    submission,
  }
}

export type Confirmation = ReturnType<typeof useConfirmation>
