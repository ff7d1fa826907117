import { toast } from '@/phone/dialogs.ts'
import {
  GetLogisticsDataList,
  GetOutputDataList,
  UpdateLogOuptStateJson,
  type OutboundRecord,
  type StockState,
} from '@/platform/delivery.ts'
import { useRecord } from '@/kit/page/useRecord.ts'
import { useWaiting } from '@/kit/page/useWaiting.ts'
import { failureText, verifyIfLost } from '@/kit/sending/lostAnswer.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** The goods of one warehouse only, by whether it has them. */
export interface StockChoice {
  stockRoomId: string
  stockState: StockState
}

/** What of an order still waits to leave the warehouse, and its deliveries. */
export function useOutbound(orderId: string, stock: () => StockChoice | undefined) {
  const { session } = usePage()
  const { waitFor } = useWaiting()
  // The confirming user is always the one who has logged in, whatever a link says.
  const { dbkey, SystemUserId: userId } = session

  const pending = useRecord(
    () => GetOutputDataList({ orderId, dbkey, stockRoomId: '', stockState: 0, ...stock() }),
    ({ data }) => data ?? [],
  )
  const askForRecords = () => GetLogisticsDataList({ orderId, dbkey, randomNum: Math.random() })
  const records = useRecord(askForRecords, ({ data }) => data ?? [])

  async function isReceived(id: string): Promise<boolean | undefined> {
    const { data, Result } = await askForRecords()
    return Result ? data?.find(({ IdStr }) => IdStr === id)?.LogisticsState === '已收货' : undefined
  }

  /** Confirms that a delivery has arrived. */
  async function confirmArrival({ IdStr: LogId }: OutboundRecord): Promise<boolean> {
    const request = UpdateLogOuptStateJson({
      paramJson: { dbkey, LogId, userType: session.LogingType, userId, WxConfirmType: 0 },
    })
    const reply = await waitFor(verifyIfLost(request, () => isReceived(LogId)))
    // A delivery that somebody else has confirmed is refused, but counts as arrived.
    const isDone = reply.Result || (!reply.failed && (await waitFor(isReceived(LogId))) === true)
    if (isDone) toast('收货成功')
    else toast(reply.failed ? failureText(reply, '网络加载失败，请稍后重试') : '确认收货失败')
    if (isDone) await Promise.all([pending.renew(), records.renew()])
    return isDone
  }

  return {
    pending,
    records,
    confirmArrival,
    renew: () => void Promise.all([pending.renew(), records.renew()]),
    refresh: () => Promise.all([pending.refresh(), records.refresh()]),
  }
}
