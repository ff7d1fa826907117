import * as systemService from '@/platform/QorvSystemWebService.ts'
import type { Session } from './session.ts'
import { storage } from './storage.ts'

/** How this manufacturer calls some fields and prices, as far as the phone knows. */
export function ownTitles() {
  const own = storage.get('customerTitle')
  return {
    set_brandName: own?.BrandName ?? '',
    set_labelName: own?.LabelName ?? '',
    MemberPriceName: own?.MemberPriceName || '会员价',
    MemberPriceNameNew: own?.MemberPriceNameNew || '会员',
  }
}

/** Asks for the manufacturer's names again, for this page and those that open later. */
export async function GetCustomerTitle(session: Session): Promise<void> {
  const reply = await systemService.GetCustomerTitle({ mid: session.ParentmanufacturersId ?? '' })
  if (!reply.Result || !reply.ReturnObj) return
  storage.set('customerTitle', reply.ReturnObj)
  Object.assign(session, ownTitles())
}
