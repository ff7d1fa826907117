import { alert, confirm, toast } from '@/phone/dialogs.ts'
import { noAddressKnown } from '@/shared/address/useOrderAddress.ts'
import { giftChecksOf } from '@/shared/confirm/gifts.ts'
import { sentOrder } from '@/shared/confirm/sentOrders.ts'
import { centQuestion } from '@/shared/orders/specialPrice.ts'
import { refuse } from '@/kit/form/refuse.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { missingGift, type OrderToSend } from './orderRequest.ts'
import type { Confirmation } from './useConfirmation.ts'
import type { Asked } from './useSubmitButton.ts'
import { useHasLeft } from '@/kit/page/useHasLeft.ts'
import { noAnswer } from './useSendOrder.ts'

/** From the tap on "提交订单" to an order that can be sent: what is missing is asked for, one thing at a time. */
export function useLastQuestions(confirmation: Confirmation, asked: Asked) {
  const { view, session, checkOwnAccount } = usePage()
  const {
    hasExtras,
    hasCoupons,
    makeOrderId,
    list,
    deductions,
    coupons,
    delivery,
    choices,
    address,
    totals,
  } = confirmation
  const hasLeft = useHasLeft()

  /** `withoutCoupon`: the customer has been asked, and goes on without one. */
  async function startSubmit(withoutCoupon: boolean): Promise<void> {
    if (!checkOwnAccount()) return
    if (!session.isStaffOrder && storage.get('customerInfo')?.LinkmanPhone === '0') {
      return view.load('weix_register_binding', { prepage: 'confirmOrder' })
    }
    storage.set('frompay', list.handOver.isSalePress)
    const noGift = missingGift(giftChecksOf(list.lines.value))
    if (noGift) {
      asked.isUnfolded = true
      return toast(noGift)
    }
    await delivery.deliverySettled()
    if (delivery.isDelivery.value && !delivery.deliveryId.value) return delivery.openDelivery()
    if (!choices.projectName && (await confirmation.needingProject))
      return void refuse('请填写项目名称', '项目名称')
    if (hasCoupons) await coupons.settled()
    if (
      hasExtras &&
      hasCoupons &&
      !withoutCoupon &&
      coupons.usable.value.length &&
      !deductions.hasCoupon.value
    ) {
      asked.isReminding = true
      return
    }
    if (!(await confirmation.areSumsSettled())) return
    if (address.address.value && !(await address.isAsSeen())) return
    await address.settled()
    if (hasLeft()) return
    if (address.hasFailed.value) return toast(noAddressKnown)
    if (!address.address.value) return void refuse('请设置收货地址')

    const agreed = agreement()
    // Reloads the goods and prices while the customer reads the question. After an order that got no answer they wait
    // until it was looked up: if it was placed, its goods have left the cart.
    const isInDoubt = sentOrder(session.customerId).read() !== undefined
    if (!isInDoubt) void confirmation.refresh()
    const usual = session.TarnelDeliver ? '确定提交咨询吗？' : '确定提交订单吗？'
    const question = totals.value.special === '0.01' ? centQuestion : usual
    asked.isAsking = true
    const isSure = await confirm(question, { title: '提示', confirm: '确定', cancel: '取消' })
    asked.isAsking = false
    if (!isSure) return
    if (!isLoggedIn()) return toast('客户登录信息失效')
    const orderId = await makeOrderId()
    if (!orderId) return toast('订单加载信息不完整，请返回上一步，重新确认订单！')
    const addressId = address.address.value?.addssId
    if (!addressId) return void refuse('请设置收货地址')
    const prepare = async () => {
      if (isInDoubt) void confirmation.refresh()
      const refusal = await refusalOf(agreed)
      if (refusal) await alert(refusal)
      return refusal ? undefined : orderToSend(orderId, addressId)
    }
    await confirmation.submission(({ sendOrder }) => sendOrder(orderId, prepare))
  }

  /** What the customer says yes to: the goods and gifts, and what they come to. */
  function agreement(): string {
    const goods = list.lines.value.map(
      ({ ProductIdStr, UnitIdStr, Count }) => `${ProductIdStr} ${UnitIdStr} ${Count}`,
    )
    return [totals.value.payable, ...goods.sort()].join()
  }

  async function refusalOf(agreed: string): Promise<string | undefined> {
    if (!(await confirmation.refreshed()))
      return list.state.value === 'failed' ? list.message.value : noAnswer
    if (!list.buyCart.value.length) return '商品信息不能为空，请到购物车选择你要购买的商品'
    if (agreement() !== agreed) return '商品或价格有变化，请核对后重新提交'
  }

  /** Whether the same account is still logged in: another tab may have changed that. */
  function isLoggedIn(): boolean {
    const { manufacturersId, customerId, SystemUserId } = session
    const isCustomers = session.isStaffOrder || storage.get('customerInfo')?.Id === customerId
    const isSame = isCustomers && storage.get('accountInfo')?.Id === SystemUserId
    return isSame && !!manufacturersId && !!customerId
  }

  const orderToSend = (orderId: string, addressId: string): OrderToSend => ({
    orderId,
    addressId,
    ...choices,
    buyCart: list.buyCart.value,
    gifts: list.gifts.value,
    pointDeduction: deductions.pointDeduction.value,
    deliveryId: delivery.isDelivery.value ? delivery.deliveryId.value : '',
    staffTerms: confirmation.termsToSend(),
  })

  return { startSubmit }
}
