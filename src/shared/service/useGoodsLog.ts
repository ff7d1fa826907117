import * as customer from '@/platform/customer.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Tells the platform what a customer looks at and does. Nobody waits for it, and a lost record harms nobody. */
export function useGoodsLog() {
  const { session, view } = usePage()

  function AddCustomerGoodsLog(
    billId: string,
    operateCode: customer.GoodsLogOperateName,
    productId = '',
  ): void {
    void customer.AddCustomerGoodsLog({
      CustomerId: session.customerId,
      ProductId: productId,
      Billid: billId,
      OperateName: operateCode,
      SourceName: view.inApp ? 2 : 3,
    })
  }

  return { AddCustomerGoodsLog }
}
