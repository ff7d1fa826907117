import { isWrapped } from '@/phone/device/app.ts'
import { openOutside } from '@/phone/device/openOutside.ts'
import type { View } from '@/phone/view.ts'

/**
 * Whether other sites may stand in a frame of ours. In an app from a store they could reach its bridge to the phone from
 * there, so they open in the system's browser.
 */
export const canFrame = (): boolean => !isWrapped()

/** Shows another site under our own bar, where that is safe. */
export async function showSite(view: Pick<View, 'open'>, url: string): Promise<void> {
  if (canFrame()) await view.open('adouter_frame', {}, { personal: { url } })
  else await openOutside(url, view)
}
