import { toast } from '@/phone/dialogs.ts'
import type { OutboundRecord } from '@/platform/delivery.ts'
import {
  GetLogisticsDataList,
  GetOutputDataList,
  UpdateLogOuptStateJson,
} from '@/platform/QorvwebCustomrOrderService.ts'
import { useRecord } from '@/shared/page/useRecord.ts'
import { useWaiting } from '@/shared/page/useWaiting.ts'
import { orLook } from '@/shared/sending/lostAnswer.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** What of an order still waits to leave the warehouse, and its deliveries. */
export function useOutbound(orderId: string, userId: string | undefined) {
  const { session } = usePage()
  const { waitFor } = useWaiting()
  const { dbkey } = session

  const pending = useRecord(
    () => GetOutputDataList({ orderId, dbkey, stockRoomId: '', stockState: 0 }),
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
    const { Result, failed } = await waitFor(orLook(request, () => isReceived(LogId)))
    if (Result) toast('收货成功')
    else toast(failed ? '网络加载失败，请稍后重试' : '确认收货失败')
    if (Result) await Promise.all([pending.renew(), records.renew()])
    return Result
  }

  return {
    pending,
    records,
    confirmArrival,
    renew: () => void Promise.all([pending.renew(), records.renew()]),
    refresh: () => Promise.all([pending.refresh(), records.refresh()]),
  }
}
