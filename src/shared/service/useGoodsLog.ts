import { atRest } from '@/phone/atRest.ts'
import type { GoodsLogOperateName } from '@/platform/goodsLog.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Tells the platform what a customer looks at and does. Nobody waits for it, and a lost record harms nobody. */
export function useGoodsLog() {
  const { session, view } = usePage()
  const load = () => import('@/platform/goodsLog.ts')
  // It is there when something is told on the way to another page.
  atRest(() => void load().catch(() => undefined))

  function AddCustomerGoodsLog(billId: string, operateCode: GoodsLogOperateName, productId = ''): void {
    const record = {
      CustomerId: session.customerId,
      ProductId: productId,
      Billid: billId,
      OperateName: operateCode,
      SourceName: view.inApp ? 2 : 3,
    } as const
    void load().then(
      (log) => log.AddCustomerGoodsLog(record),
      () => undefined,
    )
  }

  return { AddCustomerGoodsLog }
}
