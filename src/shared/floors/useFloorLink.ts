import { inject, type InjectionKey } from 'vue'
import { usePage } from '@/kit/session/usePage.ts'
import { floorLink, linkPlaceOf, openLink, type LinkTarget } from './link.ts'

/** The shop whose own decoration the floors are; its page provides it. */
export const storeFloodId: InjectionKey<string> = Symbol('storeFloodId')

/** Where a floor's items lead, and the way there. */
export function useFloorLink() {
  const { view, session, side } = usePage()
  const place = { ...linkPlaceOf(session, side), storeFloodId: inject(storeFloodId, undefined) }
  return {
    leads: (item: LinkTarget) => floorLink(item, place).kind !== 'none',
    follow: (item: LinkTarget) => void openLink(view, floorLink(item, place)),
  }
}
