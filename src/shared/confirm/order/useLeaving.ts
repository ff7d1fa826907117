import type { HandOver } from '@/shared/confirm/handOver.ts'
import { leavePurchase } from '@/shared/confirm/purchase.ts'
import { stepPage } from '@/shared/orders/steps.ts'
import { storage } from '@/shared/session/storage.ts'
import { usePage } from '@/shared/session/usePage.ts'

/** Back to where the goods came from. What was said about the order ends here. */
export function useLeaving(handOver: HandOver, promotionMainId: string): void {
  const { view, session } = usePage()

  view.onBack(() => {
    leavePurchase()
    view.close()
    if (view.inApp || promotionMainId) return
    const { isSaleOrder, isSalePress, salePid, isFixPackage, islinkagePackage } = handOver
    if (isSaleOrder && isSalePress === 'buynow') return
    const customer = session.isStaffOrder ? { cid: session.customerId } : {}
    if (isSaleOrder) return view.load(stepPage(view, 'product'), { ...customer, Pid: salePid, isSalePress })
    if (isFixPackage) return storage.empty('fixPackageList')
    if (islinkagePackage) return storage.empty('linkagePackageList')
    return view.load(stepPage(view, 'cart'), customer)
  })
}
