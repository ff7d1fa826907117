import { viewId } from '@/phone/address.ts'
import type { View } from '@/phone/view.ts'
import { tellPageInFront } from '@/kit/page/useShownAgain.ts'
import type { KeptKind } from './keptVisits.ts'

/** Whoever shows what was written learns of it once the platform has it, not when its page closes: that may be earlier. */
export function tellOf(view: View, kind: KeptKind): void {
  view.fire(viewId('custorInfor'), kind === 'competitor' ? 'refreshJingpin' : 'refreshvisit')
  tellPageInFront(view)
}
