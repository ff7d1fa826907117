import { alert, toast } from '@/phone/dialogs.ts'
import type { Settled } from '@/platform/call.ts'
import { type OrderSubmission, AddOrderByJson } from '@/platform/confirmation.ts'
import { AccountType } from '@/platform/records.ts'
import { completePurchase } from '@/shared/cart/purchase.ts'
import { useSaidOrder, type OrderOnScreen } from '@/shared/confirm/changedSince.ts'
import { findOrder, sentOrder, type PlacedOrder } from '@/shared/confirm/sentOrders.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { SentOnce } from '@/kit/sending/SentOnce.ts'
import { usePage } from '@/kit/session/usePage.ts'

type Written = Pick<
  OrderSubmission,
  | 'orderId'
  | 'changeOrderId'
  | 'addressid'
  | 'buypid'
  | 'giftData'
  | 'remark'
  | 'OrderProjectName'
  | 'deliveryMethodId'
>

/**
 * Sends an order to the own supplier, once. One whose answer got lost is looked up first; of others, `isRight` says
 * whether they may still go.
 */
export function useSubmitParent(buyer: string, isRight: () => Promise<boolean>) {
  const { view, session } = usePage()
  const { waitFor } = useWaiting()
  const { keepSaid, tellWhatIsMissing } = useSaidOrder()
  const sent = sentOrder(buyer)
  const sending = new SentOnce((id: string) => findOrder(session, buyer, id), sent)

  /** True once the supplier has it. */
  return async function submit(written: Written): Promise<boolean> {
    // One that has no answer yet is looked up, and not made again.
    const isSentAgain = sent.read() === written.orderId
    if (!isSentAgain && !(await isRight())) return false
    const paramJson: OrderSubmission = {
      ...written,
      cid: buyer,
      recedate: '',
      // To a dealer and its staff, the dealer is the owner; only a customer's account names whom it buys from.
      ManufacturersId:
        (session.LogingType === AccountType.customer
          ? session.accountInfo?.ParentId
          : session.ParentmanufacturersId) ?? '',
      dbkey: session.dbkey,
      orderSource: view.inApp ? 3 : 10,
      sysUserId: session.SystemUserId ?? '',
      userType: session.LogingType ?? 0,
      couPonid: '0',
      version: '',
      IsSeachNoStartSalesPresell: true,
      deductionValue: 0,
      InvoiceId: 0,
    }
    const screen: OrderOnScreen = {
      addressId: written.addressid,
      remark: written.remark,
      projectName: written.OrderProjectName,
      deliveryId: written.deliveryMethodId,
      goods: written.buypid,
      gifts: written.giftData,
    }
    let former = undefined as PlacedOrder | undefined
    const reply = await waitFor(
      sending.send<Settled>(written.orderId, async (made) => {
        if (made?.orderId !== written.orderId) {
          keepSaid(written.orderId, screen)
          return AddOrderByJson({ paramJson })
        }
        former = made
        return { Result: true, Message: made.orderNo }
      }),
    )
    if (!reply.Result) {
      toast(reply.Message || '提交失败，请稍后重试')
      return false
    }
    if (former) await tellWhatIsMissing(former, screen)
    completePurchase()
    const no = reply.Message.split(',')[0]
    await alert(no ? `上游订单已提交，订单编号：${no}` : '上游订单已提交', { title: '提交成功' })
    return true
  }
}
