/*
 * Submits a bank payment under a pay id and reports either that it was received or why it wasn't.
 * `declare` gets the id first, then lets `sending` choose between a record found under that id and
 * a new submission through `ask`. The look-up and `ask` both leave their result in `declared`,
 * which `declare` hands back on success.
 */
import type { Settled } from '@/platform/call.ts'
import type { PayListEntry } from '@/platform/payment.ts'
import { GetProcessDetail } from '@/platform/QorvwebCustomrOrderService.ts'
import { numCompare } from '@/shared/format/decimal.ts'
import { formatMoney } from '@/shared/format/money.ts'
import { lastingNote } from '@/shared/sending/lastingNote.ts'
import { SentOnce } from '@/shared/sending/SentOnce.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { sendCombPay } from './combPay.ts'
import { usePayId, type PayIdKey } from './usePayId.ts'

interface Declared {
  PaymentNo: string
  Amount: string
}

/**
 * Tells the seller of money that was paid by bank. One whose answer got lost is looked up by its pay id, so that the
 * same money never counts twice. `about` is the order, or what else the money is for.
 */
export function useTransfer(key: PayIdKey, about: string) {
  const { session } = usePage()
  const { customerId, dbkey } = session
  const own = `${customerId}/${about}`
  const { payId, renew } = usePayId(key, (id) =>
    Object.entries(storage.get('sentTransfers') ?? {}).some(([whose, sent]) => sent === id && whose !== own),
  )

  // Set by the look-up or by `ask`, whichever learns of the payment, and read by `declare` once
  // `sending` is done.
  let declared: Declared | undefined
  const sending = new SentOnce<string, Declared>(
    async (ProceedsDataId) => {
      const { data, failed } = await GetProcessDetail({ ProceedsDataId, dbkey })
      // A failed call proves nothing about the payment, so it is kept apart from 'missing', where
      // the platform answered without a record.
      if (failed) return 'unknown'
      const record = data?.[0]
      return record ? (declared = { PaymentNo: record.PaymentNo, Amount: String(record.Money) }) : 'missing'
    },
    lastingNote('sentTransfers', own),
  )

  async function ask(OrderId: string, entry: PayListEntry): Promise<Settled> {
    const outcome = await sendCombPay(session, OrderId, [entry])
    // `failed` marks a lost answer: the money may have been booked, unlike after a refusal.
    if (outcome.is === 'unknown') return { Result: false, Message: '', failed: 'network' }
    if (outcome.is !== 'paid') {
      return { Result: false, Message: outcome.is === 'refused' ? outcome.Message : '提交失败，请稍后重试' }
    }
    declared = { PaymentNo: outcome.PaymentNo, Amount: outcome.Amount || entry.Money }
    return { Result: true, Message: '' }
  }

  /** `Message` says why it wasn't done. */
  async function declare(
    OrderId: string,
    entry: Pick<PayListEntry, 'BankAccountId' | 'DepositCategoryId' | 'Money' | 'Remark' | 'PayDate'>,
  ): Promise<Settled & { declared?: Declared }> {
    const PayId = await payId()
    const again = key === 'confirmCrPayid' ? '重新充值' : '重新选择支付'
    if (!PayId) return { Result: false, Message: `付款加载信息不完整，请返回上一步，${again}！` }
    let former: Declared | undefined
    // `made` is an earlier payment found under this id. It counts as success here and `ask` isn't
    // run, so nothing is sent a second time.
    const reply = await sending.send(PayId, async (made) => {
      former = made
      return made ? { Result: true, Message: '' } : ask(OrderId, { PaymentType: 1, PayId, ...entry })
    })
    if (!reply.Result) return reply
    // Reached for a former payment as well as for a new one: either way the id is used up.
    storage.empty(key, 'uploadCount')
    // A former payment of the same sum is taken for this one. If 100 was received earlier and 250
    // is entered now, the customer is told of the 100, and the 250 needs another submission under
    // a renewed id.
    if (!former || !numCompare(former.Amount, entry.Money)) return { ...reply, declared }
    void renew()
    const Message = `上次提交的${formatMoney(former.Amount)}已经收到，这次的还没有提交。请核对后再提交`
    return { Result: false, Message }
  }

  return { payId, declare }
}
