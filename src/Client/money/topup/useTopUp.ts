import { alert, toast } from '@/phone/dialogs.ts'
import { CheckDepositRecharge } from '@/platform/payment.ts'
import { numCompare, numFixed } from '@/kit/format/decimal.ts'
import { useShownAgain } from '@/kit/page/useShownAgain.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { showToppedUp } from '@/shared/pay/afterPayment.ts'
import { checkPrice } from '@/shared/pay/amounts.ts'
import type { PayWay } from '@/shared/pay/payWays.ts'
import { topUpId } from '@/shared/pay/topUp.ts'
import { useOnlinePay } from '@/shared/pay/useOnlinePay.ts'
import { usePage } from '@/kit/session/usePage.ts'

export type TopUpWay = Extract<PayWay, 'transfer' | 'alipay' | 'wechat'>

/** Hands a top-up over to the chosen way of paying. `lookUp` finds out about one that had no answer. */
export function useTopUp(lookUp: () => Promise<void>) {
  const { view, session } = usePage()
  const { customerId, ParentmanufacturersId: manufacturersId } = session
  const { waitFor } = useWaiting()
  const payOnline = useOnlinePay('预存款')

  /** Checks the minimum for a first top-up, and tells the customer if the money is less. */
  async function isEnough(depositCategoryId: string, money: number): Promise<boolean> {
    const { Result, Message, ReturnObj } = await waitFor(
      CheckDepositRecharge({ manufacturersId, customerId, depositCategoryId, money }),
    )
    if (!Result) {
      toast(Message || '暂时不能充值，请稍后重试')
      return false
    }
    const least = ReturnObj?.firstThreshold ?? 0
    if (numCompare(least, money) <= 0) return true
    await alert(`第一次充值金额要大于等于￥${least}`)
    return false
  }

  async function send(way: TopUpWay, typed: string, category: string): Promise<void> {
    const refusal = checkPrice(typed, undefined, '充值金额')
    if (refusal) return toast(refusal)
    const money = numFixed(typed)
    if (!(await isEnough(category, Number(money)))) return
    if (way === 'transfer') {
      return view.load('user_money_topup', { paymoney: money, payTypeId: category })
    }
    const outcome = await payOnline(way, { orderId: topUpId(customerId, category), money })
    if (outcome.is === 'paid') {
      await showToppedUp(view, { orderPayno: outcome.orderPayno, ordermony: money })
    } else if (outcome.is === 'open') await lookUp()
  }

  let isPaying = false
  useShownAgain(() => !isPaying && void lookUp())
  /** One at a time: the other app may take a while to come up. */
  return async function topUp(...asked: Parameters<typeof send>): Promise<void> {
    if (isPaying) return
    isPaying = true
    await send(...asked).finally(() => (isPaying = false))
  }
}
