import { GetCustomerTitle } from '@/platform/switches.ts'
import type { Session } from './session.ts'
import { storage } from './storage.ts'

/** The manufacturer's own names for some fields and prices, as they were last stored. */
export function ownTitles() {
  const own = storage.get('customerTitle')
  return {
    set_brandName: own?.BrandName ?? '',
    set_labelName: own?.LabelName ?? '',
    MemberPriceName: own?.MemberPriceName || '会员价',
    MemberPriceNameNew: own?.MemberPriceNameNew || '会员',
  }
}

/**
 * Stores what the manufacturer calls its prices, brands and labels. A login does so before its home opens, so that no
 * name changes on screen.
 */
export async function storeTitles(mid: string): Promise<void> {
  const { Result, ReturnObj } = await GetCustomerTitle({ mid })
  if (Result && ReturnObj) storage.set('customerTitle', ReturnObj)
}

/** Asks for the manufacturer's names again, for this page and those that open later. */
export async function renewTitles(session: Session): Promise<void> {
  await storeTitles(session.ParentmanufacturersId ?? '')
  Object.assign(session, ownTitles())
}
