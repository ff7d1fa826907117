import { openOutside } from '@/phone/device/openOutside.ts'
import type { View } from '@/phone/view.ts'
import { canFrame } from './canFrame.ts'

/** Shows another site under our own bar, where that is safe. */
export async function showSite(view: Pick<View, 'open'>, url: string): Promise<void> {
  if (canFrame()) await view.open('adouter_frame', {}, { personal: { url } })
  else await openOutside(url, view)
}
