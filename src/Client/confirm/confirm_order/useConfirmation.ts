/*
 * Runs the order confirmation page: it joins the goods, deductions, coupons, delivery, texts and
 * address, each kept by its own composable, and hands them to the platform as one order. On
 * opening, an order id is requested and `load` fills the goods, then the deductions, then the
 * coupons. `submit` lets one attempt run at a time, and `submintClick` takes it through its
 * checks, the customer's confirmation and the sending. A check that fails ends the attempt with a
 * message or by opening what is missing, and the customer starts again.
 */
import { computed, ref, watch } from 'vue'
import { confirm, toast } from '@/phone/dialogs.ts'
import { useOrderAddress } from '@/shared/address/useOrderAddress.ts'
import { giftChecksOf } from '@/shared/confirm/gifts.ts'
import { isPackage } from '@/shared/confirm/handOver.ts'
import { isPurchaseOver } from '@/shared/confirm/purchase.ts'
import { orderTotals } from '@/shared/confirm/totals.ts'
import { useOrderCoupons } from '@/shared/confirm/useOrderCoupons.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { missingGift } from './submission.ts'
import { useConfirmList } from './useConfirmList.ts'
import { useDeductions } from './useDeductions.ts'
import { useDelivery } from './useDelivery.ts'
import { useKeptChoices } from './useKeptChoices.ts'
import { useOrderId } from './useOrderId.ts'
import { useOrderTexts } from './useOrderTexts.ts'
import { useSubmission } from './useSubmission.ts'

/** An order on its way from its goods to the platform. */
export function useConfirmation() {
  const { view, session } = usePage()
  const { orderId, CreateOrderId } = useOrderId()
  const { chosen, keep } = useKeptChoices(orderId.value)
  const list = useConfirmList()
  const deductions = useDeductions(list, chosen)
  const coupons = useOrderCoupons()
  const delivery = useDelivery()
  const texts = useOrderTexts(chosen)
  const address = useOrderAddress()
  const { AddOrderByJsonAjax, checkSent } = useSubmission()

  const { couponId, hasCoupon, pointType, pointValue, changed, pointDeduction } = deductions
  // Passed as a function, so that the choices are read when they are kept and not as they are now,
  // during setup.
  keep(() => ({
    orderId: orderId.value,
    choices: {
      couponId: couponId.value,
      pointType: pointType.value,
      pointValue: pointValue.value,
      projectName: texts.projectName.value,
      invoice: texts.invoice.value,
    },
  }))
  // Recomputed whenever the lines or the changed amounts do.
  const totals = computed(() =>
    orderTotals(
      list.lines.value,
      { IsLoadingFeePower: session.IsLoadingFeePower, salePressId: list.handOver.salePressId },
      changed.value,
    ),
  )

  async function load(): Promise<void> {
    // The goods of an order that exists are no longer in the cart.
    if (!(await checkSent(orderId.value))) return
    // The point type goes along because a kept choice may already have set it.
    await list.BindCartHtml(pointType.value)
    if (list.state.value !== 'done') return
    // Deductions and coupons both build on the loaded lines, so neither starts unless the list is
    // done.
    deductions.begin()
    if (!isPackage(list.handOver)) await getConfirmCouPonList()
  }

  async function getConfirmCouPonList(): Promise<void> {
    await coupons.getOrderCouponList({
      lines: list.lines.value,
      customerId: session.customerId,
      salePressId: list.handOver.salePressId,
      affiDataId: session.manufacturersId,
      isSupply: false,
    })
    // Without a chosen coupon there is nothing to check, and a list that failed to load doesn't
    // prove the coupon unusable, so the choice stays.
    if (!hasCoupon.value || coupons.state.value !== 'done') return
    if (coupons.usable.value.some(({ IdStr }) => IdStr === couponId.value)) return
    toast('所选优惠券已不能用于本单')
    // '0' stands for no coupon here; the customer has been told just before.
    deductions.order_coupone2('0')
  }

  if (isPurchaseOver()) view.close()
  else {
    void CreateOrderId()
    void load()
  }

  // Coming back to the page may find the purchase finished elsewhere, or other gifts chosen. Only
  // a finished list is loaded again, so a load under way isn't doubled.
  watch(view.visible, (isVisible) => {
    if (!isVisible) return
    if (isPurchaseOver()) view.close()
    else if (list.state.value === 'done' && list.hasOtherGifts()) void load()
  })

  const isReminding = ref(false)
  const isAsking = ref(false)
  const isCouponOpen = ref(false)
  /** Unfolded to show what is missing. */
  const isUnfolded = ref(false)

  /** `type` false: the customer goes on without a coupon. */
  async function submintClick(type: boolean): Promise<void> {
    if (storage.get('customerInfo')?.LinkmanPhone === '0') {
      return view.load('weix_register_binding', { prepage: 'confirmOrder' })
    }
    storage.set('frompay', list.handOver.isSalePress)
    // Missing gifts stop the order before any waiting, and the list unfolds to show where they are
    // missing.
    const noGift = missingGift(giftChecksOf(list.lines.value))
    if (noGift) {
      isUnfolded.value = true
      return toast(noGift)
    }
    // The delivery methods may still be loading; `isDelivery` and `deliveryId` are read only once
    // they have settled.
    await delivery.deliverySettled()
    if (delivery.isDelivery.value && !delivery.deliveryId.value) return delivery.openDelivery()
    if (await texts.isProjectMissing()) return toast('请填写项目名称')
    await coupons.settled()
    // The reminder ends this attempt. Going on without a coupon is a new call with `type` false,
    // which passes here and repeats the other checks.
    if (type && coupons.usable.value.length && !hasCoupon.value) {
      isReminding.value = true
      return
    }
    // The amounts must be up to date before the customer confirms them; otherwise the order stops
    // here.
    if (!(await deductions.settle())) return toast('优惠金额没有更新，请稍后重试')
    await address.settled()

    const question = session.TarnelDeliver ? '确定提交咨询吗？' : '确定提交订单吗？'
    // While the question is open the page doesn't count as busy, but `isRunning` still blocks a
    // second attempt.
    isAsking.value = true
    const isSure = await confirm(question, { title: '提示', confirm: '确定', cancel: '取消' })
    isAsking.value = false
    if (!isSure) return
    if (!session.manufacturersId || !session.customerId || !session.accountInfo) {
      return toast('客户登录信息失效')
    }
    // The request made on opening may not have brought an id, so it is awaited here; without one
    // nothing is sent.
    const id = await CreateOrderId()
    if (!id) return toast('订单加载信息不完整，请返回上一步，重新确认订单！')
    if (!address.address.value) return toast('请设置收货地址')
    if (!list.buyCart.value.length) return toast('商品信息不能为空，请到购物车选择你要购买的商品')
    await AddOrderByJsonAjax({
      orderId: id,
      addressId: address.address.value.addssId,
      buyCart: list.buyCart.value,
      gifts: list.gifts.value,
      remark: texts.remark.value,
      date: texts.date.value,
      projectName: texts.projectName.value,
      couponId: couponId.value,
      pointDeduction: pointDeduction.value,
      deliveryId: delivery.isDelivery.value ? delivery.deliveryId.value : '',
      invoiceId: texts.invoice.value?.InvoiceIdStr,
    })
  }

  // Set before the first await, so a second tap during the checks returns at once.
  const isRunning = ref(false)
  async function submit(type: boolean): Promise<void> {
    if (isRunning.value) return
    isRunning.value = true
    // Released after a failure too, or the button would stay dead; the error itself still reaches
    // the caller.
    await submintClick(type).finally(() => (isRunning.value = false))
  }

  return {
    CreateOrderId,
    list,
    deductions,
    coupons,
    getConfirmCouPonList,
    delivery,
    texts,
    address,
    totals,
    load,
    isBusy: computed(() => isRunning.value && !isAsking.value),
    submit,
    isReminding,
    isCouponOpen,
    isUnfolded,
  }
}
