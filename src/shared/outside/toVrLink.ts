import { openOutside } from '@/phone/device/openOutside.ts'
import type { View } from '@/phone/view.ts'
import { storage } from '@/kit/session/storage.ts'
import { canFrame } from './canFrame.ts'

/** Shows the VR view of goods, a package or a room. Offer it only where there is an address. */
export function toVrLink(view: View, address: string): Promise<unknown> {
  if (!canFrame()) return openOutside(address, view)
  storage.set('vrStorage', address)
  return view.open('vrPage')
}
