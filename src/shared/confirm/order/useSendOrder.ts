import type { Ref } from 'vue'
import { viewId } from '@/phone/address.ts'
import { installedVersion } from '@/phone/device/app.ts'
import { alert, toast } from '@/phone/dialogs.ts'
import { AddOrderByJson } from '@/platform/confirmation.ts'
import { cartChanged } from '@/shared/cart/cartChanges.ts'
import { completePurchase } from '@/shared/cart/purchase.ts'
import { useSaidOrder, type OrderOnScreen } from '@/shared/confirm/changedSince.ts'
import {
  findOrder,
  keepPlaced,
  sentOrder,
  tellOfFormer,
  type PlacedOrder,
} from '@/shared/confirm/sentOrders.ts'
import { openStaffOrder } from '@/shared/orders/openStaffOrder.ts'
import { stepPage } from '@/shared/steps/steps.ts'
import { closePopups } from '@/kit/popup/usePopup.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { blockBackWhile } from '@/kit/sending/blockBackWhile.ts'
import { isLost, isOpen, unsure, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { useGoodsLog } from '@/shared/service/useGoodsLog.ts'
import { logOut } from '@/kit/login/logout.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { isDistributionClosed, orderRequest, type OrderToSend, readPlaced } from './orderRequest.ts'
import { useHasLeft } from '@/kit/page/useHasLeft.ts'

const orderingSteps = ['goods', 'search', 'promotion', 'product', 'cart', 'gifts'] as const

export const noAnswer = '网络加载失败，请稍后重试'

/** Sends an order, once. `isSending` says while it is on its way. */
export function useSendOrder(isSending: Ref<boolean>, onScreen: () => OrderOnScreen) {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  const { tellGoodsLog } = useGoodsLog()
  const hasLeft = useHasLeft()
  const { keepSaid, tellWhatIsMissing } = useSaidOrder()

  /** `prepare` says what to send, once it is clear that the order doesn't exist yet; nothing when it can't be sent. */
  async function sendOrder(orderId: string, prepare: () => Promise<OrderToSend | undefined>): Promise<void> {
    isSending.value = true
    await blockBackWhile(view, '订单正在提交', async () => {
      const order = (await isFree(orderId)) ? await prepare() : undefined
      if (order) await send(order)
    }).finally(() => (isSending.value = false))
  }

  /** Whether an order can be sent now: one that got no answer is looked up first. */
  async function isFree(orderId: string): Promise<boolean> {
    const former = await waitFor(findSent())
    if (former === 'unknown') toast(noAnswer)
    if (former === 'unknown') return false
    if (former?.orderId === orderId) {
      await tellWhatIsMissing(former, onScreen())
      await succeed(former)
      return false
    }
    if (former) return tellOfFormer(view, former, '继续提交')
    const isOnItsWay = isOpen(sentOrder(session.customerId).until())
    if (isOnItsWay) toast('上次提交的订单还在确认，请稍候再试')
    return !isOnItsWay
  }

  async function findSent(): Promise<PlacedOrder | 'unknown' | undefined> {
    const { customerId } = session
    const orderId = sentOrder(customerId).read()
    if (!orderId) return
    const found = await findOrder(session, customerId, orderId)
    if (found === 'unknown') return found
    // A missing order may still be on its way, and is looked up again until another one takes its place. If the
    // customer has gone back, the next confirmation tells of it.
    if (found === 'missing' || hasLeft()) return
    sentOrder(customerId).erase(orderId)
    return found
  }

  async function send(order: OrderToSend) {
    const { orderId } = order
    keepSaid(orderId, onScreen())
    const version = view.inApp ? await installedVersion() : ''
    const paramJson = orderRequest(order, session, { inApp: view.inApp, version })
    sentOrder(session.customerId).write(orderId)
    let found: PlacedOrder | 'unknown' | undefined
    const isThere = async () => {
      found = await findSent()
      return found === 'unknown' ? undefined : found !== undefined
    }
    async function ask() {
      const reply = await AddOrderByJson({ paramJson })
      // A success that names no order counts as no answer.
      return reply.Result && !readPlaced(reply) ? { ...reply, empty: true } : reply
    }
    const reply = await waitFor(verifyIfLost(ask(), isThere))
    if (found && found !== 'unknown') return succeed(found)
    if (isLost(reply)) {
      // After a timeout the server may still be at work on the order, after other failures it isn't.
      if (reply.failed !== 'timeout') sentOrder(session.customerId).write(orderId, Date.now())
      return toast(unsure)
    }
    // Answered: this order needn't be looked up.
    sentOrder(session.customerId).erase(orderId)
    const placed = readPlaced(reply)
    if (placed) return succeed(placed)
    if (!isDistributionClosed(reply.State)) return toast(reply.Message || '提交失败，请稍后重试')
    await alert(reply.Message || '您的分销关系已解除或分销账号已失效，请重新登录', {
      title: '提示',
      confirm: '重新登录',
    })
    await logOut(view, session)
  }

  async function succeed({ orderId, orderNo, money }: PlacedOrder) {
    completePurchase()
    cartChanged(view, { isSmaller: true })
    closePopups()
    const orders = viewId(stepPage(view, 'orders'))
    for (const id of view.list()) if (id.startsWith(orders)) view.reload(id)
    if (session.isStaffOrder) return showToStaff(orderId)
    keepPlaced(sentOrder(session.customerId), orderId)
    view.close(viewId('submit_order'))
    tellGoodsLog(orderId, 4)
    // Back must not find an order that can be sent again. A browser leaves this page by loading the next one.
    if (!view.inApp) view.close()
    await view.open('submit_order', { orderId, money, orderNo }, { appearance: 'none' })
    if (view.inApp) view.close()
  }

  /** Opens the placed order for staff, who settle its price, fee and payment there. */
  async function showToStaff(orderid: string) {
    // Staff's next order may be another customer's: the delivery method isn't kept.
    storage.empty('orderDeliveryId')
    toast('下单成功')
    if (!view.inApp) view.close()
    await openStaffOrder(view, { orderid })
    if (!view.inApp) return
    // The order began on the customer's page, which reloads its figures.
    view.fire(viewId('customer'), 'refreshCustomer')
    const road = orderingSteps.map((step) => viewId(stepPage(view, step)))
    view.closeWhere((id) => road.some((page) => id.startsWith(page)))
    view.close()
  }

  /** Looks up an order that got no answer, after a reload. False when it was this one: the next page opens. */
  async function checkSent(orderId: string): Promise<boolean> {
    const former = await findSent()
    if (hasLeft()) return false
    if (!former || former === 'unknown') return true
    if (former.orderId !== orderId) {
      void tellOfFormer(view, former, '继续下单')
      return true
    }
    await tellWhatIsMissing(former, onScreen())
    await succeed(former)
    return false
  }

  return { sendOrder, checkSent }
}
