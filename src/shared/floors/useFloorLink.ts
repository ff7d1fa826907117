import type { FloorItem } from '@/platform/floor.ts'
import { usePage } from '@/shared/session/usePage.ts'
import { decareVar, linkPlaceOf, openLink } from './link.ts'

/** Where a floor's items lead, and the way there. */
export function useFloorLink() {
  const { view, session } = usePage()
  const place = linkPlaceOf(session)
  return {
    leads: (item: FloorItem) => decareVar(item, place).kind !== 'none',
    follow: (item: FloorItem) => void openLink(view, decareVar(item, place)),
  }
}
