import type { HandOver } from '@/shared/confirm/handOver.ts'
import { leavePurchase } from '@/shared/cart/purchase.ts'
import type { Product } from '@/phone/pages.ts'
import { isBehind } from '@/kit/page/backTo.ts'
import { stepPage } from '@/shared/steps/steps.ts'
import { storage } from '@/kit/session/storage.ts'
import { usePage } from '@/kit/session/usePage.ts'

/** Back from the confirmation: ends the purchase, and leads to where its goods came from. */
export function useLeaving(handOver: HandOver, promotionMainId: string): void {
  const { view, session } = usePage()

  view.onBack(() => {
    leavePurchase()
    view.close()
    if (view.inApp || promotionMainId) return
    const { isSaleOrder, isSalePress, salePid, isFixPackage, islinkagePackage } = handOver
    if (isSaleOrder && isSalePress === 'buynow') return
    const customer = session.isStaffOrder ? { cid: session.customerId } : {}
    if (isSaleOrder) return goBackTo('product', { ...customer, Pid: salePid, isSalePress })
    if (isFixPackage) return storage.empty('fixPackageList')
    if (islinkagePackage) return storage.empty('linkagePackageList')
    return goBackTo('cart', customer)
  })

  /** A page that is one step back is left as it was. Any other is loaded in place of this one. */
  function goBackTo(step: 'product' | 'cart', launch: Partial<Product>): void {
    const page = stepPage(view, step)
    if (!isBehind(view, page)) void view.load(page, launch)
  }
}
