import { whenIdle } from '@/phone/whenIdle.ts'
import type { GoodsLogOperateName } from '@/platform/goodsLog.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Tells the platform what a customer looks at and does. Nobody waits for it, and a lost record harms nobody. */
export function useGoodsLog() {
  const { session, view } = usePage()
  type Log = typeof import('@/platform/goodsLog.ts')
  let log: Log | undefined
  const load = async () => (log = await import('@/platform/goodsLog.ts'))
  // Loaded in advance: on the way to another page there is no time to wait for this code.
  whenIdle(() => void load().catch(() => undefined))

  function tellGoodsLog(billId: string, operateCode: GoodsLogOperateName, productId = ''): void {
    const record = {
      CustomerId: session.customerId,
      ProductId: productId,
      Billid: billId,
      OperateName: operateCode,
      SourceName: view.inApp ? 2 : 3,
    } as const
    const tell = (log: Log) => void log.AddCustomerGoodsLog(record)
    if (log) tell(log)
    else void load().then(tell, () => undefined)
  }

  return { tellGoodsLog }
}
