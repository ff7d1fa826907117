import type { View } from '@/phone/view.ts'
import { storage } from '@/shared/session/storage.ts'

/** Shows the VR view of goods, a package or a room. Offer it only where there is an address. */
export function toVrLink(view: View, address: string): Promise<unknown> {
  storage.set('vrStorage', address)
  return view.open('vrPage')
}
