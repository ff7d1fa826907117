import { inject, provide, type InjectionKey } from 'vue'
import type { FloorItem } from '@/platform/floor.ts'
import { usePage } from '../session/usePage.ts'
import { decareVar, linkPlaceOf, openLink, type LinkPlace } from './link.ts'

const placeKey: InjectionKey<LinkPlace> = Symbol('link place')

/** The floors of a shop's own page lead into that shop. */
export function provideLinkPlace(place: LinkPlace): void {
  provide(placeKey, place)
}

/** Where a floor's items lead, and the way there. */
export function useFloorLink() {
  const { view, session } = usePage()
  const place = inject(placeKey, () => linkPlaceOf(session), true)
  return {
    leads: (item: FloorItem) => decareVar(item, place).kind !== 'none',
    follow: (item: FloorItem) => void openLink(view, decareVar(item, place)),
  }
}
