import { shallowRef } from 'vue'
import type { Settled } from '@/platform/call.ts'
import { GetProcessDetail } from '@/platform/payment.ts'
import { numCompare } from '@/kit/format/decimal.ts'
import { formatMoney } from '@/kit/format/money.ts'
import { useKeptValue } from '@/kit/session/useKeptValue.ts'
import { pendingInStorage } from '@/kit/sending/pendingInStorage.ts'
import { SentOnce } from '@/kit/sending/SentOnce.ts'
import { usePage } from '@/kit/session/usePage.ts'
import { spendPayId, usePayId, type PayIdKey } from './usePayId.ts'

interface Booked {
  /** The id under which an earlier payment was found. */
  id?: string
  PaymentNo: string
  Amount: string
  /** The deposit category, where it is known. */
  category?: string
}
export type Booking = Settled & { booked?: Booked }

/**
 * Has money booked under an id, once. What was sent without an answer is looked up by its id before anything else goes.
 * What an earlier visit of the form has sent is no answer for this one, also when both are of an equal sum.
 * `about` tells whose money it is, and what it is for.
 */
export function useMoneyOnce(key: PayIdKey, about: string) {
  const { dbkey } = usePage().session
  const { payId, renew } = usePayId(key, about)
  /** Counts the payments made on this page: each has vouchers of its own. */
  const turn = shallowRef(0)
  /** The payment id that this visit of the form has sent. */
  const own = useKeptValue('sentMoney', () => ({ id: '' }), { ofVisit: true })
  let found: Booked | undefined
  const sending = new SentOnce<string, Booked>(
    async (id) => {
      const { data, Result } = await GetProcessDetail({ ProceedsDataId: id, dbkey })
      if (!Result) return 'unknown'
      const record = data?.[0]
      if (!record) return 'missing'
      const { PaymentNo, Money, DepositCategoryName: category } = record
      return (found = { id, PaymentNo, Amount: String(Money), category })
    },
    pendingInStorage('sentTransfers', about),
  )

  /**
   * Books the money, once: `send` runs only if nothing was booked before. `Message` says why nothing is booked now.
   * `category` names the deposit category, where that can be chosen.
   */
  async function book(
    money: string,
    send: (id: string) => Promise<Booking>,
    category?: string,
  ): Promise<Booking> {
    const id = await payId()
    const again = key === 'confirmCrPayid' ? '重新充值' : '重新选择支付'
    if (!id) return { Result: false, Message: `付款加载信息不完整，请返回上一步，${again}！` }
    found = undefined
    const reply: Booking = await sending.send<Booking>(id, async (made) => {
      if (made) return { Result: true, Message: '', booked: made }
      own.value = { id }
      return send(id)
    })
    if (!reply.Result) return reply

    const booked = reply.booked ?? found ?? { PaymentNo: '', Amount: money }
    const isUsed = (booked.id ?? id) === id
    if (isUsed) spendPayId(id)
    const isSameCategory = !category || !booked.category || booked.category === category
    const isOwn = own.value.id === (booked.id ?? id)
    const isThis = isUsed && isOwn && isSameCategory && numCompare(booked.Amount, money) === 0
    if (isThis) return { ...reply, booked }
    if (isUsed) {
      void renew()
      turn.value++
    }
    const former = (isSameCategory ? '' : booked.category) + formatMoney(booked.Amount)
    const Message = `上次提交的${former}已经收到，这次的还没有提交。请核对后再提交`
    return { Result: false, Message }
  }

  return { payId, turn, book }
}
