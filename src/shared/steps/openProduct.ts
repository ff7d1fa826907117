import { isIOSBrowser } from '@/phone/device/app.ts'
import type { View } from '@/phone/view.ts'
import { openStep } from '@/shared/steps/steps.ts'

export interface ProductLaunch {
  Pid: string
  /** Its picture on the page that asks, which stands there until the product has come. */
  ImgWebUrl?: string
  /** The category of the list that it was chosen from. */
  categoryId?: string
  /** The fixed-price package that it is bought in. */
  wid?: string
  /** Where the order comes from: "productlist", "nothing" … */
  isSalePress?: string
  /** The promotion that it is bought through. */
  activeId?: string
  /** The customer for whom staff look at it, where their page itself orders for nobody. */
  cid?: string
}

/**
 * Opens a product: in the app as a view beside any other product, in a phone browser over the page that asks. Both are
 * there again as they stood on the way back. A sale (`IsSalesPresell`) takes the whole window, as does a browser that
 * shows frames badly.
 */
export async function openProduct(view: View, launch: ProductLaunch, isSale = false): Promise<void> {
  const takesWindow = isSale || isIOSBrowser() || isLimitedBrowser()
  const over = takesWindow ? undefined : { openstely: 'iframe', backprolist: 'prolist' }
  await openStep(view, 'product', { ...launch }, { over, beside: true })
}

/** Whether this is a browser on Android that doesn't tell a Chrome version: it shows frames badly. */
function isLimitedBrowser(): boolean {
  return /Android/.test(navigator.userAgent) && !/Chrome\/\d/.test(navigator.userAgent)
}
