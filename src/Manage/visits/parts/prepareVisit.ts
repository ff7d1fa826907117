import { whenIdle } from '@/phone/whenIdle.ts'
import type { View } from '@/phone/view.ts'
import type { Session } from '@/kit/session/session.ts'

/** At a customer's there may be no network: the page of a visit comes ahead, and what its rows open, too. */
export function prepareVisit(view: View, session: Session): void {
  if (!view.inApp) return
  view.preload('visitingTask')
  const loadRest = () =>
    Promise.all([
      import('./visitStates.ts').then(({ loadVisitStates }) => loadVisitStates(session)),
      import('./RemindFields.vue'),
      import('./IntervalSheet.vue'),
      import('@/shared/customers/ChoiceSheet.vue'),
      import('@/kit/popup/DatePopup.vue'),
      import('@capacitor/geolocation'),
    ])
  // Whoever opens them later learns of a failure.
  whenIdle(() => void loadRest().catch(() => undefined))
}
