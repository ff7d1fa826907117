import { isIOSBrowser } from '@/phone/device/app.ts'
import type { Product } from '@/phone/pages.ts'
import type { View } from '@/phone/view.ts'
import { openStep } from '@/shared/steps/steps.ts'

/**
 * Opens a product: in the app as a view beside any other product, in a phone browser over the page that asks. Both are
 * there again as they stood on the way back. A sale (`IsSalesPresell`) takes the whole window, as does a browser that
 * shows frames badly.
 */
export async function openProduct(view: View, launch: Product, isSale = false): Promise<void> {
  const takesWindow = isSale || isIOSBrowser() || isLimitedBrowser()
  const over = takesWindow ? undefined : { openstely: 'iframe', backprolist: 'prolist' }
  await openStep(view, 'product', { ...launch }, { over, beside: true })
}

/** Whether this is a browser on Android that doesn't tell a Chrome version: it shows frames badly. */
function isLimitedBrowser(): boolean {
  return /Android/.test(navigator.userAgent) && !/Chrome\/\d/.test(navigator.userAgent)
}
