import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { tellPageInFront } from '@/kit/page/useShownAgain.ts'
import type { KeptKind } from './keptVisits.ts'

/** Makes the pages that show a record reload it. Called once it is saved, which may be before its form closes. */
export function tellOf(view: View, kind: KeptKind): void {
  view.fire(viewId('custorInfor'), kind === 'competitor' ? 'refreshJingpin' : 'refreshvisit')
  tellPageInFront(view)
}
